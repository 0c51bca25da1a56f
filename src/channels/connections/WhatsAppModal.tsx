import { useRef } from "react";
import { failureStatus, isNotFound } from "../../core/http/failure";
import { textsOf } from "../../core/i18n/t";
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
import { useWhatsAppsContext } from "./WhatsAppsContext";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new connection. */
  whatsAppId?: number | null;
  /** What a new connection is set to at first. */
  defaultProvider?: ConnectionProvider;
}

const text = textsOf("whatsappModal");

function Opened({ onClose, whatsAppId, defaultProvider = "baileys" }: Omit<Props, "open">) {
  const { reload } = useWhatsAppsContext();
  const hasForm = useRef(!whatsAppId);
  const load = async (id: number, signal: AbortSignal) => {
    try {
      const connection = await readConnection(id, signal);
      hasForm.current = true;
      return connection;
    } catch (failure) {
      if (!isNotFound(failure) && failureStatus(failure) !== 400) throw failure;
      // The failure is told first; then there is nothing to show. What was typed stays.
      if (!signal.aborted && !hasForm.current) setTimeout(onClose);
      throw new Error("Esta conexão não existe mais. Atualize a página.");
    }
  };
  return (
    <RecordDialog
      open
      onClose={onClose}
      onSaved={() => reload()}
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

/** Adds a WhatsApp connection, or changes what it says, to whom it leads and how it is made. */
export function WhatsAppModal({ open, ...opening }: Props) {
  return open ? <Opened key={opening.whatsAppId} {...opening} /> : null;
}
