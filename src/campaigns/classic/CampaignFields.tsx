/*
 * Renders the inputs of a campaign form whose values live in the caller's form, reached through
 * `control`. Contact lists, tags and file lists are loaded here, while the connections come from a
 * context. The inputs are rendered whatever state the loads are in, and each load has its own
 * notice below them, so one that fails doesn't take the others away.
 */
import type { Control } from "react-hook-form";
import { useContactLists } from "../../administration/contacts/useContactLists";
import { listTags } from "../../administration/tags/tagService";
import { NoConnections } from "../../channels/connections/NoConnections";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { useChoices } from "../../core/data/useChoices";
import { useLoad } from "../../core/data/useLoad";
import { textsOf } from "../../core/i18n/t";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { useSession } from "../../core/session/AuthContext";
import { listFileLists } from "../fileLists/filesListService";
import type { CampaignValues } from "./classicCampaign";

const text = textsOf("campaigns.dialog.form");

/**
 * Puts an entry with the value null first, so that a choice can be taken back. Without records, as
 * before a load has answered, that entry is the only one: `choices("Nenhuma")` gives one option.
 */
const choices = (none: string, records: readonly { id: number; name: string }[] = []) => [
  { value: null, label: none },
  ...records.map(({ id, name }) => ({ value: id, label: name })),
];

/** To whom, over which number, when, and with which files. */
export function CampaignFields({
  control,
  disabled,
}: {
  control: Control<CampaignValues>;
  disabled: boolean;
}) {
  const { companyId } = useSession().user;
  const { list } = useContactLists();
  // Without a company in the session the query is left empty instead of carrying a company without
  // a value.
  const contactLists = useLoad("lists", (signal) => list(companyId ? { companyId } : {}, signal), {
    report: false,
  });
  // Its `data` is also what the tag select checks: the placeholder for none appears only once the
  // tags are there, so that a chosen tag isn't shown as missing meanwhile.
  const tags = useChoices("tag", "tags", listTags, { report: false });
  const fileLists = useChoices("file", "files", (signal) => listFileLists(companyId, signal), {
    report: false,
  });
  // Already held by the context, so this needs neither a load nor a notice of its own.
  const { whatsApps } = useWhatsAppsContext();
  return (
    <>
      <FormText control={control} name="name" label={text("name")} disabled={disabled} />
      <FieldRow>
        <FormSelect
          control={control}
          name="contactListId"
          label={text("contactList")}
          disabled={disabled}
          options={choices("Nenhuma", contactLists.data)}
        />
        <FormSelect
          control={control}
          name="tagListId"
          label={text("tagList")}
          disabled={disabled}
          // A tag that wasn't read yet is not none.
          {...(tags.data && { placeholder: "Nenhuma" })}
          options={choices("Nenhuma", tags.data)}
        />
        <FormSelect
          control={control}
          name="whatsappId"
          label={text("whatsapp")}
          disabled={disabled}
          options={choices("Nenhuma", whatsApps)}
        />
      </FieldRow>
      <FieldRow>
        <FormDate
          control={control}
          type="datetime-local"
          name="scheduledAt"
          label={text("scheduledAt")}
          disabled={disabled}
        />
        <FormSelect
          control={control}
          name="fileListId"
          label={text("fileList")}
          options={choices("Nenhum", fileLists.data)}
        />
      </FieldRow>
      <LoadNotice of={contactLists} unread="Não foi possível carregar as listas de contatos." />
      <LoadNotice of={tags} unread="Não foi possível carregar as tags." />
      <LoadNotice of={fileLists} unread="Não foi possível carregar as listas de arquivos." />
      <NoConnections />
    </>
  );
}
