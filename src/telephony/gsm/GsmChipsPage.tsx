import RefreshIcon from "@mui/icons-material/Refresh";
import SearchIcon from "@mui/icons-material/Search";
import ChipIcon from "@mui/icons-material/SimCardOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import { GsmChipCard } from "./GsmChipCard";
import {
  type AtDiagnosis,
  diagnoseModem,
  type GsmChannel,
  listChips,
  portOf,
  removeChip,
  restartModem,
} from "./gsm";
import styles from "./gsm.module.css";
import { AtDiagnosisDialog, CallTestDialog, ScanDialog, SmsDialog } from "./gsmDialogs";

type Opened =
  | { kind: "scan" }
  | { kind: "sms" | "call"; chip: GsmChannel }
  | { kind: "diagnosis"; chip: GsmChannel; answer?: AtDiagnosis };

/** Carriers' chips in the server's own modems, used as lines. */
export function GsmChipsPage() {
  const { data: chips, loading, error, reload } = useLoad("chips", listChips);
  const { saving: busy, run } = useSave();
  const ask = useAsk();
  const [opened, setOpened] = useState<Opened | null>(null);
  const close = () => setOpened(null);
  const scan = () => setOpened({ kind: "scan" });

  const diagnose = (chip: GsmChannel) => {
    setOpened({ kind: "diagnosis", chip });
    void run(async () => {
      const answer = await diagnoseModem(portOf(chip));
      // Somebody may have closed it, or asked for another chip.
      setOpened((held) => (held?.kind === "diagnosis" && held.chip === chip ? { ...held, answer } : held));
    }).then((done) => {
      // By now another dialog may stand there, with something typed in it.
      if (!done) setOpened((held) => (held?.kind === "diagnosis" && held.chip === chip ? null : held));
    });
  };
  const restart = (chip: GsmChannel) =>
    void run(async () => {
      await restartModem(portOf(chip));
      toast.success("Comando de reinicialização enviado ao modem.");
    });
  const remove = async ({ id }: GsmChannel) => {
    if (!(await ask("Remover Chip", "Deseja remover este chip GSM do PABX?"))) return;
    await run(async () => {
      await removeChip(id);
      toast.success("Chip GSM removido.");
      reload();
    });
  };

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
            <Button startIcon={<RefreshIcon />} disabled={loading} onClick={reload}>
              Atualizar
            </Button>
          </>
        }
      />
      {!chips && (error && !loading ? <LoadFailure onRetry={reload} /> : <SectionLoading />)}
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
              busy={busy}
              onSms={() => setOpened({ kind: "sms", chip })}
              onCall={() => setOpened({ kind: "call", chip })}
              onDiagnose={() => diagnose(chip)}
              onRestart={() => restart(chip)}
              onRemove={() => void remove(chip)}
            />
          </RowBoundary>
        ))}
      </div>
      {opened?.kind === "scan" && (
        <ScanDialog
          onClose={() => setOpened((held) => (held?.kind === "scan" ? null : held))}
          onAdded={reload}
        />
      )}
      {opened?.kind === "sms" && <SmsDialog chip={opened.chip} onClose={close} />}
      {opened?.kind === "call" && <CallTestDialog chip={opened.chip} onClose={close} />}
      {opened?.kind === "diagnosis" && <AtDiagnosisDialog answer={opened.answer} onClose={close} />}
    </>
  );
}
