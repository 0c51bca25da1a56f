/*
 * Lists the calls that still wait for a return and lets the user conclude or reschedule each. The
 * rows are the loaded calls that pass waitsForReturn. A button saves the new status through act,
 * which also writes it into the loaded calls, so the same filter decides at once whether the row
 * stays.
 */
import useMediaQuery from "@mui/material/useMediaQuery";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import type { TelephonyCall } from "../calls/telephonyCall";
import { setReturnStatus } from "./extensionService";
import styles from "./extensions.module.css";
import { type ExtensionsScreen, tableOf } from "./extensionsScreen";

/**
 * "remarcar_retorno" is also one of the answers below, so a rescheduled call stays in the table.
 * "retorno_concluido" is not listed, so a concluded one leaves it.
 */
const pending = ["aguardando_retorno", "retorno_pendente", "remarcar_retorno", "cliente_nao_atendeu"];

/**
 * A call without a return status is compared as "" and does not wait.
 */
export const waitsForReturn = ({ returnStatus }: TelephonyCall): boolean =>
  pending.includes(returnStatus ?? "");

/** The customer's number, on whichever side of the call they were. */
export const customerNumber = ({ direction, caller, callee }: TelephonyCall): string =>
  (direction === "inbound" && caller) || callee || "-";

/**
 * The second item is the status to save, and it also serves as the button's key and as the action
 * of the save, so it may not occur twice.
 */
const answers = [
  ["Concluir", "retorno_concluido"],
  ["Remarcar", "remarcar_retorno"],
] as const;

export function ReturnsPanel({ load, act, isSaving }: ExtensionsScreen) {
  const phone = useMediaQuery("(width < 600px)");
  const date: AdminColumn<TelephonyCall> = {
    key: "date",
    label: "Data",
    align: "left",
    tight: true,
    cell: ({ createdAt }) => formatDateTimeSeconds(createdAt, "-"),
  };
  const whom: AdminColumn<TelephonyCall>[] = [
    { key: "customer", label: "Cliente", align: "left", cell: ({ contact }) => contact?.name || "-" },
    { key: "number", label: "Telefone", align: "left", cell: customerNumber },
  ];
  const columns: AdminColumn<TelephonyCall>[] = [
    // Where not all fits, whom to call comes first.
    ...(phone ? [...whom, date] : [date, ...whom]),
    {
      key: "agent",
      label: "Atendente",
      align: "left",
      wideOnly: true,
      cell: ({ user }) => user?.name || "-",
    },
    {
      key: "status",
      label: "Status retorno",
      align: "left",
      wideOnly: true,
      cell: ({ returnStatus }) => returnStatus,
    },
    {
      key: "actions",
      label: "Ações",
      tight: true,
      // Both buttons of a row share the record "return 5" for call 5; the action tells them apart,
      // so that the spinner turns on the one that was pressed.
      cell: (call) =>
        answers.map(([label, status]) => (
          <ButtonWithSpinner
            key={status}
            size="small"
            loading={isSaving({ record: `return ${call.id}`, action: status })}
            aria-label={`${label} retorno de ${call.contact?.name || customerNumber(call)}`}
            onClick={() =>
              act({ record: `return ${call.id}`, action: status }, () => setReturnStatus(call.id, status), {
                text: "Status do retorno atualizado.",
                // Copies the changed call and keeps the others. With calls 4 and 5 waiting,
                // concluding 5 leaves only 4 in the table before the reload has answered.
                shows: ({ calls }) => ({
                  calls: calls.map((one) => (one.id === call.id ? { ...one, returnStatus: status } : one)),
                }),
              })
            }
          >
            {label}
          </ButtonWithSpinner>
        )),
    },
  ];
  // The filter runs inside tableOf, so that the table's list holds waiting calls and not
  // everything that was loaded.
  return (
    <section>
      <h3 className={styles.tableTitle}>Chamadas perdidas / retornos</h3>
      <AdminTable
        label="Chamadas perdidas / retornos"
        list={tableOf(load, ({ calls }) => calls.filter(waitsForReturn))}
        columns={columns}
        empty={{ titulo: "Nenhum retorno pendente.", descricao: " " }}
      />
    </section>
  );
}
