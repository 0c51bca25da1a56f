/*
 * Opens a queue in a dialog with two tabs, one for its data and menu and one for its service
 * hours, both feeding the same form. The menu's options are stored apart from the queue: those
 * with unsaved changes register a save function in a map shared through context. Submitting stores
 * the queue first and then runs these functions one after another. A refused submit turns to the
 * tab where the error stands.
 */
import { useState } from "react";
import { textsOf } from "../../core/i18n/t";
import { RecordDialog, type RecordForm, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FileButton } from "../../core/kit/form/FileButton";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { ServiceHoursFields } from "../serviceHours/ServiceHoursFields";
import { dayId } from "../serviceHours/serviceHours";
import { QueueFields } from "./QueueFields";
import { QueueOptions } from "./QueueOptions";
import type { Queue } from "./queue";
import { type QueueValues, queueModalSchema, queueValues, storeQueue } from "./queueForm";
import { readQueue } from "./queueService";
import { type UnsavedOptions, UnsavedOptionsContext } from "./unsavedOptions";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new queue. */
  queueId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<Queue>;
}

const tabs = [
  { key: "data", label: "Dados da Fila" },
  { key: "hours", label: "Horários de Atendimento" },
] as const;

const group = "queue";
const text = textsOf("queueModal");

function QueueTabs({ form }: { form: RecordForm<Queue, QueueValues> }) {
  const { errors, submitCount } = form.formState;
  const [tab, setTab] = useState<"data" | "hours">("data");
  // Starts at the present count, so that mounting does not count as a refused submit.
  const [checked, setChecked] = useState(submitCount);
  // Setting state while rendering makes React render again at once, and the recorded count keeps
  // this from looping. It runs once per submit, so whoever changes tabs afterwards is not pulled
  // back.
  if (checked !== submitCount) {
    // A refused field may stand on the other tab.
    setChecked(submitCount);
    const { schedules, ...others } = errors;
    // The data tab goes first: errors in both name and schedules show "data", and schedules alone
    // show "hours". Without errors the tab stays.
    if (Object.keys(others).length > 0) setTab("data");
    else if (schedules) setTab("hours");
  }
  return (
    <>
      <TabBar tabs={tabs} value={tab} onChange={setTab} group={group} aria-label="Fila" />
      <TabPanel value={tab} name="data" group={group} keep>
        <QueueFields form={form}>{form.record && <QueueOptions queueId={form.record.id} />}</QueueFields>
      </TabPanel>
      <TabPanel value={tab} name="hours" group={group} keep>
        <ServiceHoursFields control={form.control} />
      </TabPanel>
    </>
  );
}

/** A queue with its hours and the menu that it offers to customers. */
export function QueueModal({ open, onClose, onSaved, queueId }: Props) {
  // Made once for each mounted modal and changed in place, so an option can register or leave
  // without rendering the dialog again.
  const [unsaved] = useState<UnsavedOptions>(() => new Map());
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={text(`title.${queueId ? "edit" : "add"}`)}
      maxWidth="md"
      recordId={queueId}
      load={readQueue}
      schema={queueModalSchema}
      values={queueValues}
      idOf={dayId}
      save={async (...queue) => {
        // An option that fails to save throws, which ends the loop and fails the whole save,
        // though the queue is stored by then. The keys are copied first because options leave and
        // enter the map while they are saved; each function is looked up just before its turn, to
        // get the latest one, and an option gone by then is skipped.
        await storeQueue(...queue);
        // Each save changes what the next one finds.
        for (const key of [...unsaved.keys()]) await unsaved.get(key)?.();
      }}
      savedText="Queue saved successfully"
      submitText={(queue) => text(`buttons.${queue ? "okEdit" : "okAdd"}`)}
      actions={({ control, saving }) => (
        <FileButton control={control} name="file" disabled={saving}>
          {text("buttons.attach")}
        </FileButton>
      )}
    >
      {(form) => (
        <UnsavedOptionsContext value={unsaved}>
          <QueueTabs form={form} />
        </UnsavedOptionsContext>
      )}
    </RecordDialog>
  );
}
