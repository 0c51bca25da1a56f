/*
 * Edits one record of any call flow kind in a dialog and saves it as a draft. The outer component
 * loads the record, or takes a blank form when there is no id, and mounts the inner form only once
 * that data is there, because the inner state is seeded from it on mount. On save, an existing
 * record is read again and the edits are merged onto that fresh copy before it is written; a new
 * one is written as it stands. The fields peculiar to a kind come from a lookup table whose
 * components share one set of props.
 */
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import { useRef, useState } from "react";
import { createMerge } from "../../core/data/onTop";
import { recordIn } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { type Save, useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { RecordReading } from "../../core/kit/dialog/RecordReading";
import { Toggle, TypedText } from "../../core/kit/form/controls";
import { toast } from "../../core/notify/toast";
import { IvrFields, RouteFields } from "./CallFields";
import {
  audioCategoryLabels,
  type CallFlowForm,
  type CallFlowKind,
  callFlowId,
  callFlowTitles,
  takenKey,
  toCallFlowForm,
} from "./callFlow";
import styles from "./callFlow.module.css";
import { OptionSelect } from "./callFlowFields";
import { type CallFlowLookups, listCallFlow, saveCallFlow } from "./callFlowService";
import { HolidayFields, MusicFields, OpeningHoursFields } from "./TimeAndMusicFields";

export interface FieldsProps {
  form: CallFlowForm;
  /**
   * The patch replaces whole top-level fields. Whoever changes something nested, such as settings,
   * must spread the old object into the patch, or its other keys are lost.
   */
  change: (patch: Partial<CallFlowForm>) => void;
  lookups: CallFlowLookups;
  onListen: (id: number | string, name: string) => void;
}

interface Props extends Pick<FieldsProps, "lookups" | "onListen"> {
  kind: CallFlowKind;
  /** None writes a new record. */
  id: number | undefined;
  onClose: () => void;
  onSaved: (saved: CallFlowForm) => void;
}

/**
 * Indexed by the record's kind. Audios have null here because their category and file inputs are
 * drawn by RecordForm itself.
 */
const fieldsOf = {
  ivrs: IvrFields,
  schedules: OpeningHoursFields,
  holidays: HolidayFields,
  music: MusicFields,
  routes: RouteFields,
  audios: null,
};

const formats = ".wav,.mp3,.ogg,.m4a,.aac,.flac,.opus";
/**
 * Turns each label entry into an option, for example custom: "Outros" into { id: "custom", name:
 * "Outros" }.
 */
const categories = Object.entries(audioCategoryLabels).map(([id, name]) => ({ id, name }));

/**
 * The id is left out: whether the record is new is told by readNow, which is undefined for a new
 * one.
 */
type FormProps = Omit<Props, "id"> &
  Pick<Save, "run"> & {
    initial: CallFlowForm;
    /** Reads the record as it is at this moment. */
    readNow: (() => Promise<CallFlowForm>) | undefined;
  };

function RecordForm({ kind, initial, readNow, run, lookups, onListen, onClose, onSaved }: FormProps) {
  const [form, setForm] = useState(initial);
  // Made once from the values the form opened with, so a later render does not start from newer
  // ones. callFlowId gives the name by which list entries are matched: the digit "1" for a menu
  // option, "day 1" for a weekday.
  const [merge] = useState(() => createMerge(initial, callFlowId));
  const [file, setFile] = useState<File | null>(null);
  const fileInput = useRef<HTMLInputElement>(null);
  // Builds on the state held at that moment, so two changes before the next render both survive.
  const change = (patch: Partial<CallFlowForm>) => setForm((held) => ({ ...held, ...patch }));
  const Fields = fieldsOf[kind];
  const newAudio = kind === "audios" && !readNow;
  // A name is needed for every kind, a file only for a new audio. An audio that is already stored
  // passes with file still null.
  const complete = Boolean(form.name) && (!newAudio || file !== null);
  /** What others have changed since the form was opened stays as they left it. */
  const withOthersWork = (now: CallFlowForm) =>
    merge(form, now, (began) => {
      // Suppose the user adds key 2 for queue:7 while somebody else saves key 2 for ivr:4. The
      // form began without key 2 and the two options differ, so "2" comes back. Had both the same
      // destination and description, there would be no clash.
      const key = takenKey(began.nodes, form.nodes, now.nodes);
      // Thrown while the arguments of saveCallFlow are still being worked out, so nothing is
      // written on a clash.
      if (key) throw new Error(`Outra pessoa já usou a tecla ${key}. Escolha outra.`);
    });
  const save = async () => {
    if (!complete) return;
    const done = await run(async () => {
      // Without readNow there is no record to merge with; now stays undefined and the form goes
      // out as typed.
      const now = await readNow?.();
      await saveCallFlow(kind, now ? withOthersWork(now) : form, file);
    });
    // The dialog then stays open with everything that was typed.
    if (!done) return;
    toast.success("Rascunho salvo. Publique para aplicar às chamadas.");
    onClose();
    // Hands over the form as typed here, without what the merge took from others. After a new
    // record it carries no id.
    onSaved(form);
  };
  // The form counts as changed by identity: every change makes a new object, so typing a letter
  // and deleting it again still leaves it dirty.
  return (
    <DialogForm onSubmit={save} isDirty={form !== initial}>
      <DialogContent dividers className={styles.form}>
        <TypedText
          label="Nome"
          value={form.name}
          slotProps={{ htmlInput: { maxLength: 100 } }}
          onChange={(name) => change({ name })}
        />
        {(kind === "ivrs" || kind === "audios") && (
          <TypedText
            multiline
            label="Descrição"
            value={form.description}
            slotProps={{ htmlInput: { maxLength: 1000 } }}
            onChange={(description) => change({ description })}
          />
        )}
        <Toggle label="Ativo" checked={form.active} onChange={(active) => change({ active })} />
        {kind === "audios" && (
          <OptionSelect
            label="Categoria"
            value={form.category}
            options={categories}
            onChange={(category) => change({ category: String(category) })}
          />
        )}
        {newAudio && (
          <div className={styles.file}>
            <Button variant="outlined" onClick={() => fileInput.current?.click()}>
              Selecionar arquivo
            </Button>
            <input
              ref={fileInput}
              hidden
              type="file"
              accept={formats}
              aria-label="Arquivo de áudio"
              onChange={({ target }) => setFile(target.files?.[0] ?? null)}
            />
            <span>{file?.name ?? "Até 20 MB e 30 minutos"}</span>
          </div>
        )}
        {Fields && <Fields form={form} change={change} lookups={lookups} onListen={onListen} />}
      </DialogContent>
      <FormActions onClose={onClose} submitText="Salvar rascunho" busyText="Salvando…" canSubmit={complete} />
    </DialogForm>
  );
}

/** One record of whatever kind; each kind has fields of its own. */
export function CallFlowFormDialog({ id, ...props }: Props) {
  const { kind, onClose } = props;
  const { saving, run } = useSave();
  // React calls the function without a record, which yields the defaults. Keeping the result in
  // state gives one lasting object, which the identity check in RecordForm depends on.
  const [blank] = useState(toCallFlowForm);
  // Fetches the whole list of the kind and picks the record out of it. It serves twice: for the
  // first load, and as readNow right before a save.
  const read = (signal?: AbortSignal) => recordIn(listCallFlow(kind, signal), id!).then(toCallFlowForm);
  const stored = useLoad(id, read, { report: false, reread: false });
  // Compared with undefined, not by truthiness, so an id of 0 would still mean an existing record.
  const initial = id === undefined ? blank : stored.data;
  return (
    <DialogFrame
      maxWidth="md"
      title={`${id === undefined ? "Adicionar" : "Editar"} — ${callFlowTitles[kind]}`}
      busy={saving}
      onClose={onClose}
    >
      {initial ? (
        <RecordForm {...props} initial={initial} readNow={id === undefined ? undefined : read} run={run} />
      ) : (
        <RecordReading of={stored} onClose={onClose} />
      )}
    </DialogFrame>
  );
}
