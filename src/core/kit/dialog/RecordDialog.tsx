import { zodResolver } from "@hookform/resolvers/zod";
import type { DialogProps } from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import { type ReactNode, useState } from "react";
import {
  type DefaultValues,
  type FieldPath,
  type FieldValues,
  type UseFormReturn,
  useForm,
} from "react-hook-form";
import type { ZodType } from "zod";
import { createMerge, type IdOf } from "../../data/onTop";
import { tellGone } from "../../data/records";
import { useIsShown } from "../../data/useIsShown";
import { useLoad } from "../../data/useLoad";
import { useSave } from "../../data/useSave";
import { toast } from "../../notify/toast";
import { DialogForm } from "./DialogForm";
import { DialogFrame } from "./DialogFrame";
import { FormActions } from "./FormActions";
import styles from "./RecordDialog.module.css";
import { RecordReading } from "./RecordReading";
import { refusedField } from "./refusedField";

/** What the fields of a record dialog may use: all of the form's own means, and the record. */
export interface RecordForm<T, Values extends FieldValues> extends UseFormReturn<Values> {
  /** The record as the back end has it; none while a new one is written. */
  record: T | undefined;
  /** Shows what the back end holds by now, such as the record without its file. */
  keep: (record: T) => T;
  /** Saves what was typed, for what is done with it while the dialog stays open. */
  store: () => Promise<void>;
  saving: boolean;
  /** Whether one thing runs that `run` was given, by its `action`. */
  isSaving: ReturnType<typeof useSave>["isSaving"];
  /** Runs something else of this record, such as the removal of its file. One thing runs at a time. */
  run: ReturnType<typeof useSave>["run"];
}

/** A text, or one that depends on the record. */
type RecordText<T> = string | ((record: T | undefined) => string);

const written = <T,>(text: RecordText<T>, record: T | undefined) =>
  typeof text === "function" ? text(record) : text;

/**
 * Gets whatever was stored of a record, for the list that shows it: the event that tells of it may be late or lost, and
 * another reading may fail. Of some new records nothing is known but that there is one.
 */
export type SavedHandler<T> = (record: T | undefined, isNew: boolean) => void;

interface FormProps<T, Values extends FieldValues> {
  onClose: () => void;
  schema: ZodType<Values, Values>;
  /** What the form begins with, for a stored record or a new one. */
  values: (record: T | undefined) => Values;
  /**
   * Saves the record, or a new one when there is none yet. What follows, such as an upload, belongs here too. The
   * dialog closes when all of it is done, and keeps everything when a step fails. A record that was just created goes
   * to `keep`: the list shows it, and the next try changes that one instead of adding another.
   */
  save: (values: Values, record: T | undefined, keep: (record: T) => T) => Promise<unknown>;
  onSaved?: SavedHandler<T>;
  /** What tells the entries of the form's lists apart, where that isn't their `id`. */
  idOf?: IdOf;
  savedText?: string;
  /** An empty text leaves the button out: this record can only be read. */
  submitText?: RecordText<T>;
  /** False while there is nothing that could be sent. */
  canSubmit?: boolean;
  /** Closes without saving; "Cancelar" unless that could be taken for something else. */
  closeText?: string;
  /** The customer whose conversation it belongs to; what is told once the dialog is gone names them. */
  about?: string;
  /** The back end's words for a refusal, each with the field that it speaks of. */
  refusals?: Record<string, FieldPath<Values>>;
  /** Further buttons, before "Cancelar". */
  actions?: (form: RecordForm<T, Values>) => ReactNode;
  /** The fields, one below the other. */
  children: (form: RecordForm<T, Values>) => ReactNode;
}

/** Which record to edit, and how it is read; without one the dialog writes a new record. */
type Source<T, Id> =
  | { recordId?: Id | null; load: (id: Id, signal: AbortSignal) => Promise<T> }
  | { recordId?: never; load?: never };

/** A record with what was saved, as far as its form writes it the same way. */
function withSaved<T>(record: T, saved: FieldValues): T {
  const held = record as FieldValues;
  const alike = Object.entries(saved).filter(
    ([name, value]) =>
      name in held &&
      typeof value !== "object" &&
      (held[name] === null || typeof held[name] === typeof value),
  );
  return { ...record, ...Object.fromEntries(alike) };
}

interface FrameProps<T> {
  title: RecordText<T>;
  subtitle?: ReactNode;
  maxWidth?: DialogProps["maxWidth"];
}

type Props<T, Id, Values extends FieldValues> = { open: boolean } & FrameProps<T> &
  FormProps<T, Values> &
  Source<T, Id>;

type AreaProps<T, Values extends FieldValues> = FormProps<T, Values> &
  ReturnType<typeof useSave> & {
    record: T | undefined;
    /** Holds what the back end is known to have by now. */
    setRecord: (record: T) => void;
    /** Reads the record as it is at this moment. */
    readNow: (() => Promise<T>) | undefined;
  };

function RecordFormArea<T, Values extends FieldValues>({
  record,
  setRecord,
  readNow,
  saving,
  isSaving,
  run,
  schema,
  values,
  ...props
}: AreaProps<T, Values>) {
  const {
    onClose,
    save,
    onSaved,
    idOf,
    savedText,
    submitText = "Salvar",
    canSubmit = true,
    closeText,
    about,
    refusals,
  } = props;
  const { actions, children } = props;
  const [began] = useState(() => values(record));
  const [merge, setMerge] = useState(() => createMerge(began, idOf));
  const form = useForm<Values>({
    resolver: zodResolver(schema),
    mode: "onTouched",
    defaultValues: began as DefaultValues<Values>,
  });

  const isShown = useIsShown();

  const keep = (held: T) => {
    setRecord(held);
    onSaved?.(held, false);
    return held;
  };
  /** What others have changed since the form began, or since it was saved in part, stays as they left it. */
  const saveOnTop = async (typed: Values, onStored: (record: T) => void) => {
    const now = readNow ? await readNow() : record;
    const whole = merge(typed, now ? values(now) : began);
    await save(whole, now, (held) => {
      // From here on, what of this form is stored may be a colleague's to change.
      merge(typed, values(held));
      onStored(held);
      setRecord(held);
      return held;
    });
    if (now) onStored(withSaved(now, whole));
    return whole;
  };
  const store = async () => {
    const saved = await saveOnTop(form.getValues(), (held) => onSaved?.(held, !record));
    setMerge(() => createMerge(saved, idOf));
    form.reset(saved);
  };
  const sendText = written(submitText, record);
  const submit = async (typed: Values) => {
    if (!sendText) return;
    let stored: T | undefined;
    const work = () =>
      saveOnTop(typed, (held) => {
        stored = held;
      });
    const done = await run(work, {
      about,
      onFailure: (failure) => {
        const refused = refusedField(failure, refusals);
        if (refused) form.setError(refused.field, { message: refused.text }, { shouldFocus: true });
        return Boolean(refused);
      },
    });
    if (done || stored) onSaved?.(stored, !record);
    if (!done) return;
    if (savedText) toast.success(about && !isShown() ? `${about}: ${savedText}` : savedText);
    onClose();
  };
  const area = { ...form, record, keep, store, saving, isSaving, run };
  return (
    <DialogForm isDirty={form.formState.isDirty} onSubmit={() => void form.handleSubmit(submit)()}>
      <DialogContent dividers className={styles.fields}>
        {children(area)}
      </DialogContent>
      <FormActions onClose={onClose} closeText={closeText} submitText={sendText} canSubmit={canSubmit}>
        {actions?.(area)}
      </FormActions>
    </DialogForm>
  );
}

interface OpeningProps<T, Id, Values extends FieldValues> extends FormProps<T, Values>, FrameProps<T> {
  recordId?: Id | null;
  load?: (id: Id, signal: AbortSignal) => Promise<T>;
}

function Opening<T, Id extends number | string, Values extends FieldValues>({
  title,
  subtitle,
  maxWidth,
  recordId,
  load,
  ...form
}: OpeningProps<T, Id, Values>) {
  const save = useSave();
  const [kept, setKept] = useState<T>();
  // One that was created here is read by the id that it got.
  const id = recordId || (kept as { id?: Id } | undefined)?.id;
  const read = id && load ? (signal: AbortSignal) => load(id, signal).catch(tellGone) : undefined;
  const answer = useLoad(recordId && load ? recordId : null, (signal) => read!(signal));
  const record = kept ?? answer.data;
  return (
    <DialogFrame
      onClose={form.onClose}
      title={written(title, record)}
      subtitle={subtitle}
      maxWidth={maxWidth}
      busy={save.saving}
    >
      {!recordId || record ? (
        <RecordFormArea
          {...form}
          {...save}
          record={record}
          setRecord={setKept}
          readNow={read && (() => read(new AbortController().signal))}
        />
      ) : (
        <RecordReading of={answer} onClose={form.onClose} closeText={form.closeText} />
      )}
    </DialogFrame>
  );
}

/**
 * Adds a record, or reads one and edits it. Each opening has a form of its own, which begins with what the back end
 * holds, can't be sent before that has arrived, and stays as it is until everything is saved. What was edited is saved
 * on top of what the record is by then.
 */
export function RecordDialog<T, Id extends number | string, Values extends FieldValues>({
  open,
  ...opening
}: Props<T, Id, Values>) {
  return open ? <Opening key={opening.recordId} {...opening} /> : null;
}
