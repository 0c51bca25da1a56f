/*
 * Shows whether free text may still be sent in a conversation and for how long, and offers the
 * templates once it may not. The outer component only derives a key, under which the inner one
 * polls the session. An answer or a failure decides whether free text is blocked; that is passed
 * to the parent and also turns on the listener that asks again when the customer writes. The
 * dialog's error and the note of a sent template are held here, so that they outlast the dialog.
 */
import Button from "@mui/material/Button";
import { useEffect, useEffectEvent, useState } from "react";
import type { Ticket } from "../../attendance/tickets/ticket";
import { sameId } from "../../core/data/records";
import { usePoll } from "../../core/data/usePoll";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { useRealtime } from "../../core/realtime/useRealtime";
import { blocksFreeText, isOfficial, mayHaveWindow, windowText } from "./metaSession";
import { pollEvery, readMetaSession } from "./templateService";
import styles from "./WhatsAppWindowBanner.module.css";

const TemplateDialog = lazyDialog(() => import("./TemplateDialog").then((module) => module.TemplateDialog));

interface Props {
  ticket: Ticket;
  /** No template may be sent now. */
  disabled?: boolean;
  /** Told whether free text is blocked. */
  onBlocked: (blocked: boolean) => void;
}

/** Each conversation begins with nothing known, chosen or said. */
export function WhatsAppWindowBanner(props: Props) {
  const { id, channelType, whatsapp } = props.ticket;
  // A change of ticket, provider or channel changes the key, and React then mounts a new window
  // with fresh state. Without it, a sent note or an error would carry over to the next
  // conversation.
  return <TicketWindow key={`${id} ${whatsapp?.provider} ${channelType}`} {...props} />;
}

function TicketWindow({ ticket, disabled = false, onBlocked }: Props) {
  const [choosing, setChoosing] = useState(false);
  const [templateError, setTemplateError] = useState("");
  const [sent, setSent] = useState(false);
  const followed = mayHaveWindow(ticket);
  const {
    data: session,
    error,
    reload,
  } = usePoll(followed ? ticket.id : null, (signal) => readMetaSession(ticket.id, signal), pollEvery, {
    delay: 500,
  });
  const failed = error !== undefined;
  // A failure blocks an official connection even if the last answer found the window open. Before
  // the first answer nothing is blocked.
  const blocked = (failed && isOfficial(ticket)) || (session !== undefined && blocksFreeText(session));
  // A customer's message opens the window, and is to be answered at once.
  useRealtime(
    "appMessage",
    ({ action, message }) => {
      // Own messages, changes to existing ones and other tickets' messages don't open this window,
      // so they cause no new question.
      if (action === "create" && !message.fromMe && sameId(message.ticketId, ticket.id)) reload("background");
    },
    { enabled: blocked },
  );
  // Keeps the effect free of onBlocked, which a parent may create anew on each render.
  const tell = useEffectEvent(onBlocked);
  // Also runs on mounting, which tells the parent false and so lifts a block left by the former
  // conversation.
  useEffect(() => tell(blocked), [blocked]);

  const errorText = failed && "Não foi possível atualizar a janela. Tentaremos novamente.";
  // With no answer yet, or where the window's rules don't hold, only a failure is worth showing.
  if (!session?.applicable) {
    return (
      errorText && (
        <div role="status" className={styles.failure}>
          {errorText}
        </div>
      )
    );
  }
  // Governs the button and the notes but not the dialog: one already open stays when the window
  // opens meanwhile, with what was typed in it.
  const closed = !session.freeformAllowed;
  return (
    <div className={styles.strip} data-closed={closed || undefined}>
      <div role="status">
        <div>{windowText(session)}</div>
        {errorText && <div className={styles.error}>{errorText}</div>}
        {closed && templateError && <div className={styles.error}>{templateError}</div>}
        {closed && sent && <div>Template enviado. Aguarde a resposta do cliente para reabrir a janela.</div>}
      </div>
      {closed && (
        <Button variant="outlined" disabled={disabled} onClick={() => setChoosing(true)}>
          Escolher template aprovado
        </Button>
      )}
      {choosing && (
        <TemplateDialog
          ticketId={ticket.id}
          customer={ticket.contact?.name}
          costs={session.requireCostConfirmation}
          disabled={disabled}
          error={templateError}
          onError={setTemplateError}
          onLoad={() => setSent(false)}
          onClose={() => setChoosing(false)}
          onSent={() => {
            setChoosing(false);
            // The note stays while the window is closed, until the dialog loads its list again.
            setSent(true);
          }}
        />
      )}
    </div>
  );
}
