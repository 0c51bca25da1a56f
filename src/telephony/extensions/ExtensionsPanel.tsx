/*
 * Keeps the extension form and the link form beside the two tables and saves what they hold. An
 * open form is an optional id with the values it started from; a table row or a card's button
 * opens it, and a successful save closes it. Saving an existing record first reads it again and
 * lays this user's changes over it. When another section is shown the tables are no longer drawn,
 * but the forms stay mounted and keep what was typed.
 */
import { onTop } from "../../core/data/onTop";
import { recordIn } from "../../core/data/records";
import { useOpened } from "../../core/data/useOpened";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { workingConnection } from "../connection/telephonyConnection";
import { ExtensionFormFields } from "./ExtensionFormFields";
import { ExtensionLists } from "./ExtensionLists";
import {
  type ExtensionForm,
  emptyExtensionForm,
  emptyLinkForm,
  extensionFormOf,
  type LinkForm,
  linkFormOf,
} from "./extensionForms";
import { importExtensions, listExtensions, listLinks, saveExtension, saveLink } from "./extensionService";
import styles from "./extensions.module.css";
import type { ExtensionsScreen } from "./extensionsScreen";
import { FormCard } from "./FormCard";
import { LinkFormFields } from "./LinkFormFields";

/** An open form; without an id it makes a new record. Each opening begins anew. */
interface Opened<Form> {
  /**
   * Decides between creating and updating in everything below, from the titles to the merge before
   * a save.
   */
  id?: number;
  form: Form;
}

/** A record as the list has it by now, which may have been read again since its form was opened. */
const presentForm = <T extends { id: number }, Form>(
  { id, form }: Opened<Form>,
  records: T[],
  formOf: (record: T) => Form,
): Form => {
  // A new form has no id and finds nothing, and neither does a record that has left the list; both
  // keep the values from the opening.
  const record = records.find((one) => one.id === id);
  return record ? formOf(record) : form;
};

export function ExtensionsPanel(screen: ExtensionsScreen) {
  const { load, shown, isSaving, act } = screen;
  const [extension, editExtension, closeExtension] = useOpened<Opened<ExtensionForm>>();
  const [link, editLink, closeLink] = useOpened<Opened<LinkForm>>();
  // The empty lists let the panel be drawn before the first read has answered; the cards' buttons
  // wait for load.data itself.
  const { connections = [], extensions = [], links = [], users = [] } = load.data ?? {};
  // Empty text stands for no usable connection: it disables the import and tells the extension
  // form that it is not connected.
  const connectionId = workingConnection(connections).id ?? "";

  // Three versions meet here: `began` is the record without this user's edits, `form` is what the
  // fields hold, and `now` is what the server has at the moment of saving. If the user changed one
  // field and somebody else another, both changes are kept.
  const keepExtension = async (form: ExtensionForm) => {
    if (!extension) return;
    const { id } = extension;
    // Taken from the same list as the form's `initial`, and before the save begins. An older base
    // would make values that merely followed a reload look like edits of this user.
    const began = presentForm(extension, extensions, extensionFormOf);
    const save = async () => {
      // What others have changed since the form was opened stays as they left it.
      const now = id && extensionFormOf(await recordIn(listExtensions(), id));
      // A new record has no `now`, so its form goes out whole.
      await saveExtension(id, now ? onTop(began, form, now) : form, connectionId);
    };
    const text = id ? "Ramal atualizado." : "Ramal salvo.";
    // After a failed save the form stays open with what was typed.
    if (await act({ record: "extension form" }, save, { text })) closeExtension();
  };
  const keepLink = async (form: LinkForm) => {
    if (!link) return;
    const { id } = link;
    const began = presentForm(link, links, linkFormOf);
    // The same merge as for an extension: the links are read again inside the work, so a failure
    // to read them also counts as a failed save.
    const save = async () => {
      const now = id && linkFormOf(await recordIn(listLinks(), id));
      await saveLink(id, now ? onTop(began, form, now) : form);
    };
    const text = id ? "Vínculo atualizado." : "Ramal vinculado ao usuário.";
    if (await act({ record: "link form" }, save, { text })) closeLink();
  };
  // The message needs the total, which is known only inside the work. It is therefore raised
  // there, and act gets no text of its own.
  const importAll = () =>
    act({ record: "import" }, async () => {
      const total = await importExtensions(connectionId);
      toast.success(`Sincronização concluída: ${total} ramais encontrados.`);
    });

  // The keys on the two forms drop old edits when another record is opened: going from extension 4
  // to 9 mounts a fresh form. A new link has its preset extension in the key, as in "new 9", so
  // choosing to link from another row starts afresh too.
  return (
    <div className={styles.columns}>
      <div className={styles.side}>
        <FormCard
          title={extension?.id ? "Editar ramal" : "Novo ramal VeloraRare"}
          openText="+ Novo ramal"
          open={extension !== null}
          ready={load.data !== undefined}
          onToggle={() => editExtension(extension ? null : { form: { ...emptyExtensionForm } })}
        >
          {extension && (
            <ExtensionFormFields
              key={extension.id ?? "new"}
              initial={presentForm(extension, extensions, extensionFormOf)}
              editing={extension.id !== undefined}
              users={users}
              saving={isSaving({ record: "extension form" })}
              connected={connectionId !== ""}
              onSave={keepExtension}
              onCancel={closeExtension}
            />
          )}
          <ButtonWithSpinner
            variant="outlined"
            fullWidth
            loading={isSaving({ record: "import" })}
            disabled={connectionId === ""}
            onClick={importAll}
          >
            Importar ramais do PABX
          </ButtonWithSpinner>
        </FormCard>
        <FormCard
          title={link?.id ? "Editar vínculo" : "Vincular usuário x ramal"}
          openText="+ Novo vínculo"
          open={link !== null}
          ready={load.data !== undefined}
          onToggle={() => editLink(link ? null : { form: { ...emptyLinkForm } })}
        >
          {link && (
            <LinkFormFields
              key={link.id ?? `new ${link.form.telephonyExtensionId}`}
              initial={presentForm(link, links, linkFormOf)}
              editing={link.id !== undefined}
              users={users}
              extensions={extensions}
              saving={isSaving({ record: "link form" })}
              onSave={keepLink}
              onCancel={closeLink}
            />
          )}
        </FormCard>
      </div>
      {shown && (
        <ExtensionLists
          {...screen}
          onEditExtension={(record) => {
            // The form opens at once with the row's values. The reload behind it then brings the
            // untouched fields up to date by way of presentForm.
            editExtension({ id: record.id, form: extensionFormOf(record) });
            load.reload("background");
          }}
          onLinkExtension={({ id }) => editLink({ form: { ...emptyLinkForm, telephonyExtensionId: id } })}
          onEditLink={(record) => {
            // Opened first and refreshed afterwards, as for an extension.
            editLink({ id: record.id, form: linkFormOf(record) });
            load.reload("background");
          }}
        />
      )}
    </div>
  );
}
