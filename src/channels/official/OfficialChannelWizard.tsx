/*
 * Takes a channel through three steps in a dialog: its credentials are saved, its webhook is set
 * up, and the connection is tested. A stored channel is read afresh before the steps appear,
 * because the form takes its first values from that record once and does not follow it later. The
 * first save yields the id that the webhook and test calls need, so a new channel cannot reach
 * them before it is stored. One saving state, held above the steps, marks both the dialog and its
 * buttons as busy. The parent hears of changes through onSaved, and closing the dialog drops
 * whatever was typed.
 */
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import Link from "@mui/material/Link";
import TextField from "@mui/material/TextField";
import { type ReactNode, useState } from "react";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { createMerge } from "../../core/data/onTop";
import { useLoad } from "../../core/data/useLoad";
import { type Save, useSave } from "../../core/data/useSave";
import { backendKey } from "../../core/http/failure";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { RecordReading } from "../../core/kit/dialog/RecordReading";
import { WizardFooter } from "../../core/kit/dialog/WizardFooter";
import { WizardSteps } from "../../core/kit/dialog/WizardSteps";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { ChannelAvatar } from "../connections/ChannelAvatar";
import { channelCatalogue } from "../connections/channelCatalogue";
import type { OfficialChannel } from "../connections/officialChannel";
import styles from "./OfficialChannelWizard.module.css";
import {
  checksOf,
  credentialFields,
  type OfficialChannelForm,
  type OfficialChannelType,
  officialChannelForm,
  officialChannelInstructions,
} from "./officialChannelForm";
import {
  type ChannelTest,
  readOfficialChannel,
  saveOfficialChannel,
  setUpWebhook,
  testOfficialChannel,
  type WebhookSetup,
} from "./officialChannelService";

interface Props {
  open: boolean;
  /**
   * Decides the type of a new channel only. With a connection given, the connection's own type
   * goes before it.
   */
  channel: OfficialChannelType;
  /** None for a new channel. */
  connection?: OfficialChannel | null;
  onClose: () => void;
  /** Called after each step that changed something at the back end; a save tells the channel as it is since. */
  onSaved: (channel?: OfficialChannel) => void;
}

/**
 * The step number is an index into this list. The wizard starts at 1, "Credenciais", since the
 * type in "Canal" is already chosen when it opens; 2 is "Webhook" and 3 is "Teste". Inserting a
 * step means changing the step comparisons below as well.
 */
const officialWizardSteps = ["Canal", "Credenciais", "Webhook", "Teste"];

function CopyField({ label, value }: { label: string; value: string | null | undefined }) {
  // Null, undefined and empty text all show nothing, so callers can pass an address that is not
  // there yet.
  if (!value) return null;
  return (
    <div className={styles.copy}>
      <TextField
        fullWidth
        size="small"
        label={label}
        value={value}
        slotProps={{ htmlInput: { readOnly: true } }}
      />
      <Button aria-label={`Copiar ${label}`} onClick={() => void copyToClipboard(value)}>
        Copiar
      </Button>
    </div>
  );
}

/**
 * Joins the parent's two callbacks with the saving state and run function that Wizard gets from
 * useSave, so the steps and the dialog frame speak of the same running action.
 */
type StepsProps = Pick<Props, "onClose" | "onSaved"> &
  Save & {
    type: OfficialChannelType;
    /** The channel as it was when the wizard opened. */
    connection: OfficialChannel | undefined;
  };

/**
 * Holds all that is typed and answered while the wizard is open. It must be mounted only when the
 * stored channel has been read or there is none to read, because the initial states below look at
 * the connection once.
 */
function Steps({ type, connection, onClose, onSaved, saving, run }: StepsProps) {
  const telegram = type === "telegram";
  const { label } = channelCatalogue[type];
  const [step, setStep] = useState(1);
  const [form, setForm] = useState(() => officialChannelForm(connection));
  // Remembers the form as it started, as the base against which typed changes and newer stored
  // values are told apart. createMerge returns a function, hence the initializer: React would
  // otherwise call that function itself and keep its result as the state.
  const [merge, setMerge] = useState(() => createMerge(form));
  // Undefined until a new channel is first saved. Keeping the id here lets somebody go back from
  // step 2 and save again: the second save then updates the same channel and does not create
  // another.
  const [id, setId] = useState(connection?.id);
  // The answer of a setup made in this opening; null until then, even if the channel already has a
  // webhook from before. The line that confirms the setup depends on this difference.
  const [webhook, setWebhook] = useState<WebhookSetup | null>(null);
  // Null before a test and after a new save. Each outcome replaces the whole object, so a result
  // and an error never stand side by side.
  const [test, setTest] = useState<{ result?: ChannelTest; error?: string } | null>(null);
  const [explained, setExplained] = useState(false);

  const write = (name: keyof OfficialChannelForm, value: string) => {
    setForm({ ...form, [name]: value });
  };

  const save = async () => {
    // The submit button is disabled by the same condition. A name made only of spaces ends here,
    // before anything is read or written.
    if (!form.name.trim()) return;
    await run(async () => {
      // The webhook and the tests change the channel too, and so do others.
      const now = id ? await readOfficialChannel(id) : undefined;
      // What is stored now is brought into the form's shape first, so that both sides of the merge
      // have the same fields. For a channel without an id there is nothing to merge with, and the
      // form goes out as typed.
      const merged = now ? merge(form, officialChannelForm(now)) : form;
      // The order of the spreads matters: the stored record comes first, so fields that the form
      // lacks go along unchanged, and the merged form overrides the rest. If the answer carries no
      // id, the known one stays: saving channel 7 with an answer of {} leaves savedId at 7.
      const { id: savedId = id } = await saveOfficialChannel(id, { ...now, ...merged, channelType: type });
      setId(savedId);
      // The saved values become the base for the next save; with the old base, changes already
      // saved would count as new ones. The outer arrow is needed because a state setter treats a
      // function as an updater and would call the merge itself.
      setMerge(() => createMerge(merged));
      setForm(merged);
      // It spoke of the former credentials.
      setTest(null);
      setStep(2);
      // Takes the four secrets out by name, so that they do not travel to the parent with the
      // rest. A secret added to the form has to be added here too.
      const { appSecret, accessToken, botToken, webhookSecret, ...shown } = merged;
      // The empty status stands first and holds only for a channel that had no record; a status
      // read from the back end replaces it. Without any id no channel can be described, and the
      // parent is told only that something changed.
      onSaved(savedId ? { status: "", ...now, ...shown, id: savedId, channelType: type } : undefined);
    });
  };

  const prepareWebhook = () =>
    run(
      async () => {
        // Both lines below wait for this answer. If the call fails, the earlier webhook stays on
        // screen and the parent is not told of a change.
        const answer = await setUpWebhook(id ?? 0);
        setWebhook(answer);
        onSaved();
      },
      { action: "webhook" },
    );

  const runTest = async () => {
    // The result is set only once the call has resolved. A failure goes to onFailure instead,
    // where it becomes the error shown in step 3.
    await run(async () => setTest({ result: await testOfficialChannel(id ?? 0) }), {
      action: "test",
      onFailure: (failure) => {
        // The fixed text steps in only if backendKey yields null or undefined; otherwise its value
        // is shown as it is.
        setTest({ error: backendKey(failure) ?? "Falha no teste" });
        return true;
      },
    });
    // The back end has noted how the test went.
    onSaved();
  };

  // An address obtained in this opening goes before the one the channel was opened with. Editing a
  // channel with a stored address therefore shows that address at once, and a new setup replaces
  // it. The checks of step 3 use the same value.
  const webhookUrl = webhook?.webhookUrl ?? connection?.webhookUrl;
  // Builds the main button of steps 2 and 3. Both take their spinner from the shared saving state,
  // and the promise of the action is dropped because the outcome reaches the screen through state.
  const work = (text: string, onClick: () => Promise<unknown>): ReactNode => (
    <ButtonWithSpinner variant="contained" loading={saving} onClick={() => void onClick()}>
      {text}
    </ButtonWithSpinner>
  );

  // Submitting the form, as with Enter in a field, saves in step 1 only. In the later steps it
  // does nothing, since their actions have buttons of their own.
  return (
    <DialogForm onSubmit={() => step === 1 && void save()}>
      <DialogContent dividers className={styles.content}>
        <WizardSteps steps={officialWizardSteps} active={step} />
        {step === 1 && (
          <>
            <TextField
              fullWidth
              size="small"
              id="oficial-name"
              label="Nome da conexão"
              placeholder={`${label} Comercial`}
              value={form.name}
              onChange={({ target }) => write("name", target.value)}
            />
            <div className={styles.fields}>
              {credentialFields[type].map(({ name, label: caption, secret, help }) => (
                <TextField
                  key={name}
                  fullWidth
                  size="small"
                  id={`oficial-${name}`}
                  label={caption}
                  type={secret ? "password" : "text"}
                  autoComplete={secret ? "new-password" : "off"}
                  value={form[name]}
                  onChange={({ target }) => write(name, target.value)}
                  helperText={connection?.id ? help?.edited : help?.created}
                />
              ))}
            </div>
            <Link
              component="button"
              type="button"
              aria-expanded={explained}
              onClick={() => setExplained(!explained)}
            >
              Como configurar?
            </Link>
            {explained && (
              <ol className={styles.instructions}>
                {officialChannelInstructions[type].map((text) => (
                  <li key={text}>{text}</li>
                ))}
              </ol>
            )}
          </>
        )}
        {step === 2 && (
          <>
            {telegram ? (
              <p>
                O VeloraRare registra o webhook no Telegram com uma chave secreta. Mensagens sem a chave são
                recusadas.
              </p>
            ) : (
              <p>
                Gere a URL e cole no painel da Meta (Webhooks do Messenger/Instagram) junto com o token de
                verificação. Assine <strong>messages</strong> e <strong>messaging_postbacks</strong>.
              </p>
            )}
            {work(telegram ? "Configurar webhook" : "Gerar URL do webhook", prepareWebhook)}
            <CopyField label="URL do webhook" value={webhookUrl} />
            {!telegram && webhookUrl && (
              <CopyField
                label="Token de verificação"
                value={webhook?.verifyToken ?? connection?.webhookVerifyToken}
              />
            )}
            {webhook && (
              <p role="status" className={styles.good}>
                ✓ {telegram ? "Webhook configurado no Telegram" : "URL gerada"}
              </p>
            )}
          </>
        )}
        {step === 3 && (
          <>
            {work(telegram ? "Testar bot" : "Testar conexão", runTest)}
            <div role="status">
              {test?.result &&
                checksOf(type, test.result, webhookUrl).map(({ text, passes }) => (
                  <p key={text} className={passes ? styles.good : styles.doubtful}>
                    {passes ? "✓" : "⚠"} {text}
                  </p>
                ))}
              {test?.error && <p className={styles.bad}>✗ {test.error}</p>}
            </div>
          </>
        )}
      </DialogContent>
      <WizardFooter
        saving={saving}
        leaveText={step === 3 && test?.result ? "Concluir" : "Cancelar"}
        onLeave={onClose}
        onBack={step > 1 && (() => setStep(step - 1))}
        next={
          <>
            {step === 1 && (
              <ButtonWithSpinner
                type="submit"
                variant="contained"
                loading={saving}
                disabled={!form.name.trim()}
              >
                Salvar e avançar
              </ButtonWithSpinner>
            )}
            {step === 2 && (
              <Button variant="contained" disabled={saving} onClick={() => setStep(3)}>
                Avançar
              </Button>
            )}
          </>
        }
      />
    </DialogForm>
  );
}

/**
 * Reads the stored channel, then mounts the steps. Until the record is there, RecordReading stands
 * in their place, so nobody can type into a form that would begin with missing values. A new
 * channel has nothing to read and shows its steps at once.
 */
function Wizard({ channel, connection, onClose, onSaved }: Omit<Props, "open">) {
  const type = connection?.channelType ?? channel;
  const { label } = channelCatalogue[type];
  const save = useSave();
  const id = connection?.id;
  // The assertion on the id relies on useLoad not calling the reader while the id is undefined,
  // which is the case for a new channel.
  const stored = useLoad(id, (signal) => readOfficialChannel(id!, signal));
  return (
    <DialogFrame
      title={
        <span className={styles.title}>
          <ChannelAvatar channel={type} size={30} />
          {connection ? `Editar ${label}` : `Nova conexão ${label}`}
        </span>
      }
      busy={save.saving}
      onClose={onClose}
    >
      {!connection || stored.data ? (
        <Steps type={type} connection={stored.data} onClose={onClose} onSaved={onSaved} {...save} />
      ) : (
        <RecordReading of={stored} onClose={onClose} />
      )}
    </DialogFrame>
  );
}

/** Connects an official channel, or changes one: credentials, webhook, test. Each opening begins anew. */
export function OfficialChannelWizard({ open, ...props }: Props) {
  // Returning null when closed unmounts the wizard and all its state. The key does the same when
  // the target changes while it is open: "telegram:" for a new channel and "telegram:7" for a
  // stored one are two separate wizards.
  return open ? <Wizard key={`${props.channel}:${props.connection?.id ?? ""}`} {...props} /> : null;
}
