/*
 * Publishes the current drafts or restores an earlier version, depending on one select. Submitting
 * builds the request from the choice, sends it with idempotency headers, shows a notice for the
 * status that comes back, then closes and informs the parent. These steps run in one task, so an
 * error while sending skips the notice and the closing.
 */
import DialogContent from "@mui/material/DialogContent";
import { useState } from "react";
import { createIdempotencyKeys } from "../../core/data/idempotencyKey";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { toast } from "../../core/notify/toast";
import type { ConfigPublication } from "./callFlow";
import styles from "./callFlow.module.css";
import { OptionSelect } from "./callFlowFields";
import { publishCallFlow } from "./callFlowService";

interface Props {
  publications: ConfigPublication[];
  onClose: () => void;
  /**
   * Called after every answer, including one whose status is "error" or still pending.
   */
  onPublished: () => void;
}

/**
 * Any status other than "applied" and "error", a missing one included, is told as still in
 * progress. An empty error text falls back to the general sentence.
 */
function tell({ status, version, result }: ConfigPublication) {
  if (status === "applied") toast.success(`Versão ${version} aplicada no motor. Valide por chamada.`);
  else if (status === "error") toast.error(result?.error || "Falha no provisionamento.");
  else toast.info(`Versão ${version} ainda em provisionamento. Atualize para conferir.`);
}

/** Hands the drafts of all kinds to the engine, or brings a former version back. */
export function PublicationDialog({ publications, onClose, onPublished }: Props) {
  // Holds the id of a publication, not its version number. An empty string stands for the drafts.
  const [version, setVersion] = useState<number | string>("");
  // Kept in state for as long as the dialog is mounted. A new set on each render would forget the
  // key of a try whose answer was lost.
  const [keys] = useState(createIdempotencyKeys);
  const { saving, run } = useSave();
  const publish = () =>
    void run(async () => {
      // For a publication with id 31 and version 4 the user sees "Restaurar versão 4" and 31 is
      // sent as restoreId. Without a choice the object stays empty.
      const content = version ? { restoreId: Number(version) } : {};
      // After a lost answer the same key finds the version that was made.
      tell(await publishCallFlow(content, keys.headersFor(content)));
      onClose();
      onPublished();
    });
  // Failed and pending publications are not offered. The version applied now is offered too.
  const restorable = publications
    .filter(({ status }) => status === "applied" || status === "superseded")
    .map((one) => ({ id: one.id, name: `Restaurar versão ${one.version}` }));
  return (
    <DialogFrame title="Publicar configuração de atendimento" busy={saving} onClose={onClose}>
      <DialogForm onSubmit={publish}>
        <DialogContent dividers className={styles.form}>
          <p>
            Aplicar os rascunhos desta empresa ou restaurar uma versão anterior. A publicação deve ser
            conferida por chamada.
          </p>
          <OptionSelect
            label="Versão"
            none="Rascunhos atuais"
            value={version}
            options={restorable}
            onChange={setVersion}
          />
        </DialogContent>
        <FormActions onClose={onClose} submitText="Publicar" busyText="Provisionando…" />
      </DialogForm>
    </DialogFrame>
  );
}
