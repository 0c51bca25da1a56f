/*
 * Loads one deal while the drawer is open and shows its facts, notes, activities and earlier
 * contact with the company. New activities and ticked tasks are saved from here, and the deal is
 * then read again. The drawer itself holds the save state for recording, because closing and
 * editing must wait for it; ticking has a separate one further down. Editing first passes a
 * question about text that would be lost.
 */
import CloseIcon from "@mui/icons-material/Close";
import Button from "@mui/material/Button";
import Drawer from "@mui/material/Drawer";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import { type MouseEvent, useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { type Save, useSave } from "../../core/data/useSave";
import { formatDate, formatDateTime } from "../../core/format/dates";
import { formatPhone } from "../../core/format/formatPhone";
import { formatBrl } from "../../core/format/numbers";
import { slippedBeside } from "../../core/kit/dialog/slippedBeside";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { useReplacing } from "../../core/kit/page/useReplacing";
import { FactList } from "../../core/kit/show/FactList";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import styles from "./CrmDealDrawer.module.css";
import { type CrmDeal, dealStatusBadges, momentOf, sourceLabel } from "./crmDeal";
import { type CrmDealDetail, readDeal, recordActivity, tickTask } from "./crmService";

interface Props {
  open: boolean;
  dealId: number;
  onClose: () => void;
  /**
   * Called after the user has agreed to drop an activity that was begun, if there was one.
   */
  onEdit: (deal: CrmDeal) => void;
  /** Something was recorded that the board shows too. */
  onChanged: () => void;
}

/**
 * Pairs of stored value and shown label. "task" is compared by name further down, where it brings
 * the due field and the checkbox.
 */
const types = [
  ["note", "Nota"],
  ["task", "Tarefa"],
  ["call", "Ligação"],
  ["whatsapp", "WhatsApp"],
  ["meeting", "Reunião"],
] as const;
/**
 * The blank form, used at the start and again after a successful save. Changes go into copies (`{
 * ...form, type }`), so this shared object stays blank.
 */
const nothing = { type: "note", description: "", dueAt: "" };

/**
 * Builds the rows in display order. The first six are there for every deal, with "—" for a missing
 * customer, telephone, product or next action; the ERP contract and the reason for a loss add a
 * row only when they are set.
 */
function factsOf(deal: CrmDeal): [label: string, value: string][] {
  const { nextActionAt, nextActionNote, erpContractId, erpProvider, lostReason } = deal;
  // The first ten characters of an ISO timestamp are its day: "2030-05-09T00:00:00" is cut to
  // "2030-05-09", so the formatter gets a day without an hour.
  return [
    ["Cliente", deal.contactName || "—"],
    ["Telefone", deal.phone ? formatPhone(deal.phone) : "—"],
    ["Produto", deal.product || "—"],
    ["Valor", formatBrl(deal.value)],
    ["Previsão", formatDate(deal.expectedCloseDate?.slice(0, 10))],
    [
      "Próxima ação",
      nextActionAt ? [formatDateTime(nextActionAt), nextActionNote].filter(Boolean).join(" · ") : "—",
    ],
    ...(erpContractId
      ? [["ERP", `${(erpProvider ?? "").toUpperCase()} contrato ${erpContractId}`] as [string, string]]
      : []),
    ...(lostReason ? [["Motivo da perda", lostReason] as [string, string]] : []),
  ];
}

interface NewActivityProps {
  dealId: number;
  /**
   * Comes from the drawer, so that a save under way here can also hold back closing and editing
   * there.
   */
  work: Save;
  onRecorded: () => void;
}

function NewActivity({ dealId, work, onRecorded }: NewActivityProps) {
  const [form, setForm] = useState(nothing);
  const { saving, run } = work;
  const fields = useLockedFields<HTMLFormElement>(saving);
  // Blanks alone don't count as a description. The button and the submit handler both rely on
  // this.
  const typed = form.description.trim() !== "";
  // Clears the form and reports only after the save went through. When `run` yields something
  // falsy it returns early, and the text stays for another try.
  const record = async () => {
    // Taken before the wait, so what is sent is the form as it stood on submitting.
    const { type, description, dueAt } = form;
    // Only a task is due; the hour that was typed for one means nothing to a note.
    const activity = { type, description, dueAt: type === "task" ? momentOf(dueAt) : "" };
    if (!(await run(() => recordActivity(dealId, activity), { record: dealId }))) return;
    // Puts the type back to "note" as well, which hides the due field again.
    setForm(nothing);
    onRecorded();
  };
  return (
    <form
      ref={fields}
      className={styles.activity}
      onSubmit={(event) => {
        // Without this the browser would send the form itself and load the page anew.
        event.preventDefault();
        // Checked again here because a form can be submitted without the button. While one save
        // runs, a second submit would record the same activity twice.
        if (typed && !saving) void record();
      }}
    >
      <h3>Nova atividade</h3>
      <Choice
        fullWidth={false}
        value={form.type}
        options={optionsOf(types)}
        onChange={(type) => setForm({ ...form, type })}
        slotProps={{ select: { SelectDisplayProps: { "aria-label": "Tipo de atividade" } } }}
      />
      {form.type === "task" && (
        <TextField
          size="small"
          type="datetime-local"
          label="Quando"
          value={form.dueAt}
          onChange={({ target }) => setForm({ ...form, dueAt: target.value })}
          slotProps={{ inputLabel: { shrink: true } }}
        />
      )}
      <TextField
        size="small"
        multiline
        minRows={2}
        placeholder="Descreva…"
        value={form.description}
        onChange={({ target }) => setForm({ ...form, description: target.value })}
        slotProps={{ htmlInput: { "aria-label": "Descrição da atividade" } }}
      />
      <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={!typed}>
        Registrar
      </ButtonWithSpinner>
    </form>
  );
}

interface DetailProps {
  detail: CrmDealDetail;
  /** Records a new activity. Until that is over, what was typed has to stay. */
  recording: Save;
  /**
   * Gets the deal as loaded here, not the board's copy of it.
   */
  onEdit: (deal: CrmDeal) => void;
  onRecorded: () => void;
  /** A task was done, or is to be done again. */
  onTicked: (activityId: number, done: boolean) => void;
}

function Detail({ detail, recording, onEdit, onRecorded, onTicked }: DetailProps) {
  const { deal, activities, contactHistory } = detail;
  const { tickets, calls } = contactHistory;
  // Separate from `recording`, so ticking a task neither shows the spinner on the new activity nor
  // blocks closing the drawer. Saves are told apart by activity id, which lets one row be marked
  // busy while the others are not.
  const { isSaving, run } = useSave();
  // A missing status looks up "", and a status without an entry gives no badge instead of an
  // error.
  const badge = dealStatusBadges[deal.status ?? ""];
  // `done` is the state wanted, the opposite of what the row holds: a task with a `doneAt` is sent
  // as false. The checkbox is drawn from `doneAt`, so it turns only once the save succeeded and
  // `onTicked` changed the data; after a failure it stays as it was.
  const tick = async (id: number, done: boolean) => {
    if (await run(() => tickTask(deal.id, id, done), { record: id })) onTicked(id, done);
  };
  return (
    <>
      <div className={styles.badges}>
        {badge && <StatusBadge tone={badge.tone}>{badge.text}</StatusBadge>}
        <span>{sourceLabel(deal.source)}</span>
      </div>
      <FactList className={styles.facts} facts={factsOf(deal)} />
      {deal.notes && (
        <section>
          <h3>Observações</h3>
          <p className={styles.notes}>{deal.notes}</p>
        </section>
      )}
      <Button variant="outlined" disabled={recording.saving} onClick={() => onEdit(deal)}>
        Editar
      </Button>
      <NewActivity dealId={deal.id} work={recording} onRecorded={onRecorded} />
      <section>
        <h3>Histórico</h3>
        <ul className={styles.history}>
          {activities.map(({ id, type, description, dueAt, doneAt, userName, createdAt }) => (
            <li key={id} data-done={Boolean(doneAt)}>
              {type === "task" && (
                <input
                  type="checkbox"
                  aria-label={`Concluir tarefa: ${description}`}
                  checked={Boolean(doneAt)}
                  // Not disabled, which would take the focus away.
                  aria-disabled={isSaving({ record: id })}
                  onChange={() => void tick(id, !doneAt)}
                />
              )}
              <span>
                <span>{description}</span>
                <small>
                  {[formatDateTime(createdAt), userName, dueAt && `para ${formatDateTime(dueAt)}`]
                    .filter(Boolean)
                    .join(" · ")}
                </small>
              </span>
            </li>
          ))}
        </ul>
      </section>
      {tickets.length + calls.length > 0 && (
        <section>
          <h3>Contato com a empresa</h3>
          <ul className={styles.history}>
            {tickets.map(({ id, queueName, updatedAt }) => (
              <li key={`ticket ${id}`}>
                Atendimento #{id} · {queueName || "sem fila"} · {formatDateTime(updatedAt)}
              </li>
            ))}
            {calls.map(({ id, direction, status, startedAt }) => (
              <li key={`call ${id}`}>
                Ligação {direction === "inbound" ? "recebida" : "realizada"} · {status} ·{" "}
                {formatDateTime(startedAt)}
              </li>
            ))}
          </ul>
        </section>
      )}
    </>
  );
}

/** One deal with all that is known of it, beside the board. */
export function CrmDealDrawer({ open, dealId, onClose, onEdit, onChanged }: Props) {
  // A closed drawer passes null in place of an id, so the deal is asked for once the drawer opens.
  const detail = useLoad(open ? dealId : null, (signal) => readDeal(dealId, signal), { report: false });
  const { data, reload, setData } = detail;
  // Kept at this level because Escape, a click beside the drawer, the close button and the edit
  // button all depend on it.
  const recording = useSave();
  // `area` goes on the drawer's paper and so covers the activity form inside it; `mayReplace`
  // resolves to whether going on is allowed.
  const [area, mayReplace] = useReplacing("A atividade que você começou a escrever será perdida.");
  const edit = async (deal: CrmDeal) => {
    if (await mayReplace()) onEdit(deal);
  };
  // Changes the held data at once, so the checkbox turns without waiting for the server, then
  // reads the deal again. The time set here is the browser's own and serves until that reading
  // arrives.
  const tick = (activityId: number, done: boolean) => {
    const doneAt = done ? new Date().toISOString() : null;
    // Works from the data held at that moment, so two ticks in quick succession don't undo each
    // other. If nothing is held it stays so; otherwise the one activity is replaced by a copy and
    // the rest are kept.
    setData(
      (held) =>
        held && {
          ...held,
          activities: held.activities.map((one) => (one.id === activityId ? { ...one, doneAt } : one)),
        },
    );
    reload();
  };
  // Closing is refused while an activity is being saved, and also where `slippedBeside` says so
  // about the event. The key on `Detail` is the deal's id: another deal mounts it afresh, so text
  // begun for one deal can't be recorded under the next, while a reload of the same deal leaves
  // the text alone.
  return (
    <Drawer
      anchor="right"
      open={open}
      onClose={(event: MouseEvent, reason) => !recording.saving && !slippedBeside(event, reason) && onClose()}
      slotProps={{
        paper: { ref: area, className: styles.drawer, role: "dialog", "aria-label": "Detalhe do negócio" },
      }}
    >
      <header>
        <h2>{data?.deal.title || "Negócio"}</h2>
        <IconButton aria-label="Fechar" disabled={recording.saving} onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <LoadNotice of={detail} rows={5} />
      {data && (
        <Detail
          key={data.deal.id}
          detail={data}
          recording={recording}
          onEdit={(deal) => void edit(deal)}
          onTicked={tick}
          onRecorded={() => {
            // The drawer and the board hold separate copies of the deal, so each has to be told
            // about the new activity.
            reload();
            onChanged();
          }}
        />
      )}
    </Drawer>
  );
}
