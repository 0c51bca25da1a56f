/*
 * Sends one SMS through the company's exchange. The number belongs to the parent, which can fill
 * it for a reply, while the text lives here. Submitting tests both, sends them under `useSave`,
 * tells whether the message was queued or sent, and only after success clears the fields and calls
 * `onSent`.
 */
import SendIcon from "@mui/icons-material/Send";
import TextField from "@mui/material/TextField";
import { type Dispatch, type SetStateAction, useState } from "react";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { toast } from "../../core/notify/toast";
import { sendPbxSms } from "./agentCalls";
import styles from "./agentCalls.module.css";

/**
 * Feeds both the counter and the field's `maxLength`, so the two can't disagree: 120 typed
 * characters read "120/480 caracteres".
 */
const longest = 480;

interface Props {
  number: string;
  onNumber: Dispatch<SetStateAction<string>>;
  onSent: () => void;
}

export function SmsForm({ number, onNumber, onSent }: Props) {
  const [message, setMessage] = useState("");
  const { saving, run } = useSave();
  const area = useLockedFields<HTMLFormElement>(saving);
  const send = async () => {
    // Trimming serves this test only: spaces alone count as empty, but the number and message are
    // sent as typed.
    if (!number.trim() || !message.trim()) {
      toast.error("Informe o número e a mensagem para enviar SMS.");
      return;
    }
    const done = await run(async () => {
      const answer = await sendPbxSms(number, message);
      // Queued means accepted but not confirmed, hence an info toast instead of a success. Any
      // other status, or an answer without a body, counts as sent.
      if (answer?.status === "queued") {
        toast.info(answer.message || "SMS enfileirado no Issabel; aguardando confirmação.");
      } else toast.success(answer?.message || "SMS enviado.");
    });
    // After a failure the number and the text stay, ready for another try.
    if (!done) return;
    // Somebody may have answered another message meanwhile.
    onNumber((held) => (held === number ? "" : held));
    setMessage("");
    onSent();
  };
  return (
    <form
      ref={area}
      className={styles.card}
      aria-label="SMS pelo Issabel"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        void send();
      }}
    >
      <h3>SMS pelo Issabel</h3>
      <p>Envie e responda SMS usando o chan_dongle configurado na integração Issabel da empresa.</p>
      <TextField
        size="small"
        label="Número"
        placeholder="Ex.: 75999990000"
        value={number}
        slotProps={{ htmlInput: { inputMode: "tel" } }}
        onChange={({ target }) => onNumber(target.value)}
      />
      <TextField
        multiline
        minRows={4}
        label="Mensagem"
        value={message}
        helperText={`${message.length}/${longest} caracteres`}
        slotProps={{ htmlInput: { maxLength: longest } }}
        onChange={({ target }) => setMessage(target.value)}
      />
      <ButtonWithSpinner
        type="submit"
        fullWidth
        variant="contained"
        startIcon={<SendIcon />}
        loading={saving}
        loadingPosition="start"
      >
        {saving ? "Enviando..." : "Enviar SMS"}
      </ButtonWithSpinner>
    </form>
  );
}
