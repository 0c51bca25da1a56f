import Autocomplete, { createFilterOptions } from "@mui/material/Autocomplete";
import CircularProgress from "@mui/material/CircularProgress";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { Contact } from "../../administration/contacts/contact";
import { searchContacts } from "../../administration/contacts/contactService";
import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { LoadNotice } from "../../core/kit/show/LoadNotice";

interface Props {
  contact: Contact | null;
  onContact: (contact: Contact | null) => void;
  /** Somebody is wanted who is not among the contacts yet, or has no number there. */
  onAdd: (name: string) => void;
  /** How the list offers that. */
  addText: (name: string) => string;
  /** What was typed, for whoever can use it without a contact; otherwise it goes when the box is left. */
  onText?: (text: string) => void;
}

/** Stands at the end of the options: a contact that has yet to be made. */
interface Addition {
  add: string;
}
type Option = Contact | Addition;

const shortest = 3;
const labelOf = (option: Option | string) => {
  if (typeof option === "string") return option;
  if ("add" in option) return option.add;
  return [option.name, option.number].filter(Boolean).join(" - ");
};
const matching = createFilterOptions<Option>({ trim: true, stringify: labelOf });

/** Finds a contact of the company by name or number. */
export function ContactBox({ contact, onContact, onAdd, addText, onText }: Props) {
  const [text, setText] = useState("");
  const searched = text.length >= shortest ? text : null;
  const search = useLoad(searched, (signal) => searchContacts(searched ?? "", signal), {
    delay: 500,
    report: false,
  });
  const { data, loading } = search;

  const offered = (state: Parameters<typeof matching>[1]): Option[] => {
    const typed = state.inputValue.trim();
    const found = matching(data ?? [], state);
    // Without an answer nobody knows whether there is such a contact.
    return data && !loading && typed ? [...found, { add: typed }] : found;
  };
  const choose = (option: Option | undefined) => {
    if (!option) return;
    if ("add" in option) onAdd(option.add);
    else if (option.number) onContact(option);
    else onAdd(option.name);
  };
  return (
    <>
      <Autocomplete<Option, false, false, true>
        freeSolo
        autoHighlight
        clearOnEscape
        clearOnBlur={!onText && search.error === undefined}
        options={data ?? []}
        loading={loading}
        loadingText="Buscando…"
        value={contact}
        inputValue={contact ? labelOf(contact) : text}
        getOptionLabel={labelOf}
        getOptionKey={(option) => (typeof option === "string" || "add" in option ? "add" : option.id)}
        isOptionEqualToValue={(option, value) => labelOf(option) === labelOf(value)}
        filterOptions={(_options, state) => offered(state)}
        renderOption={({ key, ...props }, option) => (
          <li key={key} {...props}>
            {"number" in option && option.number ? labelOf(option) : addText(labelOf(option))}
          </li>
        )}
        onChange={(event, option) => {
          if (typeof option !== "string") choose(option ?? undefined);
          // With Enter the typed text arrives, also while the first option is marked; that one is meant then.
          else if (event.isDefaultPrevented())
            choose(offered({ inputValue: option, getOptionLabel: labelOf })[0]);
        }}
        onInputChange={(_event, typed, reason) => {
          if (reason !== "input" && reason !== "clear" && reason !== "blur") return;
          setText(typed);
          onText?.(typed);
          if (reason !== "blur") onContact(null);
        }}
        renderInput={({ slotProps, ...params }) => (
          <TextField
            {...params}
            autoFocus
            size="small"
            label={t("newTicketModal.fieldLabel")}
            slotProps={{
              ...slotProps,
              input: {
                ...slotProps.input,
                endAdornment: loading ? (
                  <CircularProgress size={18} aria-label="Buscando contatos" />
                ) : (
                  slotProps.input.endAdornment
                ),
              },
            }}
          />
        )}
      />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the box keeps the focus, and shows what is found */}
      <div onMouseDown={(event) => event.preventDefault()}>
        <LoadNotice small of={search} unread="Não foi possível buscar contatos." />
      </div>
    </>
  );
}
