/*
 * Draws the steps of the collection wizard, from the recipients to the contact rules. The steps
 * hold no state: they read the form and hand changes up, mostly as the few fields that changed,
 * while the choice of channel hands over a whole form. That channel then shapes other steps: voice
 * replaces the message editor with a fixed script, hides the distribution and leaves only the
 * interval to set. Audience previews and the voice configuration arrive as loads, so those steps
 * also have to show waiting and failure.
 */
import Alert from "@mui/material/Alert";
import Checkbox from "@mui/material/Checkbox";
import Chip from "@mui/material/Chip";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import TextField from "@mui/material/TextField";
import type { ReactNode } from "react";
import { NoConnections } from "../../../channels/connections/NoConnections";
import { useWhatsAppsContext } from "../../../channels/connections/WhatsAppsContext";
import type { Loaded } from "../../../core/data/useLoad";
import { Choice } from "../../../core/kit/form/controls";
import { LoadFailure } from "../../../core/kit/show/LoadFailure";
import { LoadNotice } from "../../../core/kit/show/LoadNotice";
import { StatusBadge } from "../../../core/kit/show/StatusBadge";
import { isVoiceReady, type VoiceConfigAnswer } from "../../collections/voiceCollection";
import {
  asVoice,
  type CollectionCampaignForm,
  collectionWizardVariables,
  isPaced,
} from "../collectionCampaign";
import {
  connectionBadge,
  distributionLabels,
  type OpsCampaignDistribution,
  ratesPerMinute,
} from "../opsCampaign";
import type { OpsMessagePreview } from "../opsCampaignService";
import styles from "./wizard.module.css";

export interface StepProps {
  form: CollectionCampaignForm;
  /**
   * Takes only the fields that change. The inputs are controlled, so an edit shows once it has
   * come back through the form.
   */
  write: (changes: Partial<CollectionCampaignForm>) => void;
}

interface TickProps {
  label: ReactNode;
  checked: boolean;
  /** Without it the box can't be changed. */
  onChange?: (on: boolean) => void;
}

/**
 * A missing handler is what locks the box, so a rule that can't be switched off is drawn by
 * leaving onChange out. The optional call covers that same case.
 */
const Tick = ({ label, checked, onChange }: TickProps) => (
  <FormControlLabel
    label={label}
    disabled={!onChange}
    control={<Checkbox size="small" checked={checked} onChange={(_event, on) => onChange?.(on)} />}
  />
);

/**
 * Nothing can be set here; the audience was settled before. The flag for the whole portfolio only
 * adds a warning.
 */
export function RecipientsStep({ text, all }: { text: string; all: boolean }) {
  return (
    <>
      <h3>Público</h3>
      <strong>{text}</strong>
      <p>
        Um contato por contrato (títulos do mesmo contrato vão juntos), só clientes com telefone e títulos em
        aberto. Pagos nunca entram.
      </p>
      {all && (
        <Alert severity="warning">
          Você escolheu toda a carteira elegível. Confira a quantidade na revisão antes de iniciar.
        </Alert>
      )}
    </>
  );
}

interface ChannelProps {
  form: CollectionCampaignForm;
  /**
   * Gets the complete form, not a partial change, because going over to voice passes the form
   * through asVoice, which gives back a form of its own.
   */
  onForm: (form: CollectionCampaignForm) => void;
  voice: Loaded<VoiceConfigAnswer>;
}

/**
 * Voice can be picked only while isVoiceReady accepts the configuration that was read. Going back
 * to WhatsApp changes the channel alone and leaves the other fields as they stand at that moment.
 */
export function ChannelStep({ form, onForm, voice: reading }: ChannelProps) {
  const { data: voice } = reading;
  const ready = isVoiceReady(voice);
  // Stays undefined until there is an answer, and React then draws nothing after the sentence. An
  // answer with a missing or empty list of trunks blames the trunk; with at least one trunk, the
  // voice service is named instead.
  const why =
    voice && (voice.trunks?.length ? " (serviço de voz indisponível agora)" : " (nenhum tronco ativo)");
  return (
    <>
      <h3>Canal</h3>
      <RadioGroup
        aria-label="Canal"
        value={form.channel}
        onChange={(_event, channel) =>
          onForm(channel === "voice" ? asVoice(form) : { ...form, channel: "whatsapp" })
        }
      >
        <FormControlLabel value="whatsapp" label="WhatsApp" control={<Radio size="small" />} />
        <FormControlLabel
          value="voice"
          label="Ligação automática (URA com voz)"
          disabled={!ready}
          control={<Radio size="small" />}
        />
      </RadioGroup>
      <LoadNotice of={reading} unread="Não foi possível consultar a ligação automática." />
      {!ready && (
        <p>
          Ligação automática precisa do serviço de voz ativo e de um tronco de telefonia nesta empresa{why}.
        </p>
      )}
      {form.channel === "voice" && (
        <p>
          O cliente ouve nome, valor e vencimento e escolhe: 1 atendente, 2 boleto/pix pelo WhatsApp, 3 já
          paguei, 9 repetir. Uma ligação por vez; todas são gravadas.
        </p>
      )}
      <p>SMS aparece aqui quando houver modem GSM ativo.</p>
    </>
  );
}

/** Only an answer can say that nobody has a telephone. */
function NoSample({ preview, text }: { preview: Loaded<OpsMessagePreview>; text: string }) {
  // Asked before the data, so a reload shows the waiting line even if an earlier answer is still
  // held.
  if (preview.loading) return <p>Preparando a prévia…</p>;
  // An answer without a sample means that nobody was found; no answer after loading means that the
  // reading failed, and only then is a retry offered.
  return preview.data ? <p>{text}</p> : <LoadFailure onRetry={preview.reload} />;
}

/**
 * For voice it shows the script with the customer's name cut at the first space, and with the
 * amount and date left as placeholders in words. For WhatsApp it shows the editor, the variables
 * and the text that the back end filled in for the sample customer.
 */
export function ContentStep({ form, write, preview }: StepProps & { preview: Loaded<OpsMessagePreview> }) {
  // Empty both while there is no answer and when the answer has no customer; NoSample tells the
  // two apart.
  const sample = preview.data?.sample;
  // Returns before the editor, so the message can't be changed in the voice channel. It isn't
  // cleared here either.
  if (form.channel === "voice") {
    return (
      <>
        <h3>O que o cliente ouve</h3>
        {sample ? (
          <>
            <small>
              Exemplo com {sample.customerName} · contrato {sample.contractId}
            </small>
            <p>
              “Olá, {String(sample.customerName ?? "").split(" ")[0]}. Aqui é da sua empresa. Consta uma
              fatura em aberto de (valor por extenso), com vencimento em (dia e mês).”
            </p>
            <p>
              “Para falar com um atendente, digite um. Para receber o boleto e o pix pelo WhatsApp, digite
              dois. Se você já pagou, digite três. Para ouvir de novo, digite nove.”
            </p>
          </>
        ) : (
          <NoSample preview={preview} text="Sem cliente com telefone neste público." />
        )}
        <small>Voz, ramal da tecla 1 e tronco: menu Executar cobrança → Ligação automática (URA).</small>
      </>
    );
  }
  // Adds the variable at the end of the message, not at the cursor, with a space between unless
  // one is there: "Olá," and "{{nome}}" give "Olá, {{nome}}". An empty message therefore starts
  // with a space.
  const append = (variable: string) =>
    write({ message: `${form.message}${form.message.endsWith(" ") ? "" : " "}${variable}` });
  return (
    <>
      <TextField
        id="wizard-message"
        label="Mensagem"
        multiline
        minRows={6}
        fullWidth
        value={form.message}
        onChange={({ target }) => write({ message: target.value })}
        slotProps={{ htmlInput: { maxLength: 1000 } }}
      />
      <div className={styles.chips}>
        {collectionWizardVariables.map((variable) => (
          <Chip
            key={variable}
            size="small"
            variant="outlined"
            label={variable}
            onClick={() => append(variable)}
          />
        ))}
      </div>
      <h3>Prévia com dados reais</h3>
      {sample ? (
        <>
          <small>
            Cliente: {sample.customerName} · contrato {sample.contractId}
          </small>
          <p className={styles.preview}>{sample.text}</p>
        </>
      ) : (
        <NoSample preview={preview} text="Sem cliente com telefone neste público para montar a prévia." />
      )}
    </>
  );
}

/**
 * The connections come from the context, not from the form, which holds only ids. One that is
 * offline can still be ticked; its badge shows the state, and a warning appears when there are
 * connections but none is CONNECTED.
 */
export function ConnectionsStep({ form, write }: StepProps) {
  const { whatsApps: connections } = useWhatsAppsContext();
  // A newly ticked id goes to the end, so the list keeps the order of ticking, which matters to a
  // distribution that speaks of the first one ticked. Each change builds a new array instead of
  // altering the one in the form.
  const { whatsappIds, distribution, channel } = form;
  // In a call the connection serves only for what the customer asks for with key 2, so the heading
  // changes and the distribution isn't offered.
  const voice = channel === "voice";
  return (
    <>
      <h3>
        {voice
          ? "WhatsApp usado quando o cliente digita 2 (boleto/pix)"
          : "Conexões autorizadas para esta campanha"}
      </h3>
      <NoConnections />
      {connections.map(({ id, name, status }) => {
        // A status without an entry of its own shows as it is, in a neutral tone.
        const badge = connectionBadge(status);
        return (
          <div key={id} className={styles.connection}>
            <FormControlLabel
              label={name}
              control={
                <Checkbox
                  size="small"
                  checked={whatsappIds.includes(id)}
                  onChange={(_event, on) =>
                    write({
                      whatsappIds: on ? [...whatsappIds, id] : whatsappIds.filter((one) => one !== id),
                    })
                  }
                  slotProps={{ input: { "aria-label": `Usar ${name}` } }}
                />
              }
            />
            <StatusBadge tone={badge.tone}>{badge.label}</StatusBadge>
          </div>
        );
      })}
      {!voice && (
        <>
          <h3 id="wizard-distribution">Distribuição</h3>
          <RadioGroup
            aria-labelledby="wizard-distribution"
            value={distribution}
            onChange={(_event, value) => write({ distribution: value as OpsCampaignDistribution })}
          >
            {Object.entries(distributionLabels).map(([value, { choice }]) => (
              <FormControlLabel key={value} value={value} label={choice} control={<Radio size="small" />} />
            ))}
          </RadioGroup>
          <small>
            Só entram conexões marcadas e online. Se todas caírem, a campanha espera sem perder ninguém. A
            distribuição serve para dividir a carga entre linhas autorizadas — respeite os limites e políticas
            de cada canal.
          </small>
        </>
      )}
      {connections.length > 0 && !connections.some(({ status }) => status === "CONNECTED") && (
        <Alert severity="warning">Nenhuma conexão online agora.</Alert>
      )}
    </>
  );
}

/**
 * Offers either an interval or a rate, never both. The tick for pacing is left out for voice,
 * where calls go one at a time anyway, so the fields depend on isPaced for the whole form and not
 * on the tick alone.
 */
export function PaceStep({ form, write }: StepProps) {
  // Draws one bound of the interval. The name is both the field that is read and the key that is
  // written, so the two can't drift apart. What is written is the text of the input, so a bound is
  // a string once it has been edited.
  const seconds = (name: "intervalMinSeconds" | "intervalMaxSeconds", id: string, label: string) => (
    <TextField
      id={id}
      type="number"
      size="small"
      label={label}
      value={form[name]}
      onChange={({ target }) => write({ [name]: target.value })}
      slotProps={{ htmlInput: { min: 5, max: 600 } }}
    />
  );
  return (
    <>
      {form.channel === "voice" ? (
        <p>Uma ligação por vez. Depois que uma termina, espera o intervalo abaixo antes da próxima.</p>
      ) : (
        <Tick
          label="Um envio por vez com intervalo entre mensagens"
          checked={form.paced}
          onChange={(paced) => write({ paced })}
        />
      )}
      <div className={styles.fields}>
        {isPaced(form) ? (
          <>
            {seconds("intervalMinSeconds", "wizard-interval-min", "Mínimo (s)")}
            {seconds("intervalMaxSeconds", "wizard-interval-max", "Máximo (s)")}
          </>
        ) : (
          <Choice
            id="wizard-rate"
            fullWidth={false}
            label="Envios por minuto"
            value={form.ratePerMinute}
            options={ratesPerMinute.map((rate) => ({ value: rate, label: rate }))}
            onChange={(ratePerMinute) => write({ ratePerMinute })}
          />
        )}
      </div>
      <small>O intervalo é sorteado dentro da faixa só para distribuir a carga; mínimo de 5 s.</small>
    </>
  );
}

export function HoursStep({ form, write }: StepProps) {
  // A time input gives 24-hour text such as "08:00", or an empty string when it is cleared. The
  // label is kept shrunk because the browser draws its own hour pattern in an empty field, and the
  // label would lie on top of it.
  const time = (name: "windowStart" | "windowEnd", id: string, label: string) => (
    <TextField
      id={id}
      type="time"
      size="small"
      label={label}
      value={form[name]}
      onChange={({ target }) => write({ [name]: target.value })}
      slotProps={{ inputLabel: { shrink: true } }}
    />
  );
  return (
    <>
      <div className={styles.fields}>
        {time("windowStart", "wizard-window-start", "Início")}
        {time("windowEnd", "wizard-window-end", "Fim")}
      </div>
      <small>Domingo não há envios.</small>
    </>
  );
}

/**
 * The first two rules have no handler, so they show as ticked and locked and write nothing to the
 * form. Only the other two are choices; the hours are written as the text of the input.
 */
export function RulesStep({ form, write }: StepProps) {
  return (
    <>
      <Tick checked label="Excluir títulos pagos (conferido no ERP antes de cada envio)" />
      <Tick checked label="Excluir cliente em atendimento humano ativo" />
      <Tick
        label="Excluir contatados hoje"
        checked={form.excludeContactedToday}
        onChange={(excludeContactedToday) => write({ excludeContactedToday })}
      />
      <TextField
        id="wizard-min-hours"
        type="number"
        size="small"
        label="Não contatar o mesmo título antes de (horas)"
        value={form.minHoursBetweenContacts}
        onChange={({ target }) => write({ minHoursBetweenContacts: target.value })}
        slotProps={{ htmlInput: { min: 0, max: 720 } }}
      />
    </>
  );
}
