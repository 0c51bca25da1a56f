/*
 * Shows the platform's servers, releases and update logs, and lets the owner edit servers, make
 * releases and publish them. All the data comes from one load, and each successful change asks for
 * that load again so that metrics and tables agree. The same place on the page holds either the
 * form for a new server or the one for the server being edited. Credentials that come back from a
 * save are queued in this component's state and shown one dialog at a time.
 */
import OnlineIcon from "@mui/icons-material/CloudDoneOutlined";
import OfflineIcon from "@mui/icons-material/CloudOffOutlined";
import ReleaseIcon from "@mui/icons-material/NewReleasesOutlined";
import PendingIcon from "@mui/icons-material/UpdateOutlined";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import { useState } from "react";
import { shownOnce } from "../../core/browser/reloadGuard";
import { useIsShown } from "../../core/data/useIsShown";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { BelowList } from "../../core/kit/page/BelowList";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { useReplacing } from "../../core/kit/page/useReplacing";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { ShortTable } from "../../core/kit/table/ShortTable";
import { toast } from "../../core/notify/toast";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import {
  formatUpdateDate,
  type NewCredentials,
  type PlatformUpdates,
  publishRelease,
  readPlatformUpdates,
  type UpdateServer,
  updateChannelLabel,
  updateStatusColor,
} from "./platformUpdates";
import { EditedServerForm, ReleaseForm, ServerForm } from "./UpdateForms";

/**
 * The status is shown in the server's own word; the colour alone is derived from it.
 */
const StatusChip = ({ status }: { status: string }) => (
  <Chip size="small" color={updateStatusColor(status)} label={status} />
);

interface TablesProps extends PlatformUpdates {
  /**
   * Asked for each release by its id, so the spinner appears on the row being published and not on
   * its neighbours.
   */
  isPublishing: (releaseId: number) => boolean;
  onEdit: (server: UpdateServer) => void;
  onPublish: (releaseId: number) => void;
}

const Tables = ({ servers, releases, logs, isPublishing, onEdit, onPublish }: TablesProps) => (
  <>
    <section className={styles.box}>
      <h2>Servidores</h2>
      <ShortTable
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
            // Two independent facts side by side: whether the server is reachable, and how its
            // update stands.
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
            actions: true,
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
      <ShortTable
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
            actions: true,
            // The id given here is the release's, and it is both what gets published and the key
            // under which the spinner is looked up.
            cell: ({ id }) => (
              <ButtonWithSpinner size="small" loading={isPublishing(id)} onClick={() => onPublish(id)}>
                Publicar Atualização
              </ButtonWithSpinner>
            ),
          },
        ]}
      />
    </section>
    <section className={styles.box}>
      <h2>Logs de Update</h2>
      <ShortTable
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
  const updates = useLoad("updates", readPlatformUpdates);
  const { data, loading, reload } = updates;
  // Only the id is kept. The edit form reads the server by that id itself, so it starts from a
  // fresh record and not from the row in the table.
  const [edited, edit, closeEdited] = useOpened<{ id: number }>();
  /** Every press on "Editar" fills the form anew. */
  const [opened, setOpened] = useState(0);
  const form = useOpensBelow();
  // The editor ref is put around both forms, so text in the form for a new server is covered by
  // the question as well as text in an open edit.
  const [editor, mayReplace] = useReplacing("O que foi escrito sobre o servidor será perdido.");
  /** Known only here, each until its dialog closes. Two servers may get theirs at the same time. */
  const [credentials, setCredentials] = useState<NewCredentials[]>([]);
  // The head of the queue is the one on screen; with an empty queue this is undefined and no
  // dialog is drawn.
  const [shown] = credentials;
  // Drops the head, so the next credentials follow at once: [A, B] becomes [B], then []. The
  // dialog is keyed by its API key, so B gets a dialog of its own instead of A's with changed
  // text.
  const closeShown = () => setCredentials((held) => held.slice(1));
  // A function and not a plain value, because it has to be asked after a save has finished, when
  // the answer may differ from that of the render which began it.
  const isShown = useIsShown();
  const { isSaving, run } = useSave();

  const publish = async (id: number) => {
    // Set inside the work and read after it, since the result of run is used here only as a sign
    // of success. It stays 0 when the answer names no number.
    let count = 0;
    const work = async () => {
      count = (await publishRelease(id))?.serversNotified ?? 0;
    };
    // The same record and action are used by isPublishing below; change them together, or the
    // button loses its spinner. A run that didn't succeed ends here, without a success message or
    // a reload.
    if (!(await run(work, { record: id, action: "publish" }))) return;
    toast.success(`Atualização publicada para ${count} servidor(es).`);
    // Publishing can change the statuses, the logs and the metrics, so the whole page is read
    // again.
    reload();
  };
  // Takes the outcome of both server forms. Without new credentials it just reloads; with them it
  // queues the dialog first, or warns if nobody can see it.
  const saved = (made: NewCredentials | undefined) => {
    // Tokens that arrive after the page has gone out of view aren't queued. The warning names the
    // server and tells the owner to rotate the tokens, which is how a fresh pair is obtained.
    if (made && !isShown()) {
      toast.warning(`Os tokens de ${made.server} não foram vistos. Edite o servidor e rotacione os tokens.`);
      return;
    }
    // Added at the end through the updater function, so two saves that finish close together both
    // keep their place and neither overwrites the other's tokens.
    if (made) setCredentials((held) => [...held, made]);
    reload();
  };
  const choose = async ({ id }: UpdateServer) => {
    // Must come before any state changes: if the owner declines, the form and the text in it stay
    // untouched.
    if (!(await mayReplace())) return;
    edit({ id });
    // This count is the key of the edit form's container. Pressing "Editar" twice on one server
    // leaves the id the same but moves the key from 1 to 2, so React mounts a new form and the old
    // input is gone.
    setOpened((times) => times + 1);
    form.show();
  };
  // Before the first load there is no data, so the dashboard is undefined here and PageWaiting is
  // drawn instead of the metrics.
  const { dashboard } = data ?? {};
  return (
    <MainContainer>
      <PageHeader
        title="Atualizações da Plataforma"
        description="Canais LAB (dev) → BETA → STABLE (e EMERGÊNCIA), servidores de homologação e produção, com servidores cadastrados, releases assinadas e logs auditáveis."
      />
      {!data ? (
        <PageWaiting of={updates} />
      ) : (
        <div className={styles.content} aria-busy={loading}>
          <StaleNotice of={updates} />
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
          <div ref={editor}>
            {edited ? (
              <BelowList above key={opened} below={form} label="Servidor">
                <EditedServerForm
                  id={edited.id}
                  onCancel={closeEdited}
                  onSaved={(made) => {
                    // Closing comes first, so the edit form gives way to the one for a new server
                    // whichever way saved goes, including its early return for unseen tokens.
                    closeEdited();
                    saved(made);
                  }}
                />
              </BelowList>
            ) : (
              <ServerForm server={null} onCancel={closeEdited} onSaved={saved} />
            )}
          </div>
          <ReleaseForm onSaved={reload} />
          <Tables
            {...data}
            isPublishing={(id) => isSaving({ record: id, action: "publish" })}
            onPublish={(id) => void publish(id)}
            onEdit={(server) => void choose(server)}
          />
        </div>
      )}
      {shown && (
        <DialogFrame
          key={shown.apiKey}
          title="Tokens do servidor"
          subtitle={shown.server}
          onClose={closeShown}
        >
          <DialogContent dividers>
            <DialogContentText sx={{ mb: 2 }}>
              Guarde estes tokens agora. Por segurança eles não serão exibidos novamente.
            </DialogContentText>
            <strong>API Key</strong>
            <div className={styles.token} {...shownOnce}>
              {shown.apiKey}
            </div>
            <strong>Token de Update</strong>
            <div className={styles.token}>{shown.tokenUpdate}</div>
          </DialogContent>
          <DialogActions>
            <Button variant="contained" onClick={closeShown}>
              Entendi
            </Button>
          </DialogActions>
        </DialogFrame>
      )}
    </MainContainer>
  );
}
