/*
 * Shows the contact lists as cards, each with its total, its confirmed numbers, a link to its
 * contacts and a button that has the numbers checked again. Every card calls useSave for itself
 * and runs its check through it. The counts on a card come from the props alone, so after a check
 * the card calls onChecked and relies on the parent to hand down fresh lists.
 */
import Button from "@mui/material/Button";
import { Link } from "react-router";
import { useSave } from "../../core/data/useSave";
import { formatCount } from "../../core/format/numbers";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import type { ContactListSummary } from "../campaign";
import { revalidateContactList } from "../campaignService";
import styles from "./centre.module.css";

interface Props {
  lists: ContactListSummary[];
  /** The numbers of a list have been checked. */
  onChecked: () => void;
}

function ListCard({
  list: { id, name, total, valid },
  onChecked,
}: { list: ContactListSummary } & Pick<Props, "onChecked">) {
  const { saving, run } = useSave();
  const check = () =>
    run(
      async () => {
        const answer = await revalidateContactList(id);
        // The toast takes its counts from the answer, since the props still hold those from before
        // the check.
        toast.success(
          `${formatCount(answer.valid)} de ${formatCount(answer.total)} números confirmados no WhatsApp.`,
        );
        // Reached only when the check has succeeded: if revalidateContactList rejects, neither the
        // toast nor onChecked runs.
        onChecked();
      },
      { action: "check" },
    );
  return (
    <li className={styles.listCard}>
      <div>
        <strong>{name}</strong>
        <p>
          {formatCount(total)} contato(s) ·{" "}
          <strong data-any={valid > 0}>{formatCount(valid)} confirmados no WhatsApp</strong>
        </p>
      </div>
      <div>
        <Button size="small" component={Link} to={paths.contactListContacts(id)}>
          Ver contatos / importar planilha
        </Button>
        <ButtonWithSpinner size="small" variant="outlined" loading={saving} onClick={() => void check()}>
          Verificar números
        </ButtonWithSpinner>
      </div>
    </li>
  );
}

/** The company's contact lists, with how many of their numbers a campaign would reach. */
export function ContactListCards({ lists, onChecked }: Props) {
  // An empty array is taken to mean that there are no lists, so a parent that is still loading
  // must not pass one.
  if (lists.length === 0) {
    return (
      <EmptyState
        title="Nenhuma lista ainda"
        text="Cole os números (um por linha), importe uma planilha ou monte a lista pelo CRM."
      />
    );
  }
  return (
    <ul className={styles.listCards} aria-label="Listas de contatos">
      {lists.map((list) => (
        <RowBoundary key={list.id} record={list} frame={(text) => <li>{text}</li>}>
          <ListCard list={list} onChecked={onChecked} />
        </RowBoundary>
      ))}
    </ul>
  );
}
