/*
 * Shows the values to enter in a telephone for one extension, each but the password with a button
 * to copy it. Everything comes from the props or is fixed here, and nothing is read or saved.
 * Without a domain a notice appears above the list, and the other values are still shown.
 */
import Button from "@mui/material/Button";
import { Fragment, type ReactNode } from "react";
import { copyText } from "../../core/browser/copyText";
import { InfoDialog } from "../../core/kit/dialog/InfoDialog";
import { FactList } from "../../core/kit/show/FactList";
import { toast } from "../../core/notify/toast";
import styles from "./extensions.module.css";
import type { TelephonyExtension } from "./telephonyExtension";

/**
 * The clipboard may be refused by the browser, so the outcome is awaited before either message is
 * shown.
 */
async function copy(label: string, value: string): Promise<void> {
  if (await copyText(value)) toast.success(`${label} copiado.`);
  else toast.error("O navegador não permitiu copiar. Selecione o texto manualmente.");
}

/**
 * Makes a pair of label and content for FactList. An empty value reads "—" and gets no button, so
 * the dash cannot be copied as if it were a setting.
 */
const copyable = (label: string, value: string): [string, ReactNode] => [
  label,
  <Fragment key={label}>
    <span>{value || "—"}</span>
    {value && (
      <Button size="small" aria-label={`Copiar ${label}`} onClick={() => copy(label, value)}>
        Copiar
      </Button>
    )}
  </Fragment>,
];

interface Props {
  /**
   * Of its secret only the presence is told, as "cadastrada" or "não cadastrada"; the text itself
   * is not drawn.
   */
  extension: TelephonyExtension;
  /** Empty while nobody has set the company's own. */
  sipDomain: string;
  onClose: () => void;
}

/** What to type into a desk phone so that it signs on with this extension. */
export function SipSettingsDialog({ extension: { extension, sipSecret }, sipDomain, onClose }: Props) {
  // The user name depends on the domain: extension 201 is "201" alone without one, and "201@"
  // followed by the domain otherwise.
  return (
    <InfoDialog
      small
      onClose={onClose}
      title={`Configuração SIP do ramal ${extension}`}
      className={styles.sip}
    >
      {!sipDomain && (
        <p className={styles.problem}>
          Endereço do PABX ainda não configurado para esta empresa. Defina o domínio em Telefonia &gt; WebRTC
          para os telefones não precisarem de IP.
        </p>
      )}
      <FactList
        facts={[
          copyable("Servidor SIP", sipDomain),
          copyable("Porta", "5060"),
          copyable("Transporte", "UDP"),
          copyable("Usuário", sipDomain ? `${extension}@${sipDomain}` : extension),
          ["Senha", sipSecret ? "cadastrada" : "não cadastrada"],
        ]}
      />
      <p className={styles.note}>O telefone só conecta a partir das redes liberadas na segurança do PABX.</p>
    </InfoDialog>
  );
}
