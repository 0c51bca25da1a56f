import OnlineIcon from "@mui/icons-material/CloudDoneOutlined";
import OfflineIcon from "@mui/icons-material/CloudOffOutlined";
import ReleaseIcon from "@mui/icons-material/NewReleasesOutlined";
import PendingIcon from "@mui/icons-material/UpdateOutlined";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import { useRef, useState } from "react";
import { shownOnce } from "../../core/browser/reloadGuard";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { toast } from "../../core/notify/toast";
import { DataTable } from "../DataTable";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import {
  formatUpdateDate,
  type GeneratedCredentials,
  type PlatformUpdates,
  publishRelease,
  readPlatformUpdates,
  type UpdateServer,
  updateChannelLabel,
  updateStatusColor,
} from "./platformUpdates";
import { ReleaseForm, ServerForm } from "./UpdateForms";

const StatusChip = ({ status }: { status: string }) => (
  <Chip size="small" color={updateStatusColor(status)} label={status} />
);

interface TablesProps extends PlatformUpdates {
  publishing: boolean;
  onEdit: (server: UpdateServer) => void;
  onPublish: (releaseId: number) => void;
}

const Tables = ({ servers, releases, logs, publishing, onEdit, onPublish }: TablesProps) => (
  <>
    <section className={styles.box}>
      <h2>Servidores</h2>
      <DataTable
        label="Servidores"
        records={servers}
        keyOf={({ id }) => id}
        empty="Nenhum servidor cadastrado."
        columns={[
          {
            label: "Servidor",
            cell: ({ name, domain, ip }) => (
              <>
                {name}
                <p className={styles.quiet}>{domain || ip || "-"}</p>
              </>
            ),
          },
          { label: "Tipo", cell: ({ type }) => (type === "dev" ? "LAB (dev)" : type) },
          { label: "Canal", cell: ({ updateChannel }) => updateChannelLabel(updateChannel) },
          { label: "Versão", cell: ({ currentVersion }) => currentVersion || "-" },
          {
            label: "Status",
            cell: ({ statusOnline, statusUpdate }) => (
              <span className={styles.pair}>
                <StatusChip status={statusOnline} />
                <StatusChip status={statusUpdate} />
              </span>
            ),
          },
          { label: "Último check", cell: ({ lastSyncAt }) => formatUpdateDate(lastSyncAt) },
          {
            label: "Ações",
            cell: (server) => (
              <Button size="small" onClick={() => onEdit(server)}>
                Editar
              </Button>
            ),
          },
        ]}
      />
    </section>
    <section className={styles.box}>
      <h2>Releases</h2>
      <DataTable
        label="Releases"
        records={releases}
        keyOf={({ id }) => id}
        empty="Nenhuma release gerada."
        columns={[
          { label: "Versão", cell: ({ version }) => version },
          { label: "Canal", cell: ({ channel }) => updateChannelLabel(channel) },
          { label: "Status", cell: ({ status }) => <StatusChip status={status} /> },
          { label: "Hash", cell: ({ releaseHash }) => `${(releaseHash ?? "").slice(0, 12)}...` },
          { label: "Criada em", cell: ({ createdAt }) => formatUpdateDate(createdAt) },
          {
            label: "Ações",
            cell: ({ id }) => (
              <Button size="small" disabled={publishing} onClick={() => onPublish(id)}>
                Publicar Atualização
              </Button>
            ),
          },
        ]}
      />
    </section>
    <section className={styles.box}>
      <h2>Logs de Update</h2>
      <DataTable
        label="Logs de Update"
        records={logs}
        keyOf={({ id }) => id}
        empty="Nenhum log registrado."
        columns={[
          { label: "Data", cell: ({ createdAt }) => formatUpdateDate(createdAt) },
          { label: "Ação", cell: ({ action }) => action },
          { label: "Status", cell: ({ status }) => <StatusChip status={status} /> },
          { label: "Servidor", cell: ({ server }) => server?.name || "-" },
          { label: "Release", cell: ({ release }) => release?.version || "-" },
          { label: "Mensagem", cell: ({ message }) => message || "-" },
        ]}
      />
    </section>
  </>
);

/** The servers that run the platform, and what is rolled out to them. */
export default function PlatformUpdatesPage() {
  const { data, error, loading, reload } = useLoad("updates", readPlatformUpdates);
  const [edited, setEdited] = useState<UpdateServer | null>(null);
  /** Every press on "Editar" fills the form anew. */
  const [opened, setOpened] = useState(0);
  /** They live here and nowhere else, until the dialog is closed. */
  const [credentials, setCredentials] = useState<GeneratedCredentials | null>(null);
  const { saving, run } = useSave();
  const top = useRef<HTMLDivElement>(null);

  const publish = (id: number) =>
    run(async () => {
      const answer = await publishRelease(id);
      toast.success(`Atualização publicada para ${answer?.serversNotified ?? 0} servidor(es).`);
      reload();
    });
  const { dashboard } = data ?? {};
  return (
    <MainContainer>
      <PageHeader
        title="Atualizações da Plataforma"
        description="Canais LAB (dev) → BETA → STABLE (e EMERGÊNCIA), servidores de homologação e produção, com servidores cadastrados, releases assinadas e logs auditáveis."
      />
      {!data ? (
        <PageWaiting error={error} loading={loading} onRetry={reload} />
      ) : (
        <div ref={top} className={styles.content} aria-busy={loading}>
          <div className={styles.metrics}>
            <MetricCard
              icon={<OnlineIcon />}
              label="Servidores online"
              value={dashboard?.serversOnline ?? 0}
              tone="success"
            />
            <MetricCard
              icon={<OfflineIcon />}
              label="Servidores offline"
              value={dashboard?.serversOffline ?? 0}
              tone="danger"
            />
            <MetricCard
              icon={<PendingIcon />}
              label="Updates pendentes"
              value={dashboard?.updatesPending ?? 0}
              tone="warning"
            />
            <MetricCard
              icon={<ReleaseIcon />}
              label="Última stable"
              value={dashboard?.latestRelease?.version ?? "-"}
            />
          </div>
          <ServerForm
            key={edited ? opened : "new"}
            server={edited}
            onCancel={() => setEdited(null)}
            onSaved={(generated) => {
              if (generated) setCredentials(generated);
              // By now another server may stand in the form.
              setEdited((held) => (held === edited ? null : held));
              reload();
            }}
          />
          <ReleaseForm onSaved={reload} />
          <Tables
            {...data}
            publishing={saving}
            onPublish={(id) => void publish(id)}
            onEdit={(server) => {
              setEdited(server);
              setOpened(opened + 1);
              top.current?.scrollIntoView({ behavior: "smooth" });
            }}
          />
        </div>
      )}
      {credentials && (
        <DialogFrame title="Tokens do servidor" onClose={() => setCredentials(null)}>
          <DialogContent dividers>
            <DialogContentText sx={{ mb: 2 }}>
              Guarde estes tokens agora. Por segurança eles não serão exibidos novamente.
            </DialogContentText>
            <strong>API Key</strong>
            <div className={styles.token} {...shownOnce}>
              {credentials.apiKey}
            </div>
            <strong>Token de Update</strong>
            <div className={styles.token}>{credentials.tokenUpdate}</div>
          </DialogContent>
          <DialogActions>
            <Button variant="contained" onClick={() => setCredentials(null)}>
              Entendi
            </Button>
          </DialogActions>
        </DialogFrame>
      )}
    </MainContainer>
  );
}
