/*
 * Shows the notes kept for a ticket and its contact in a dialog, where new ones are written and
 * old ones deleted. The list comes from useLoad and both changes go through one useSave, whose
 * result decides whether the screen moves on. After a success the list is read again from the
 * source; a deleted note is taken out of the shown list even before that.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import CircularProgress from "@mui/material/CircularProgress";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import dayjs from "dayjs";
import { useState } from "react";
import type { Ticket } from "../../attendance/tickets/ticket";
import { dropRecord } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { textsOf } from "../../core/i18n/t";
import { ConfirmationModal } from "../../core/kit/dialog/ConfirmationModal";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { NameAvatar } from "../../core/kit/show/NameAvatar";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import styles from "./TicketNotesModal.module.css";
import { type TicketNote, ticketNoteSchema, useTicketNotes } from "./ticketNotes";

interface Props {
  modalOpen: boolean;
  onClose: () => void;
  ticket: Pick<Ticket, "id" | "contactId" | "contact">;
}

const text = textsOf("ticketOptionsMenu.appointmentsModal");

function Notes({ ticket, onClose }: Omit<Props, "modalOpen">) {
  // A new object on each render, which is why the load below is keyed by its JSON text: the same
  // ids give the same key.
  const place = { ticketId: ticket.id, contactId: ticket.contactId };
  const about = ticket.contact?.name;
  const { saveNote, deleteNote, listNotes } = useTicketNotes();
  // The error is not reported by the load itself; the LoadNotice in the dialog is given the result
  // once loading is over.
  const notes = useLoad(JSON.stringify(place), (signal) => listNotes(place, signal), { report: false });
  const [note, setNote] = useState("");
  // Set when the field loses the focus or on a try to save, so nobody is told of a problem before
  // having written.
  const [touched, setTouched] = useState(false);
  // Kept apart from asking: closing the confirmation clears only asking, so the note is still
  // known to remove, whichever of the two happens first.
  const [leaving, setLeaving] = useState<TicketNote | null>(null);
  const [asking, setAsking] = useState(false);
  const { isSaving, run } = useSave();
  const saving = isSaving();

  // Checked on each render with the spaces around it cut off. That trimmed text is what gets
  // stored, while the field keeps what was typed.
  const checked = ticketNoteSchema.safeParse(note.trim());
  const problem = touched ? checked.error?.issues[0]?.message : undefined;

  const save = async () => {
    // Comes before the check, so that pressing save on a text that does not pass shows why instead
    // of doing nothing.
    setTouched(true);
    if (!checked.success) return;
    // Without success the text stays in the field and can be saved again.
    if (!(await run(() => saveNote({ ...place, note: checked.data }), { about }))) return;
    // It is stored, whether or not the list can be read again.
    setNote("");
    // Without this the field just emptied would still count as touched, and a schema that refuses
    // an empty text would show its problem right after a success.
    setTouched(false);
    toast.success("Observação adicionada com sucesso!");
    // The new note is not put into the list by hand; it appears when this read is done.
    notes.reload();
  };
  const remove = async () => {
    const record = leaving;
    if (!record) return;
    // The record id ties the spinner to this note's button alone, as isSaving is asked with the
    // same id there. If the deletion fails, the list stays as it is.
    if (!(await run(() => deleteNote(record.id), { record: record.id, action: "remove", about }))) return;
    // Takes the note off at once, so it does not linger until the reload ends or if that fails.
    // With no list loaded there is nothing to change.
    notes.setData((list) => list && dropRecord(list, record.id));
    toast.success("Observação excluída com sucesso!");
    notes.reload();
  };

  return (
    <DialogFrame title={text("title")} maxWidth="md" busy={saving} onClose={onClose}>
      <DialogForm onSubmit={() => void save()}>
        <DialogContent dividers>
          <TextField
            fullWidth
            multiline
            minRows={3}
            label={text("textarea")}
            placeholder={text("placeholder")}
            value={note}
            error={Boolean(problem)}
            helperText={problem}
            onChange={({ target }) => setNote(target.value)}
            onBlur={() => setTouched(true)}
          />
          {!notes.loading && <LoadNotice of={notes} />}
          {notes.loading && !notes.data && <CircularProgress size={24} sx={{ mt: 2 }} />}
          <ul className={styles.notes}>
            {notes.data?.map((one) => (
              <li key={one.id}>
                <RowBoundary record={one}>
                  {() => (
                    <>
                      <NameAvatar name={one.user?.name ?? ""} />
                      <div>
                        <p>{one.note}</p>
                        <small>
                          {one.user?.name}, {dayjs(one.createdAt).format("DD/MM/YY HH:mm")}
                        </small>
                      </div>
                    </>
                  )}
                </RowBoundary>
                <IconButtonWithSpinner
                  aria-label="delete"
                  loading={isSaving({ record: one.id })}
                  onClick={() => {
                    // The note has to be known along with the question, since remove does nothing
                    // without it.
                    setLeaving(one);
                    setAsking(true);
                  }}
                >
                  <DeleteIcon />
                </IconButtonWithSpinner>
              </li>
            ))}
          </ul>
        </DialogContent>
        <FormActions onClose={onClose} closeText="Fechar" submitText="Salvar" />
      </DialogForm>
      <ConfirmationModal
        title="Excluir Registro"
        open={asking}
        onClose={() => setAsking(false)}
        onConfirm={() => void remove()}
      >
        Deseja realmente excluir este registro?
      </ConfirmationModal>
    </DialogFrame>
  );
}

/** What agents note about a contact. Each opening begins with an empty field. */
export function TicketNotesModal({ modalOpen, ...props }: Props) {
  // Notes exists only while the dialog is open. Closing it unmounts everything, so the text, the
  // chosen note and the question are gone, and the next opening loads the list anew. Keeping it
  // mounted and merely hidden would carry the old text over.
  return modalOpen && <Notes {...props} />;
}
