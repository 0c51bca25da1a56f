import SendIcon from "@mui/icons-material/Send";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { sendPbxSms } from "./agentCalls";
import styles from "./agentCalls.module.css";

const longest = 480;

interface Props {
  number: string;
  onNumber: (number: string) => void;
  onSent: () => Promise<unknown>;
}

export function SmsForm({ number, onNumber, onSent }: Props) {
  const [message, setMessage] = useState("");
  const { saving, run } = useSave();
  const send = () => {
    if (!number.trim() || !message.trim()) {
      toast.error("Informe o número e a mensagem para enviar SMS.");
      return;
    }
    void run(async () => {
      const answer = await sendPbxSms(number, message);
      if (answer?.status === "queued") {
        toast.info(answer.message || "SMS enfileirado no Issabel; aguardando confirmação.");
      } else toast.success(answer?.message || "SMS enviado.");
      onNumber("");
      setMessage("");
      await onSent();
    });
  };
  return (
    <form
      className={styles.card}
      aria-label="SMS pelo Issabel"
      onSubmit={(event) => {
        event.preventDefault();
        send();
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
