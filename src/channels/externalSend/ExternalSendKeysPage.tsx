/*
 * Lets an administrator manage the keys for external sending and look at their logs, figures and
 * instructions. The page owns the four loads and hands them down to the tabs, so their data
 * outlives a change of tab. Changes follow one path: confirm where something would stop working,
 * send, then reload everything, because one change can affect keys, logs and figures alike. New
 * tokens wait in a queue and are shown one dialog at a time, from which the setup guide can take
 * one over.
 */
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ErrorOutline from "@mui/icons-material/ErrorOutlined";
import KeyOutlined from "@mui/icons-material/KeyOutlined";
import SendOutlined from "@mui/icons-material/SendOutlined";
import SyncOutlined from "@mui/icons-material/SyncOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { dropRecord, putRecord } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { failureStatus } from "../../core/http/failure";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { useAsk } from "../../core/kit/page/useAsk";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { usePageKitStyles } from "../../core/kit/show/usePageKitStyles";
import { toast } from "../../core/notify/toast";
import { ExternalSendDocs } from "./ExternalSendDocs";
import { ExternalSendFigures } from "./ExternalSendFigures";
import { ExternalSendKeyDialog } from "./ExternalSendKeyDialog";
import styles from "./ExternalSendKeys.module.css";
import { ExternalSendKeysTable } from "./ExternalSendKeysTable";
import { ExternalSendLogs } from "./ExternalSendLogs";
import { ExternalSystemGuideDialog } from "./ExternalSystemGuideDialog";
import {
  type ExternalSendKey,
  editedKey,
  type LogFilter,
  listKeys,
  listLogs,
  listSendConnections,
  readDashboard,
  regenerateToken,
  removeKey,
} from "./externalSend";
import { type NewToken, TokenDialog } from "./TokenDialog";

const tabs = [
  { key: "keys", label: "Chaves" },
  { key: "logs", label: "Logs API" },
  { key: "figures", label: "Dashboard" },
  { key: "docs", label: "Documentação" },
] as const;

/**
 * Stands in for counts that a loaded dashboard leaves out.
 */
const noFigures = { totalKeys: 0, activeKeys: 0, totalMessages: 0, errorMessages: 0 };

const noFilter: LogFilter = { status: "", keyId: "", phone: "" };

/** The keys with which other systems send messages, and what they sent. */
export default function ExternalSendKeysPage() {
  const kit = usePageKitStyles();
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("keys");
  const [filter, setFilter] = useState(noFilter);
  // An object without a key opens the dialog for a new one, and one with a key opens it for
  // editing.
  const [edited, edit, closeEdited] = useOpened<{ key?: ExternalSendKey }>();
  /** Known only here, each until its dialog closes. Two keys may get theirs at the same time. */
  const [tokens, setTokens] = useState<NewToken[]>([]);
  // Only the head of the queue is shown. Its token is also the dialog's React key, so the next
  // token gets a freshly mounted dialog with no state left from the one before.
  const [token] = tokens;
  // Null means closed. The table opens the guide with an empty object, and the token dialog opens
  // it with a token to work with.
  const [guided, setGuided] = useState<{ token?: string } | null>(null);
  const ask = useAsk();
  const { run } = useSave();

  const dashboard = useLoad("dashboard", readDashboard);
  const keys = useLoad("keys", listKeys);
  const connections = useLoad("connections", listSendConnections);
  // The filter's JSON text serves as the load's key, so filters with equal values share a key even
  // when they are different objects.
  const logs = useLoad(JSON.stringify(filter), (signal) => listLogs(filter, signal));
  const all = [dashboard, keys, connections, logs];
  const reload = () => {
    for (const one of all) one.reload();
  };
  // A single 403 among the four loads is enough. It replaces the key table with an explanation and
  // hides the dashboard's own error notice, which would only repeat the refusal.
  const refused = all.some(({ error }) => failureStatus(error) === 403);

  // Appends to the queue as it is at that moment, not as this render saw it, so two renewals
  // ending together both keep their token.
  const showToken = (shown: NewToken) => setTokens((held) => [...held, shown]);
  // Drops the token on display: from [A, B] only B is left and is shown next.
  const closeToken = () => setTokens((held) => held.slice(1));

  const renew = async ({ id, name }: ExternalSendKey) => {
    const warning = "Gerar novo token? O token antigo para de funcionar imediatamente.";
    if (!(await ask("Gerar novo token", warning))) return;
    // The token is queued inside the work, as soon as it arrives and before the reload. The spread
    // stands last, so a `name` in the answer would win over the one from the row.
    const work = async () => showToken({ name, ...(await regenerateToken(id)) });
    // A falsy result ends here, so neither the success notice nor the reload follows. The record
    // and action tell which row and which button the work belongs to.
    if (!(await run(work, { record: id, action: "token" }))) return;
    toast.success("Token regenerado");
    reload();
  };
  const remove = async ({ id }: ExternalSendKey) => {
    const warning = "Excluir esta chave? Sistemas externos deixarão de enviar mensagens.";
    if (!(await ask("Excluir", warning))) return;
    if (!(await run(() => removeKey(id), { record: id, action: "remove" }))) return;
    toast.success("Chave excluída");
    // Takes the row away at once instead of waiting for the reload. If no list has been loaded,
    // there is nothing to change and the held value stays as it is.
    keys.setData((held) => held && dropRecord(held, id));
    reload();
  };

  // Stays undefined until the dashboard is there, so an unknown count is not shown as 0. Once
  // loaded, gaps are filled: `{ totalKeys: 3 }` gives 3 keys and 0 for the other three.
  const cards = dashboard.data && { ...noFigures, ...dashboard.data.cards };
  // `as const` makes each row a tuple, so label, value, icon and tone keep their own types when
  // taken apart below. `Icon` has a capital there because JSX takes small names for HTML tags.
  const figures = [
    ["Total de chaves", cards?.totalKeys, KeyOutlined, "primary"],
    ["Chaves ativas", cards?.activeKeys, CheckCircleOutlined, "success"],
    ["Mensagens API", cards?.totalMessages, SendOutlined, "info"],
    ["Erros 30 dias", cards?.errorMessages, ErrorOutline, "danger"],
  ] as const;
  // The cards and the figures tab show their loading state only while there is no data, so a
  // reload leaves the earlier numbers on screen.
  return (
    <MainContainer>
      <PageHeader
        title={
          <span className={styles.title}>
            <span className={kit.iconTile} aria-hidden>
              <KeyOutlined />
            </span>
            Chaves de Envio Externo
          </span>
        }
        description="Tokens por empresa para Zabbix, ERP, CRM, scripts e automações enviarem WhatsApp com controle e logs."
        right={
          <div className={kit.actions}>
            <Button startIcon={<SyncOutlined />} onClick={reload}>
              Atualizar
            </Button>
            <Button variant="contained" onClick={() => edit({})}>
              Nova chave
            </Button>
          </div>
        }
      />
      <div className={styles.cards}>
        {figures.map(([label, value, Icon, tone]) => (
          <MetricCard
            key={label}
            label={label}
            value={value}
            loading={dashboard.loading && !dashboard.data}
            icon={<Icon />}
            tone={tone}
          />
        ))}
      </div>
      {!refused && <LoadNotice of={dashboard} unread="Não foi possível carregar os números." />}
      <TabBar tabs={tabs} value={tab} onChange={setTab} aria-label="Chaves de envio" />
      <TabPanel value={tab} name="keys" style={{ paddingTop: 16 }}>
        {refused ? (
          <EmptyState
            title="Você não tem permissão para ver as chaves de envio"
            text="As chaves valem como senha do WhatsApp da empresa, por isso só o perfil administrador pode criar e consultar. Peça a um administrador da sua empresa para gerar a chave e te passar a configuração pronta."
          />
        ) : (
          <ExternalSendKeysTable
            keys={keys}
            onGuide={() => setGuided({})}
            onEdit={(key) => edit({ key })}
            onRenew={(key) => void renew(key)}
            onDelete={(key) => void remove(key)}
          />
        )}
      </TabPanel>
      <TabPanel value={tab} name="logs" style={{ paddingTop: 16 }}>
        <ExternalSendLogs
          logs={logs}
          keys={keys.data ?? []}
          filter={filter}
          onFilter={(next) => {
            // Changed values give `logs` a new key on the next render. The reload also covers a
            // filter applied again unchanged, where the key stays the same, and renews the other
            // three loads as well.
            setFilter(next);
            reload();
          }}
        />
      </TabPanel>
      <TabPanel value={tab} name="figures" style={{ paddingTop: 16 }}>
        {dashboard.data && <ExternalSendFigures dashboard={dashboard.data} />}
        {dashboard.loading && !dashboard.data && <SkeletonRows />}
      </TabPanel>
      <TabPanel value={tab} name="docs" style={{ paddingTop: 16 }}>
        <ExternalSendDocs />
      </TabPanel>
      {edited && (
        <ExternalSendKeyDialog
          record={edited.key}
          connections={connections}
          onClose={closeEdited}
          onSaved={(answer, form, key) => {
            // Depends on the answer alone, not on whether the key is new. The name comes from the
            // form, so the dialog shows it as it was just typed.
            if (answer.token) showToken({ token: answer.token, name: form.name });
            if (key) {
              // An edited key is put into the list right away, with the connections at hand to
              // complete it. A new key is not added here; it appears with the reload.
              const shown = editedKey(key, form, connections.data);
              keys.setData((held) => held && putRecord(held, shown));
            }
            reload();
          }}
        />
      )}
      {token && (
        <TokenDialog
          key={token.token}
          {...token}
          onClose={closeToken}
          onGuide={() => {
            // Hands the token to the guide because closing removes it from the queue. The guide
            // then holds it until it is closed itself.
            setGuided(token);
            closeToken();
          }}
        />
      )}
      <ExternalSystemGuideDialog open={Boolean(guided)} chave={guided} onClose={() => setGuided(null)} />
    </MainContainer>
  );
}
