import { useRef } from "react";
import { onePress } from "../../core/browser/onePress";
import { keepPageUntil } from "../../core/browser/reloadGuard";
import { followExport } from "../../core/export/exportJob";
import { failureStatus } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import {
  downloadFinishedExport,
  exportFileName,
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

/** The list of exports; nothing while the back end has trouble of its own, as the file may come all the same. */
async function readExports(): Promise<FinishedExport[] | undefined> {
  try {
    return await listExports();
  } catch (failure) {
    if ((failureStatus(failure) ?? 500) >= 500) return undefined;
    throw failure;
  }
}

async function hand(job: FinishedExport, { onRefused }: Seen): Promise<void> {
  try {
    await downloadFinishedExport(job);
  } catch {
    toast.error("O navegador não concluiu o download. Use o botão Baixar na aba Exportações.");
    onRefused();
    return;
  }
  const what = job.kind === "audios" ? "Áudios baixados" : "PDF baixado";
  toast.success(`${what}: ${exportFileName(job)} (pasta Downloads).`);
}

async function followToEnd(begun: FinishedExport, waits: boolean, seen: Seen): Promise<void> {
  const ask = async (id: FinishedExport["id"]) => {
    const jobs = await readExports();
    if (jobs) seen.onList(jobs);
    return jobs?.find((job) => job.id === id);
  };
  const job = await followExport(begun, ask, pace);
  if (job.status === "FAILED") toast.error(`Não foi possível gerar: ${job.error || "erro"}`);
  if (job.status !== "READY") return;
  if (waits) await hand(job, seen);
  else toast.success("Exportação pronta. Baixe na aba Exportações.");
}

/**
 * Exports of the archive, several at once. They go on while people work elsewhere, and tell how they ended; a file
 * that somebody waits for is handed over by itself.
 */
export function useFinishedExports(seen: Seen) {
  const starting = useRef(new Set<string>());

  return async function startFinishedExport(
    kind: FinishedExportKind,
    ticketIds: number[],
    { includeInternal, waits = false }: { includeInternal?: boolean; waits?: boolean } = {},
  ): Promise<void> {
    // Pressed twice, it is still one export.
    const wanted = JSON.stringify([kind, ticketIds]);
    if (starting.current.has(wanted)) return;
    starting.current.add(wanted);
    onePress();
    const payload = { kind, ticketIds, ...(includeInternal !== undefined && { includeInternal }) };
    const start = startExport(payload).finally(() => starting.current.delete(wanted));
    const text = kind === "pdf" ? "Preparando PDF..." : "Preparando exportação...";
    try {
      const { id } = await start;
      toast.info(text);
      await keepPageUntil(followToEnd({ id, kind, status: "QUEUED", createdAt: "" }, waits, seen));
    } catch (failure) {
      toastError(failure, true);
    }
  };
}
