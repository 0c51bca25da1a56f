/*
 * Shows the dialog for one task on one title: its phone numbers, an automatic call, or marking it
 * paid or cancelled. Each runs its request through useSave and reports the outcome with onChanged,
 * from which the parent updates the row and reloads the list. Phone numbers and calls leave the
 * dialog open, while settling closes it. Calls that are under way are kept outside the components,
 * so closing the dialog doesn't lose them.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { createUnanswered } from "../../core/data/unanswered";
import { useSave } from "../../core/data/useSave";
import { formatPhone } from "../../core/format/formatPhone";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { hasWholePhone, phonesOf } from "../operations/portfolio";
import { callCustomer, refreshPhones, savePhone, settleTitle } from "./collectionService";
import styles from "./collections.module.css";
import type { CollectionTitle } from "./collectionTitle";
import type { TitleTask } from "./PortfolioRowMenu";
import { useVoiceCall } from "./useVoiceCall";
import { VoiceCallStatusPanel } from "./VoiceCallStatusPanel";
import type { VoiceCall } from "./voiceCollection";

interface Props {
  title: CollectionTitle;
  /**
   * Called by the buttons, and by the settle dialog itself once its request has succeeded.
   */
  onClose: () => void;
  /** The list has to be read again; what was saved can be shown before. */
  onChanged: (saved?: Partial<CollectionTitle> | "gone") => void;
}

/**
 * An empty name counts as missing too, hence || and not ??.
 */
const nameOf = ({ customerName }: CollectionTitle) => customerName || "cliente";

/**
 * Shows the numbers from the title it is given and keeps no copy. After a save they come back
 * through onChanged and the parent's state.
 */
function PhoneDialog({ title, onClose, onChanged }: Props) {
  const phones = phonesOf(title.phones);
  const [other, setOther] = useState("");
  const { saving, isSaving, run } = useSave();
  // The action names tell the two requests apart, so that only the button that was pressed shows
  // its spinner, while saving blocks closing for both.
  const refresh = () =>
    run(
      async () => {
        const answer = await refreshPhones(title.id);
        // Done before the message, and also when the ERP had no phone to give: the list then shows
        // what the answer holds.
        onChanged({ phones: phonesOf(answer.phones) });
        if (answer.fromErp) toast.success("Telefones atualizados pelo ERP.");
        else toast.info("O ERP não retornou telefone para este contrato.");
      },
      { action: "refresh" },
    );
  const save = () =>
    run(
      async () => {
        const answer = await savePhone(title.id, other);
        onChanged({ phones: phonesOf(answer.phones) });
        // Happens only after success. If the request fails, the typed number stays in the field
        // for another try.
        setOther("");
        toast.success("Número salvo como principal.");
      },
      { action: "save" },
    );
  // The number is checked on submit as well as on the button, so an incomplete one isn't sent
  // whichever way the form is submitted. The place in the list matters: the first number is the
  // one labelled as principal. Manual customers get no ERP button, only the field.
  return (
    <DialogFrame small title={`Telefone de ${nameOf(title)}`} busy={saving} onClose={onClose}>
      <DialogForm onSubmit={() => void (hasWholePhone(other) && save())}>
        <DialogContent className={styles.dialog}>
          <p>
            {title.contractId ? `Contrato #${title.contractId}. ` : ""}O primeiro número é o usado nas
            ligações e no WhatsApp.
          </p>
          {phones.length > 0 ? (
            <ul className={styles.phones}>
              {phones.map((phone, place) => (
                <li key={phone}>
                  {formatPhone(phone)}
                  {place === 0 && " · principal"}
                </li>
              ))}
            </ul>
          ) : (
            <p>Sem telefone cadastrado.</p>
          )}
          {title.provider === "manual" ? (
            <p>Cliente manual: informe o número abaixo.</p>
          ) : (
            <div>
              <ButtonWithSpinner
                variant="outlined"
                size="small"
                loading={isSaving({ action: "refresh" })}
                onClick={() => void refresh()}
              >
                Buscar no ERP agora
              </ButtonWithSpinner>
            </div>
          )}
          <div className={styles.testLine}>
            <TextField
              size="small"
              type="tel"
              label="Outro número (DDD + número)"
              value={other}
              onChange={({ target }) => setOther(target.value)}
            />
            <ButtonWithSpinner
              type="submit"
              variant="contained"
              loading={isSaving({ action: "save" })}
              disabled={!hasWholePhone(other)}
            >
              Salvar
            </ButtonWithSpinner>
          </div>
        </DialogContent>
        <DialogActions>
          <Button disabled={saving} onClick={onClose}>
            Fechar
          </Button>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}

/** Calls of which nobody knows whether they were placed, or whether they have ended: who comes back finds them again. */
const unanswered = createUnanswered<string>();
/**
 * Maps a title id to its running call. It lives in the module's memory: it outlasts the dialog,
 * but not a reload of the page.
 */
const going = new Map<number, VoiceCall>();

function CallDialog({ title, onClose, onChanged }: Props) {
  const phones = phonesOf(title.phones);
  const [chosen, setChosen] = useState("");
  // The choice is checked against the present numbers, which can change while the dialog is open.
  // With numbers A and B and nothing chosen this is A; if B was chosen and then vanishes, it is A
  // again. Without numbers it is empty, which disables the call button.
  const phone = phones.includes(chosen) ? chosen : (phones[0] ?? "");
  const { saving, run } = useSave(unanswered);
  // Starts from the call noted for this title, if there is one, so a reopened dialog goes on
  // following it.
  const followed = useVoiceCall(() => {
    // The entry goes first; otherwise a dialog opened later would take up the finished call as if
    // it were running.
    going.delete(title.id);
    onChanged();
  }, going.get(title.id));
  // Whoever hears nothing of the call any more isn't held here.
  const held = saving || (followed.inProgress && !followed.lost);
  // One flag rules the page, the frame and the close button, so they can't disagree on whether one
  // may leave.
  useKeepPage(held);
  // If callCustomer fails, the next two steps don't run: no call is noted and none is followed.
  const call = async () => {
    const placed = await callCustomer(title.id, phone);
    // Noted before it is followed, so that the call can be found again as soon as it is known to
    // be placed.
    going.set(title.id, placed);
    followed.followVoiceCall(placed);
  };
  // The call button goes by inProgress, not by held. When contact with a running call is lost, the
  // dialog can be closed, but a second call can't be started from it. The numbers are locked for
  // just as long.
  return (
    <DialogFrame small title={`Ligar com URA para ${nameOf(title)}`} busy={held} onClose={onClose}>
      <DialogContent className={styles.dialog}>
        <p>
          O título é conferido no ERP antes de discar (se já foi pago, não liga). O cliente ouve o valor e o
          vencimento e escolhe: 1 atendente, 2 boleto/pix pelo WhatsApp, 3 já paguei, 9 repetir. A ligação é
          gravada.
        </p>
        {phones.length > 0 ? (
          <RadioGroup aria-label="Telefone" value={phone} onChange={(_event, value) => setChosen(value)}>
            {phones.map((one) => (
              <FormControlLabel
                key={one}
                value={one}
                label={formatPhone(one)}
                disabled={saving || followed.inProgress}
                control={<Radio size="small" />}
              />
            ))}
          </RadioGroup>
        ) : (
          <p className={styles.callError}>Cliente sem telefone. Use "Atualizar telefone" antes.</p>
        )}
        <VoiceCallStatusPanel followed={followed} />
      </DialogContent>
      <DialogActions>
        <Button disabled={held} onClick={onClose}>
          Fechar
        </Button>
        <ButtonWithSpinner
          variant="contained"
          loading={saving || followed.inProgress}
          loadingPosition="start"
          disabled={!phone}
          onClick={({ currentTarget }) => {
            // Whoever closes the dialog with Enter once the call is over would call the customer again.
            currentTarget.blur();
            // The title's id goes along because the store of unanswered requests is shared by the
            // call dialogs of all titles, and one title's open request must be kept apart from
            // another's.
            void run(call, { record: title.id });
          }}
        >
          {followed.inProgress ? "Em andamento…" : "Ligar agora"}
        </ButtonWithSpinner>
      </DialogActions>
    </DialogFrame>
  );
}

/**
 * One entry for each way a title ends, keyed by the task from the row menu. The status is what is
 * sent to the service; the rest is shown to the user.
 */
const endings = {
  paid: {
    title: "Marcar como pago",
    text: (name: string) => `Confirmar o pagamento de ${name}? O título sai da cobrança e das campanhas.`,
    status: "pago",
    done: "Título marcado como pago.",
  },
  cancel: {
    title: "Cancelar título",
    text: (name: string) => `Cancelar o título de ${name}? Ele sai da cobrança e das campanhas.`,
    status: "cancelado",
    done: "Título cancelado.",
  },
} as const;

function SettleDialog({ title, as, onClose, onChanged }: Props & { as: keyof typeof endings }) {
  const ending = endings[as];
  const { saving, run } = useSave();
  const settle = async () => {
    // The result tells whether the request went through. Without one the dialog stays open, so the
    // user can try again or go back.
    const done = await run(() => settleTitle(title.id, ending.status));
    if (!done) return;
    toast.success(ending.done);
    // Closing before reporting is harmless to the report: for "gone" the parent doesn't set the
    // task again, so the dialog stays closed while the row is dealt with.
    onClose();
    onChanged("gone");
  };
  return (
    <DialogFrame small title={ending.title} busy={saving} onClose={onClose}>
      <DialogContent>{ending.text(nameOf(title))}</DialogContent>
      <DialogActions>
        <Button disabled={saving} onClick={onClose}>
          Voltar
        </Button>
        <ButtonWithSpinner variant="contained" loading={saving} onClick={() => void settle()}>
          Confirmar
        </ButtonWithSpinner>
      </DialogActions>
    </DialogFrame>
  );
}

/** What a manager does with one title: its telephone numbers, an automatic call, or its end. */
export function TitleTaskDialog({ task, ...props }: Props & { task: TitleTask }) {
  // Each task has a component of its own, so the hooks for following a call run only in the call
  // dialog. After these two checks only "paid" and "cancel" are left, which are just the keys of
  // the endings.
  if (task === "phone") return <PhoneDialog {...props} />;
  if (task === "call") return <CallDialog {...props} />;
  return <SettleDialog {...props} as={task} />;
}
