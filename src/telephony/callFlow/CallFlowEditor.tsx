import AddIcon from "@mui/icons-material/Add";
import RefreshIcon from "@mui/icons-material/Refresh";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDate } from "../../core/format/dates";
import { backendKey } from "../../core/http/failure";
import { useAsk } from "../../core/kit/page/useAsk";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import { AudioPreview } from "./AudioPreview";
import { CallFlowFormDialog } from "./CallFlowFormDialog";
import { CallTimelineDialog } from "./CallTimelineDialog";
import {
  type CallFlowForm,
  type CallFlowKind,
  type CallFlowRecord,
  callFlowTitles,
  publicationText,
  type TelephonyAudio,
  toCallFlowForm,
} from "./callFlow";
import styles from "./callFlow.module.css";
import {
  type CallTimelineEvent,
  type RouteSimulation,
  readAudio,
  readCallFlow,
  readCallTimeline,
  removeCallFlow,
  saveCallFlow,
  simulateRoute,
} from "./callFlowService";
import { PublicationDialog } from "./PublicationDialog";
import { RouteSimulationDialog } from "./RouteSimulationDialog";

const audioFacts = ({ durationSeconds, sizeBytes, createdAt }: TelephonyAudio): string =>
  ` · ${durationSeconds ?? 0}s · ${Math.ceil((sizeBytes ?? 0) / 1024)} KB · ${formatDate(createdAt)}`;

interface CardProps {
  kind: CallFlowKind;
  record: CallFlowRecord;
  busy: boolean;
  onEdit: () => void;
  onListen: () => void;
  onSimulate: () => void;
  onRemove: () => void;
}

function RecordCard({ kind, record, busy, onEdit, onListen, onSimulate, onRemove }: CardProps) {
  const { name, active, usedBy } = record;
  const audio = kind === "audios" ? (record as TelephonyAudio) : undefined;
  return (
    <article className={styles.card} aria-label={name}>
      <strong>{name}</strong>
      <span>
        {active === false ? "Inativo no rascunho" : "Ativo no rascunho"}
        {audio && audioFacts(audio)}
      </span>
      {Boolean(usedBy?.length) && <small>Em uso: {usedBy?.join(", ")}</small>}
      <footer>
        <Button size="small" onClick={onEdit}>
          Editar
        </Button>
        {audio && (
          <Button size="small" disabled={busy || !audio.processed} onClick={onListen}>
            Ouvir
          </Button>
        )}
        {kind === "routes" && (
          <Button size="small" disabled={busy} onClick={onSimulate}>
            Simular agora
          </Button>
        )}
        <Button size="small" color="error" disabled={busy} onClick={onRemove}>
          Remover
        </Button>
      </footer>
    </article>
  );
}

/**
 * What the exchange does with a call from outside: menus, sounds, hours and routes, one kind at a time. Everything is
 * a draft until the drafts of all kinds are published together.
 */
export function CallFlowEditor({ kind }: { kind: CallFlowKind }) {
  const { data, loading, error, reload } = useLoad(kind, (signal) => readCallFlow(kind, signal), {
    report: false,
  });
  const { saving: busy, run } = useSave();
  const ask = useAsk();
  const [form, setForm] = useState<CallFlowForm | null>(null);
  const [publishing, setPublishing] = useState(false);
  const [preview, setPreview] = useState<{ name: string; sound: Blob } | null>(null);
  const [simulation, setSimulation] = useState<RouteSimulation | null>(null);
  const [events, setEvents] = useState<CallTimelineEvent[] | null>(null);

  const listen = (id: number | string, name: string) =>
    void run(async () => setPreview({ name, sound: await readAudio(id) }));
  const simulate = (routeId: number, instant?: string) =>
    void run(async () => setSimulation(await simulateRoute(routeId, instant)));
  const readEvents = (callId = "") => void run(async () => setEvents(await readCallTimeline(callId)));
  const save = (edited: CallFlowForm, file: File | null) =>
    void run(async () => {
      await saveCallFlow(kind, edited, file);
      toast.success("Rascunho salvo. Publique para aplicar às chamadas.");
      setForm(null);
      reload();
    });
  const remove = async ({ id, name }: CallFlowRecord) => {
    const text =
      "Recursos em uso serão protegidos. Uma rota publicada só deixa o motor após publicar a alteração.";
    if (!(await ask(`Remover ${name}?`, text))) return;
    await run(async () => {
      await removeCallFlow(kind, id);
      reload();
    });
  };

  if (loading && !data) return <SectionLoading />;
  // A list that couldn't be read again may lack what was just saved.
  if (!data || (error && !loading)) {
    return (
      <Alert
        severity="error"
        action={
          <Button color="inherit" onClick={reload}>
            Tentar novamente
          </Button>
        }
      >
        {backendKey(error) ?? "Não foi possível carregar as configurações."}
      </Alert>
    );
  }
  const { records, publications, ...lookups } = data;
  const notice = publicationText(publications);
  return (
    <>
      <SectionHeader
        title={callFlowTitles[kind]}
        right={
          <>
            <Button startIcon={<RefreshIcon />} disabled={busy || loading} onClick={reload}>
              Atualizar
            </Button>
            <Button
              variant="contained"
              startIcon={<AddIcon />}
              disabled={busy}
              onClick={() => setForm(toCallFlowForm())}
            >
              Adicionar
            </Button>
          </>
        }
      />
      <Alert severity={notice.failed ? "error" : "info"} className={styles.notice ?? ""}>
        {notice.text}
      </Alert>
      <div className={styles.commands}>
        <Button variant="outlined" disabled={busy} onClick={() => setPublishing(true)}>
          Publicar alterações
        </Button>
        <Button disabled={busy} onClick={() => readEvents()}>
          Diagnóstico das chamadas
        </Button>
      </div>
      {records.length === 0 && <p className={styles.empty}>Nenhum cadastro. Use Adicionar para começar.</p>}
      <div className={styles.cards}>
        {records.map((record) => (
          <RowBoundary key={record.id} record={record}>
            <RecordCard
              kind={kind}
              record={record}
              busy={busy}
              onEdit={() => setForm(toCallFlowForm(record))}
              onListen={() => listen(record.id, record.name)}
              onSimulate={() => simulate(record.id)}
              onRemove={() => void remove(record)}
            />
          </RowBoundary>
        ))}
      </div>
      {form && (
        <CallFlowFormDialog
          kind={kind}
          initial={form}
          lookups={lookups}
          busy={busy}
          onListen={listen}
          onClose={() => setForm(null)}
          onSave={save}
        />
      )}
      {publishing && (
        <PublicationDialog
          publications={publications}
          onClose={() => setPublishing(false)}
          onPublished={reload}
        />
      )}
      {preview && <AudioPreview {...preview} onClose={() => setPreview(null)} />}
      {simulation && (
        <RouteSimulationDialog
          simulation={simulation}
          destinations={data.destinations}
          busy={busy}
          onSimulate={(instant) => simulate(simulation.routeId, instant)}
          onClose={() => setSimulation(null)}
        />
      )}
      {events && (
        <CallTimelineDialog
          events={events}
          busy={busy}
          onFilter={readEvents}
          onClose={() => setEvents(null)}
        />
      )}
    </>
  );
}
