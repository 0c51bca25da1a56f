import Autocomplete, { createFilterOptions } from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { type Control, useController } from "react-hook-form";
import { listContacts } from "../../administration/contacts/contactService";
import { useLoad } from "../../core/data/useLoad";
import { useSession } from "../../core/session/AuthContext";
import type { Schedule } from "./schedule";
import type { ScheduleValues } from "./scheduleForm";

type ContactOption = NonNullable<Schedule["contact"]>;

interface Props {
  control: Control<ScheduleValues>;
  /** Known before the list has come. */
  known: ContactOption | null | undefined;
}

/** Companies have thousands of contacts; nobody reads more than these. */
const filterOptions = createFilterOptions<ContactOption>({ limit: 100 });

export function ContactField({ control, known }: Props) {
  const { field, fieldState } = useController({ control, name: "contactId" });
  const { companyId } = useSession().user;
  const { data, error, loading, reload } = useLoad(companyId, (signal) => listContacts(companyId, signal));
  const options = data ?? [];
  return (
    <Autocomplete
      options={options}
      value={[...options, ...(known ? [known] : [])].find(({ id }) => id === field.value) ?? null}
      loading={loading}
      loadingText="Carregando…"
      noOptionsText="Nenhum contato encontrado"
      filterOptions={filterOptions}
      getOptionLabel={({ name }) => name}
      getOptionKey={({ id }) => id}
      isOptionEqualToValue={(option, value) => option.id === value.id}
      onOpen={() => error !== undefined && reload()}
      onChange={(_event, contact) => field.onChange(contact?.id ?? "")}
      onBlur={field.onBlur}
      renderInput={(params) => (
        <TextField
          {...params}
          size="small"
          placeholder="Contato"
          error={fieldState.invalid}
          inputRef={field.ref}
          slotProps={{
            ...params.slotProps,
            htmlInput: { ...params.slotProps.htmlInput, "aria-label": "Contato" },
          }}
        />
      )}
    />
  );
}
