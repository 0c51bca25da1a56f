import { useRef, useState } from "react";
import { onePress } from "../browser/onePress";
import { keepPageUntil } from "../browser/reloadGuard";
import { asFailure, failureStatus, isUnreachable } from "../http/failure";
import { toastError } from "../http/toastError";
import { toast } from "../notify/toast";
import { downloadFile } from "./downloadFile";
import { type ExportJob, followExport } from "./exportJob";

interface Calls {
  /** Where the job stands. */
  ask: (id: ExportJob["id"]) => Promise<ExportJob>;
  /** The address of its file. */
  file: (id: ExportJob["id"]) => string;
}

const pace = { every: 1200, patience: 600_000 };

async function makeFile(start: () => Promise<ExportJob>, { ask, file }: Calls): Promise<void> {
  const started = await start();
  toast.info("Gerando o arquivo… você pode continuar usando o sistema.");
  const job = await followExport(started, ask, pace);
  if (job.status !== "READY") throw new Error(job.error || "Não foi possível gerar o arquivo.");
  await downloadFile(file(job.id), job.fileName || "relatorio");
  toast.success("Arquivo pronto e baixado.");
}

/**
 * Exports that the back end works on, one at a time. They go on when the screen has closed, and tell there too
 * how they ended. `exporting` is what `run` was given to name the export.
 */
export function useExportJob<Kind extends string>(calls: Calls) {
  const [exporting, setExporting] = useState<Kind | null>(null);
  const busy = useRef(false);
  const run = async (kind: Kind, start: () => Promise<ExportJob>) => {
    if (busy.current) return;
    busy.current = true;
    onePress();
    setExporting(kind);
    await keepPageUntil(makeFile(start, calls)).catch((failure: unknown) => {
      const ofTheBackEnd = failureStatus(failure) !== undefined || isUnreachable(failure);
      toastError(ofTheBackEnd ? failure : asFailure(failure).message || "Falha ao exportar.", true);
    });
    busy.current = false;
    setExporting(null);
  };
  return { exporting, run };
}
