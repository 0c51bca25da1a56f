/*
 * Shows a dialog in which a ticket's participants are searched for, added, given a queue or
 * removed, and then saved together. The list from the back end is shown until the first edit; from
 * then on a local list takes its place, paired with a merge made from the list before that edit.
 * Saving hands both to saveParticipants, and only a successful run closes the dialog and tells the
 * caller.
 */
import Autocomplete from "@mui/material/Autocomplete";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { listQueues } from "../../administration/queues/queueService";
import { listUsers, type UserName } from "../../administration/users/userService";
import { createMerge, type Merge } from "../../core/data/onTop";
import { sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import { conflictText } from "../tickets/ticketConflict";
import { useTicketConflict } from "../tickets/useTicketConflict";
import styles from "./AddTicketUsersModal.module.css";
import { ParticipantRow } from "./ParticipantRow";
import { addParticipant, readParticipants, saveParticipants, type TicketParticipant } from "./participants";

interface Props {
  open: boolean;
  onClose: () => void;
  ticketId: number;
  customer?: string;
  /** The conversation has other participants now. */
  onSaved: () => void;
}

function UserSearch({ list, onChoose }: { list: TicketParticipant[]; onChoose: (user: UserName) => void }) {
  const [search, setSearch] = useState("");
  // Fewer than two characters after trimming count as no search: " a " gives null, " an " gives
  // "an". The same null picks the hint to type more.
  const searched = search.trim().length >= 2 ? search.trim() : null;
  const { data, loading } = useLoad(
    searched,
    (signal) => listUsers({ searchParam: searched ?? "" }, signal).then(({ records }) => records),
    { delay: 500 },
  );
  // This field picks users but holds none: value stays null, and a change of the text that isn't
  // typing empties it, so the next search can start right after a choice.
  return (
    <Autocomplete<UserName>
      size="small"
      value={null}
      inputValue={search}
      options={data ?? []}
      // The back end has searched already, by more than the name.
      filterOptions={(options) => options}
      getOptionLabel={({ name }) => name}
      getOptionKey={({ id }) => id}
      getOptionDisabled={({ id }) => list.some((one) => sameId(one.id, id))}
      autoHighlight
      loading={loading}
      loadingText="Buscando…"
      noOptionsText={searched ? "Nenhum usuário encontrado." : "Digite ao menos 2 letras."}
      onInputChange={(_event, text, reason) => setSearch(reason === "input" ? text : "")}
      onChange={(_event, user) => user && onChoose(user)}
      // Enter takes who was found; it saves only where nobody is being looked for.
      onKeyDown={(event) => search && event.key === "Enter" && event.preventDefault()}
      renderInput={(params) => <TextField {...params} autoFocus label="Buscar usuário" />}
    />
  );
}

function Participants({ onClose, ticketId, customer, onSaved }: Omit<Props, "open">) {
  const reading = useLoad(ticketId, (signal) => readParticipants(ticketId, signal));
  const held = reading.data;
  // The participants don't wait for the queues; until these arrive, the rows get an empty list of
  // them.
  const { data: queues } = useLoad("queues", listQueues);
  // Undefined until the first edit, which is also how the form knows whether it is dirty.
  const [edited, setEdited] = useState<{ list: TicketParticipant[]; merge: Merge<TicketParticipant[]> }>();
  const { saving, run } = useSave();
  const tellConflict = useTicketConflict();
  // Once something is edited, the local list wins, so a later reading doesn't replace the agent's
  // work on screen.
  const list = edited?.list ?? held;

  const edit = (change: (list: TicketParticipant[]) => TicketParticipant[]) => {
    // The merge is made once and kept, so it goes on standing for the list before any edit. With A
    // and B read, removing A leaves the list [B]; removing B as well leaves [], and the merge is
    // still the one made from [A, B].
    if (list) setEdited({ list: change(list), merge: edited?.merge ?? createMerge(list) });
  };
  const save = async () => {
    // There is nothing to save before the first reading has arrived. An empty list passes, so the
    // last participant can be removed and saved.
    if (!list) return;
    const merge = edited?.merge ?? createMerge(list);
    const work = () => saveParticipants(ticketId, merge, list);
    const telling = { about: customer, onFailure: tellConflict, failureText: conflictText };
    // A save that didn't succeed leaves the dialog open with its edits, so the agent can try
    // again.
    if (!(await run(work, telling))) return;
    toast.success("Usuários atualizados com sucesso!");
    onClose();
    onSaved();
  };
  return (
    <DialogFrame onClose={onClose} title="Adicionar Usuários ao Ticket" busy={saving}>
      <DialogForm isDirty={edited !== undefined} onSubmit={() => void save()}>
        <DialogContent className={styles.content}>
          {list && <UserSearch list={list} onChoose={(user) => edit((held) => addParticipant(held, user))} />}
          <h3>Usuários atribuídos:</h3>
          <LoadNotice of={reading} rows={6} />
          {list?.length === 0 && <p>Nenhum usuário adicionado ainda</p>}
          {list && list.length > 0 && (
            <ul className={styles.list}>
              {list.map((participant) => (
                <ParticipantRow
                  key={participant.id}
                  participant={participant}
                  queues={queues ?? []}
                  onQueue={(queueId) =>
                    edit((held) => held.map((one) => (one === participant ? { ...one, queueId } : one)))
                  }
                  onRemove={() => edit((held) => held.filter((one) => one !== participant))}
                />
              ))}
            </ul>
          )}
        </DialogContent>
        <FormActions onClose={onClose} submitText="Salvar" canSubmit={Boolean(list)} />
      </DialogForm>
    </DialogFrame>
  );
}

/** Decides which agents take part in a group. */
export function AddTicketUsersModal({ open, ...dialog }: Props) {
  // Closing unmounts the dialog, which drops the search text and unsaved edits. The key does the
  // same when another ticket comes while it is open, so edits for one ticket can't be saved to the
  // next.
  return open ? <Participants key={dialog.ticketId} {...dialog} /> : null;
}
