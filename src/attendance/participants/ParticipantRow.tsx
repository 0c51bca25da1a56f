/*
 * Renders one list item for a participant, with a select for the queue and a button to remove. The
 * row keeps no state: a choice goes up through the callbacks, and what it shows comes from
 * `participant` alone.
 */
import RemoveIcon from "@mui/icons-material/DeleteOutlined";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import type { Queue } from "../../administration/queues/queue";
import type { TicketParticipant } from "./participants";

interface Props {
  participant: TicketParticipant;
  queues: Pick<Queue, "id" | "name">[];
  /**
   * Gets null for the empty option: Number("") is 0, which `|| null` turns into null.
   */
  onQueue: (queueId: number | null) => void;
  onRemove: () => void;
}

export function ParticipantRow({ participant, queues, onQueue, onRemove }: Props) {
  const { name, queueId, queueName } = participant;
  // The queue stays chosen also while the company's queues are not known.
  const missing = queueId !== null && !queues.some(({ id }) => id === queueId);
  // A select needs an option that matches its value, so an unlisted queue is added at the end.
  // With queueId 5, no queueName and queues 1 and 2, the options are 1, 2 and "Fila 5".
  const offered = missing ? [...queues, { id: queueId, name: queueName ?? `Fila ${queueId}` }] : queues;
  return (
    <li>
      <strong title={name}>{name}</strong>
      <TextField
        select
        size="small"
        label="Fila para vincular ao grupo"
        value={queueId ?? ""}
        onChange={({ target }) => onQueue(Number(target.value) || null)}
        slotProps={{ inputLabel: { shrink: true }, select: { displayEmpty: true } }}
      >
        <MenuItem value="">Nenhuma fila</MenuItem>
        {offered.map((queue) => (
          <MenuItem key={queue.id} value={queue.id}>
            {queue.name}
          </MenuItem>
        ))}
      </TextField>
      <IconButton size="small" aria-label={`Remover ${name}`} onClick={onRemove}>
        <RemoveIcon fontSize="small" />
      </IconButton>
    </li>
  );
}
