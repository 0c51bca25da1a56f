import { failureStatus } from "../../core/http/failure";
import { t } from "../../core/i18n/t";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import {
  connectionValues,
  storeConnection,
  whatsAppModalDefaults,
  whatsAppModalSchema,
} from "./connectionForm";
import type { ConnectionProvider } from "./connectionProvider";
import { readConnection } from "./connectionService";
import { WhatsAppFields } from "./WhatsAppFields";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new connection. */
  whatsAppId?: number | null;
  /** What a new connection is set to at first. */
  defaultProvider?: ConnectionProvider;
}

const text = (key: string) => t(`whatsappModal.${key}`);

/** Adds a WhatsApp connection, or changes what it says, to whom it leads and how it is made. */
export function WhatsAppModal({ open, onClose, whatsAppId, defaultProvider = "baileys" }: Props) {
  const load = async (id: number, signal: AbortSignal) => {
    try {
      return await readConnection(id, signal);
    } catch (failure) {
      // The failure is told first; then there is nothing to show.
      if (!signal.aborted) setTimeout(onClose);
      const gone = [400, 404].includes(failureStatus(failure) ?? 0);
      throw gone ? new Error("Esta conexão não existe mais. Atualize a página.") : failure;
    }
  };
  return (
    <RecordDialog
      open={open}
      onClose={onClose}
      title={text(`title.${whatsAppId ? "edit" : "add"}`)}
      maxWidth="md"
      recordId={whatsAppId}
      load={load}
      schema={whatsAppModalSchema}
      values={(connection) =>
        connection ? connectionValues(connection) : { ...whatsAppModalDefaults, provider: defaultProvider }
      }
      save={storeConnection}
      savedText={text("success")}
      submitText={(connection) => text(`buttons.${connection ? "okEdit" : "okAdd"}`)}
    >
      {(form) => <WhatsAppFields form={form} />}
    </RecordDialog>
  );
}
