import Autocomplete, { createFilterOptions } from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { Contact } from "../../administration/contacts/contact";
import { ContactModal } from "../../conversation/contact/ContactModal";
import { api, body } from "../../core/http/api";
import { t } from "../../core/i18n/t";
import { useLoad } from "../../core/kit/useLoad";
import { contactFromText } from "./newTicket";

interface Props {
  contact: Contact | null;
  onContact: (contact: Contact | null) => void;
  /** What was typed; a number may be used without any contact. */
  onText: (text: string) => void;
}

/** Stands at the end of the options: a contact that has yet to be made. */
interface Addition {
  add: string;
}
type Option = Contact | Addition;

const shortest = 3;
const labelOf = (option: Option | string) => {
  if (typeof option === "string") return option;
  return "add" in option ? option.add : `${option.name} - ${option.number}`;
};
const matching = createFilterOptions<Option>({ trim: true, stringify: labelOf });

/** Finds a contact of the company, or makes one on the way. */
export function ContactSearch({ contact, onContact, onText }: Props) {
  const [text, setText] = useState("");
  const [adding, setAdding] = useState<string | null>(null);
  const searched = text.trim().length >= shortest ? text : null;
  const { data, loading } = useLoad(
    searched,
    (signal) =>
      api
        .get<{ contacts?: Contact[] }>("/contacts", { params: { searchParam: searched }, signal })
        .then(body)
        .then(({ contacts }) => contacts ?? []),
    { delay: 500 },
  );

  const choose = (option: Option | string | null) => {
    if (option === null || typeof option === "string") return;
    if ("add" in option) setAdding(option.add);
    else if (option.number) onContact(option);
    else setAdding(option.name);
  };
  return (
    <>
      <Autocomplete<Option, false, false, true>
        freeSolo
        autoHighlight
        clearOnEscape
        options={data ?? []}
        loading={loading}
        loadingText="Buscando…"
        value={contact}
        inputValue={contact ? labelOf(contact) : text}
        getOptionLabel={labelOf}
        getOptionKey={(option) => (typeof option === "string" || "add" in option ? "add" : option.id)}
        isOptionEqualToValue={(option, value) => labelOf(option) === labelOf(value)}
        filterOptions={(options, state) => {
          const typed = state.inputValue.trim();
          const found = matching(options, state);
          return searched && !loading && typed ? [...found, { add: typed }] : found;
        }}
        renderOption={({ key, ...props }, option) => (
          <li key={key} {...props}>
            {"add" in option ? `${t("newTicketModal.add")} ${option.add}` : labelOf(option)}
          </li>
        )}
        onChange={(_event, option) => choose(option)}
        onInputChange={(_event, typed, reason) => {
          if (reason !== "input" && reason !== "clear") return;
          setText(typed);
          onText(typed);
          onContact(null);
        }}
        renderInput={(params) => (
          <TextField {...params} autoFocus size="small" label={t("newTicketModal.fieldLabel")} />
        )}
      />
      {adding !== null && (
        <ContactModal
          open
          initialValues={contactFromText(adding)}
          onClose={() => setAdding(null)}
          onSave={(saved) => {
            setAdding(null);
            onContact(saved);
          }}
        />
      )}
    </>
  );
}
