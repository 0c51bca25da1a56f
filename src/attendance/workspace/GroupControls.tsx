/*
 * Draws the controls above the group lists: a select for all groups or one, a second select for
 * that one group, and a switch that mutes group alerts. The choice itself lives in the GroupChoice
 * passed in, so both selects only read it and write back through its setters, and each change also
 * calls onChange for the parent to react. The switch is separate from that choice: it works
 * through useGroupAlertMute and covers all groups even while a single one is picked.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import Switch from "@mui/material/Switch";
import Tooltip from "@mui/material/Tooltip";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./GroupControls.module.css";
import { useGroupAlertMute } from "./useGroupAlertMute";
import type { GroupChoice } from "./useGroupChoice";

const muteHint =
  "Silencia som, toast e badge de mensagens de todos os grupos. Conversas individuais continuam alertando.";

interface Props {
  choice: GroupChoice;
  /** What was searched for no longer fits another choice. */
  onChange: () => void;
}

export function GroupControls({ choice, onChange }: Props) {
  const { scope, setScope, group, setGroup, options, reading } = choice;
  // While a reading runs, the group select is locked and the failure notice held back. With no
  // options yet the select gets "" instead of a group that has no matching menu item; if options
  // are still there, the chosen group stays in view.
  const { loading } = reading;
  const { muted, mute } = useGroupAlertMute();
  return (
    <div className={styles.controls}>
      <Select
        size="small"
        value={scope}
        className={styles.select}
        SelectDisplayProps={{ "aria-label": "modo de visualização de grupos" }}
        onChange={({ target }) => {
          // Going back to "all" also drops the chosen group, inside setScope.
          setScope(target.value);
          onChange();
        }}
      >
        <MenuItem value="all">Todos os grupos</MenuItem>
        <MenuItem value="specific">Grupo específico</MenuItem>
      </Select>
      {scope === "specific" && (
        <Select
          displayEmpty
          size="small"
          value={loading && !options.length ? "" : group}
          disabled={loading}
          className={styles.select}
          SelectDisplayProps={{ "aria-label": "selecionar grupo específico" }}
          onChange={({ target }) => {
            // The first item hands over "", which means no group is chosen, and StageList then
            // skips loading.
            setGroup(target.value);
            onChange();
          }}
        >
          <MenuItem value="">{loading ? "Carregando grupos..." : "Escolha um grupo"}</MenuItem>
          {options.map(({ value, label, queueName }) => (
            <MenuItem key={value} value={value}>
              {queueName ? `${label} · ${queueName}` : label}
            </MenuItem>
          ))}
        </Select>
      )}
      {scope === "specific" && !loading && (
        <LoadNotice of={reading} unread="Não foi possível carregar os grupos." />
      )}
      <Tooltip title={muteHint} describeChild>
        <FormControlLabel
          label="Silenciar todos"
          className={styles.mute}
          control={
            <Switch
              size="small"
              checked={muted}
              onChange={(_event, checked) => mute(checked)}
              slotProps={{ input: { "aria-label": "silenciar alertas de todos os grupos" } }}
            />
          }
        />
      </Tooltip>
    </div>
  );
}
