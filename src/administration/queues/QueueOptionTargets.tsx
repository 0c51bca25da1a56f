/*
 * Shows what an option being edited answers with and, depending on its type, the pickers for an
 * attendant and a queue. It keeps no state: values come from the option, and each change goes up
 * at once.
 */
import TextField from "@mui/material/TextField";
import { QueueSelect } from "../users/QueueSelect";
import { UserSelect } from "../users/UserSelect";
import type { QueueOption } from "./queueOption";

interface Props {
  option: QueueOption;
  /**
   * Takes just the changed fields; the option's step lays them over what was typed so far.
   */
  onChange: (change: Partial<QueueOption>) => void;
}

/** What an option answers, and to whom it leads. */
export function QueueOptionTargets({ option, onChange }: Props) {
  const { queueType, message, queueOptionsId, queueUsersId } = option;
  // The URL and the plain text share the message field, so changing the type keeps what was
  // written and alters just the hint and the label.
  const outside = queueType === "n8n";
  const hint = outside ? "Digite a URL de integração (N8N / TypeBOT ...)" : "Digite o texto da opção";
  return (
    <>
      <TextField
        fullWidth
        multiline
        size="small"
        placeholder={hint}
        value={message}
        onChange={({ target }) => onChange({ message: target.value })}
        slotProps={{ htmlInput: { "aria-label": outside ? "URL de integração" : "Texto da opção" } }}
      />
      {queueType === "attendent" && (
        <UserSelect
          label="Selecione um Atendente"
          value={queueUsersId}
          onChange={(id) => onChange({ queueUsersId: id })}
        />
      )}
      {(queueType === "attendent" || queueType === "queue") && (
        <QueueSelect
          multiple={false}
          title="Selecione uma Fila"
          selectedQueueIds={queueOptionsId}
          onChange={(id) => onChange({ queueOptionsId: id })}
        />
      )}
    </>
  );
}
