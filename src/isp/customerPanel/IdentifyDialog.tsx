/*
 * Lets an agent search for the customer by hand and pick the one to link to the ticket. The field
 * starts from what is already known, search sends the text with the chosen source, and the
 * candidates found become buttons. Picking one only calls onLink: the parent does the linking,
 * reports it through the linking prop and closes the dialog. Answers that arrive after the dialog
 * is gone are dropped.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { usableContactName } from "../../administration/contacts/contactDisplay";
import { useIsShown } from "../../core/data/useIsShown";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import styles from "./CustomerPanel.module.css";
import { type CustomerFacts, textOf } from "./customerFacts";
import {
  type IdentificationCandidate,
  type IspCustomer,
  type SearchSource,
  searchCustomers,
} from "./ispContext";

interface Props {
  ticketId: number;
  facts: CustomerFacts;
  customer: IspCustomer | null | undefined;
  initialSource: SearchSource;
  linking: boolean;
  onLink: (candidate: IdentificationCandidate) => void;
  onProfile: () => void;
  onClose: () => void;
}

/** Looks for the customer among the company's contacts and in the provider's system, and links who was meant. */
export function IdentifyDialog({
  ticketId,
  facts,
  customer,
  initialSource,
  linking,
  onLink,
  onProfile,
  onClose,
}: Props) {
  const { provider, phone, contact } = facts;
  // The prop sets the first choice only; from then on the agent's own selection counts, even if
  // the prop changes.
  const [source, setSource] = useState(initialSource);
  // Runs on the first render alone, so facts that arrive later don't overwrite what the agent is
  // typing. The phone is offered first, then the names.
  const [typed, setTyped] = useState(() =>
    textOf(phone, customer?.phonePrimary, customer?.name, usableContactName(contact)),
  );
  const [candidates, setCandidates] = useState<IdentificationCandidate[]>([]);
  // The saving hook serves here to run the search, which gives the button its busy state.
  const { saving: searching, run } = useSave();
  const isShown = useIsShown();

  // An emptied field doesn't stop the search: with blanks typed and a phone known, that phone is
  // looked up. With neither text nor phone, the agent is asked for input and no request is made.
  const search = () => {
    const query = typed.trim() || phone || customer?.phonePrimary;
    if (!query) {
      toast.warning("Informe nome, CPF/CNPJ, telefone, login PPPoE, contrato ou endereço.");
      return;
    }
    void run(async () => {
      // Whoever was found before answers another question.
      setCandidates([]);
      // A failure is passed on to the runner only while the dialog is shown. Afterwards it is
      // swallowed, found stays undefined, and the check below ends the search quietly.
      const found = await searchCustomers(ticketId, query, source).catch((failure) => {
        if (isShown()) throw failure;
      });
      // Whoever has closed the dialog, or gone to another conversation, waits for nobody any more.
      if (!found || !isShown()) return;
      setCandidates(found.candidates);
      // Some sources may fail while others answer, so the candidates are listed first and the
      // failures told beside them. Two failures "A" and "B" become one message, "A | B".
      if (found.failures.length) toast.warning(found.failures.join(" | "));
    });
  };

  // Field and button sit in one form, so submitting it from either starts the same search. While a
  // customer is being linked, the submit button and the closing button at the bottom are disabled.
  return (
    <DialogFrame title="Identificar cliente manualmente" onClose={onClose}>
      <DialogForm onSubmit={search}>
        <DialogContent role="search" className={styles.identify}>
          <p>
            Busque nos contatos locais e na integração {provider} sem sobrescrever a identificação automática.
          </p>
          <TextField
            fullWidth
            size="small"
            autoFocus
            label="Buscar cliente"
            placeholder="Nome, CPF/CNPJ, telefone, login, contrato ou endereço"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          <Choice
            label="Fonte da busca"
            value={source}
            options={[
              { value: "all", label: `Contatos + ${provider}` },
              { value: "local", label: "Somente contatos locais" },
              { value: "hubsoft", label: `Somente ${provider}` },
            ]}
            onChange={setSource}
          />
          <div className={styles.buttons}>
            <ButtonWithSpinner
              type="submit"
              variant="contained"
              disabled={linking}
              loading={searching}
              loadingPosition="start"
            >
              {searching ? "Buscando..." : "Buscar"}
            </ButtonWithSpinner>
            <Button onClick={onProfile}>Criar contato manual a partir deste número</Button>
          </div>
          {candidates.length ? (
            <ul className={styles.candidates}>
              {candidates.map((candidate, row) => {
                const { name, integration, source: from, number, document, contract } = candidate;
                // The integration goes before the plain source, and the plan of a contract before
                // its name. Empty parts are filtered out before joining, so a candidate with just
                // a number and a document reads "number • document" without stray bullets.
                const more = [integration || from, number, document, contract?.plan || contract?.name];
                // The index works as a key because the list is emptied before a search and then
                // replaced as a whole, never reordered. During linking the button is marked with
                // aria-disabled, which keeps it focusable but doesn't stop clicks; the check in
                // onClick does that and prevents a second link.
                return (
                  // biome-ignore lint/suspicious/noArrayIndexKey: sources name some people alike, without any id
                  <RowBoundary key={row} record={candidate} frame={(text) => <li>{text}</li>}>
                    <li>
                      <button
                        type="button"
                        className={styles.candidate}
                        aria-disabled={linking}
                        onClick={() => !linking && onLink(candidate)}
                      >
                        <strong>{name || "Cliente sem nome"}</strong>
                        <span>{more.filter(Boolean).join(" • ")}</span>
                      </button>
                    </li>
                  </RowBoundary>
                );
              })}
            </ul>
          ) : (
            <div className={styles.note}>
              <strong>Nenhum cliente selecionado ainda</strong>
              <p>Execute a busca ou crie um contato manual para vincular este atendimento.</p>
            </div>
          )}
        </DialogContent>
        <DialogActions>
          <Button disabled={linking} onClick={onClose}>
            Fechar
          </Button>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}
