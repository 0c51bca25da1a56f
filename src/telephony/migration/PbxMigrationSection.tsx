import ShieldIcon from "@mui/icons-material/GppGoodOutlined";
import SearchIcon from "@mui/icons-material/Search";
import ServerIcon from "@mui/icons-material/StorageOutlined";
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { givenList } from "../../core/data/wholeList";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { toast } from "../../core/notify/toast";
import { SectionHeader } from "../area/SectionHeader";
import styles from "./migration.module.css";
import {
  analyzePbx,
  executePbxMigration,
  type MigrationAnalysis,
  type MigrationSimulation,
  readLastAnalysis,
  simulateMigration,
} from "./pbxMigration";

const counts = [
  ["totalExtensions", "Ramais PJSIP"],
  ["totalRingGroups", "Grupos de Busca"],
  ["totalTrunks", "Troncos GSM"],
  ["totalRoutes", "Rotas Entrada / Saída"],
  ["totalAudios", "Áudios Customizados"],
] as const;

interface InventoryProps {
  analysis: MigrationAnalysis;
  busy: boolean;
  simulating: boolean;
  onSimulate: () => void;
}

function Inventory({ analysis, busy, simulating, onSimulate }: InventoryProps) {
  const extensions = analysis.extensions ?? [];
  return (
    <>
      <h3 className={styles.title}>Inventário Encontrado no FreePBX ({analysis.host})</h3>
      <div className={styles.counts}>
        {counts.map(([name, label]) => (
          <div key={name}>
            <strong>{analysis.summary?.[name] ?? 0}</strong>
            <span>{label}</span>
          </div>
        ))}
      </div>
      <header className={styles.head}>
        <h3>Ramais Mapeados para Migração</h3>
        <ButtonWithSpinner variant="contained" loading={simulating} disabled={busy} onClick={onSimulate}>
          Simular e Migrar
        </ButtonWithSpinner>
      </header>
      <AdminTable
        label="Ramais Mapeados para Migração"
        list={givenList(extensions.map((extension, id) => ({ ...extension, id })))}
        columns={[
          { key: "number", label: "Ramal", align: "left", cell: ({ number }) => <strong>{number}</strong> },
          { key: "name", label: "Nome / Descrição", align: "left", cell: ({ name }) => name },
          {
            key: "tech",
            label: "Tecnologia",
            wideOnly: true,
            cell: ({ tech }) => <StatusBadge>{tech?.toUpperCase()}</StatusBadge>,
          },
          {
            key: "secret",
            label: "Credencial SIP",
            wideOnly: true,
            cell: () => <StatusBadge>Disponível (Hash)</StatusBadge>,
          },
          { key: "caller", label: "Caller ID", wideOnly: true, cell: ({ callerId }) => callerId },
          {
            key: "status",
            label: "Status Migração",
            align: "right",
            wideOnly: true,
            cell: () => <StatusBadge tone="success">Pronto para Importar</StatusBadge>,
          },
        ]}
      />
    </>
  );
}

interface SimulationProps {
  simulation: MigrationSimulation;
  busy: boolean;
  onClose: () => void;
  onExecute: () => void;
}

function SimulationDialog({ simulation, busy, onClose, onExecute }: SimulationProps) {
  const { extensionsCount = 0, groupsCount = 0, routesCount = 0 } = simulation.readyToImport ?? {};
  return (
    <DialogFrame title="Simulação de Migração para o PABX Nativo" busy={busy} onClose={onClose}>
      <DialogContent dividers>
        <p>
          Todos os <strong>{extensionsCount} ramais</strong>, <strong>{groupsCount} grupo(s)</strong> e{" "}
          <strong>{routesCount} rota(s)</strong> foram validados sem nenhum conflito com registros existentes.
        </p>
        <Alert severity="success" icon={false}>
          • {extensionsCount} Ramais serão gravados no Asterisk 22 LTS nativo.
          <br />• Tronco GSM MODEM1 passará a responder pelo GsmProvider local.
          <br />• O servidor FreePBX antigo não participará de nenhuma chamada após a migração.
        </Alert>
      </DialogContent>
      <FormActions
        onClose={onClose}
        submitText="Executar Migração Agora"
        busyText="Migrando..."
        onSubmit={onExecute}
      />
    </DialogFrame>
  );
}

/** Takes over the extensions, groups and routes of a company's former exchange. */
export function PbxMigrationSection() {
  const last = useLoad("migration", readLastAnalysis, { report: false });
  const { saving: busy, isSaving, run } = useSave();
  const ask = useAsk();
  const [host, setHost] = useState("");
  const [missing, setMissing] = useState("");
  const [analysis, setAnalysis] = useState<MigrationAnalysis | null>(null);
  const [simulation, setSimulation] = useState<MigrationSimulation | null>(null);
  // A back end that keeps none takes nothing from the screen.
  if (last.data && last.data !== analysis) setAnalysis(last.data);
  const show = (answer: MigrationAnalysis | null) => {
    setAnalysis(answer);
    last.setData(() => answer);
  };
  /** What is on the screen is what is migrated, whatever stands in the field by now. */
  const source = analysis?.host || host;

  const analyzing = isSaving({ record: "analysis" });
  const analyze = async () => {
    const work = async () => {
      const answer = await analyzePbx(host.trim());
      if (answer.status === "credentials_missing") {
        const message = answer.message ?? "";
        show(null);
        setMissing(message);
        toast.warning(message);
        return;
      }
      setMissing("");
      show(answer);
      toast.success("Análise do PABX legado concluída.");
    };
    await run(work, { record: "analysis" });
  };
  const simulate = () =>
    void run(async () => setSimulation(await simulateMigration(source)), { action: "simulate" });
  const execute = async () => {
    const question = "Deseja executar a migração dos ramais e configurações para o Asterisk nativo?";
    if (!(await ask("Executar migração", question))) return;
    const work = async () => {
      const answer = await executePbxMigration(source);
      toast.success(answer?.message || "Migração executada com sucesso!");
      setSimulation(null);
      last.reload();
    };
    await run(work, { action: "execute" });
  };
  return (
    <>
      <SectionHeader
        title="Migração de PABX Legado (FreePBX / Issabel)"
        subtitle="Importe ramais, senhas, grupos de chamada e rotas do servidor legado para o Asterisk nativo do VeloraRare"
      />
      <Alert severity="info" icon={<ShieldIcon />}>
        <AlertTitle>Arquitetura Segura e Independente</AlertTitle>O servidor legado <strong>{host}</strong> é
        utilizado exclusivamente como fonte de extração em modo <strong>somente leitura</strong>. Após a
        migração, o VeloraRare opera 100% com o seu próprio motor Asterisk 22 LTS nativo, sem qualquer
        dependência do servidor antigo.
      </Alert>
      <form
        className={styles.source}
        onSubmit={(event) => {
          event.preventDefault();
          void analyze();
        }}
      >
        <header className={styles.head}>
          <ServerIcon color="primary" />
          <div>
            <h3>Servidor de Origem FreePBX</h3>
            <small>Conexão SSH/AMI em modo somente leitura</small>
          </div>
          {analysis?.summary && <StatusBadge tone="success">🟢 Conectado Somente Leitura</StatusBadge>}
        </header>
        <div className={styles.fields}>
          <TextField
            size="small"
            label="Host / IP do FreePBX Antigo"
            value={host}
            onChange={({ target }) => setHost(target.value)}
          />
          <TextField size="small" disabled label="Porta SSH" value="22" />
          <TextField size="small" disabled label="Porta AMI" value="5038" />
          <ButtonWithSpinner
            type="submit"
            variant="contained"
            startIcon={<SearchIcon />}
            loadingPosition="start"
            loading={analyzing}
            disabled={busy && !analyzing}
          >
            {analyzing ? "Analisando..." : "Analisar FreePBX"}
          </ButtonWithSpinner>
        </div>
        {missing && <p className={styles.missing}>{missing}</p>}
      </form>
      <LoadNotice of={last} unread="Não foi possível carregar a última análise." />
      {analysis?.summary && (
        <Inventory
          analysis={analysis}
          busy={busy}
          simulating={isSaving({ action: "simulate" })}
          onSimulate={simulate}
        />
      )}
      {simulation && (
        <SimulationDialog
          simulation={simulation}
          busy={busy}
          onClose={() => setSimulation(null)}
          onExecute={() => void execute()}
        />
      )}
    </>
  );
}
