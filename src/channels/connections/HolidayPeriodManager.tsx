import AddIcon from "@mui/icons-material/Add";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/EditOutlined";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton from "@mui/material/IconButton";
import Switch from "@mui/material/Switch";
import { dropRecord, putRecord } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { formatDate } from "../../core/format/dates";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { HolidayPeriodDialog } from "./HolidayPeriodDialog";
import styles from "./HolidayPeriodManager.module.css";
import {
  type HolidayPeriod,
  isActiveNow,
  listHolidayPeriods,
  messageStart,
  periodDay,
  readHolidayPeriod,
  removeHolidayPeriod,
  updateHolidayPeriod,
} from "./holidayPeriod";

interface RowProps {
  connectionId: number;
  period: HolidayPeriod;
  onEdit: () => void;
  /** Shows the period as it was saved, or takes it away without one. */
  onChanged: (saved?: HolidayPeriod) => void;
}

function PeriodRow({ connectionId, period, onEdit, onChanged }: RowProps) {
  const { saving, isSaving, run } = useSave();
  const ask = useAsk();
  const { id, active, message } = period;
  const from = formatDate(periodDay(period.startDate));
  const to = formatDate(periodDay(period.endDate));

  const toggle = () =>
    run(
      async () => {
        const now = await readHolidayPeriod(connectionId, id);
        const changed = { ...now, active: !active, repeatIntervalHours: now.repeatIntervalHours || 24 };
        await updateHolidayPeriod(connectionId, id, changed);
        onChanged(changed);
      },
      { action: "switch" },
    );
  const remove = async () => {
    if (!(await ask("Excluir período", "Tem certeza que deseja excluir este período?"))) return;
    void run(
      async () => {
        await removeHolidayPeriod(connectionId, id);
        toast.success("Período excluído com sucesso!");
        onChanged();
      },
      { action: "remove" },
    );
  };

  return (
    <li className={styles.period}>
      <div>
        <strong>
          <span>De: {from}</span> <span>Até: {to}</span>
        </strong>
        <span>{messageStart(message)}</span>
        {isActiveNow(period) && <span className={styles.now}>{"\u26A0\uFE0F Período ativo agora"}</span>}
      </div>
      <FormControlLabel
        control={<Switch checked={active} onChange={() => void toggle()} />}
        label={active ? "Ativo" : "Inativo"}
      />
      <IconButton aria-label={`Editar período de ${from} a ${to}`} onClick={onEdit}>
        <EditIcon />
      </IconButton>
      <IconButtonWithSpinner
        aria-label={`Excluir período de ${from} a ${to}`}
        loading={isSaving({ action: "remove" })}
        disabled={saving}
        onClick={remove}
      >
        <DeleteIcon />
      </IconButtonWithSpinner>
    </li>
  );
}

/** The holidays of a connection, during which it answers customers by itself. */
export function HolidayPeriodManager({ whatsappId }: { whatsappId: number }) {
  const periods = useLoad(whatsappId, (signal) => listHolidayPeriods(whatsappId, signal));
  const { data, loading, setData, reload } = periods;
  const [editing, edit, closeEditing] = useOpened<{ period?: HolidayPeriod }>();
  const change = (id: number, saved: HolidayPeriod | undefined) => {
    setData((held) => held && (saved ? putRecord(held, saved) : dropRecord(held, id)));
    reload();
  };
  return (
    <section className={styles.periods} aria-label="Recesso/Feriados">
      <div className={styles.head}>
        <h3>Recesso/Feriados</h3>
        <Button variant="outlined" startIcon={<AddIcon />} onClick={() => edit({})}>
          Adicionar Período
        </Button>
      </div>
      {loading && !data && <CircularProgress size={28} aria-label="Carregando" />}
      {data?.length === 0 && <p>Nenhum período de recesso/feriado configurado</p>}
      {data && data.length > 0 && (
        <ul>
          {data.map((period) => (
            <RowBoundary key={period.id} record={period} frame={(text) => <li>{text}</li>}>
              <PeriodRow
                connectionId={whatsappId}
                period={period}
                onEdit={() => edit({ period })}
                onChanged={(saved) => change(period.id, saved)}
              />
            </RowBoundary>
          ))}
        </ul>
      )}
      <LoadNotice of={periods} />
      <HolidayPeriodDialog
        connectionId={whatsappId}
        editing={editing}
        onSaved={reload}
        onClose={closeEditing}
      />
    </section>
  );
}
