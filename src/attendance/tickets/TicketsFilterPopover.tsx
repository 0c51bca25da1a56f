/*
 * Lets the agent narrow the lists by connection and by day. The values live in ticketsFilterStore
 * and not here: each change is written there at once, so closing the popover neither applies nor
 * undoes anything. The connections to choose from are loaded separately, and the days can be set
 * even if that fails.
 */
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import Popover from "@mui/material/Popover";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { listConnections } from "../../channels/connections/connectionService";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { DayField } from "../../core/kit/period/DayField";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./TicketsFilterPopover.module.css";
import { setTicketsFilter, useTicketsFilter } from "./ticketsFilterStore";

interface Props {
  open: boolean;
  anchor: HTMLElement | null;
  /**
   * Decided by the caller; it only enables the button that empties the connections and both days.
   */
  canClear: boolean;
  onClose: () => void;
}

/**
 * The names are the keys of the filter itself, used to read the day as well as to write it. "as
 * const" keeps them as literals, which days[name] needs for its type.
 */
const dayFields = [
  { name: "dateFrom", label: "De" },
  { name: "dateTo", label: "Até" },
] as const;

export function TicketsFilterPopover({ open, anchor, canClear, onClose }: Props) {
  const { whatsappIds, ...days } = useTicketsFilter();
  // The key is null while the popover is closed, so the connections are asked for once it opens. A
  // failure is told by the notice under the field.
  const reading = useLastAnswer(useLoad(open ? "connections" : null, listConnections, { report: false }));
  // Until there is an answer the list is empty, and the field then shows no choice, since the
  // chosen ids would match no item. The filter in the store keeps them meanwhile.
  const { data: known = [], loading } = reading;
  // An id that isn't among the known connections stands for itself: with only 3 known as "Vendas",
  // the choice of 3 and 7 reads "Vendas, 7".
  const nameOf = (id: number) => known.find((connection) => connection.id === id)?.name ?? id;

  return (
    <Popover
      open={open}
      anchorEl={anchor}
      onClose={onClose}
      anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
      transformOrigin={{ vertical: "top", horizontal: "right" }}
    >
      <div className={styles.filters}>
        <Typography variant="subtitle2" component="h2">
          Filtros avançados
        </Typography>
        <TextField
          select
          fullWidth
          size="small"
          label="Canal / conexão"
          value={known.length > 0 ? whatsappIds : []}
          slotProps={{
            select: {
              multiple: true,
              // The select hands its value over as unknown; with "multiple" it is the array of
              // chosen ids.
              renderValue: (ids) => (ids as number[]).map(nameOf).join(", "),
            },
          }}
          onChange={({ target }) => setTicketsFilter({ whatsappIds: target.value as unknown as number[] })}
        >
          {known.length === 0 && <MenuItem disabled>{reading.data ? "Nenhuma conexão" : "—"}</MenuItem>}
          {known.map(({ id, name }) => (
            <MenuItem key={id} value={id} dense>
              {name}
            </MenuItem>
          ))}
        </TextField>
        {!loading && <LoadNotice of={reading} unread="Não foi possível carregar as conexões." />}
        <div className={styles.days}>
          {dayFields.map(({ name, label }) => (
            <DayField
              key={name}
              live
              optional
              label={label}
              value={days[name]}
              onChange={(day) => setTicketsFilter({ [name]: day })}
            />
          ))}
        </div>
        <Typography variant="caption" className={styles.note}>
          Fila, “Todos / Não lidos / Meus” e a busca continuam valendo junto com estes filtros.
        </Typography>
        <Button
          size="small"
          disabled={!canClear}
          onClick={() => setTicketsFilter({ whatsappIds: [], dateFrom: "", dateTo: "" })}
        >
          Limpar filtros
        </Button>
      </div>
    </Popover>
  );
}
