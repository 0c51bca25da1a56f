import Button from "@mui/material/Button";
import { useState } from "react";
import { useOpened } from "../../core/data/useOpened";
import { toast } from "../../core/notify/toast";
import { sipDomainOf, workingConnection } from "../connection/telephonyConnection";
import { DiagnosticDialog } from "./DiagnosticDialog";
import { ExtensionFormFields } from "./ExtensionFormFields";
import { ExtensionsTable, LinksTable } from "./ExtensionTables";
import { type Diagnosis, extensionActions } from "./extensionActions";
import {
  type ExtensionForm,
  emptyExtensionForm,
  emptyLinkForm,
  extensionFormOf,
  type LinkForm,
  linkFormOf,
} from "./extensionForms";
import { importExtensions, saveExtension, saveLink } from "./extensionService";
import styles from "./extensions.module.css";
import type { ExtensionsScreen } from "./extensionsScreen";
import { FormCard } from "./FormCard";
import { LinkFormFields } from "./LinkFormFields";
import { SipSettingsDialog } from "./SipSettingsDialog";
import type { TelephonyExtension } from "./telephonyExtension";

/** An open form; without an id it makes a new record. Each opening begins anew. */
interface Opened<Form> {
  id?: number;
  form: Form;
}

export function ExtensionsPanel({ load, busy, act }: ExtensionsScreen) {
  const [extension, editExtension, closeExtension] = useOpened<Opened<ExtensionForm>>();
  const [link, editLink, closeLink] = useOpened<Opened<LinkForm>>();
  const [diagnosis, setDiagnosis] = useState<Diagnosis | null>(null);
  const [sip, setSip] = useState<TelephonyExtension | null>(null);
  const { connections = [], extensions = [], users = [] } = load.data ?? {};
  const connectionId = workingConnection(connections).id ?? "";

  const actions = extensionActions({
    act,
    onDiagnosis: setDiagnosis,
    onEditExtension: (record) => editExtension({ id: record.id, form: extensionFormOf(record) }),
    onSipSettings: setSip,
    onLinkExtension: ({ id }) => editLink({ form: { ...emptyLinkForm, telephonyExtensionId: id } }),
    onEditLink: (record) => editLink({ id: record.id, form: linkFormOf(record) }),
  });

  const keepExtension = async (form: ExtensionForm) => {
    const id = extension?.id;
    const save = () => saveExtension(id, form, connectionId);
    if (await act({ record: "extension form" }, save, id ? "Ramal atualizado." : "Ramal salvo."))
      closeExtension();
  };
  const keepLink = async (form: LinkForm) => {
    const id = link?.id;
    const done = id ? "Vínculo atualizado." : "Ramal vinculado ao usuário.";
    if (await act({ record: "link form" }, () => saveLink(id, form), done)) closeLink();
  };
  const importAll = () =>
    act({ record: "import" }, async () => {
      const total = await importExtensions(connectionId);
      toast.success(`Sincronização concluída: ${total} ramais encontrados.`);
    });

  return (
    <div className={styles.columns}>
      <div className={styles.side}>
        <FormCard
          title={extension?.id ? "Editar ramal" : "Novo ramal VeloraRare"}
          openText="+ Novo ramal"
          open={extension !== null}
          onToggle={() => editExtension(extension ? null : { form: { ...emptyExtensionForm } })}
        >
          {extension && (
            <ExtensionFormFields
              key={extension.id ?? "new"}
              initial={extension.form}
              editing={extension.id !== undefined}
              users={users}
              busy={busy}
              connected={connectionId !== ""}
              onSave={keepExtension}
              onCancel={() => editExtension(null)}
            />
          )}
          <Button variant="outlined" fullWidth disabled={busy || connectionId === ""} onClick={importAll}>
            Importar ramais do PABX
          </Button>
        </FormCard>
        <FormCard
          title={link?.id ? "Editar vínculo" : "Vincular usuário x ramal"}
          openText="+ Novo vínculo"
          open={link !== null}
          onToggle={() => editLink(link ? null : { form: { ...emptyLinkForm } })}
        >
          {link && (
            <LinkFormFields
              key={link.id ?? `new ${link.form.telephonyExtensionId}`}
              initial={link.form}
              editing={link.id !== undefined}
              users={users}
              extensions={extensions}
              busy={busy}
              onSave={keepLink}
              onCancel={() => editLink(null)}
            />
          )}
        </FormCard>
      </div>
      <div className={styles.main}>
        <ExtensionsTable load={load} busy={busy} actionsOf={actions.ofExtension} />
        <LinksTable load={load} busy={busy} actionsOf={actions.ofLink} />
      </div>
      {diagnosis && <DiagnosticDialog {...diagnosis} onClose={() => setDiagnosis(null)} />}
      {sip && (
        <SipSettingsDialog
          extension={sip}
          sipDomain={sipDomainOf(connections)}
          onClose={() => setSip(null)}
        />
      )}
    </div>
  );
}
