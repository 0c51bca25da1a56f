/*
 * Shows the log of messages sent through the keys, under a search form that narrows it. What is
 * typed stays in local state until the form is submitted; only then does it reach the parent
 * through onFilter, and the rows come back in as logs. Status names and colours rest on the shared
 * status table, so the filter and the rows use the same set of statuses.
 */
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { Loaded } from "../../core/data/useLoad";
import { wholeList } from "../../core/data/wholeList";
import { formatDateTime } from "../../core/format/dates";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { AdminTable } from "../../core/kit/table/AdminTable";
import styles from "./ExternalSendKeys.module.css";
import {
  type ExternalSendKey,
  type ExternalSendLog,
  isSuccessfulSendStatus,
  type LogFilter,
  lastSendAttempt,
  sendStatuses,
  sendStatusLabel,
} from "./externalSend";

/**
 * The keys serve only to fill the filter's choice. The key name in a row comes from the log
 * itself, so a row can name a key that isn't among them.
 */
interface Props {
  logs: Loaded<ExternalSendLog[]>;
  keys: ExternalSendKey[];
  filter: LogFilter;
  /** Reads again, with these filters from now on. */
  onFilter: (filter: LogFilter) => void;
}

/**
 * Marks values repeated under another cell. Protocol, key name and error each have a wideOnly
 * column, and are written a second time below the date, the phone and the status.
 */
const beside = `${styles.small} ${styles.onPhone}`;

/**
 * Success is tested first and without regard to case: "READ" gives primary, "ERROR" gives error,
 * while "pending", an unknown status or null gives default.
 */
function statusColor(status: string | null | undefined) {
  if (isSuccessfulSendStatus(status)) return "primary";
  return status?.toLowerCase() === "error" ? "error" : "default";
}

/** What was sent through the keys, and what became of it. */
export function ExternalSendLogs({ logs, keys, filter, onFilter }: Props) {
  // The filter in force is only the starting value. A later change of that prop doesn't overwrite
  // what is being typed.
  const [typed, setTyped] = useState(filter);
  // Builds one select of the form. The empty value stands for no restriction and is put first,
  // under the text given in all; the name decides which field of the typed filter is read and
  // replaced.
  const choice = (name: "keyId" | "status", label: string, all: string, options: [string, string][]) => (
    <Choice
      fullWidth={false}
      label={label}
      value={typed[name]}
      options={optionsOf([["", all], ...options])}
      onChange={(value) => setTyped({ ...typed, [name]: value })}
    />
  );
  return (
    <>
      <form
        role="search"
        className={styles.filters}
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew.
          event.preventDefault();
          onFilter(typed);
        }}
      >
        {choice(
          "keyId",
          "Chave",
          "Todas",
          keys.map(({ id, name }) => [String(id), name]),
        )}
        {choice(
          "status",
          "Status",
          "Todos",
          Object.entries(sendStatuses).map(([key, { filter: name }]) => [key, name]),
        )}
        <TextField
          size="small"
          label="Telefone"
          value={typed.phone}
          onChange={({ target }) => setTyped({ ...typed, phone: target.value })}
        />
        <Button type="submit" variant="outlined">
          Filtrar
        </Button>
      </form>
      <StaleNotice of={logs} />
      <AdminTable
        list={wholeList(logs)}
        label="Envios"
        empty={{ titulo: "Nenhum log encontrado.", descricao: " " }}
        columns={[
          {
            key: "at",
            label: "Data",
            cell: ({ createdAt, protocol }) => (
              <>
                {formatDateTime(createdAt, "-")}
                <span className={beside}>{protocol}</span>
              </>
            ),
          },
          { key: "protocol", label: "Protocolo", wideOnly: true, cell: ({ protocol }) => protocol },
          { key: "key", label: "Chave", wideOnly: true, cell: ({ key }) => key?.name ?? "-" },
          {
            key: "phone",
            label: "Telefone",
            cell: ({ destinationPhone, key }) => (
              <>
                {destinationPhone}
                <span className={beside}>{key?.name}</span>
              </>
            ),
          },
          {
            key: "connection",
            label: "Conexão",
            wideOnly: true,
            cell: ({ whatsapp }) => whatsapp?.name ?? "-",
          },
          {
            key: "status",
            label: "Status",
            // The field is renamed to text because error is also the name of a status and a colour
            // here.
            cell: ({ status, error: text }) => (
              <>
                <Chip size="small" color={statusColor(status)} label={sendStatusLabel(status)} />
                <span className={beside}>{text}</span>
              </>
            ),
          },
          {
            key: "answer",
            label: "Retorno técnico",
            wideOnly: true,
            // Only the last attempt is shown. With no attempts, lastSendAttempt gives an empty
            // object, so the id falls back to "-" and the line below stays empty.
            cell: (log) => {
              const { providerMessageId, destinationJid } = lastSendAttempt(log);
              return (
                <>
                  {providerMessageId || "-"}
                  <span className={styles.small}>{destinationJid}</span>
                </>
              );
            },
          },
          { key: "error", label: "Erro", wideOnly: true, cell: ({ error: text }) => text || "-" },
        ]}
      />
    </>
  );
}
