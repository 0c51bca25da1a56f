/*
 * Edits the rules for handing a customer over when they get stuck, on one of two targets. Normally
 * it edits the rules of a flow or block and passes every change straight to the parent through
 * onChange. In company mode changes gather in a local draft, and nothing is stored until the save
 * button runs. The company's rules must load first in either case, because they form the bottom
 * layer of what an inheriting level shows.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { useState } from "react";
import { createMerge } from "../../../core/data/onTop";
import { useLoad } from "../../../core/data/useLoad";
import { useSave } from "../../../core/data/useSave";
import { backendKey } from "../../../core/http/failure";
import { ButtonWithSpinner } from "../../../core/kit/form/ButtonWithSpinner";
import { Choice, NumberField, Toggle, TypedText } from "../../../core/kit/form/controls";
import { RecordSelect } from "../../../core/kit/form/RecordSelect";
import styles from "../builder.module.css";
import { type AutomationConfig, readAutomationConfig, saveAutomationConfig } from "../flowService";
import { Fold } from "./Fold";
import type { FlowFallback } from "./flowFallback";

interface Props {
  /** The rules of this level; without any it goes by those above. */
  value: FlowFallback | null | undefined;
  /**
   * Gets the complete rules of this level after each change, or null when the level goes back to
   * inheriting.
   */
  onChange: (value: FlowFallback | null) => void;
  queues: { id: number; name: string }[];
  /** The rules are those of one block, and the flow's stand above them. */
  block?: boolean;
  /**
   * Rules standing between the company's and this level's; where they set a field, they win over
   * the company's.
   */
  baseValue?: FlowFallback | null;
}

/**
 * Holds field names, not values: the queueId and message entries are used to index the rules and
 * as computed keys in patches. Writing the first card's text thus yields { insideMessage: "..." },
 * and the same markup serves both periods.
 */
const periods = [
  {
    queueId: "insideQueueId",
    message: "insideMessage",
    title: "Durante o expediente",
    text: "Transferir para a fila humana",
  },
  {
    queueId: "outsideQueueId",
    message: "outsideMessage",
    title: "Fora do expediente",
    text: "Registrar e aguardar retorno",
  },
] as const;

interface FieldsProps {
  /**
   * Already merged by the caller, so the fields here show the rules in effect and know nothing of
   * levels.
   */
  rules: FlowFallback;
  disabled: boolean;
  queues: Props["queues"];
  calendars: { id: number | string; name: string }[];
  /**
   * Called with just the field that changed; the caller merges it into the right target.
   */
  onChange: (patch: FlowFallback) => void;
}

/**
 * Missing values have their own meaning per field: enabled counts as off unless true,
 * preserveSector as on unless false, and a missing or non-numeric number shows as 0. Choosing the
 * company's hours stores null as the calendar. A chosen calendar locks the time zone field, but
 * the zone already written stays in the rules.
 */
function RuleFields({ rules, disabled, queues, calendars, onChange }: FieldsProps) {
  const { calendarId } = rules;
  return (
    <>
      <Toggle
        label="Ativar encaminhamento automático"
        checked={rules.enabled === true}
        disabled={disabled}
        onChange={(enabled) => onChange({ enabled })}
      />
      <div className={styles.grid}>
        <NumberField
          label="Espera pela resposta (segundos)"
          value={Number(rules.timeoutSeconds) || 0}
          disabled={disabled}
          slotProps={{ htmlInput: { min: 10, max: 86_400 } }}
          onChange={(timeoutSeconds) => onChange({ timeoutSeconds })}
        />
        <NumberField
          label="Máximo de tentativas no menu"
          value={Number(rules.maxMenuAttempts) || 0}
          disabled={disabled}
          slotProps={{ htmlInput: { min: 1, max: 10 } }}
          onChange={(maxMenuAttempts) => onChange({ maxMenuAttempts })}
        />
      </div>
      <p className={styles.hint}>
        O prazo começa depois da pergunta ou do menu. Consultas ao ERP, envio de PIX e atendimento humano não
        contam como abandono. A conferência automática ocorre a cada dez segundos.
      </p>
      <div className={styles.grid}>
        <Choice
          label="Horário de atendimento"
          disabled={disabled}
          value={calendarId ?? ""}
          options={[
            { value: "", label: "Cadastro de horários da empresa" },
            ...calendars.map(({ id, name }) => ({ value: id, label: name })),
          ]}
          onChange={(id) => onChange({ calendarId: id || null })}
        />
        <TypedText
          label="Fuso horário da empresa"
          value={rules.timezone ?? ""}
          disabled={disabled || Boolean(calendarId)}
          helperText={
            calendarId
              ? "Usa o fuso e os feriados do calendário escolhido."
              : "Exemplo: America/Bahia. Feriados e horários especiais podem usar um calendário cadastrado em Telefonia → Horários."
          }
          onChange={(timezone) => onChange({ timezone })}
        />
      </div>
      <div className={styles.grid}>
        {periods.map(({ queueId, message, title, text }) => (
          <div key={queueId} className={styles.card}>
            <h3>{title}</h3>
            <p className={styles.hint}>{text}</p>
            <RecordSelect
              label={`Fila — ${title.toLowerCase()}`}
              disabled={disabled}
              value={rules[queueId]}
              records={queues}
              emptyText="Atendimento geral"
              onChange={(id) => onChange({ [queueId]: id })}
            />
            <TypedText
              label={`Mensagem — ${title.toLowerCase()}`}
              multiline
              rows={3}
              disabled={disabled}
              value={rules[message] ?? ""}
              slotProps={{ htmlInput: { maxLength: 1500 } }}
              onChange={(written) => onChange({ [message]: written })}
            />
          </div>
        ))}
      </div>
      <Toggle
        label="Manter o setor quando já identificado (financeiro ou suporte)"
        checked={rules.preserveSector !== false}
        disabled={disabled}
        onChange={(preserveSector) => onChange({ preserveSector })}
      />
    </>
  );
}

/**
 * Ties a merge function to the rules exactly as they were read. Data replaced after a save must
 * pass through here again, or the next merge would still start from the older rules.
 */
const begin = (config: AutomationConfig) => ({ ...config, merge: createMerge(config.flowFallback) });

function Rules({ value, onChange, queues, block = false, baseValue }: Props) {
  const { data, error, reload, setData } = useLoad(
    "fallback",
    (signal) => readAutomationConfig(signal).then(begin),
    {
      report: false,
      reread: false,
    },
  );
  // The unsaved company draft, null while nothing has been changed. Leaving company mode does not
  // clear it, so it is back when the user returns to that mode.
  const [company, setCompany] = useState<FlowFallback | null>(null);
  // Chooses the target of the fields. The button that flips it is not rendered for a block, so
  // there it stays false.
  const [editing, setEditing] = useState(false);
  const [told, setTold] = useState<{ error?: string; success?: string }>({});
  const { saving, run } = useSave();
  const standard = data?.flowFallback;
  // Nothing below can be merged without the company's rules. An error is shown only while they are
  // lacking; with rules at hand the form stays usable.
  if (!standard) {
    if (!error) return <p>Carregando configurações…</p>;
    return (
      <Alert severity="error" action={<Button onClick={reload}>Tentar novamente</Button>}>
        Não foi possível carregar as regras de encaminhamento. Reabra esta seção.
      </Alert>
    );
  }

  // Later spreads win, and null or undefined adds nothing. If the company waits 300 seconds, the
  // flow 120 and the block 60, the block shows 60, and 120 once it inherits.
  const inherited = { ...standard, ...baseValue };
  // Turning inheritance off copies all inherited rules into this level, so later changes above no
  // longer reach the copied fields. Turning it on sends null and drops this level's own rules.
  const inherits = !value;
  const copy = company ?? standard;
  const save = () =>
    run(
      async () => {
        setTold({});
        // The rules are read again right before saving, so that the draft is merged with what is
        // stored now and not with what was loaded when the panel opened.
        const { flowFallback } = await readAutomationConfig();
        const saved = data.merge(copy, flowFallback ?? standard);
        await saveAutomationConfig({ flowFallback: saved });
        // It is saved, also when it can't be read just now.
        const stored = await readAutomationConfig().catch(() => undefined);
        // If reading back failed, the rules just sent are put over the data already held, so the
        // form still shows them and the calendars stay available. The success text adds "e
        // conferido" only when the reading worked.
        setData((held) => begin(stored ?? { ...held, flowFallback: saved }));
        // Without a draft the form follows the refreshed company rules. A failed save never gets
        // here, so the draft survives for another try.
        setCompany(null);
        setTold({ success: `Padrão da empresa salvo${stored ? " e conferido" : ""}.` });
      },
      {
        onFailure: (failure) => {
          const text = backendKey(failure) ?? "Não foi possível salvar. Confira os campos e tente novamente.";
          setTold({ error: text });
          return true;
        },
      },
    );
  // An old success or error message goes away with the first new edit. Company edits stay in the
  // draft, while edits of a flow or block go to the parent at once, marked with version 1.
  const change = (patch: FlowFallback) => {
    setTold({});
    if (editing) setCompany({ ...copy, ...patch });
    else onChange({ ...value, ...patch, version: 1 });
  };
  return (
    <>
      {told.error && <Alert severity="error">{told.error}</Alert>}
      {told.success && <Alert severity="success">{told.success}</Alert>}
      {!block && (
        <Button size="small" sx={{ alignSelf: "start" }} onClick={() => setEditing(!editing)}>
          {editing ? "Voltar às regras deste fluxo" : "Editar padrão da empresa"}
        </Button>
      )}
      {editing ? (
        <p className={styles.hint}>
          Este padrão vale para os fluxos da sua empresa que não possuem regra própria.
        </p>
      ) : (
        <Toggle
          label={block ? "Herdar regras do fluxo" : "Herdar padrão da empresa"}
          checked={inherits}
          onChange={(on) => onChange(on ? null : { ...inherited, version: 1 })}
        />
      )}
      <RuleFields
        rules={editing ? copy : { ...inherited, ...value }}
        disabled={saving || (!editing && inherits)}
        queues={queues}
        calendars={data.fallbackCalendars ?? []}
        onChange={change}
      />
      {editing ? (
        <ButtonWithSpinner
          variant="contained"
          sx={{ alignSelf: "start" }}
          loading={saving}
          onClick={() => void save()}
        >
          Salvar padrão da empresa
        </ButtonWithSpinner>
      ) : (
        <p className={styles.hint}>Salve o rascunho e publique o fluxo para aplicar estas regras.</p>
      )}
    </>
  );
}

/** What happens when a customer can't go on, for the company, a flow or a block. */
export function FallbackRulesPanel(props: Props) {
  // The rules sit inside the fold, which mounts its content only while open. Loading therefore
  // starts on opening, and closing discards an unsaved company draft.
  return (
    <Fold
      title="Quando o cliente não consegue continuar"
      subtitle="Encaminhamento automático por espera, dificuldade ou pedido de atendente."
    >
      <Rules {...props} />
    </Fold>
  );
}
