/*
 * Sends SMS through the first chip in the list and shows the messages in a table. The rows live
 * only in this component: they begin with two examples, gain one for each message sent, and are
 * gone when the page is left. `SendDialog` gets `send` as its work, and the number and text belong
 * to the page, so a draft survives closing the dialog.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { givenList } from "../../core/data/wholeList";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RefreshButton } from "../area/RefreshButton";
import { SectionHeader } from "../area/SectionHeader";
import { listChips, portOf, sendSms } from "./gsm";
import { NumberInput, SendDialog } from "./gsmDialogs";

interface SmsRow {
  id: number;
  from: string;
  to: string;
  text: string;
  /**
   * False marks a received message, shown as "Recebido"; among these rows only the second example
   * has it.
   */
  sent: boolean;
  /**
   * Milliseconds since 1970, as `Date.now()` gives them.
   */
  at: number;
}

/**
 * One hour in milliseconds, 60 × 60 × 1000; it dates the received example an hour before the sent
 * one.
 */
const hour = 3_600_000;
const chipNumber = "CHIP 01 (VIVO)";

/** How the table reads before anything was sent from it. */
const examples = (): SmsRow[] => [
  {
    id: 1,
    from: chipNumber,
    to: "75999990001",
    text: "Exemplo: a fatura da sua internet já pode ser paga por Pix.",
    sent: true,
    at: Date.now(),
  },
  {
    id: 2,
    from: "75999990002",
    to: chipNumber,
    text: "Exemplo: obrigado, acabei de pagar.",
    sent: false,
    at: Date.now() - hour,
  },
];

/** Sends text messages through the first chip, and shows those of this visit. */
export function GsmSmsPage() {
  const loaded = useLoad("chips", listChips, { report: false });
  // The chips aren't displayed here; they serve to find the port to send through.
  const { data: chips, loading, reload } = loaded;
  const save = useSave();
  // Passed uncalled, so React builds the examples once, on the first render, with the time of that
  // moment.
  const [rows, setRows] = useState(examples);
  const [open, setOpen] = useState(false);
  const [to, setTo] = useState("");
  const [text, setText] = useState("");
  // It stays while the dialog is closed.
  useKeepPage(text !== "");

  // Uses the loaded chips only when no load is running, and otherwise asks for them again before
  // sending. With an empty list `first` is undefined, and that is what `portOf` receives.
  const send = async () => {
    // The company's first chip has to be known: the standard port may be another one's.
    const [first] = chips && !loading ? chips : await listChips();
    // A rejection leaves `send` here, so no row is added and the number and text stay for another
    // try.
    await sendSms(portOf(first), to, text);
    // Puts the new message on top. The time in milliseconds serves as its id and is far above the
    // examples' 1 and 2.
    setRows((held) => [{ id: Date.now(), from: "Chip GSM", to, text, sent: true, at: Date.now() }, ...held]);
    setTo("");
    // Emptying the text also ends the condition under which `useKeepPage` holds the page.
    setText("");
  };
  // `problem` is empty only when both number and text are filled in. The columns marked
  // `wideOnly`, origin and status, are extras; time, recipient and message carry no such mark.
  return (
    <>
      <SectionHeader
        title="Mensagens SMS (Chips GSM Locais)"
        subtitle="Envio e recebimento de mensagens SMS através dos modems USB conectados ao VeloraRare"
        right={
          <>
            <Button variant="contained" startIcon={<AddIcon />} onClick={() => setOpen(true)}>
              Novo SMS
            </Button>
            <RefreshButton loading={loading} onClick={reload} />
          </>
        }
      />
      <LoadNotice of={loaded} unread="Não foi possível carregar os chips." />
      <AdminTable
        label="Mensagens SMS"
        list={givenList(rows)}
        columns={[
          {
            key: "at",
            label: "Data / Hora",
            align: "left",
            tight: true,
            cell: ({ at }) => formatDateTimeSeconds(at),
          },
          {
            key: "from",
            label: "Origem (Chip)",
            align: "left",
            wideOnly: true,
            cell: ({ from }) => <strong>{from}</strong>,
          },
          { key: "to", label: "Destinatário", align: "left", cell: (row) => <strong>{row.to}</strong> },
          { key: "text", label: "Mensagem", align: "left", cell: (row) => row.text },
          {
            key: "status",
            label: "Status",
            align: "right",
            wideOnly: true,
            cell: ({ sent }) => (
              <StatusBadge tone={sent ? "success" : "info"}>{sent ? "Enviado" : "Recebido"}</StatusBadge>
            ),
          },
        ]}
      />
      {open && (
        <SendDialog
          title="Disparar SMS via Chip GSM"
          sendText="Enviar SMS"
          problem={to && text ? "" : "Preencha o número de destino e o texto do SMS."}
          doneText="SMS enviado com sucesso via Chip GSM!"
          send={send}
          save={save}
          of={{ action: "sms" }}
          onClose={() => setOpen(false)}
        >
          <NumberInput label="Número de Destino com DDD" value={to} onChange={setTo} />
          <TextField
            multiline
            rows={4}
            label="Texto do SMS"
            placeholder="Digite a mensagem..."
            value={text}
            onChange={({ target }) => setText(target.value)}
          />
        </SendDialog>
      )}
    </>
  );
}
