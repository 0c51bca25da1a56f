/*
 * Shows an agent's extension, today's figures, calls and text messages on one page, and lets them
 * write or answer an SMS. One polled reading feeds every card; telephony events, a sent message
 * and the refresh buttons ask for it again. The parts last read are held in a ref and handed to
 * the next reading, so a part that fails keeps its earlier content. Whether the reading was asked
 * for by a person decides if its problem appears as a toast or only in the console.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { type ReactNode, useRef, useState } from "react";
import { usePoll } from "../../core/data/usePoll";
import { wholeList } from "../../core/data/wholeList";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { BelowList } from "../../core/kit/page/BelowList";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { FactList } from "../../core/kit/show/FactList";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { toast } from "../../core/notify/toast";
import { useReloadOn } from "../../core/realtime/useReloadOn";
import { RefreshButton } from "../area/RefreshButton";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import type { TelephonyCall } from "../calls/telephonyCall";
import type { SoftphoneConfig } from "../softphone/softphoneConfig";
import {
  type AgentCalls,
  extensionBadge,
  isRegisteredHere,
  type PbxSms,
  readAgentCalls,
  smsBadge,
} from "./agentCalls";
import styles from "./agentCalls.module.css";
import { SmsForm } from "./SmsForm";
import { useRegistrationState } from "./useRegistrationState";

/**
 * Each first entry is a key of the dashboard's `cards`. A loaded dashboard that lacks one shows 0
 * for it, whereas a dashboard that was never read passes undefined to `known`, so a missing
 * reading isn't passed off as zero.
 */
const figures = [
  ["received", "Recebidas"],
  ["answered", "Atendidas"],
  ["missed", "Perdidas"],
  ["pendingReturns", "Retornos pendentes"],
  ["originated", "Originadas"],
] as const;

/**
 * `wideOnly` marks the columns that the table can do without; date, origin and destination are
 * left unmarked. Every cell falls back to "-", also for an empty string, because of `||`.
 */
const callColumns: AdminColumn<TelephonyCall>[] = [
  {
    key: "date",
    label: "Data",
    align: "left",
    tight: true,
    cell: ({ createdAt }) => formatDateTimeSeconds(createdAt, "-"),
  },
  { key: "caller", label: "Origem", align: "left", cell: ({ caller }) => caller || "-" },
  { key: "callee", label: "Destino", align: "left", cell: ({ callee }) => callee || "-" },
  { key: "status", label: "Status", align: "left", wideOnly: true, cell: ({ status }) => status || "-" },
  { key: "agent", label: "Atendente", align: "left", wideOnly: true, cell: ({ user }) => user?.name || "-" },
  {
    key: "contact",
    label: "Cliente",
    align: "left",
    wideOnly: true,
    cell: ({ contact }) => contact?.name || "-",
  },
  {
    key: "protocol",
    label: "Protocolo",
    align: "left",
    wideOnly: true,
    cell: ({ protocol }) => protocol || "-",
  },
];

interface CardProps {
  config: SoftphoneConfig;
  /** This browser is the extension's telephone. */
  here: boolean;
}

/**
 * Expects a loaded config; the page shows a failure or a loading sign in its place until there is
 * one.
 */
function OwnExtension({ config, here }: CardProps) {
  const { label, tone } = extensionBadge(config, here);
  const { extension, message, canRegister, missingRequirements } = config;
  // Registration in this browser outranks the backend's message: with `here` true the message
  // isn't shown, even if the config carries one.
  const text = here
    ? "WebRTC registrado neste navegador. O status do Issabel/Asterisk fica no diagnóstico."
    : message || "Use o telefone no topo para registrar o ramal.";
  return (
    <>
      <div className={styles.badges}>
        <StatusBadge tone={tone}>{label}</StatusBadge>
        {extension && <StatusBadge>Ramal {extension}</StatusBadge>}
      </div>
      <p data-problem={!canRegister}>{text}</p>
      {Boolean(missingRequirements?.length) && (
        <Alert severity="warning">{missingRequirements?.join(", ")}</Alert>
      )}
    </>
  );
}

/**
 * The frame and its hint stay in place whatever the children are: the extension, a load failure or
 * the loading sign.
 */
const ExtensionCard = ({ children }: { children: ReactNode }) => (
  <section className={styles.card} aria-label="Meu ramal">
    <h3>Meu ramal</h3>
    {children}
    <small>
      O registro automático é feito pelo softphone do topo ao abrir o VeloraRare. Use o ícone de telefone para
      discar ou atender.
    </small>
  </section>
);

/**
 * Unlike the extension's card, this one is drawn without a config too, so its rows keep their
 * place while the page loads.
 */
function DiagnosisCard({ config, here }: Pick<CardProps, "here"> & { config: SoftphoneConfig | undefined }) {
  // The empty object lets the rows below be built before a config exists; the values they get from
  // it are thrown away again when the facts are made.
  const { webRtc, extension, displayName, extensionStatus, status, hasSipSecret } = config ?? {};
  // The browser's registration and the exchange's status are separate rows because they come from
  // different sources: `here` from this browser's stored state, the other from the config. They
  // may differ, for instance "Não registrado" beside an extension status of "online".
  const rows: [string, string | null | undefined][] = [
    ["Usuário/ramal", displayName || extension || "-"],
    ["Registro navegador", here ? "Registrado" : "Não registrado"],
    ["Status Issabel/Asterisk", extensionStatus || status || "-"],
    ["WebRTC", webRtc?.enabled ? "Ativo" : "Inativo"],
    ["WSS SIP", webRtc?.hasWebSocketUrl ? "Configurado" : "Pendente"],
    ["Domínio SIP", webRtc?.hasSipDomain ? webRtc.sipDomain : "Pendente"],
    ["Senha SIP", hasSipSecret ? "Cadastrada" : "Pendente"],
  ];
  // `config && value` turns every value into undefined while no config is held. Without it the
  // fallbacks above would claim "Pendente" or "Inativo" about settings nobody has read yet.
  return (
    <section className={styles.card} aria-label="Diagnóstico">
      <h3>Diagnóstico</h3>
      <FactList facts={rows.map(([name, value]) => [name, known(config && value)])} />
    </section>
  );
}

const calm = 600;
/**
 * In milliseconds: 20_000 is 20 seconds between polls.
 */
const everyTwentySeconds = 20_000;

/** An agent's own telephone day: their extension, calls and text messages. */
export function AgentCallsPage() {
  // The parts of the last reading that wasn't aborted. A ref, so that the next reading finds the
  // newest parts whichever render its function came from, and writing them causes no render of its
  // own.
  const held = useRef<AgentCalls>({});
  /** Somebody waits for this answer, and hears what it lacks. */
  const [awaited, setAwaited] = useState(true);
  const { data, loading, reload } = usePoll(
    "agent calls",
    async (signal) => {
      // Failed requests don't make this throw: they come back as `problem`, next to whatever could
      // be read. If only the SMS history fails, the other three parts are new and `sms` is the one
      // from `held`.
      const answer = await readAgentCalls(held.current, signal);
      // Another reading has taken the place of this one, and tells for itself.
      if (signal.aborted) return answer;
      const { parts, problem } = answer;
      // Written only after the abort test, so a reading that was overtaken can't put its parts
      // over those of a newer one.
      held.current = parts;
      // A background poll that fails goes to the console; otherwise an outage would raise a toast
      // every 20 seconds. The first load and a press on refresh do raise one.
      if (problem && awaited) toast.error(problem);
      else if (problem) console.warn("Falha parcial ao carregar PABX", problem);
      // Comes after the problem was told, and is skipped for an aborted reading: the reading that
      // replaces it is then still awaited, and the refresh buttons keep spinning until it ends.
      setAwaited(false);
      return answer;
    },
    everyTwentySeconds,
  );
  // Held here and not in the form, because `reply` fills it from a row of the SMS history.
  const [number, setNumber] = useState("");
  const form = useOpensBelow();
  // Each part is undefined until it has been read successfully once; later failures leave the
  // earlier value. An empty list is therefore a real answer, while undefined after loading counts
  // as a failure in `listOf`.
  const { config, dashboard, calls, sms } = data?.parts ?? {};
  // Recomputed on each render, and `useRegistrationState` renders the page again when the
  // telephone's stored state changes, so the badge needn't wait for the next poll.
  const here = isRegisteredHere(config, useRegistrationState());

  // Reloads for an event without a type and for types that start with "telephony:". One such as
  // "telephony:call" passes, "chat:message" is ignored. `awaited` isn't set here, so a failure
  // after an event that arrives once nobody is waiting stays out of the toasts.
  useReloadOn(
    "telephony-event",
    reload,
    calm,
    (event) => !event?.type || event.type.startsWith("telephony:"),
  );

  // Marks the reading as awaited as well as starting it: that is what makes the buttons spin and a
  // problem appear as a toast. Calling `reload` alone gives a quiet reading.
  const refresh = () => {
    setAwaited(true);
    reload();
  };
  // Puts the sender's number into the form and brings the form into view. A message that carries
  // only a masked number leaves the field empty, since the mask is no number to send to.
  const reply = ({ phone }: PbxSms) => {
    setNumber(phone ?? "");
    form.show();
  };
  // What was read and still lacks a part couldn't get it.
  const listOf = <T,>(part: T[] | undefined) =>
    wholeList({ data: part, loading, error: !loading && !part, reload: refresh });
  // One element used in two places, the page's header and the SMS card, so both buttons spin and
  // stop together. It follows `awaited` and not `loading`, which keeps background polls from
  // making them flicker.
  const refreshButton = <RefreshButton loading={awaited} onClick={refresh} />;

  return (
    <div className={styles.page}>
      <SectionHeader
        title="Chamadas"
        subtitle="Seu ramal, chamadas, retornos e SMS do dia a dia."
        right={refreshButton}
      />
      <StaleNotice of={{ data, error: data?.problem || undefined, reload: refresh }} text={data?.problem} />
      <div className={styles.figures}>
        {figures.map(([name, label]) => (
          <div key={name} className={styles.card}>
            <span>{label}</span>
            <strong>{known(dashboard && (dashboard.cards?.[name] ?? 0))}</strong>
          </div>
        ))}
      </div>
      <div className={styles.sms}>
        <BelowList above below={form} label="Escrever SMS">
          <SmsForm number={number} onNumber={setNumber} onSent={() => reload("background")} />
        </BelowList>
        <section className={styles.card} aria-label="Histórico de SMS">
          <header>
            <h3>Histórico de SMS</h3>
            {refreshButton}
          </header>
          <AdminTable
            label="Histórico de SMS"
            list={listOf(sms)}
            empty={{ titulo: "Nenhum SMS registrado.", descricao: " " }}
            columns={[
              {
                key: "date",
                label: "Data",
                align: "left",
                tight: true,
                cell: ({ createdAt }) => formatDateTimeSeconds(createdAt, "-"),
              },
              {
                key: "direction",
                label: "Direção",
                wideOnly: true,
                // `sms` is one message here and hides the list of the same name outside.
                cell: (sms) => {
                  const { label, tone } = smsBadge(sms);
                  return <StatusBadge tone={tone}>{label}</StatusBadge>;
                },
              },
              {
                key: "number",
                label: "Número",
                align: "left",
                // The full number is preferred; the masked one stands in where the backend sent no
                // other.
                cell: ({ phone, phoneMasked }) => phone || phoneMasked || "-",
              },
              {
                key: "text",
                label: "Mensagem",
                align: "left",
                wideOnly: true,
                cell: ({ messagePreview }) => messagePreview || "-",
              },
              { key: "status", label: "Status", wideOnly: true, cell: ({ status }) => status || "-" },
              {
                key: "actions",
                label: "Ações",
                align: "right",
                tight: true,
                // The backend decides through `canReply` who can be answered; a row without it, or
                // with it false, shows a dash instead of the button.
                cell: (sms) =>
                  sms.canReply ? (
                    <Button
                      size="small"
                      aria-label={`Responder ${sms.phone ?? sms.phoneMasked ?? ""}`}
                      onClick={() => reply(sms)}
                    >
                      Responder
                    </Button>
                  ) : (
                    "-"
                  ),
              },
            ]}
          />
        </section>
      </div>
      <div className={styles.halves}>
        <ExtensionCard>
          {config && <OwnExtension config={config} here={here} />}
          {!config &&
            (data ? (
              <LoadFailure text="Nenhuma configuração carregada." onRetry={refresh} />
            ) : (
              <SectionLoading />
            ))}
        </ExtensionCard>
        <DiagnosisCard config={config} here={here} />
      </div>
      <section className={styles.card} aria-label="Histórico recente de chamadas">
        <h3>Histórico recente de chamadas</h3>
        <AdminTable
          label="Histórico recente de chamadas"
          list={listOf(calls)}
          columns={callColumns}
          empty={{ titulo: "Nenhuma chamada registrada.", descricao: " " }}
        />
      </section>
    </div>
  );
}
