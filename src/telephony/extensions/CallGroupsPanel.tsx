/*
 * Offers a form for a new ring group beside the table of the existing ones. Both live on the
 * loaded data handed in by the screen: the table takes its groups from it, and the form takes the
 * connection that a new group will belong to. Saving goes through the screen's act, which is also
 * where the busy state comes from.
 */
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { workingConnection } from "../connection/telephonyConnection";
import type { CallGroup } from "./callGroup";
import { createCallGroup } from "./extensionService";
import styles from "./extensions.module.css";
import { type ExtensionsScreen, tableOf } from "./extensionsScreen";
import { type RingFields, RingForm } from "./RingForm";

const columns: AdminColumn<CallGroup>[] = [
  { key: "name", label: "Nome", align: "left", cell: ({ name }) => name },
  { key: "code", label: "Código", align: "left", cell: ({ code }) => code },
  { key: "strategy", label: "Estratégia", align: "left", cell: ({ strategy }) => strategy },
  { key: "time", label: "Tempo", align: "left", cell: ({ ringTimeout }) => `${ringTimeout}s` },
];

export function CallGroupsPanel({ load, act, isSaving }: ExtensionsScreen) {
  // Without a connection the default one has no id, and "" is sent in its place.
  const telephonyConnectionId = workingConnection(load.data?.connections ?? []).id ?? "";
  // The key { record: "new group" } must be the same here and in isSaving below, or the form
  // wouldn't show that its own save is running.
  const save = ({ name, number, seconds }: RingFields) =>
    act(
      { record: "new group" },
      () =>
        createCallGroup({
          name,
          code: number,
          strategy: "ring_all",
          ringTimeout: seconds,
          telephonyConnectionId,
        }),
      { text: "Grupo salvo no VeloraRare." },
    );
  // The form is ready only after loading, because until then the connection's id isn't known.
  return (
    <div className={styles.columns}>
      <RingForm
        labels={{
          name: "Nome do grupo",
          number: "Código",
          seconds: "Tempo toque segundos",
          save: "Salvar grupo",
        }}
        ready={load.data !== undefined}
        saving={isSaving({ record: "new group" })}
        onSave={save}
      />
      <AdminTable
        label="Grupos de toque"
        list={tableOf(load, ({ groups }) => groups)}
        columns={columns}
        empty={{ titulo: "Nenhum grupo cadastrado.", descricao: " " }}
      />
    </div>
  );
}
