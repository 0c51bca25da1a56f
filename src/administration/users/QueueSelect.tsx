/*
 * Offers queues in a select field that takes either several or a single one, told apart by the
 * `multiple` prop. Both kinds of selection become an array for drawing the chips, and the change
 * handler turns the field's value back into what the caller expects. What `unreadChoices` makes of
 * the reading sets the error state and the text below the field.
 */
import Chip from "@mui/material/Chip";
import FormControl from "@mui/material/FormControl";
import FormHelperText from "@mui/material/FormHelperText";
import InputLabel from "@mui/material/InputLabel";
import MenuItem from "@mui/material/MenuItem";
import OutlinedInput from "@mui/material/OutlinedInput";
import Select from "@mui/material/Select";
import { useId } from "react";
import { useChoices } from "../../core/data/useChoices";
import { t } from "../../core/i18n/t";
import { unreadChoices } from "../../core/kit/form/unreadChoices";
import { chosenGround } from "../../core/theme/chosenColor";
import { listQueues } from "../queues/queueService";
import styles from "./QueueSelect.module.css";

/**
 * `multiple` may be left out here, so a caller that doesn't mention it works with an array of ids.
 */
interface Several {
  multiple?: true;
  selectedQueueIds: number[];
  onChange: (ids: number[]) => void;
}

/**
 * `multiple: false` has to be written out: it is what tells the compiler that a single id or null
 * is meant.
 */
interface One {
  multiple: false;
  selectedQueueIds: number | null | undefined;
  onChange: (id: number | null) => void;
}

/**
 * Stands for "no queue" inside the field only. A null or undefined selection becomes this on the
 * way in, and the change handler hands the caller null again.
 */
const none = "";

interface Common {
  title?: string;
  /** Another company than one's own. */
  companyId?: number;
}

/** Chooses among the company's queues: several, or with `multiple` false one or none. */
export function QueueSelect({
  title = t("queueSelect.inputLabel"),
  companyId,
  ...choice
}: Common & (Several | One)) {
  const labelId = useId();
  // The text differs by company: "queues 5" for company 5, "queues undefined" when none is given.
  const reading = useChoices("queue", `queues ${companyId}`, (signal) => listQueues(signal, companyId));
  const queues = reading.data ?? [];
  const unread = unreadChoices(reading);
  const several = choice.multiple !== false;
  // An array in both cases, so that the chips are drawn by one piece of code: a single queue 4
  // becomes [4].
  const selected = several ? choice.selectedQueueIds : [choice.selectedQueueIds ?? none];
  const known = (id: number | string) => queues.some((queue) => queue.id === id);

  return (
    <FormControl fullWidth size="small" error={unread?.error}>
      <InputLabel id={labelId} shrink>
        {title}
      </InputLabel>
      <Select
        labelId={labelId}
        multiple={several}
        displayEmpty
        onOpen={unread?.onOpen}
        // A queue that hasn't loaded yet can't be shown, and is kept all the same.
        value={several ? selected : known(selected[0] ?? none) ? selected[0] : none}
        onChange={({ target }) => {
          // `none` is tested before the conversion, since the caller expects null and not a number
          // when no queue is chosen.
          if (choice.multiple === false) choice.onChange(target.value === none ? null : Number(target.value));
          else choice.onChange(target.value as number[]);
        }}
        input={<OutlinedInput notched label={title} />}
        renderValue={() => (
          <span className={styles.chips}>
            {selected
              .flatMap((chosen) => queues.find(({ id }) => id === chosen) ?? [])
              .map(({ id, name, color }) => (
                <Chip
                  key={id}
                  size="small"
                  variant="outlined"
                  label={name}
                  style={{ ...chosenGround(color), borderColor: "transparent" }}
                />
              ))}
          </span>
        )}
      >
        {!several && <MenuItem value={none}>Nenhum</MenuItem>}
        {queues.map(({ id, name }) => (
          <MenuItem key={id} value={id}>
            {name}
          </MenuItem>
        ))}
      </Select>
      {unread && <FormHelperText>{unread.helperText}</FormHelperText>}
    </FormControl>
  );
}
