/*
 * Lets an agent search the contacts and choose who gets a broadcast, one by one or all at once.
 * The choice itself belongs to the parent: each change goes up through onChoose as a whole new
 * array and comes back as chosen. The rows come page by page for the trimmed search text. While
 * everybody is being selected, the controls that change the choice are disabled, so the result
 * cannot overwrite a choice made meanwhile.
 */
import RemoveIcon from "@mui/icons-material/Cancel";
import SearchIcon from "@mui/icons-material/Search";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import InputBase from "@mui/material/InputBase";
import { useState } from "react";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import { type CampaignContact, listCampaignContacts } from "../../campaigns/campaignService";
import { ListEnd } from "../../core/data/ListEnd";
import { useIsShown } from "../../core/data/useIsShown";
import { usePagedList } from "../../core/data/usePagedList";
import type { Save } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useRowKeys } from "../../core/kit/page/useRowKeys";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { contactInitials } from "../rareLabels";
import styles from "./QuickBroadcastPanel.module.css";
import { broadcastContactLimit, mayReceive, selectAllBroadcastContacts } from "./quickBroadcast";

interface Props {
  /**
   * Kept apart from the rows on display, so contacts stay chosen when another search no longer
   * shows them.
   */
  chosen: CampaignContact[];
  onChoose: (contacts: CampaignContact[]) => void;
  /** Chooses everybody. Until that is over nobody can be chosen, and the message has to wait. */
  selection: Save;
}

/**
 * An empty name falls back to the number as well, which ?? would not do.
 */
const nameOf = ({ name, number }: CampaignContact) => name || number;

const Face = ({ contact }: { contact: CampaignContact }) => (
  <ContactAvatar contact={contact} name={nameOf(contact)} initials={contactInitials(contact.name)} />
);

/** To whom the broadcast goes. */
export function BroadcastContacts({ chosen, onChoose, selection }: Props) {
  const [search, setSearch] = useState("");
  // Blank text becomes undefined, which means no search. The button's wording and the notice for
  // an empty list depend on it too.
  const searchParam = search.trim() || undefined;
  // Takes the trimmed text, so a space typed at the end does not count as another search.
  const list = usePagedList<CampaignContact>(
    search.trim(),
    async (pageNumber, signal) => {
      const { contacts, hasMore } = await listCampaignContacts({ searchParam, pageNumber }, signal);
      // Filtered after the page has arrived: a page may yield few rows or none while more follow.
      // That is why hasMore is taken from the answer and not worked out from the number of rows.
      return { records: contacts.filter(mayReceive), hasMore };
    },
    { delay: 300 },
  );
  // Only the row whose id is stop can be reached with Tab; the others get -1. The data-row on each
  // item carries the same id.
  const { stop, listProps } = useRowKeys({ rows: list.records });
  const { saving: selecting, run } = selection;
  const isShown = useIsShown();

  // Serves the checkboxes and the remove buttons alike.
  const toggle = (contact: CampaignContact) => {
    // Compared by id, because the same contact read again in another search is a different object.
    // A shorter list means the contact had been chosen.
    const others = chosen.filter(({ id }) => id !== contact.id);
    // Removing is tried before the limit is looked at, so a full choice can still be made smaller.
    if (others.length < chosen.length) onChoose(others);
    else if (chosen.length < broadcastContactLimit) onChoose([...chosen, contact]);
    else toast.warning(`Máximo de ${broadcastContactLimit} contatos por transmissão.`);
  };
  // Works with the choice and the search text as they were at the press; typing on in the search
  // field does not change a selection under way.
  const selectAll = () => {
    const select = async () => {
      // The present choice goes in and the result takes its place as a whole.
      const everybody = await selectAllBroadcastContacts(chosen, searchParam);
      // The panel may have been left while the contacts were gathered; then neither the choice nor
      // the notice is wanted.
      if (!isShown()) return;
      onChoose(everybody);
      // Also true when there are exactly as many contacts as the limit, so the notice does not
      // prove that some were left out.
      if (everybody.length === broadcastContactLimit) {
        toast.info(`Selecionados ${broadcastContactLimit} contatos (limite por transmissão).`);
      }
    };
    return run(select, { action: "select" });
  };
  // While selecting, the wording changes together with the spinner; otherwise it says whether the
  // search narrows what will be chosen.
  const selectAllText = () => {
    if (selecting) return "Selecionando…";
    return searchParam ? "Selecionar todos desta busca" : `Selecionar todos (até ${broadcastContactLimit})`;
  };

  return (
    <>
      <InputBase
        role="search"
        className={styles.search}
        value={search}
        placeholder="Pesquisar nome ou número"
        inputProps={{ "aria-label": "Pesquisar contatos" }}
        startAdornment={<SearchIcon fontSize="small" />}
        onChange={({ target }) => setSearch(target.value)}
      />
      <div className={styles.line}>
        <ButtonWithSpinner
          size="small"
          color="inherit"
          loading={selecting}
          loadingPosition="start"
          disabled={list.loading || list.records.length === 0}
          onClick={() => void selectAll()}
        >
          {selectAllText()}
        </ButtonWithSpinner>
        {chosen.length > 0 && (
          <Button size="small" color="inherit" disabled={selecting} onClick={() => onChoose([])}>
            Limpar seleção
          </Button>
        )}
      </div>
      {chosen.length > 0 && (
        <ul className={styles.chosen} aria-label="Contatos escolhidos">
          {chosen.map((contact) => (
            <li key={contact.id}>
              <Face contact={contact} />
              <span>{nameOf(contact)}</span>
              <button
                type="button"
                aria-label={`Remover ${nameOf(contact)}`}
                disabled={selecting}
                onClick={() => toggle(contact)}
              >
                <RemoveIcon fontSize="small" />
              </button>
            </li>
          ))}
        </ul>
      )}
      <ul {...listProps} className={styles.contacts} aria-label="Contatos">
        {list.records.map((contact) => (
          <li key={contact.id} data-row={contact.id}>
            <label>
              <input
                type="checkbox"
                tabIndex={contact.id === stop ? 0 : -1}
                aria-label={`Selecionar ${nameOf(contact)}`}
                checked={chosen.some(({ id }) => id === contact.id)}
                disabled={selecting}
                onChange={() => toggle(contact)}
              />
              <RowBoundary record={contact}>
                <Face contact={contact} />
                <span className={styles.words}>
                  <span>{nameOf(contact)}</span>
                  <small>{contact.number}</small>
                </span>
              </RowBoundary>
            </label>
          </li>
        ))}
        <li className={styles.end}>
          {list.loading && <CircularProgress size={24} aria-label="Carregando contatos" />}
          {list.failed && <LoadFailure onRetry={list.loadMore} />}
          {list.empty && (searchParam ? "Nenhum contato encontrado." : "Nenhum contato cadastrado.")}
          <ListEnd list={list} />
        </li>
      </ul>
    </>
  );
}
