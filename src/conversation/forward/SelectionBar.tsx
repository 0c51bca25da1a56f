/*
 * Tells how many messages are chosen and ends the choosing by its button or by Escape. Both ways
 * only turn off the checkboxes through the context, from which the count is read as well.
 */
import Button from "@mui/material/Button";
import { useEffect, useEffectEvent } from "react";
import { useForwardMessage } from "./ForwardMessageContext";
import styles from "./SelectionBar.module.css";

/** Stands below the messages while some of them are being chosen to be forwarded. */
export function SelectionBar() {
  const { selectedMessages, setShowSelectMessageCheckbox } = useForwardMessage();
  const end = () => setShowSelectMessageCheckbox(false);
  // An effect event sees the values of the latest render, so the listener below can be added once
  // and still call the current `end`. An Escape that another handler has already claimed does
  // nothing here.
  const onKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.key === "Escape" && !event.defaultPrevented) end();
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKey(event);
    window.addEventListener("keydown", listen);
    return () => window.removeEventListener("keydown", listen);
  }, []);

  const { length } = selectedMessages;
  return (
    <div className={styles.bar}>
      <span role="status">
        {length === 0 && "Selecione as mensagens a encaminhar."}
        {length === 1 && "1 mensagem selecionada"}
        {length > 1 && `${length} mensagens selecionadas`}
      </span>
      <Button size="small" color="inherit" onClick={end}>
        Cancelar
      </Button>
    </div>
  );
}
