/*
 * Collects a name and a queue for each role of a template, then creates a new draft flow from
 * them. The form can be submitted once both are complete; the request then goes out with
 * idempotency headers made from the same content. On success the dialog closes and hands the new
 * flow to its owner, while a failure leaves it open with the input intact.
 */
import Alert from "@mui/material/Alert";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { createIdempotencyKeys } from "../../core/data/idempotencyKey";
import { useSave } from "../../core/data/useSave";
import { backendKey } from "../../core/http/failure";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { useNoQueue } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import type { AutomationFlow } from "../flows/flow";
import type { FlowTemplate } from "./flowTemplate";
import { applyTemplate } from "./flowTemplateService";
import { hasAllQueues, type QueueBindings, RoleQueues } from "./RoleQueues";

interface Props {
  template: FlowTemplate;
  queues: { id: number; name: string }[];
  onClose: () => void;
  onCreated: (flow: AutomationFlow) => void;
}

/** Makes a draft of a template for one ERP, with the company's own teams. */
export function ApplyTemplateDialog({ template, queues, onClose, onCreated }: Props) {
  const noQueue = useNoQueue("Cadastre ao menos uma fila antes de aplicar o modelo.");
  const { saving, run } = useSave();
  // The function itself is passed, so React calls it for the initial state and the same key holder
  // lives through later renders. Creating it on every render would lose what it knows about an
  // earlier attempt.
  const [keys] = useState(createIdempotencyKeys);
  const [name, setName] = useState(template.name);
  const [queueBindings, setBindings] = useState<QueueBindings>({});
  const [error, setError] = useState("");
  // A template without roles gives an empty list, for which the queue check holds at once, so the
  // name alone decides.
  const roles = template.settings?.queueRoles ?? [];
  // A name made of spaces counts as empty, in line with the trimming before it is sent.
  const ready = Boolean(name.trim()) && hasAllQueues(roles, queueBindings);

  const create = () => {
    // Checked here as well as on the button, because this function is the form's submit handler.
    if (!ready) return;
    setError("");
    void run(
      async () => {
        // One object serves as both body and source of the headers, so the key can't be made for
        // something other than what is sent.
        const content = { name: name.trim(), queueBindings };
        const flow = await applyTemplate(template.key, content, keys.headersFor(content));
        // Reached only after success. When the request fails this line is skipped, and a retry
        // with the same content still meets the same key holder.
        keys.done();
        onClose();
        onCreated(flow);
      },
      {
        onFailure: (failure) => {
          // The back end's own explanation comes first; the general text fills in when it gives
          // none.
          setError(
            backendKey(failure) ??
              "Não foi possível aplicar o modelo. Confira sua conexão e tente novamente.",
          );
          return true;
        },
      },
    );
  };
  return (
    <DialogFrame title={`Aplicar modelo: ${template.name}`} onClose={onClose} busy={saving}>
      <DialogForm onSubmit={create}>
        <DialogContent dividers className={builder.panel}>
          <p className={builder.hint}>
            Será criado um novo rascunho editável. O fluxo atual será preservado. Revise e teste antes de
            publicar e vincular um canal.
          </p>
          <TextField
            fullWidth
            size="small"
            label="Nome do novo fluxo"
            value={name}
            slotProps={{ htmlInput: { maxLength: 160 } }}
            onChange={({ target }) => setName(target.value)}
          />
          <h3>Escolha as filas da sua empresa</h3>
          <RoleQueues roles={roles} queues={queues} value={queueBindings} onChange={setBindings} />
          {queues.length === 0 && <Alert severity="warning">{noQueue}</Alert>}
          {error && <Alert severity="error">{error}</Alert>}
        </DialogContent>
        <FormActions onClose={onClose} submitText="Criar rascunho" busyText="Aplicando…" canSubmit={ready} />
      </DialogForm>
    </DialogFrame>
  );
}
