import CircularProgress from "@mui/material/CircularProgress";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { type ReactNode, useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import type { Save, WorkOptions } from "../../core/data/useSave";
import { givenList } from "../../core/data/wholeList";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { InfoDialog } from "../../core/kit/dialog/InfoDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { toast } from "../../core/notify/toast";
import { callTest, diagnoseModem, type GsmChannel, type GsmDevice, portOf, sendSms } from "./gsm";
import styles from "./gsm.module.css";

const exampleMobile = "75999990000";

interface ScanProps {
  /** None while they are searched, or when nobody could look. */
  devices: GsmDevice[] | undefined;
  scanning: boolean;
  isAdding: (device: GsmDevice) => boolean;
  onScan: () => void;
  onAdd: (device: GsmDevice) => void;
  onClose: () => void;
}

/** The modems in the server's ports. */
export function ScanDialog({ devices, scanning, isAdding, onScan, onAdd, onClose }: ScanProps) {
  return (
    <InfoDialog
      maxWidth="md"
      title="Varredura de Dispositivos & Modems USB"
      onClose={onClose}
      dividers
      className={styles.dialog}
    >
      {scanning && (
        <p className={styles.waiting}>
          <CircularProgress size={20} aria-hidden /> Escaneando portas seriais (/dev/ttyUSB*, /dev/ttyACM*) e
          identificando operadoras...
        </p>
      )}
      {!scanning && !devices && <LoadFailure onRetry={onScan} />}
      {!scanning && devices && (
        <>
          <p>{devices.length} modem(s) compatível(is) detectado(s) no servidor VeloraRare:</p>
          <AdminTable
            label="Modems detectados"
            list={givenList(devices.map((device, id) => ({ ...device, id })))}
            columns={[
              {
                key: "port",
                label: "Dispositivo",
                align: "left",
                cell: ({ devicePath }) => <strong>{devicePath}</strong>,
              },
              {
                key: "model",
                label: "Fabricante / Modelo",
                align: "left",
                wideOnly: true,
                cell: ({ vendor, model, note }) =>
                  [vendor, model].filter(Boolean).join(" ") || note || "modem não lido",
              },
              {
                key: "carrier",
                label: "Operadora",
                cell: ({ carrier }) => <StatusBadge>{carrier || "não lida"}</StatusBadge>,
              },
              {
                key: "signal",
                label: "Sinal",
                wideOnly: true,
                cell: ({ signalDbm, signalPercentage }) =>
                  typeof signalDbm === "number" ? `${signalDbm} dBm (${signalPercentage ?? 0}%)` : "não lido",
              },
              {
                key: "can",
                label: "Capacidades",
                wideOnly: true,
                cell: ({ voiceCapable, smsCapable }) => (
                  <>
                    {voiceCapable && <StatusBadge tone="success">Voz</StatusBadge>}{" "}
                    {smsCapable && <StatusBadge tone="success">SMS</StatusBadge>}
                  </>
                ),
              },
              {
                key: "actions",
                label: "Ação",
                tight: true,
                cell: (device) => (
                  <ButtonWithSpinner size="small" loading={isAdding(device)} onClick={() => onAdd(device)}>
                    Adicionar ao PABX
                  </ButtonWithSpinner>
                ),
              },
            ]}
          />
        </>
      )}
    </InfoDialog>
  );
}

interface SendProps {
  title: string;
  sendText: string;
  /** What is still missing, or nothing. */
  problem: string;
  doneText: string;
  send: () => Promise<unknown>;
  /** The page's own: what got no answer is still known when the dialog is opened again. */
  save: Save;
  /** Whose chip sends, and what. */
  of: Pick<WorkOptions, "record" | "action">;
  onClose: () => void;
  children: ReactNode;
}

/** A few fields, sent once. */
export function SendDialog({
  title,
  sendText,
  problem,
  doneText,
  send,
  save,
  of,
  onClose,
  children,
}: SendProps) {
  const saving = save.isSaving(of);
  const submit = async () => {
    if (problem) {
      toast.warning(problem);
      return;
    }
    if (!(await save.run(send, of))) return;
    toast.success(doneText);
    onClose();
  };
  return (
    <DialogFrame small title={title} busy={saving} onClose={onClose}>
      <DialogForm onSubmit={submit}>
        <DialogContent className={styles.dialog}>{children}</DialogContent>
        <FormActions onClose={onClose} submitText={sendText} />
      </DialogForm>
    </DialogFrame>
  );
}

interface NumberProps {
  label: string;
  value: string;
  onChange: (value: string) => void;
}

export const NumberInput = ({ label, value, onChange }: NumberProps) => (
  <TextField
    fullWidth
    size="small"
    label={label}
    placeholder={exampleMobile}
    value={value}
    slotProps={{ htmlInput: { inputMode: "tel" } }}
    onChange={({ target }) => onChange(target.value)}
  />
);

interface ChipProps {
  chip: GsmChannel;
  save: Save;
  onClose: () => void;
}

export function SmsDialog({ chip, save, onClose }: ChipProps) {
  const [to, setTo] = useState("");
  const [text, setText] = useState("");
  return (
    <SendDialog
      title={`Enviar SMS via Chip GSM (${chip.carrier ?? ""})`}
      sendText="Enviar Agora"
      problem={to && text ? "" : "Preencha o número de destino e o texto."}
      doneText="SMS enviado com sucesso através do Chip GSM!"
      send={() => sendSms(portOf(chip), to, text)}
      save={save}
      of={{ record: chip.id, action: "sms" }}
      onClose={onClose}
    >
      <NumberInput label="Número de Destino com DDD" value={to} onChange={setTo} />
      <TextField
        multiline
        rows={3}
        label="Mensagem SMS (máx 160 caracteres)"
        placeholder="Digite o texto do SMS..."
        value={text}
        onChange={({ target }) => setText(target.value)}
      />
    </SendDialog>
  );
}

export function CallTestDialog({ chip, save, onClose }: ChipProps) {
  const [destination, setDestination] = useState("");
  return (
    <SendDialog
      title={`Realizar Chamada de Teste via ${chip.carrier ?? ""}`}
      sendText="Discar Teste"
      problem={destination ? "" : "Preencha o número de destino."}
      doneText="Chamada originada com sucesso pelo Chip GSM!"
      send={() => callTest(portOf(chip), destination)}
      save={save}
      of={{ record: chip.id, action: "call" }}
      onClose={onClose}
    >
      <p>A chamada será originada diretamente pelo modem USB conectado ao servidor.</p>
      <NumberInput label="Número para Discagem" value={destination} onChange={setDestination} />
    </SendDialog>
  );
}

export function AtDiagnosisDialog({ chip, onClose }: Omit<ChipProps, "save">) {
  const port = portOf(chip);
  const diagnosis = useLoad(port, (signal) => diagnoseModem(port, signal), { report: false, reread: false });
  const answer = diagnosis.data;
  return (
    <InfoDialog
      title="Diagnóstico de Comandos AT do Modem"
      onClose={onClose}
      dividers
      className={styles.dialog}
    >
      <LoadNotice of={diagnosis} rows={3} />
      {answer && (
        <>
          <p>
            Porta: {answer.devicePath} • Driver: {answer.provider}
          </p>
          <div className={styles.terminal}>
            {answer.atDiagnostics?.map(({ command, response }) => (
              <div key={command}>
                <strong>&gt; {command}</strong>
                <pre>{response}</pre>
              </div>
            ))}
          </div>
        </>
      )}
    </InfoDialog>
  );
}
