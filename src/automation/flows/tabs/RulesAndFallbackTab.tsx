/*
 * Edits how a flow runs, from its mode and session to the limits after which it gives up on a
 * customer. Most controls patch the flow's settings in the store, but the audio choices go to the
 * builder context through changeAudio. The runtime guards take a longer way: guardsOf merges flow,
 * company and defaults into a full set, the cards draw it, and guardsToSettings turns an edited
 * set back into settings. Identity switches and guard fields are drawn from tables, so a new one
 * is mainly a new row.
 */
import { Choice, NumberField, Toggle, TypedText } from "../../../core/kit/form/controls";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import type { FlowSettings } from "../flow";
import { useFlow, useFlowEdits } from "../flowStore";
import { guardsOf, guardsToSettings, type RuntimeGuards } from "../runtimeGuards";

/**
 * Real booleans, not strings, so a chosen value can be stored as a switch without conversion.
 */
const onOff = [
  { value: true, label: "Ativo" },
  { value: false, label: "Desativado" },
];

/**
 * A row with on counts as switched on until the flow stores false; the others count as off until
 * it stores true. With empty settings, returnToSameAgent shows as on and lifecycleEnabled as off.
 * Marking or unmarking a row therefore changes what existing flows without the setting show.
 */
const switches: { key: string; label: string; on?: boolean }[] = [
  { key: "interactiveMenuEnabled", label: "Usar botões clicáveis quando o canal permitir" },
  { key: "sessionIdentityEnabled", label: "Identificar pelo ERP e permitir outro cadastro" },
  { key: "showIdentityChangeButton", label: "Adicionar botão Outro cadastro ao menu" },
  { key: "lifecycleEnabled", label: "Oferecer retorno após encerramento" },
  { key: "returnToSameAgent", label: "Preferir o atendente anterior quando disponível", on: true },
  { key: "queueExitEnabled", label: "Permitir sair da fila e voltar à automação", on: true },
];

/**
 * Turns minutes(15, 30) into options with the values 15 and 30, labelled "15 minutos" and "30
 * minutos". Lists for settings that fall back to 30 need to contain 30.
 */
const minutes = (...values: number[]) => values.map((value) => ({ value, label: `${value} minutos` }));

/**
 * The cards get settings and patch from the tab, which replaces missing settings with an empty
 * object, so they can read keys without a check.
 */
interface SettingsProps {
  settings: FlowSettings;
  patch: (patch: FlowSettings) => void;
}

function ModeCard({ settings, patch }: SettingsProps) {
  // Two owners meet in this card: mode and session time belong to the flow and go through patch,
  // while the audio options come from the builder context and go through changeAudio.
  const { ai, audio, changeAudio } = useBuilder();
  // With AI inactive, the "ai" mode can't be picked and the three audio choices are locked, but
  // stored values stay and are still shown. Voice and response mode are coupled when turned on:
  // choosing "text_audio" also sets sendAiAudio, and sending voice also sets "text_audio". Going
  // back to text or turning voice off changes just the one option.
  const off = !ai.active;
  return (
    <section className={styles.card}>
      <h2>Modo de Operação e Atendimento</h2>
      <p className={styles.hint}>
        Defina como a automação se comporta e como lida com interações de texto e áudio.
      </p>
      <div className={styles.grid}>
        <Choice
          label="Modo de Atendimento"
          value={settings.mode || "hybrid"}
          options={[
            { value: "hybrid", label: "Híbrido (Menu + IA)" },
            { value: "keyword", label: "Palavras-chave sem IA" },
            { value: "buttons", label: "Menu por botões sem IA" },
            { value: "ai", label: "Somente IA", disabled: off },
          ]}
          onChange={(mode) => patch({ mode })}
        />
        <NumberField
          label="Tempo limite da sessão (min.)"
          value={Number(settings.sessionTtlMinutes) || 10}
          onChange={(sessionTtlMinutes) => patch({ sessionTtlMinutes })}
        />
        <Choice
          label="Resposta IA"
          disabled={off}
          value={audio.aiResponseMode}
          options={[
            { value: "text", label: "Somente texto" },
            { value: "text_audio", label: "Texto e áudio" },
          ]}
          onChange={(aiResponseMode) =>
            changeAudio({ aiResponseMode, ...(aiResponseMode === "text_audio" && { sendAiAudio: true }) })
          }
        />
        <Choice
          label="Receber áudio"
          disabled={off}
          value={audio.receiveAudioTranscription}
          options={[
            { value: true, label: "Transcrever áudio" },
            { value: false, label: "Ignorar áudio" },
          ]}
          onChange={(receiveAudioTranscription) => changeAudio({ receiveAudioTranscription })}
        />
        <Choice
          label="Áudio IA"
          disabled={off}
          value={audio.sendAiAudio}
          options={[
            { value: true, label: "Enviar voz" },
            { value: false, label: "Não enviar voz" },
          ]}
          onChange={(sendAiAudio) =>
            changeAudio({ sendAiAudio, ...(sendAiAudio && { aiResponseMode: "text_audio" }) })
          }
        />
      </div>
    </section>
  );
}

/**
 * Fallbacks here are for display: a missing validity or return window shows as 30 minutes and a
 * missing policy as "sector", but nothing is stored until the user changes a control.
 */
function IdentityCard({ settings, patch }: SettingsProps) {
  return (
    <section className={styles.card}>
      <h2>Identificação e pós-atendimento</h2>
      <p className={styles.hint}>
        Confirme o cadastro no ERP durante a sessão e permita ao cliente escolher como continuar após um
        atendimento humano.
      </p>
      <div className={styles.grid}>
        {switches.map(({ key, label, on }) => (
          <Toggle
            key={key}
            label={label}
            checked={on ? settings[key] !== false : settings[key] === true}
            onChange={(value) => patch({ [key]: value })}
          />
        ))}
      </div>
      <div className={styles.grid}>
        <Choice
          label="Validade da identificação"
          value={Number(settings.identitySessionMinutes) || 30}
          options={minutes(15, 30, 60, 120)}
          onChange={(identitySessionMinutes) => patch({ identitySessionMinutes })}
        />
        <Choice
          label="Janela de retorno"
          value={Number(settings.returnWindowMinutes) || 30}
          options={minutes(15, 30, 60, 120, 360, 720, 1440)}
          onChange={(returnWindowMinutes) => patch({ returnWindowMinutes })}
        />
        <Choice
          label="Equipe indisponível"
          value={String(settings.returnOfflinePolicy || "sector")}
          options={[
            { value: "sector", label: "Aguardar no mesmo setor" },
            { value: "automation", label: "Continuar na automação" },
          ]}
          onChange={(returnOfflinePolicy) => patch({ returnOfflinePolicy })}
        />
      </div>
    </section>
  );
}

/**
 * The kind picks the control and how the value is converted. The compiler checks the key but not
 * that the kind suits it, so a text guard marked "number" would show NaN.
 */
type Field = [kind: "switch" | "number" | "text", key: keyof RuntimeGuards, label: string];

/**
 * Together the cards cover all guards in RuntimeGuards. Nothing enforces this, so a guard added
 * there needs a row here to become editable. Titles serve as React keys and must differ.
 */
const guardCards: { title: string; hint: string; fields: Field[] }[] = [
  {
    title: "Fallback Inteligente",
    hint: "Quando o cliente envia dados inválidos, áudio inaudível ou opção fora do menu, o bot repete e transfere automaticamente para atendimento humano.",
    fields: [
      ["switch", "enabled", "Fallback"],
      ["number", "maxBotMinutes", "Limite no bot (min.)"],
      ["number", "maxUnknownAttempts", "Tentativas sem entender"],
      ["number", "quickTransferMinutes", "Transferir sem resposta (min.)"],
      ["text", "fallbackMessage", "Mensagem ao transferir"],
    ],
  },
  {
    title: "Aviso Sem Resposta e Auto-encerramento",
    hint: "Envia lembrete antes de encerrar e finaliza atendimentos abandonados por inatividade.",
    fields: [
      ["switch", "preCloseEnabled", "Aviso sem resposta"],
      ["number", "preCloseGraceMinutes", "2ª espera (min.)"],
      ["text", "preCloseMessage", "Mensagem para perguntar novamente"],
      ["number", "closeInactiveMinutes", "Encerrar sem resposta (min.)"],
      ["text", "closeInactiveMessage", "Mensagem de encerramento"],
    ],
  },
  {
    title: "Guarda da Fila Humana",
    hint: "Alerta operadores quando um atendimento fica aguardando e distribui automaticamente para a equipe.",
    fields: [
      ["switch", "pendingAlertEnabled", "Alerta de fila"],
      ["number", "pendingAlertSeconds", "Alertar após (seg.)"],
      ["switch", "pendingAutoAssignEnabled", "Auto distribuir"],
      ["number", "pendingAutoAssignSeconds", "Distribuir após (seg.)"],
    ],
  },
];

/** How the flow behaves while it runs, and what it does when it gets no further. */
export function RulesAndFallbackTab() {
  const { patchSettings } = useFlowEdits();
  // A flow may have no settings yet; the empty object lets the cards and guardsOf work the same
  // way.
  const settings = useFlow(({ flow }) => flow.settings) ?? {};
  const company = useFlow((state) => state.company);
  // A full set, so each field below finds a value even when the flow stores none of its own.
  const guards = guardsOf(settings, company);
  // Writes the whole set, not just the edited guard. After the first edit the flow holds its own
  // copy of the company's switches, and later changes to those no longer show through. Clearing a
  // number to 0 or emptying a text brings back the built-in default: maxBotMinutes of 0 is stored
  // as 5.
  const change = (key: keyof RuntimeGuards, value: unknown) =>
    patchSettings(guardsToSettings({ ...guards, [key]: value }));
  return (
    <>
      <ModeCard settings={settings} patch={patchSettings} />
      <IdentityCard settings={settings} patch={patchSettings} />
      {guardCards.map(({ title, hint, fields }) => (
        <section key={title} className={styles.card}>
          <h2>{title}</h2>
          <p className={styles.hint}>{hint}</p>
          <div className={styles.grid}>
            {fields.map(([kind, key, label]) => {
              // Shared by the three kinds. The value is left out because each kind converts it
              // differently, and the React key is passed directly because it isn't an ordinary
              // prop.
              const field = { label, onChange: (value: unknown) => change(key, value) };
              if (kind === "switch") {
                return <Choice key={key} {...field} value={Boolean(guards[key])} options={onOff} />;
              }
              // What remains after this is "text", so a new kind needs its own branch before the
              // final return.
              if (kind === "number") return <NumberField key={key} {...field} value={Number(guards[key])} />;
              return (
                <TypedText
                  key={key}
                  {...field}
                  className={styles.wide}
                  multiline
                  value={String(guards[key])}
                />
              );
            })}
          </div>
        </section>
      ))}
    </>
  );
}
