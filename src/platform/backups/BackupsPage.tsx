import DownloadIcon from "@mui/icons-material/CloudDownloadOutlined";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import SearchIcon from "@mui/icons-material/Search";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { downloadFile } from "../../core/export/downloadFile";
import { api, body, longWork } from "../../core/http/api";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { toast } from "../../core/notify/toast";
import { DataTable } from "../DataTable";
import styles from "../platform.module.css";
import own from "./backups.module.css";
import { formatBytes } from "./formatBytes";

/** One archive of the whole system. */
interface SystemBackup {
  id: number;
  name?: string | null;
  size?: number | string | null;
  createdAt?: string | null;
}

async function listBackups(searchParam: string, signal: AbortSignal) {
  const params = { searchParam, pageNumber: 1 };
  const answer = await api
    .get<{ backups?: SystemBackup[]; count?: number }>("/backups", { params, signal })
    .then(body);
  return { backups: answer?.backups ?? [], count: answer?.count ?? 0 };
}

/** Backups of the whole system: made, fetched and thrown away. */
export default function BackupsPage() {
  const [typed, setTyped] = useState("");
  const [search, setSearch] = useState("");
  const list = useLastAnswer(useLoad(`backups ${search}`, (signal) => listBackups(search, signal)));
  const { data: shown, error, loading, reload } = list;
  const { saving: starting, run: runStart } = useSave();
  const { saving, run } = useSave();

  /** Searches for what stands in the field, sent or not. */
  const refresh = () => {
    if (typed === search) reload();
    else setSearch(typed);
  };
  const start = () => {
    const question =
      "Iniciar backup do sistema agora? Esta operação pode demorar e consome recursos do servidor.";
    if (!window.confirm(question)) return;
    void runStart(async () => {
      await api.post("/backups", undefined, longWork);
      toast.success("Backup iniciado. Atualize a lista para acompanhar o arquivo gerado.");
      reload();
    });
  };
  const download = ({ id, name }: SystemBackup) =>
    run(() => downloadFile(`/backups/${id}/download`, name || `${id}.zip`));
  const remove = ({ id, name }: SystemBackup) => {
    const question = `Excluir o backup "${name || id}"? Esta ação remove apenas o arquivo de backup.`;
    if (!window.confirm(question)) return;
    void run(async () => {
      await api.delete(`/backups/${id}`);
      toast.success("Backup excluído.");
      reload();
    });
  };
  const busy = loading || starting;

  return (
    <MainContainer>
      <PageHeader
        title="Backups do Sistema"
        description="Backups gerados pelo serviço real do backend."
        right={
          <div className={styles.line}>
            <Button variant="outlined" disabled={busy} onClick={refresh}>
              Atualizar
            </Button>
            <Button variant="contained" disabled={busy} onClick={start}>
              {starting ? "Iniciando..." : "Fazer Backup"}
            </Button>
          </div>
        }
      />
      <section className={`${styles.box} ${styles.fill}`}>
        <form
          role="search"
          className={own.search}
          onSubmit={(event) => {
            event.preventDefault();
            refresh();
          }}
        >
          <InputBase
            fullWidth
            value={typed}
            placeholder="Buscar backups..."
            inputProps={{ "aria-label": "Buscar backups" }}
            onChange={({ target }) => setTyped(target.value)}
          />
          <IconButton type="submit" aria-label="Buscar" disabled={loading}>
            <SearchIcon />
          </IconButton>
        </form>
        {shown && <p className={styles.quiet}>{shown.count} backup(s) encontrado(s)</p>}
        <StaleNotice list={list} text="A lista não pôde ser lida de novo. Ela mostra como estava antes." />
        <DataTable
          label="Backups"
          former={list.former}
          records={shown?.backups ?? []}
          keyOf={({ id }) => id}
          columns={[
            { label: "Arquivo", cell: ({ name }) => name },
            { label: "Tamanho", cell: ({ size }) => formatBytes(size) },
            {
              label: "Criado em",
              cell: ({ createdAt }) => (createdAt ? new Date(createdAt).toLocaleString() : "-"),
            },
            {
              label: "Ações",
              align: "right",
              cell: (backup) => (
                <>
                  <Tooltip title="Baixar backup">
                    <span>
                      <IconButton
                        size="small"
                        aria-label="Baixar backup"
                        disabled={saving}
                        onClick={() => void download(backup)}
                      >
                        <DownloadIcon fontSize="small" />
                      </IconButton>
                    </span>
                  </Tooltip>
                  <Tooltip title="Excluir backup">
                    <span>
                      <IconButton
                        size="small"
                        aria-label="Excluir backup"
                        disabled={saving}
                        onClick={() => remove(backup)}
                      >
                        <DeleteIcon fontSize="small" />
                      </IconButton>
                    </span>
                  </Tooltip>
                </>
              ),
            },
          ]}
        />
        {loading && !shown?.backups.length && <CircularProgress size={24} aria-label="Carregando backups" />}
        {error !== undefined && !loading && !shown && <LoadFailure onRetry={reload} />}
        {!loading && shown?.backups.length === 0 && <p className={styles.quiet}>Nenhum backup encontrado.</p>}
      </section>
    </MainContainer>
  );
}
