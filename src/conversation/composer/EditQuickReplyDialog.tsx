/*
 * Lets the agent change a quick reply's text, loads the file that belongs to it, and sends both.
 * Sending passes through two wrappers: run keeps the saving state that makes the dialog busy, and
 * inTurn puts the delivery in line with the composer's other outgoing messages. Only a successful
 * delivery reports back and closes the dialog, so the typed text outlives a failure.
 */
import FileIcon from "@mui/icons-material/InsertDriveFileOutlined";
import SendIcon from "@mui/icons-material/Send";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { toast } from "../../core/notify/toast";
import { postFiles } from "../messages/messageService";
import { deliverText } from "./deliverText";
import styles from "./EditQuickReplyDialog.module.css";
import { inTurn } from "./outgoing";
import { loadReplyFile } from "./replyFile";
import { type Sender, signed } from "./sender";

interface Props {
  /** The text holds its values already. */
  quickMessage: QuickMessage;
  sender: Sender;
  onClose: () => void;
  /** It was sent. */
  onSend: () => void;
}

function FilePreview({ file }: { file: File }) {
  // The type "image/png" gives "image"; "application/pdf" does not match and leaves kind
  // undefined, so the file is shown by icon and name.
  const kind = /^(image|video)\//.exec(file.type)?.[1];
  // Only a picture or a video needs an address to be displayed; the hook is still called for other
  // files, since React needs the same hooks on each render.
  const url = useObjectUrl(kind ? file : undefined);
  if (kind === "image") return <img src={url} alt={file.name} />;
  if (kind === "video") return <video src={url} controls />;
  return (
    <span className={styles.file}>
      <FileIcon />
      {file.name}
    </span>
  );
}

/** A ready message to which the agent gives the last touch. */
export function EditQuickReplyDialog({ quickMessage, sender, onClose, onSend }: Props) {
  // A missing path and an empty one both become null, which also leaves out the media box.
  const mediaPath = quickMessage.mediaPath || null;
  // The reply gives only the starting value; later changes live in this state and do not touch the
  // reply itself.
  const [text, setText] = useState(quickMessage.message ?? "");
  const { saving, run } = useSave();
  const {
    data: file,
    error,
    loading,
  } = useLoad(mediaPath, (signal) => loadReplyFile(mediaPath ?? "", signal), { reread: false });

  const send = async () => {
    const { composer, ticketId, replyingMessage } = sender;
    // Text of nothing but spaces goes out as an empty body without a signature, so a file can be
    // sent with no caption.
    const message = text.trim() ? signed(sender, text) : "";
    // With a file, the text travels as its body in one upload; without one, deliverText sends it
    // alone.
    const sent = await run(
      () =>
        // The text stays here until it has arrived.
        inTurn(composer, { text: "", reply: quickMessage }, () =>
          file
            ? postFiles(ticketId, [
                ["medias", file],
                ["body", message],
                ["fromMe", "true"],
              ])
            : deliverText(composer, message, replyingMessage),
        ),
      { about: sender.contact.name },
    );
    // After a failure the dialog stays open with its text, ready for another try.
    if (!sent) return;
    // The owner hears of the sending before the dialog is closed, while it still knows which reply
    // was meant.
    onSend();
    onClose();
    toast.success("Mensagem enviada com sucesso!");
  };
  return (
    <DialogFrame onClose={onClose} title="Editar Resposta Rápida" closeText="Fechar" busy={saving}>
      <DialogForm onSubmit={() => void send()}>
        <DialogContent>
          {mediaPath && (
            <div className={styles.media} data-failed={Boolean(error) || undefined}>
              {loading && "Carregando mídia..."}
              {Boolean(error) && "Não foi possível carregar a mídia. Verifique se o arquivo existe."}
              {file && <FilePreview file={file} />}
            </div>
          )}
          <TextField
            label="Mensagem"
            margin="dense"
            fullWidth
            multiline
            rows={4}
            value={text}
            onChange={({ target }) => setText(target.value)}
          />
        </DialogContent>
        <FormActions
          startIcon={<SendIcon />}
          onClose={onClose}
          submitText="Enviar"
          busyText="Enviando..."
          // Whoever sends while the file is on its way means to send it too.
          canSubmit={!loading && Boolean(text.trim() || file)}
        />
      </DialogForm>
    </DialogFrame>
  );
}
