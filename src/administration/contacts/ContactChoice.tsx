/*
 * Lets the user pick one contact from the company's list by typing. The parent holds only an id;
 * this code finds the matching contact among the loaded ones or the one already known, and reports
 * a new id, or null, upwards.
 */
import Autocomplete, { createFilterOptions } from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import type { Ref } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useTypedChoice } from "../../core/kit/form/useTypedChoice";
import { useSession } from "../../core/session/AuthContext";
import type { Contact } from "./contact";
import { listContacts } from "./contactService";

/**
 * Only the two fields needed here, so a caller can hand over a known contact without having the
 * whole record.
 */
type ContactOption = Pick<Contact, "id" | "name">;

interface Props {
  /**
   * Both null and "" mean that nobody is chosen.
   */
  value: number | null | "";
  /**
   * An emptied field is reported as null, never as "".
   */
  onChange: (id: number | null) => void;
  /** Known before the list has come. */
  known?: ContactOption | null;
  error?: boolean;
  onBlur?: () => void;
  inputRef?: Ref<HTMLInputElement>;
}

/** Companies have thousands of contacts; nobody reads more than these. */
const filterOptions = createFilterOptions<ContactOption>({ limit: 100 });

/** People who only ever wrote may have no name. */
const nameOf = ({ name }: ContactOption): string => name ?? "";

/** Chooses one of the company's contacts, or none. */
export function ContactChoice({ value, onChange, known, error = false, onBlur, inputRef }: Props) {
  const { companyId } = useSession().user;
  // The company id is the key of the load as well as its argument, so the list belongs to one
  // company.
  const list = useLoad(companyId, (signal) => listContacts(companyId, signal));
  const options = list.data ?? [];
  // The loaded options are searched first, so the list's entry wins over the known one. With value
  // 7 and no list yet, a known contact 7 is shown; with neither, the field has no chosen option.
  const chosen = [...options, ...(known ? [known] : [])].find(({ id }) => id === value) ?? null;
  // Also before the list has come.
  const typing = useTypedChoice({
    shown: chosen ? nameOf(chosen) : undefined,
    chosen: Boolean(value),
    // Clearing through the typed text reports the same null as clearing through the list.
    onClear: () => onChange(null),
  });
  return (
    <Autocomplete
      options={options}
      value={chosen}
      {...typing}
      loading={list.loading}
      loadingText="Carregando…"
      noOptionsText={list.data ? "Nenhum contato encontrado" : "Não foi possível carregar os contatos."}
      filterOptions={filterOptions}
      getOptionLabel={nameOf}
      getOptionKey={({ id }) => id}
      isOptionEqualToValue={(option, chosen) => option.id === chosen.id}
      onOpen={() => list.error !== undefined && list.reload()}
      onChange={(_event, contact) => onChange(contact?.id ?? null)}
      onBlur={onBlur}
      renderInput={(params) => (
        <TextField
          {...params}
          size="small"
          placeholder="Contato"
          error={error}
          inputRef={inputRef}
          slotProps={{
            ...params.slotProps,
            htmlInput: { ...params.slotProps.htmlInput, "aria-label": "Contato" },
          }}
        />
      )}
    />
  );
}
