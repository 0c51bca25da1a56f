import { isUnreachable } from "../http/failure";

/** A file that the back end makes in the background. */
export interface ExportJob {
  id: number | string;
  /** "QUEUED", "GENERATING", "READY"; any other word means that it ended without a file. */
  status?: string;
  fileName?: string | null;
  error?: string | null;
}

interface Pace {
  /** How long to wait after each answer, in ms. */
  every: number;
  /** When to give up. */
  patience: number;
}

export const isRunning = ({ status }: ExportJob): boolean =>
  !status || status === "QUEUED" || status === "GENERATING";
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * Asks about a job until it has ended or the patience has, and gives its last state. A question that nobody
 * answers is asked again; one that is refused ends it. `ask` may answer nothing while the job isn't listed yet.
 */
export async function followExport<Job extends ExportJob>(
  started: Job,
  ask: (id: Job["id"]) => Promise<Job | undefined>,
  { every, patience }: Pace,
): Promise<Job> {
  const end = Date.now() + patience;
  let job = started;
  while (isRunning(job) && Date.now() < end) {
    await pause(every);
    try {
      job = (await ask(job.id)) ?? job;
    } catch (failure) {
      if (!isUnreachable(failure)) throw failure;
    }
  }
  return job;
}
