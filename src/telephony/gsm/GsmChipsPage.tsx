/*
 * Lists the GSM chips and lets the user search for modems, register one as a chip, restart or
 * remove it, and open the SMS, call and diagnosis dialogs. `useLoad` holds the chips, `useSave`
 * runs the work and knows what is under way, and `useOpened` holds the one dialog in view.
 * Registering and removing read the list again once they succeed. The record and action names
 * given to `run` are the same ones `isSaving` is asked about, so both sides must change together.
 */
import SearchIcon from "@mui/icons-material/Search";
import ChipIcon from "@mui/icons-material/SimCardOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { dropRecord } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { RefreshButton } from "../area/RefreshButton";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import { GsmChipCard } from "./GsmChipCard";
import {
  addChip,
  detectModems,
  type GsmChannel,
  type GsmDevice,
  listChips,
  portKey,
  portOf,
  removeChip,
  restartModem,
} from "./gsm";
import styles from "./gsm.module.css";
import { AtDiagnosisDialog, CallTestDialog, ScanDialog, SmsDialog } from "./gsmDialogs";

/**
 * The search belongs to no chip, while each other dialog carries the one it was opened for;
 * checking `kind` is what makes `chip` available to the type checker.
 */
type Opened = { kind: "scan" } | { kind: "sms" | "call" | "diagnosis"; chip: GsmChannel };

/** Carriers' chips in the server's own modems, used as lines. */
export function GsmChipsPage() {
  const loaded = useLoad("chips", listChips, { report: false });
  const { data: chips, loading, reload, setData } = loaded;
  // Kept whole as well as taken apart, because the SMS and call dialogs run their work through the
  // same `save`.
  const save = useSave();
  const { isSaving, run } = save;
  const ask = useAsk();
  const [opened, open, close] = useOpened<Opened>();
  // Undefined until a search has answered; an empty array means that it answered and found
  // nothing. It lives in the page, so a result outlasts the closing of the dialog.
  const [devices, setDevices] = useState<GsmDevice[]>();

  // Searches and registrations go on when their dialog is closed, one after the other: two at once would fight for
  // the same ports, and a search would offer once more what is just being registered.
  const search = () =>
    run(
      async () => {
        // Clears the previous result first, so old devices aren't offered while the new search
        // runs or after it fails.
        setDevices(undefined);
        // An answer without `devices` counts as an empty list, and the server's message, if there
        // is one, replaces the standard text.
        const { devices: found = [], message } = await detectModems();
        setDevices(found);
        if (found.length > 0) toast.success(message || "Varredura concluída.");
        else toast.info(message || "Nenhum modem GSM acessível neste servidor.");
      },
      { record: "modems", action: "search" },
    );
  // Opens the dialog before the search begins, so its progress can be seen there.
  const scan = () => {
    open({ kind: "scan" });
    void search();
  };
  const add = async (device: GsmDevice) => {
    // The port's key as the action lets the dialog mark just this device as being added. When
    // `run` gives false, the dialog stays open and the list isn't read again.
    if (!(await run(() => addChip(device), { record: "modems", action: portKey(device) }))) return;
    toast.success(`Porta ${device.devicePath} cadastrada como chip.`);
    close();
    reload();
  };
  // The modem is addressed by its port, whereas the busy mark is kept by the chip's id, which is
  // what its card asks about. Success only means that the command was accepted, so the list isn't
  // read again.
  const restart = async (chip: GsmChannel) => {
    if (await run(() => restartModem(portOf(chip)), { record: chip.id, action: "restart" }))
      toast.success("Comando de reinicialização enviado ao modem.");
  };
  const remove = async ({ id }: GsmChannel) => {
    // Declining ends here, before anything is sent or marked as busy.
    if (!(await ask("Remover Chip", "Deseja remover este chip GSM do PABX?"))) return;
    if (!(await run(() => removeChip(id), { record: id, action: "remove" }))) return;
    toast.success("Chip GSM removido.");
    // Takes the card away at once instead of waiting for the reload; `held` may be undefined if no
    // list has been loaded.
    setData((held) => held && dropRecord(held, id));
    reload();
  };

  // The loading view shows only while there are no chips yet, so a refresh leaves the present
  // cards in place. The empty notice needs a loaded list of length 0; an undefined list, as after
  // a failed first load, doesn't trigger it.
  return (
    <>
      <SectionHeader
        title="GSM / Chips & Modems USB"
        subtitle="Conecte chips de operadoras (Vivo, Claro, Tim) diretamente nas portas USB do VeloraRare para chamadas e SMS"
        right={
          <>
            <Button variant="contained" startIcon={<SearchIcon />} onClick={scan}>
              Detectar Dispositivos USB
            </Button>
            <RefreshButton loading={loading} onClick={reload} />
          </>
        }
      />
      {loading && !chips ? <SectionLoading /> : <LoadNotice of={loaded} />}
      {chips?.length === 0 && (
        <section className={styles.empty}>
          <ChipIcon />
          <h3>Nenhum Chip GSM adicionado ao PABX</h3>
          <p>
            Conecte os dongles USB (Huawei, ZTE, Quectel) nas portas do servidor e clique em "Detectar
            Dispositivos USB" para reconhecer e vincular os chips.
          </p>
          <Button variant="outlined" onClick={scan}>
            Fazer Varredura Agora
          </Button>
        </section>
      )}
      <div className={styles.cards}>
        {chips?.map((chip, place) => (
          <RowBoundary key={chip.id} record={chip}>
            <GsmChipCard
              chip={chip}
              place={place}
              isBusy={(action) => isSaving({ record: chip.id, action })}
              onSms={() => open({ kind: "sms", chip })}
              onCall={() => open({ kind: "call", chip })}
              onDiagnose={() => open({ kind: "diagnosis", chip })}
              onRestart={() => void restart(chip)}
              onRemove={() => void remove(chip)}
            />
          </RowBoundary>
        ))}
      </div>
      {opened?.kind === "scan" && (
        <ScanDialog
          devices={devices}
          scanning={isSaving({ record: "modems", action: "search" })}
          isAdding={(device) => isSaving({ record: "modems", action: portKey(device) })}
          onScan={() => void search()}
          onAdd={(device) => void add(device)}
          onClose={close}
        />
      )}
      {opened?.kind === "sms" && <SmsDialog chip={opened.chip} save={save} onClose={close} />}
      {opened?.kind === "call" && <CallTestDialog chip={opened.chip} save={save} onClose={close} />}
      {opened?.kind === "diagnosis" && <AtDiagnosisDialog chip={opened.chip} onClose={close} />}
    </>
  );
}
