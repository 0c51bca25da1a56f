/*
 * Lists the system's backups and lets the user start, download and delete them. Typing changes
 * only the field; submitting the form or pressing the refresh button turns the text into the
 * search, whose change of key loads the list anew. Starting and deleting both ask first, then run
 * the request, then report and reload, and they stop at the first step that doesn't succeed. The
 * save hook is shared by all three actions, which are told apart by an action name and, for a
 * single backup, its id.
 */
import DownloadIcon from "@mui/icons-material/CloudDownloadOutlined";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import SearchIcon from "@mui/icons-material/Search";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import { useState } from "react";
import { dropRecord } from "../../core/data/records";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { wholeList } from "../../core/data/wholeList";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { useAsk } from "../../core/kit/page/useAsk";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { toast } from "../../core/notify/toast";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import own from "./backups.module.css";
import { formatBytes } from "./formatBytes";
import { downloadBackup, listBackups, removeBackup, type SystemBackup, startBackup } from "./systemBackup";

/** Backups of the whole system: made, fetched and thrown away. */
export default function BackupsPage() {
  // What stands in the field and what was last searched are kept apart, so that typing sends no
  // request at each key.
  const [typed, setTyped] = useState("");
  const [search, setSearch] = useState("");
  // The search is part of the key: setting another one is enough to load the list for it.
  const list = useLastAnswer(useLoad(`backups ${search}`, (signal) => listBackups(search, signal)));
  const { data: shown, loading, reload, setData } = list;
  const { isSaving, run } = useSave();
  const ask = useAsk();
  // Read once for two buttons: the start button shows its progress, and the refresh button is
  // disabled meanwhile.
  const starting = isSaving({ action: "start" });

  /** Searches for what stands in the field, sent or not. */
  const refresh = () => {
    // Setting a state to the value it already has changes nothing in React, so the key would stay
    // the same and no request would follow. An unchanged text therefore needs an explicit reload.
    if (typed === search) reload();
    else setSearch(typed);
  };
  const start = async () => {
    const question =
      "Iniciar backup do sistema agora? Esta operação pode demorar e consome recursos do servidor.";
    if (!(await ask("Fazer Backup", question))) return;
    // A falsy result ends the work here, so neither the success message nor the reload follows a
    // start that failed.
    if (!(await run(startBackup, { action: "start" }))) return;
    toast.success("Backup iniciado. Atualize a lista para acompanhar o arquivo gerado.");
    // The start only sets the work going, so this answer may not hold the new archive yet; the
    // message above tells the user to refresh again.
    reload();
  };
  // The id in the key limits the spinner to this backup's row. Nothing in the list changes by a
  // download, so there is no question and no reload.
  const download = (backup: SystemBackup) =>
    run(() => downloadBackup(backup), { record: backup.id, action: "download" });
  const remove = async ({ id, name }: SystemBackup) => {
    // An archive without a name is called by its id, as in the labels of its buttons.
    const question = `Excluir o backup "${name || id}"? Esta ação remove apenas o arquivo de backup.`;
    if (!(await ask("Excluir backup", question))) return;
    if (!(await run(() => removeBackup(id), { record: id, action: "remove" }))) return;
    toast.success("Backup excluído.");
    // Takes the row out at once instead of leaving it usable until the reload answers. Only the
    // rows are changed here; the count above the table comes with the next answer. Without held
    // data there is nothing to change, and the empty value is passed on.
    setData((held) => held && { ...held, backups: dropRecord(held.backups, id) });
    reload();
  };

  return (
    <MainContainer>
      <PageHeader
        title="Backups do Sistema"
        description="Backups gerados pelo serviço real do backend."
        right={
          <div className={styles.line}>
            <ButtonWithSpinner variant="outlined" loading={loading} disabled={starting} onClick={refresh}>
              Atualizar
            </ButtonWithSpinner>
            <ButtonWithSpinner
              variant="contained"
              loading={starting}
              loadingPosition="start"
              onClick={() => void start()}
            >
              {starting ? "Iniciando..." : "Fazer Backup"}
            </ButtonWithSpinner>
          </div>
        }
      />
      {!shown ? (
        <PageWaiting of={list} />
      ) : (
        <div className={styles.list}>
          <form
            role="search"
            className={own.search}
            onSubmit={(event) => {
              // Without this the browser would submit the form itself and load the page anew.
              event.preventDefault();
              // The icon is a submit button, so a click on it and the Enter key both arrive here.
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
            <IconButton type="submit" aria-label="Buscar">
              <SearchIcon />
            </IconButton>
          </form>
          <p className={styles.quiet}>{shown.count} backup(s) encontrado(s)</p>
          <StaleNotice of={list} text="A lista não pôde ser lida de novo. Ela mostra como estava antes." />
          <AdminTable
            label="Backups"
            list={wholeList({ ...list, data: shown.backups })}
            searching={search !== ""}
            empty={{ titulo: "Nenhum backup encontrado." }}
            columns={[
              { key: "name", label: "Arquivo", align: "left", cell: ({ name }) => name },
              { key: "size", label: "Tamanho", wideOnly: true, cell: ({ size }) => formatBytes(size) },
              {
                key: "createdAt",
                label: "Criado em",
                wideOnly: true,
                // Written in the browser's own locale and time zone; a backup without a date gets
                // a hyphen.
                cell: ({ createdAt }) => (createdAt ? new Date(createdAt).toLocaleString() : "-"),
              },
              {
                key: "actions",
                label: "Ações",
                align: "right",
                // The keys asked of isSaving must equal those that download and remove hand to
                // run, or the spinners would never show.
                cell: (backup) => (
                  <>
                    <IconButtonWithSpinner
                      size="small"
                      title="Baixar backup"
                      aria-label={`Baixar backup ${backup.name || backup.id}`}
                      loading={isSaving({ record: backup.id, action: "download" })}
                      onClick={() => void download(backup)}
                    >
                      <DownloadIcon fontSize="small" />
                    </IconButtonWithSpinner>
                    <IconButtonWithSpinner
                      size="small"
                      title="Excluir backup"
                      aria-label={`Excluir backup ${backup.name || backup.id}`}
                      loading={isSaving({ record: backup.id, action: "remove" })}
                      onClick={() => void remove(backup)}
                    >
                      <DeleteIcon fontSize="small" />
                    </IconButtonWithSpinner>
                  </>
                ),
              },
            ]}
          />
        </div>
      )}
    </MainContainer>
  );
}
