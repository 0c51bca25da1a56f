import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ErrorOutline from "@mui/icons-material/ErrorOutlined";
import KeyOutlined from "@mui/icons-material/KeyOutlined";
import SendOutlined from "@mui/icons-material/SendOutlined";
import SyncOutlined from "@mui/icons-material/SyncOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { failureStatus } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { useAsk } from "../../core/kit/page/useAsk";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { MetricCard } from "../../core/kit/show/MetricCard";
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
  type LogFilter,
  listKeys,
  listLogs,
  listSendConnections,
  readDashboard,
  regenerateToken,
  removeKey,
} from "./externalSend";
import { TokenDialog } from "./TokenDialog";

const tabs = [
  { key: "keys", label: "Chaves" },
  { key: "logs", label: "Logs API" },
  { key: "figures", label: "Dashboard" },
  { key: "docs", label: "Documentação" },
] as const;

const noFilter: LogFilter = { status: "", keyId: "", phone: "" };

/** Keeps a refusal from the toasts: the page says in its place who may see the keys. */
const reading =
  <T,>(read: (signal: AbortSignal) => Promise<T>) =>
  (signal: AbortSignal) =>
    read(signal).catch((failure) => {
      const { message, response } = failure as { message?: string; response?: unknown };
      if (!signal.aborted && failureStatus(failure) !== 403) toastError({ message, response });
      throw failure;
    });

/** The keys with which other systems send messages, and what they sent. */
export default function ExternalSendKeysPage() {
  const kit = usePageKitStyles();
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("keys");
  const [filter, setFilter] = useState(noFilter);
  const [edited, setEdited] = useState<{ key?: ExternalSendKey } | null>(null);
  /** Known only here and only until its dialog closes. */
  const [token, setToken] = useState("");
  const [guided, setGuided] = useState<{ token?: string } | null>(null);
  const ask = useAsk();
  const { run } = useSave();

  const quiet = { report: false };
  const dashboard = useLoad("dashboard", reading(readDashboard), quiet);
  const keys = useLoad("keys", reading(listKeys), quiet);
  const connections = useLoad("connections", reading(listSendConnections), quiet);
  const logs = useLoad(
    JSON.stringify(filter),
    reading((signal) => listLogs(filter, signal)),
    quiet,
  );
  const all = [dashboard, keys, connections, logs];
  const reload = () => {
    for (const one of all) one.reload();
  };
  const refused = all.some(({ error }) => failureStatus(error) === 403);

  const renew = async ({ id }: ExternalSendKey) => {
    const warning = "Gerar novo token? O token antigo para de funcionar imediatamente.";
    if (!(await ask("Gerar novo token", warning))) return;
    await run(
      async () => {
        setToken((await regenerateToken(id)).token);
        toast.success("Token regenerado");
        reload();
      },
      { record: id, action: "token" },
    );
  };
  const remove = async ({ id }: ExternalSendKey) => {
    const warning = "Excluir esta chave? Sistemas externos deixarão de enviar mensagens.";
    if (!(await ask("Excluir", warning))) return;
    await run(
      async () => {
        await removeKey(id);
        toast.success("Chave excluída");
        reload();
      },
      { record: id, action: "remove" },
    );
  };

  const cards = dashboard.data?.cards ?? {};
  const figures = [
    ["Total de chaves", cards.totalKeys, KeyOutlined, "primary"],
    ["Chaves ativas", cards.activeKeys, CheckCircleOutlined, "success"],
    ["Mensagens API", cards.totalMessages, SendOutlined, "info"],
    ["Erros 30 dias", cards.errorMessages, ErrorOutline, "danger"],
  ] as const;
  return (
    <MainContainer>
      <PageHeader
        title="Chaves de Envio Externo"
        description="Tokens por empresa para Zabbix, ERP, CRM, scripts e automações enviarem WhatsApp com controle e logs."
        right={
          <div className={kit.actions}>
            <Button startIcon={<SyncOutlined />} onClick={reload}>
              Atualizar
            </Button>
            <Button variant="contained" onClick={() => setEdited({})}>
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
            value={value ?? 0}
            loading={dashboard.loading && !dashboard.data}
            icon={<Icon />}
            tone={tone}
          />
        ))}
      </div>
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
            onEdit={(key) => setEdited({ key })}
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
            setFilter(next);
            reload();
          }}
        />
      </TabPanel>
      <TabPanel value={tab} name="figures" style={{ paddingTop: 16 }}>
        <ExternalSendFigures dashboard={dashboard.data ?? {}} />
      </TabPanel>
      <TabPanel value={tab} name="docs" style={{ paddingTop: 16 }}>
        <ExternalSendDocs />
      </TabPanel>
      {edited && (
        <ExternalSendKeyDialog
          record={edited.key}
          connections={connections.data ?? []}
          onClose={() => setEdited(null)}
          onSaved={(answer) => {
            if (answer.token) setToken(answer.token);
            reload();
          }}
        />
      )}
      <TokenDialog
        token={token}
        onClose={() => setToken("")}
        onGuide={() => {
          setGuided({ token });
          setToken("");
        }}
      />
      <ExternalSystemGuideDialog open={Boolean(guided)} chave={guided} onClose={() => setGuided(null)} />
    </MainContainer>
  );
}
