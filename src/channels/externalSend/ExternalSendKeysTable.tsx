/*
 * Draws the list of external sending keys as a table, with the actions for one key at the end of
 * its row. The table keeps no state and calls no server: the loaded list comes in from the parent,
 * and a click hands the whole record back through one of four callbacks. The same loaded value
 * feeds both the stale notice and the table, so the two speak of the same reading.
 */
import KeyOutlined from "@mui/icons-material/KeyOutlined";
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import Chip from "@mui/material/Chip";
import { asList } from "../../core/data/records";
import type { Loaded } from "../../core/data/useLoad";
import { wholeList } from "../../core/data/wholeList";
import { formatDateTime } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowAction } from "../../core/kit/table/RowAction";
import { RowActions } from "../../core/kit/table/RowActions";
import styles from "./ExternalSendKeys.module.css";
import type { ExternalSendKey } from "./externalSend";

/**
 * The callbacks get the full record rather than its id, so the parent can open a dialog without
 * looking the key up again.
 */
interface Props {
  keys: Loaded<ExternalSendKey[]>;
  onGuide: (key: ExternalSendKey) => void;
  onEdit: (key: ExternalSendKey) => void;
  onRenew: (key: ExternalSendKey) => void;
  onDelete: (key: ExternalSendKey) => void;
}

/** Each message goes through one connection, drawn among those that the key allows. */
function Connections({ allowAllWhatsapps, whatsapps: listed }: ExternalSendKey) {
  // The list is optional on a key, so it is made a real list before its length is read and it is
  // mapped. When all connections are allowed, the listed ones are ignored and no chips are drawn,
  // even if some are still stored.
  const whatsapps = asList(listed);
  return (
    <>
      <span className={styles.chips}>
        {allowAllWhatsapps && "Todas conexões ativas da empresa"}
        {!allowAllWhatsapps && whatsapps.length === 0 && "Nenhuma selecionada"}
        {!allowAllWhatsapps &&
          whatsapps.map(({ whatsappId, name, status }) => (
            <Chip key={whatsappId} size="small" label={`${name} - ${status}`} />
          ))}
      </span>
      <span className={styles.small}>
        {allowAllWhatsapps
          ? "Sorteio entre todas as ativas da empresa."
          : "Sorteio apenas entre as selecionadas."}
      </span>
    </>
  );
}

export function ExternalSendKeysTable({ keys, onGuide, onEdit, onRenew, onDelete }: Props) {
  return (
    <>
      <StaleNotice of={keys} />
      <AdminTable
        list={wholeList(keys)}
        label="Chaves de envio"
        empty={{ titulo: "Nenhuma chave cadastrada.", descricao: " " }}
        columns={[
          {
            key: "name",
            label: "Nome",
            align: "left",
            // A key without a description leaves the second span empty, as React draws nothing for
            // null or undefined.
            cell: ({ name, description }) => (
              <>
                <strong className={styles.name}>{name}</strong>
                <span className={styles.small}>{description}</span>
              </>
            ),
          },
          {
            key: "token",
            label: "Token",
            wideOnly: true,
            // The listed record holds only this prefix. The full token can't be shown or copied
            // from here.
            cell: ({ tokenPrefix }) => <code>{tokenPrefix}</code>,
          },
          {
            key: "connections",
            label: "Conexões autorizadas",
            align: "left",
            wideOnly: true,
            // The parameter is the record itself, not React's key. Spreading it passes each field
            // as a prop, of which Connections reads two.
            cell: (key) => <Connections {...key} />,
          },
          {
            key: "limit",
            label: "Rate limit",
            wideOnly: true,
            cell: ({ rateLimitPerMinute }) => `${known(rateLimitPerMinute)}/min`,
          },
          {
            key: "status",
            label: "Status",
            // The active flag alone picks both colour and text; the end date of the key plays no
            // part here.
            cell: ({ active }) => (
              <Chip
                size="small"
                color={active ? "primary" : "default"}
                label={active ? "Ativa" : "Inativa"}
              />
            ),
          },
          {
            key: "used",
            label: "Último uso",
            wideOnly: true,
            cell: ({ lastUsedAt }) => formatDateTime(lastUsedAt, "-"),
          },
          {
            key: "actions",
            label: "Ações",
            tight: true,
            // Each label carries the key's name, so that the same button in different rows can be
            // told apart. Renewing goes in as a child of RowActions, next to the edit and delete
            // callbacks.
            cell: (key) => (
              <>
                <RowAction
                  icon={SettingsOutlined}
                  label={`Configurar no ERP (SGP, IXC, Zabbix...): ${key.name}`}
                  onClick={() => onGuide(key)}
                />
                <RowActions name={key.name} onEdit={() => onEdit(key)} onDelete={() => onDelete(key)}>
                  <RowAction
                    icon={KeyOutlined}
                    label={`Gerar novo token de ${key.name}`}
                    onClick={() => onRenew(key)}
                  />
                </RowActions>
              </>
            ),
          },
        ]}
      />
    </>
  );
}
