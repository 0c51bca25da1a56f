/*
 * Renders the first step of the campaign editor, where the contact list is chosen. The lists and
 * the current choice come in as props, and a pick goes back out through onChange, so nothing is
 * kept here. The step counts as done once the chosen list has at least one confirmed number. A
 * chosen list without any gets a warning in its place, and the select stays disabled until the
 * lists have data.
 */
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import type { Loaded } from "../../core/data/useLoad";
import { formatCount } from "../../core/format/numbers";
import { FieldHelpDialog } from "../../core/kit/dialog/FieldHelpDialog";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import type { ContactListSummary } from "../campaign";
import { EditorStep } from "./EditorStep";
import styles from "./editor.module.css";

interface Props {
  lists: Loaded<ContactListSummary[]>;
  /**
   * Undefined while nothing is chosen; the select then gets an empty string as its value.
   */
  selected: ContactListSummary | undefined;
  /**
   * Receives null when the select's value isn't a usable id: an empty string becomes 0 through
   * Number, and 0 falls through to null.
   */
  onChange: (listId: number | null) => void;
  onNewList: () => void;
}

/**
 * Confirmed numbers come first, then all of them: valid 80 and total 100 read "80 de 100". The
 * step's summary and the menu entries share it, so both word it alike.
 */
const counts = ({ valid, total }: ContactListSummary) => `${formatCount(valid)} de ${formatCount(total)}`;

/** To whom the campaign goes. */
export function AudienceStep({ lists, selected, onChange, onNewList }: Props) {
  // Holds only for a list that is chosen and has no confirmed number. With no choice it is
  // undefined, so the warning doesn't greet people who haven't picked yet.
  const nobody = selected && selected.valid === 0;
  return (
    <EditorStep
      number={1}
      title="Para quem"
      done={(selected?.valid ?? 0) > 0}
      summary={selected && `${counts(selected)} no WhatsApp`}
    >
      <TextField
        select
        fullWidth
        size="small"
        label="Lista de contatos"
        disabled={!lists.data}
        value={selected?.id ?? ""}
        onChange={({ target }) => onChange(Number(target.value) || null)}
      >
        {lists.data?.length === 0 && <MenuItem disabled>Nenhuma lista ainda</MenuItem>}
        {lists.data?.map((list) => (
          <MenuItem key={list.id} value={list.id}>
            {list.name} — {counts(list)} confirmados
          </MenuItem>
        ))}
      </TextField>
      <LoadNotice of={lists} unread="Não foi possível carregar as listas de contatos." />
      {nobody && (
        <p className={styles.problem}>
          Nenhum número confirmado no WhatsApp. Em "Listas de contatos", use "Verificar números" com uma
          conexão online.
        </p>
      )}
      <div className={styles.line}>
        <Button size="small" onClick={onNewList}>
          + Nova lista colando números
        </Button>
        <FieldHelpDialog
          title="Números confirmados no WhatsApp"
          items={[
            ["Confirmado", "o número tem WhatsApp e vai receber a mensagem"],
            ["Não confirmado", "não tem WhatsApp ou não foi possível conferir — fica de fora"],
          ]}
          note="A conferência precisa de uma conexão de WhatsApp online. Se a lista foi criada com a conexão desligada, use “Verificar números” na aba Listas de contatos."
        >
          Cada número da lista é conferido no WhatsApp antes do envio. A campanha só vai para os confirmados.
        </FieldHelpDialog>
      </div>
    </EditorStep>
  );
}
