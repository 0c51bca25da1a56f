/*
 * Turns a phone number into text and builds a row's buttons around it. Without a number the
 * WhatsApp button stays, disabled, while those for calling and copying disappear; calling also
 * needs a dialer that is available. Opening the conversation is left to the caller and dialing to
 * the dialer, while copying is done here and answered with a toast.
 */
import ContentCopy from "@mui/icons-material/ContentCopy";
import Phone from "@mui/icons-material/Phone";
import WhatsApp from "@mui/icons-material/WhatsApp";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import type { ReactNode } from "react";
import { copyText } from "../../browser/copyText";
import type { Dialer } from "../../dial/useSoftphoneDial";
import { toast } from "../../notify/toast";
import styles from "./pageKit.module.css";

interface Props {
  phone?: string | number | null;
  /**
   * Without a name the labels say "cliente", but onOpenConversation gets an empty string instead
   * of that substitute.
   */
  name?: string | null;
  onOpenConversation: (phone: string, name: string) => void;
  dialer?: Dialer;
  /**
   * Drawn last, whether there is a number or not.
   */
  extra?: ReactNode;
}

/**
 * If copying fails, the toast shows the number itself so that it can still be read.
 */
async function copyPhone(phone: string) {
  if (await copyText(phone)) toast.success("Telefone copiado.");
  else toast.info(phone);
}

/** Write to, call, copy: what can be done with a customer's phone number at the end of a row. */
export function CustomerRowActions({ phone, name, onOpenConversation, dialer, extra }: Props) {
  // Null, undefined, an empty text and 0 all count as no number; 123 becomes "123", since the
  // handlers take text.
  const number = String(phone || "");
  const who = name || "cliente";
  return (
    <div className={styles.actions}>
      <Tooltip title={number ? "Abrir conversa no WhatsApp" : "Sem telefone no ERP"}>
        <span>
          <IconButton
            className={`${styles.actionBtn} ${number ? styles.actionWhats : ""}`}
            aria-label={`Abrir conversa no WhatsApp com ${who}`}
            disabled={!number}
            onClick={() => onOpenConversation(number, name ?? "")}
          >
            <WhatsApp />
          </IconButton>
        </span>
      </Tooltip>
      {number && dialer?.available && (
        <Tooltip title="Ligar pelo softphone">
          <IconButton
            className={styles.actionBtn}
            aria-label={`Ligar para ${who}`}
            onClick={() => dialer.dial(number)}
          >
            <Phone />
          </IconButton>
        </Tooltip>
      )}
      {number && (
        <Tooltip title="Copiar telefone">
          <IconButton
            className={styles.actionBtn}
            aria-label="Copiar telefone"
            onClick={() => void copyPhone(number)}
          >
            <ContentCopy />
          </IconButton>
        </Tooltip>
      )}
      {extra}
    </div>
  );
}
