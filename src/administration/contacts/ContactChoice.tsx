import Autocomplete, { createFilterOptions } from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import type { Ref } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSession } from "../../core/session/AuthContext";
import type { Contact } from "./contact";
import { listContacts } from "./contactService";

type ContactOption = Pick<Contact, "id" | "name">;

interface Props {
  value: number | null | "";
  onChange: (id: number | null) => void;
  /** Known before the list has come. */
  known?: ContactOption | null;
  error?: boolean;
  onBlur?: () => void;
  inputRef?: Ref<HTMLInputElement>;
}

/** Companies have thousands of contacts; nobody reads more than these. */
const filterOptions = createFilterOptions<ContactOption>({ limit: 100 });

/** Chooses one of the company's contacts, or none. */
export function ContactChoice({ value, onChange, known, error = false, onBlur, inputRef }: Props) {
  const { companyId } = useSession().user;
  const list = useLoad(companyId, (signal) => listContacts(companyId, signal));
  const options = list.data ?? [];
  return (
    <Autocomplete
      options={options}
      value={[...options, ...(known ? [known] : [])].find(({ id }) => id === value) ?? null}
      loading={list.loading}
      loadingText="Carregando…"
      noOptionsText={list.data ? "Nenhum contato encontrado" : "Não foi possível carregar os contatos."}
      filterOptions={filterOptions}
      // People who only ever wrote may have no name.
      getOptionLabel={({ name }) => name ?? ""}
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
