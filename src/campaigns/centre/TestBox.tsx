/*
 * Takes a telephone number and hands it to the parent, which sends the test. Only the number is
 * kept here; whether a test is possible and whether one is running come in as props.
 */
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import styles from "./editor.module.css";

interface Props {
  /** There is a message, and a connection to send it. */
  ready: boolean;
  testing: boolean;
  onTest: (number: string) => void;
}

/** Sends the message to one's own telephone before anybody else gets it. */
export function TestBox({ ready, testing, onTest }: Props) {
  const [number, setNumber] = useState("");
  // Space alone doesn't count as a number, but onTest gets the text as typed, untrimmed.
  const mayTest = ready && number.trim() !== "";
  return (
    <form
      className={styles.test}
      onSubmit={(event) => {
        // Keeps the browser from submitting the form itself, which would reload the page and lose
        // the unsaved campaign.
        event.preventDefault();
        if (mayTest) onTest(number);
      }}
    >
      <h3>Enviar um teste para mim</h3>
      <div className={styles.testLine}>
        <TextField
          type="tel"
          size="small"
          fullWidth
          value={number}
          onChange={({ target }) => setNumber(target.value)}
          placeholder="(11) 95550-0123"
          slotProps={{ htmlInput: { "aria-label": "Seu número de WhatsApp" } }}
        />
        <ButtonWithSpinner type="submit" variant="outlined" loading={testing} disabled={!mayTest}>
          Testar
        </ButtonWithSpinner>
      </div>
    </form>
  );
}
