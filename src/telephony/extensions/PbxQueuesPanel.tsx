/*
 * Lists the queues of the exchange beside a form that adds one. RingForm collects the fields,
 * `save` sends them as a queue of the working connection, and the reload that act starts brings
 * the new row. There are no row actions, so a queue is neither changed nor removed from here.
 */
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { workingConnection } from "../connection/telephonyConnection";
import type { PbxQueue } from "./callGroup";
import { createPbxQueue } from "./extensionService";
import styles from "./extensions.module.css";
import { type ExtensionsScreen, tableOf } from "./extensionsScreen";
import { type RingFields, RingForm } from "./RingForm";

const columns: AdminColumn<PbxQueue>[] = [
  { key: "name", label: "Nome", align: "left", cell: ({ name }) => name },
  { key: "number", label: "Número", align: "left", cell: ({ number }) => number },
  { key: "strategy", label: "Estratégia", align: "left", cell: ({ strategy }) => strategy },
  { key: "timeout", label: "Timeout", align: "left", cell: ({ timeout }) => `${timeout}s` },
];

export function PbxQueuesPanel({ load, act, isSaving }: ExtensionsScreen) {
  const telephonyConnectionId = workingConnection(load.data?.connections ?? []).id ?? "";
  // `seconds` goes out as `timeout`, a number if it was left alone and text once typed. The
  // strategy is fixed, as the form has no field for it. The promise from act is passed back
  // because RingForm empties itself only when it gives true.
  const save = ({ name, number, seconds: timeout }: RingFields) =>
    act(
      { record: "new queue" },
      () => createPbxQueue({ name, number, strategy: "ring_all", timeout, telephonyConnectionId }),
      { text: "Fila PABX salva no VeloraRare." },
    );
  return (
    <div className={styles.columns}>
      <RingForm
        labels={{ name: "Nome da fila", number: "Número", seconds: "Timeout", save: "Salvar fila" }}
        ready={load.data !== undefined}
        saving={isSaving({ record: "new queue" })}
        onSave={save}
      />
      <AdminTable
        label="Filas"
        list={tableOf(load, ({ queues }) => queues)}
        columns={columns}
        empty={{ titulo: "Nenhuma fila PABX cadastrada.", descricao: " " }}
      />
    </div>
  );
}
