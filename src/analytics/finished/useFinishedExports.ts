import { followExport } from "../../core/export/exportJob";
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import {
  downloadFinishedExport,
  type FinishedExport,
  type FinishedExportKind,
  listExports,
  startExport,
} from "./finishedTickets";

const pace = { every: 1500, patience: 180_000 };

interface Seen {
  /** The list as it was answered meanwhile. */
  onList: (jobs: FinishedExport[]) => void;
  /** The browser took no file; the list of exports still has it. */
  onRefused: () => void;
}

/**
 * Exports of the archive, several at once. They go on while people work elsewhere, and tell how they ended; a file
 * that somebody waits for is handed over by itself.
 */
export function useFinishedExports({ onList, onRefused }: Seen) {
  const hand = async (job: FinishedExport) => {
    try {
      await downloadFinishedExport(job);
    } catch {
      toast.error("O navegador não concluiu o download. Use o botão Baixar na aba Exportações.");
      onRefused();
      return;
    }
    const what = job.kind === "audios" ? "Áudios baixados" : "PDF baixado";
    toast.success(`${what}: ${job.fileName} (pasta Downloads).`);
  };

  return async function startFinishedExport(
    kind: FinishedExportKind,
    ticketIds: number[],
    { includeInternal, waits = false }: { includeInternal?: boolean | undefined; waits?: boolean } = {},
  ): Promise<void> {
    const ask = async (id: FinishedExport["id"]) => {
      const jobs = await listExports();
      onList(jobs);
      return jobs.find((job) => job.id === id);
    };
    try {
      const payload = { kind, ticketIds, ...(includeInternal !== undefined && { includeInternal }) };
      const { id } = await startExport(payload);
      toast.info(kind === "pdf" ? "Preparando PDF..." : "Preparando exportação...");
      const begun: FinishedExport = { id, kind, status: "QUEUED", createdAt: "" };
      const job = await followExport(begun, ask, pace);
      if (job.status === "FAILED") toast.error(`Não foi possível gerar: ${job.error || "erro"}`);
      if (job.status !== "READY") return;
      if (waits) await hand(job);
      else toast.success("Exportação pronta. Baixe na aba Exportações.");
    } catch (failure) {
      toastError(failure, true);
    }
  };
}
