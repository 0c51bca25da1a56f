/*
 * Edits the message text and picks its attachment, as the second step of the editor. Text and file
 * both belong to the parent and change only through onChange and onFile. The two refs serve what
 * props can't do: inserting at the cursor, opening the hidden file input and listening for its
 * cancel event.
 */
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import TextField from "@mui/material/TextField";
import { useEffect, useEffectEvent, useRef } from "react";
import { EditorStep } from "./EditorStep";
import styles from "./editor.module.css";

interface Props {
  message: string;
  onChange: (message: string) => void;
  file: File | null;
  /** The attachment that the campaign has already. */
  mediaName: string | null;
  onFile: (file: File | null) => void;
}

/** What the campaign says, and what it brings along. */
export function MessageStep({ message, onChange, file, mediaName, onFile }: Props) {
  const text = useRef<HTMLTextAreaElement>(null);
  const chooser = useRef<HTMLInputElement>(null);
  // A newly picked file goes before the stored attachment: the button shows the file's own name,
  // else "Trocar anexo (...)" with mediaName, else the invitation to attach something.
  const attachment = file?.name ?? (mediaName ? `Trocar anexo (${mediaName})` : "Anexar imagem ou arquivo");

  const insertName = () => {
    const area = text.current;
    if (!area) return;
    area.focus();
    // Start and end are both selectionStart, so selected text is kept and not replaced; "end" puts
    // the cursor behind the placeholder.
    area.setRangeText("{{name}}", area.selectionStart, area.selectionStart, "end");
    // setRangeText fires no input event, so the parent has to be told here, or the controlled
    // field would lose the insertion.
    onChange(area.value);
  };

  // Leaving the chooser without a file isn't told by a change.
  const onCancel = useEffectEvent(() => onFile(null));
  useEffect(() => {
    const input = chooser.current;
    const cancel = () => onCancel();
    input?.addEventListener("cancel", cancel);
    return () => input?.removeEventListener("cancel", cancel);
  }, []);

  return (
    <EditorStep
      number={2}
      title="Mensagem"
      done={message.trim() !== ""}
      summary={message.trim() ? `${message.length} caracteres` : undefined}
    >
      <TextField
        multiline
        fullWidth
        minRows={5}
        maxRows={14}
        value={message}
        onChange={({ target }) => onChange(target.value)}
        placeholder="Olá {{name}}! ..."
        inputRef={text}
        slotProps={{ htmlInput: { "aria-label": "Mensagem" } }}
      />
      <div className={styles.line}>
        <Chip label="+ Nome do cliente" onClick={insertName} />
        <Button size="small" className={styles.attach} onClick={() => chooser.current?.click()}>
          <span aria-hidden>📎&nbsp;</span>
          {attachment}
        </Button>
        <input
          ref={chooser}
          type="file"
          hidden
          aria-label="Anexo"
          onChange={({ target }) => {
            onFile(target.files?.[0] ?? null);
            // Without emptying the input, picking the same file again would fire no change. The
            // file has to be read first, as this also clears target.files.
            target.value = "";
          }}
        />
      </div>
    </EditorStep>
  );
}
