/*
 * Leads through a broadcast in two steps, first the contacts and then the name, text and
 * connection, with a question before anything is sent. All that was entered is held here, so
 * changing steps loses nothing. Sending hands the contacts, the text and the progress of an
 * earlier try to sendQuickBroadcast, which reports new progress back as it goes. A failed try
 * leaves the panel and its dialog in place for another; a finished one closes the panel.
 */
import BackIcon from "@mui/icons-material/ArrowBack";
import NextIcon from "@mui/icons-material/ArrowForward";
import SendIcon from "@mui/icons-material/Send";
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import Fab from "@mui/material/Fab";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import dayjs from "dayjs";
import { useRef, useState } from "react";
import { flushSync } from "react-dom";
import { type CampaignContact, readCampaignPacing } from "../../campaigns/campaignService";
import { isQrConnection } from "../../channels/connections/connectionProvider";
import { NoConnections } from "../../channels/connections/NoConnections";
import { onePress } from "../../core/browser/onePress";
import { useBackCloses } from "../../core/browser/useBackCloses";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useIsShown } from "../../core/data/useIsShown";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { useConfirmation } from "../../core/kit/dialog/useConfirmation";
import { Choice } from "../../core/kit/form/controls";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { useKnownConnections } from "../useKnownConnections";
import { BroadcastContacts } from "./BroadcastContacts";
import styles from "./QuickBroadcastPanel.module.css";
import { type BroadcastProgress, pacingText, sendQuickBroadcast } from "./quickBroadcast";

interface Props {
  /** The panel is left, or the broadcast is on its way. */
  onClose: () => void;
  /**
   * Sets the styling, lets the back gesture return to the contacts, and keeps the text field from
   * taking the focus by itself.
   */
  mobile?: boolean;
}

/**
 * Goes into the text as it stands and is sent that way; nothing in this panel puts a contact's
 * name in its place.
 */
const nameVariable = "{{name}}";

/** One text to many customers, without leaving the attendance. */
export function QuickBroadcastPanel({ onClose, mobile = false }: Props) {
  const connections = useKnownConnections();
  // Until the connections are known this is empty, and the panel cannot send. The notice about a
  // missing connection therefore asks for connections as well, so as not to appear too early.
  const allowed = (connections ?? []).filter(
    (connection) => connection.status === "CONNECTED" && isQrConnection(connection),
  );
  const [step, setStep] = useState<"contacts" | "message">("contacts");
  const [chosen, setChosen] = useState<CampaignContact[]>([]);
  // Built by a function so that it is made once, on opening; later drawings neither renew the time
  // nor touch what was typed.
  const [name, setName] = useState(() => `Transmissão ${dayjs().format("DD/MM HH:mm")}`);
  const [message, setMessage] = useState("");
  // Undefined until the agent picks one. It holds the wish, not the connection in use.
  const [connectionId, setConnectionId] = useState<number>();
  // Kept apart from the save below, whose saving state opens the dialog; selecting everybody must
  // not do that.
  const selection = useSave();
  const { saving, run } = useSave();
  const isShown = useIsShown();
  // How far the last try got. It is a ref because the next try needs it and the drawing does not;
  // the part to be read goes into told.
  const progress = useRef<BroadcastProgress>(null);
  const [told, setTold] = useState<string>();
  const field = useRef<HTMLTextAreaElement>(null);
  const heading = useRef<HTMLHeadingElement>(null);

  // Worked out at each drawing. With 3 and 7 allowed and 7 picked, losing 7 makes 3 the one in
  // use, and 7 is used again if it comes back.
  const connection = allowed.find(({ id }) => id === connectionId) ?? allowed[0];
  const { length } = chosen;
  // A connection may be lost, or another one take its place, while the question stands.
  const [confirming, setConfirming] = useConfirmation([chosen.map(({ id }) => id), connection?.id]);
  // Chosen contacts or a begun text are worth keeping; the name alone is not, since it is filled
  // in from the start.
  useKeepPage(length > 0 || message !== "");
  // Null during the contacts step, where the pace is not shown. In the message step it is asked
  // for by the number of contacts chosen.
  const pacing = useLoad(step === "message" ? length : null, (signal) => readCampaignPacing(length, signal), {
    report: false,
  });
  // A failed read only leaves the pace out of the hint and the question; it does not stop the
  // broadcast.
  const pace = pacing.error ? "" : pacingText(pacing.data);
  // Blanks do not count: a name of " ab " has two characters and is too short. The value may be
  // undefined rather than false, so it is used only negated.
  const ready = length > 0 && message.trim() !== "" && name.trim().length >= 3 && connection && !saving;

  const go = (to: typeof step) => {
    onePress();
    // The heading stays in both steps, while the button that was pressed is hidden, removed or
    // given another meaning. The focus would otherwise be lost.
    heading.current?.focus();
    setStep(to);
  };
  // On a phone, going back from the message leads to the contacts instead of out of the panel.
  useBackCloses(mobile && step === "message", () => go("contacts"));
  // Puts the variable in at the caret. Selected text is not replaced, since only the start of the
  // selection is used.
  const addName = () => {
    field.current?.focus();
    const caret = field.current?.selectionStart ?? message.length;
    // For "Olá !" with the caret at 4, the variable's 8 characters give 12, just before the
    // exclamation mark.
    const after = caret + nameVariable.length;
    // The field must already hold the longer text when the caret is set below; with an ordinary
    // update it would still have the old one, and the caret would end up elsewhere.
    flushSync(() => setMessage(message.slice(0, caret) + nameVariable + message.slice(caret)));
    // Typing goes on where the name stands.
    field.current?.setSelectionRange(after, after);
  };
  // Runs once the question is answered with yes. Neither outcome resets confirming here, so after
  // a failure the dialog stays open with what was told.
  const send = async () => {
    if (!connection) return;
    // Stands outside the work because run is asked only whether it succeeded; the number is needed
    // afterwards for the message.
    let reached = 0;
    const sent = await run(async () => {
      const broadcast = { name, contacts: chosen, whatsappId: connection.id, message };
      // On a first try the progress is null; on a later one it is whatever the try before reported
      // last.
      reached = await sendQuickBroadcast(broadcast, progress.current, (next) => {
        // Kept at each report and not at the end, so that a failure halfway still leaves the
        // latest state for the next try.
        progress.current = next;
        setTold(next.told);
      });
    });
    if (!sent) return;
    toast.success(
      `Transmissão iniciada para ${reached} contato(s). O andamento fica em Comunicação › Campanhas.`,
    );
    // The success is told even if the panel was left meanwhile, but closing it then would act on
    // something already gone.
    if (isShown()) onClose();
  };

  // The contacts step is only hidden, while the message step is taken out; its fields come back
  // filled because their values are held above.
  const atContacts = step === "contacts";
  const title = atContacts ? "Nova transmissão" : "Mensagem da transmissão";
  return (
    <section className={styles.panel} data-mobile={mobile || undefined} aria-label={title}>
      <header className={styles.head}>
        <IconButton
          color="inherit"
          aria-label={atContacts ? "Fechar transmissão" : "Voltar aos contatos"}
          onClick={() => (atContacts ? onClose() : go("contacts"))}
        >
          <BackIcon />
        </IconButton>
        <div>
          <h2 ref={heading} tabIndex={-1}>
            {title}
          </h2>
          <small>{length ? `${length} contato(s) selecionado(s)` : "Escolha os contatos"}</small>
        </div>
      </header>
      {/* Going back and forth keeps the search and the reader's place. */}
      <div className={styles.step} hidden={!atContacts}>
        <BroadcastContacts chosen={chosen} onChoose={setChosen} selection={selection} />
        {length > 0 && (
          <Fab
            className={styles.next}
            aria-label="Continuar para a mensagem"
            disabled={selection.saving}
            onClick={() => go("message")}
          >
            <NextIcon />
          </Fab>
        )}
      </div>
      {!atContacts && (
        <div className={styles.step}>
          <div className={styles.form}>
            <TextField
              label="Nome da transmissão"
              size="small"
              value={name}
              onChange={({ target }) => setName(target.value)}
              slotProps={{ htmlInput: { maxLength: 120 } }}
            />
            <TextField
              label="Mensagem"
              multiline
              minRows={6}
              maxRows={14}
              value={message}
              placeholder="Digite a mensagem que todos vão receber"
              inputRef={field}
              autoFocus={!mobile}
              onChange={({ target }) => setMessage(target.value)}
            />
            <p className={styles.hint}>
              <Button size="small" color="inherit" onClick={addName}>
                + Nome do cliente
              </Button>{" "}
              {nameVariable} vira o nome de cada contato.
            </p>
            {allowed.length > 1 && connection && (
              <Choice
                label="Enviar pelo WhatsApp"
                value={connection.id}
                options={allowed.map((one) => ({ value: one.id, label: one.name }))}
                onChange={setConnectionId}
              />
            )}
            {!connections && <NoConnections />}
            {connections && allowed.length === 0 && (
              <p className={styles.problem} role="alert">
                Nenhuma conexão de WhatsApp (QR) conectada. Conecte uma para enviar transmissões.
              </p>
            )}
            <p className={styles.hint}>
              As mensagens saem uma a uma, pelo mesmo envio das Campanhas, para não bloquear o número. {pace}{" "}
              Cada contato recebe como conversa individual.
            </p>
          </div>
          <Fab
            className={styles.next}
            aria-label="Enviar transmissão"
            disabled={!ready}
            onClick={() => setConfirming(true)}
          >
            <SendIcon />
          </Fab>
        </div>
      )}
      <DialogFrame
        small
        open={confirming || saving}
        busy={saving}
        title="Enviar transmissão?"
        onClose={() => setConfirming(false)}
      >
        <DialogContent>
          {told && (
            <p className={styles.problem}>
              {told} {/* Leaving the panel would lose the text and everybody who was chosen. */}
              <a href={paths.campaignCenter} target="_blank" rel="noopener">
                Abrir Campanhas
              </a>
            </p>
          )}
          <p>
            A mensagem vai para {length} contato(s) pelo WhatsApp {connection?.name}. Não dá para desfazer
            depois de enviada.
          </p>
          {pace && <p>{pace}</p>}
        </DialogContent>
        <FormActions
          onClose={() => setConfirming(false)}
          submitText={`Enviar para ${length}`}
          busyText="Enviando..."
          onSubmit={send}
        />
      </DialogFrame>
    </section>
  );
}
