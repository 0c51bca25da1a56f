/*
 * Draws the extensions and the links between users and extensions as two tables over one set of
 * loaded data. Each table picks its list out of the load through tableOf and describes its
 * columns. For each row it asks actionsOf what the menu offers and isSaving whether the menu's
 * button is busy. The record names asked for here have to be spelled as extensionActions spells
 * them when it saves, or a running save would not show on its row.
 */
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { ActionsButton, type RecordAction } from "./ActionsButton";
import { ExtensionStatusChip } from "./ExtensionStatusChip";
import styles from "./extensions.module.css";
import { type ExtensionsScreen, tableOf } from "./extensionsScreen";
import type { TelephonyExtension, UserExtensionLink } from "./telephonyExtension";

interface Props<T> extends Pick<ExtensionsScreen, "load" | "isSaving"> {
  /**
   * Called for each row as it is drawn, so that a menu's wording follows the row's present state.
   */
  actionsOf: (record: T) => RecordAction[];
}

/**
 * Goes by truthiness: null and undefined read "Não" as false does.
 */
const yesNo = (value: unknown) => (value ? "Sim" : "Não");

export function ExtensionsTable({ load, isSaving, actionsOf }: Props<TelephonyExtension>) {
  const columns: AdminColumn<TelephonyExtension>[] = [
    { key: "extension", label: "Ramal", align: "left", cell: ({ extension }) => extension },
    {
      key: "name",
      label: "Nome",
      align: "left",
      // A missing name becomes empty text, since a template would otherwise print the word "null"
      // or "undefined".
      cell: ({ displayName, webrtc }) => `${displayName ?? ""}${webrtc ? " · WebRTC" : ""}`,
    },
    { key: "user", label: "Usuário", align: "left", cell: ({ linkedUser }) => linkedUser?.name ?? "—" },
    {
      key: "technology",
      label: "Tecnologia",
      align: "left",
      wideOnly: true,
      cell: ({ technology }) => technology,
    },
    {
      key: "status",
      label: "Status",
      align: "left",
      // Without a reason the raw code goes into the tooltip, so "Sem senha SIP" still reveals
      // linked_without_secret.
      cell: ({ status, settings }) => (
        <ExtensionStatusChip status={status} explanation={settings?.lastStatusReason || status} />
      ),
    },
    {
      key: "external",
      label: "Liga externo",
      wideOnly: true,
      cell: ({ canDialExternal }) => yesNo(canDialExternal),
    },
    {
      key: "actions",
      label: "Ações",
      tight: true,
      cell: (record) => (
        <ActionsButton
          name={record.extension}
          actions={actionsOf(record)}
          busy={isSaving({ record: `extension ${record.id}` })}
        />
      ),
    },
  ];
  return (
    <section>
      <h3 className={styles.tableTitle}>Ramais</h3>
      <AdminTable
        label="Ramais"
        list={tableOf(load, ({ extensions }) => extensions)}
        columns={columns}
        empty={{ titulo: "Nenhum ramal cadastrado ou importado.", descricao: " " }}
      />
    </section>
  );
}

/**
 * The list's `empty` is forced to false below, whatever tableOf found, as this table is given no
 * text for an empty list.
 */
export function LinksTable({ load, isSaving, actionsOf }: Props<UserExtensionLink>) {
  const columns: AdminColumn<UserExtensionLink>[] = [
    { key: "user", label: "Usuário", align: "left", cell: ({ user, userId }) => user?.name || userId },
    { key: "extension", label: "Ramal", align: "left", cell: ({ extension }) => extension?.extension },
    { key: "primary", label: "Principal", cell: ({ isPrimary }) => yesNo(isPrimary) },
    { key: "active", label: "Ativo", wideOnly: true, cell: ({ active }) => yesNo(active) },
    {
      key: "status",
      label: "Status",
      align: "left",
      // An inactive link reads "Inativo" even if its extension is online. An active one takes the
      // status of its extension, and if that is missing the chip gets undefined and reads
      // "Desconhecido".
      cell: ({ active, extension }) => (
        <ExtensionStatusChip
          status={active ? extension?.status : "inactive"}
          explanation={extension?.settings?.lastStatusReason}
        />
      ),
    },
    {
      key: "actions",
      label: "Ações",
      tight: true,
      cell: (link) => (
        <ActionsButton
          name={`${link.user?.name || link.userId} no ramal ${link.extension?.extension ?? ""}`}
          actions={actionsOf(link)}
          busy={isSaving({ record: `link ${link.id}` })}
        />
      ),
    },
  ];
  return (
    <section>
      <h3 className={styles.tableTitle}>Vínculos</h3>
      <AdminTable
        label="Vínculos"
        list={{ ...tableOf(load, ({ links }) => links), empty: false }}
        columns={columns}
      />
    </section>
  );
}
