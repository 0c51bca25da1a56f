/*
 * Lets the user tick any number of queues in a compact dropdown. It keeps no selection of its own:
 * the ticks come from selectedQueueIds, and each click hands the complete new list to onChange.
 */
import Checkbox from "@mui/material/Checkbox";
import ListItemText from "@mui/material/ListItemText";
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import { t } from "../../core/i18n/t";
import type { UserQueue } from "../../core/session/user";
import { safeColor } from "../../core/theme/chosenColor";

interface Props {
  userQueues: UserQueue[];
  selectedQueueIds?: number[];
  /**
   * Gets the whole selection, not the one queue clicked: with 1 and 2 ticked, a click on 3 gives
   * [1, 2, 3].
   */
  onChange: (ids: number[]) => void;
}

export function TicketsQueueSelect({ userQueues, selectedQueueIds = [], onChange }: Props) {
  // Stands in the closed select whatever is ticked, so only the checkboxes show the selection; it
  // also names the field for screen readers.
  const label = t("ticketsQueueSelect.placeholder");
  return (
    <Select
      multiple
      displayEmpty
      size="small"
      value={selectedQueueIds}
      renderValue={() => label}
      onChange={({ target }) => onChange(target.value as number[])}
      SelectDisplayProps={{ "aria-label": label }}
      MenuProps={{ slotProps: { paper: { sx: { maxHeight: 360 } } } }}
      sx={{ width: 120, height: 34, fontSize: "0.8125rem" }}
    >
      {userQueues.map(({ id, name, color }) => (
        <MenuItem key={id} value={id} dense>
          <Checkbox
            size="small"
            checked={selectedQueueIds.includes(id)}
            sx={{ p: 0.5, mr: 0.5 }}
            style={{ color: safeColor(color) }}
          />
          <ListItemText primary={name} />
        </MenuItem>
      ))}
    </Select>
  );
}
