/*
 * Shows the records of one kind of call flow as cards and opens the dialogs that edit, publish,
 * simulate, trace and play them. One load brings the records together with the publications and
 * the lookups that the form needs. After a save or a removal the held records are changed at once
 * and then read again, so the screen reacts before the answer is there. Dialogs report back
 * through callbacks, and this component decides what to reload.
 */
import AddIcon from "@mui/icons-material/Add";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { useState } from "react";
import { dropRecord } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { formatDate } from "../../core/format/dates";
import { backendKey } from "../../core/http/failure";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { RefreshButton } from "../area/RefreshButton";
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
} from "./callFlow";
import styles from "./callFlow.module.css";
import { readCallFlow, removeCallFlow } from "./callFlowService";
import { PublicationDialog } from "./PublicationDialog";
import { RouteSimulationDialog } from "./RouteSimulationDialog";

/**
 * Begins with a separator because it is appended to the card's state. Sizes are rounded up, so
 * 1025 bytes read "2 KB", and a missing duration or size reads as 0.
 */
const audioFacts = ({ durationSeconds, sizeBytes, createdAt }: TelephonyAudio): string =>
  ` · ${durationSeconds ?? 0}s · ${Math.ceil((sizeBytes ?? 0) / 1024)} KB · ${formatDate(createdAt)}`;

interface CardProps {
  kind: CallFlowKind;
  record: CallFlowRecord;
  /**
   * Locks editing and puts the spinner on removal; listening and simulating don't depend on it.
   */
  busy: boolean;
  onEdit: () => void;
  onListen: () => void;
  onSimulate: () => void;
  onRemove: () => void;
}

function RecordCard({ kind, record, busy, onEdit, onListen, onSimulate, onRemove }: CardProps) {
  // A missing `active` counts as active: the card says "Inativo" for an explicit false alone.
  const { name, active, usedBy } = record;
  // The kind is what tells that a record is a sound, so the cast holds as long as `kind` and
  // `record` come from the same load. Being defined also decides whether the card shows the
  // sound's facts and "Ouvir", which stays disabled until the sound is processed.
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
        <Button size="small" disabled={busy} onClick={onEdit}>
          Editar
        </Button>
        {audio && (
          <Button size="small" disabled={!audio.processed} onClick={onListen}>
            Ouvir
          </Button>
        )}
        {kind === "routes" && (
          <Button size="small" onClick={onSimulate}>
            Simular agora
          </Button>
        )}
        <ButtonWithSpinner size="small" color="error" loading={busy} onClick={onRemove}>
          Remover
        </ButtonWithSpinner>
      </footer>
    </article>
  );
}

/**
 * One value for all these dialogs, so two of them can't be open at once. A form without an id is
 * for a new record.
 */
type Opened =
  | { what: "form"; id?: number }
  | { what: "publication" }
  | { what: "simulation"; routeId: number }
  | { what: "timeline" };

/**
 * What the exchange does with a call from outside: menus, sounds, hours and routes, one kind at a time. Everything is
 * a draft until the drafts of all kinds are published together.
 */
export function CallFlowEditor({ kind }: { kind: CallFlowKind }) {
  // The kind identifies the load as well as the request, since each kind has its own records.
  const loaded = useLoad(kind, (signal) => readCallFlow(kind, signal), { report: false });
  const { data, loading, error, reload, setData } = loaded;
  const { isSaving, run } = useSave();
  const ask = useAsk();
  const [opened, open, close] = useOpened<Opened>();
  /** It may stand over the form that uses the sound. */
  const [preview, listen, endPreview] = useOpened<{ id: number | string; name: string }>();
  // This and the call's id are kept here rather than in their dialogs, so that closing and
  // reopening one brings back what was entered. They last as long as the editor is mounted.
  const [moment, setMoment] = useState("");
  const [callId, setCallId] = useState("");

  // Replaces the records and keeps publications and lookups. While nothing is loaded it leaves the
  // data as it is.
  const changeRecords = (change: (records: CallFlowRecord[]) => CallFlowRecord[]) =>
    setData((held) => held && { ...held, records: change(held.records) });
  const afterSave = ({ id, name, active }: CallFlowForm) => {
    // Name and state are what the card shows of the form, so these two are patched at once. A new
    // record matches no id in the list and appears with the reload.
    changeRecords((records) => records.map((one) => (one.id === id ? { ...one, name, active } : one)));
    reload();
  };
  const remove = async ({ id, name }: CallFlowRecord) => {
    const text =
      "Recursos em uso serão protegidos. Uma rota publicada só deixa o motor após publicar a alteração.";
    // Dismissing the question ends it before any request is sent.
    if (!(await ask(`Remover ${name}?`, text))) return;
    // The record's id given here is what `isSaving` is asked about for each card, so just the card
    // being removed is locked. When the removal isn't done the list stays as it was.
    if (!(await run(() => removeCallFlow(kind, id), { record: id }))) return;
    // Takes the card away without waiting for the reload that follows.
    changeRecords((records) => dropRecord(records, id));
    reload();
  };

  // Just the first load replaces the screen. During a later one the cards and any open dialog stay
  // mounted, so a reload after saving doesn't throw away what somebody is typing.
  if (loading && !data) return <SectionLoading />;
  const unread = backendKey(error) ?? "Não foi possível carregar as configurações.";
  // Without data there is nothing to draw, so the notice stands alone. If a reload fails while
  // older data is held, the notice further down appears above the cards instead.
  if (!data) return <LoadNotice of={loaded} unread={unread} />;
  // Whatever else the answer holds becomes the lookups of the form, so a field added to it reaches
  // the form dialog without a change here.
  const { records, publications, ...lookups } = data;
  // The notice is worked out from the loaded publications, which is why publishing ends with a
  // reload.
  const notice = publicationText(publications);
  return (
    <>
      <SectionHeader
        title={callFlowTitles[kind]}
        right={
          <>
            <RefreshButton loading={loading} onClick={reload} />
            <Button variant="contained" startIcon={<AddIcon />} onClick={() => open({ what: "form" })}>
              Adicionar
            </Button>
          </>
        }
      />
      <LoadNotice of={loaded} />
      <Alert severity={notice.failed ? "error" : "info"} className={styles.notice ?? ""}>
        {notice.text}
      </Alert>
      <div className={styles.commands}>
        <Button variant="outlined" onClick={() => open({ what: "publication" })}>
          Publicar alterações
        </Button>
        <Button onClick={() => open({ what: "timeline" })}>Diagnóstico das chamadas</Button>
      </div>
      {records.length === 0 && <p className={styles.empty}>Nenhum cadastro. Use Adicionar para começar.</p>}
      <div className={styles.cards}>
        {records.map((record) => (
          <RowBoundary key={record.id} record={record}>
            <RecordCard
              kind={kind}
              record={record}
              busy={isSaving({ record: record.id })}
              onEdit={() => open({ what: "form", id: record.id })}
              onListen={() => listen(record)}
              onSimulate={() => open({ what: "simulation", routeId: record.id })}
              onRemove={() => void remove(record)}
            />
          </RowBoundary>
        ))}
      </div>
      {opened?.what === "form" && (
        <CallFlowFormDialog
          kind={kind}
          id={opened.id}
          lookups={lookups}
          onListen={(id, name) => listen({ id, name })}
          onClose={close}
          onSaved={afterSave}
        />
      )}
      {opened?.what === "publication" && (
        <PublicationDialog publications={publications} onClose={close} onPublished={reload} />
      )}
      {opened?.what === "simulation" && (
        <RouteSimulationDialog
          routeId={opened.routeId}
          destinations={data.destinations}
          moment={moment}
          onMoment={setMoment}
          onClose={close}
        />
      )}
      {opened?.what === "timeline" && (
        <CallTimelineDialog callId={callId} onCallId={setCallId} onClose={close} />
      )}
      {preview && <AudioPreview id={preview.id} name={preview.name} onClose={endPreview} />}
    </>
  );
}
