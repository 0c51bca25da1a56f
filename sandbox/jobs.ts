import { type Company, companyState } from "./world/company";
import { nextId } from "./world/ids";

/** Work that takes a while: an export, an import, a synchronisation. */
export interface Job {
  id: number;
  status: "QUEUED" | "GENERATING" | "READY" | "FAILED";
  /** In per cent. */
  progress: number;
  error: string | null;
  createdAt: string;
}

export interface Fate {
  /** Only a job of this kind; any other goes well meanwhile. */
  kind?: string;
  outcome: "fails" | "hangs";
  error?: string;
}

/** What awaits the company's next jobs. */
const fates = companyState<Fate[]>(() => []);

export const planJob = (company: Company, fate: Fate) => fates(company).push(fate);

interface Options<More> {
  /** By which a story names it, such as "report". */
  kind: string;
  /** What the record holds beside the job's own fields. */
  more?: More;
  /** Every step, for those that are announced. */
  changed?: (job: Job & More) => void;
  /** Does the work, right before the job is ready. */
  done?: (job: Job & More) => void;
}

const step = 400;

/** Starts a job that is ready after 2.4 s. The record changes by itself; the resource keeps and answers it. */
export function startJob<More extends object>(
  company: Company,
  { kind, more, changed, done }: Options<More>,
): Job & More {
  const planned = fates(company);
  const place = planned.findIndex((fate) => !fate.kind || fate.kind === kind);
  const [fate] = place < 0 ? [] : planned.splice(place, 1);
  const job = {
    id: nextId("job"),
    status: "QUEUED",
    progress: 0,
    error: null,
    createdAt: new Date().toISOString(),
    ...more,
  } as Job & More;
  let steps = 0;
  const timer = setInterval(() => {
    steps++;
    if (steps < 6) Object.assign(job, { status: "GENERATING", progress: steps * 18 });
    else if (fate?.outcome === "fails") {
      Object.assign(job, { status: "FAILED", error: fate.error ?? "Não foi possível gerar o arquivo." });
    } else {
      done?.(job);
      Object.assign(job, { status: "READY", progress: 100 });
    }
    changed?.(job);
    if (steps === 6 || (steps === 3 && fate?.outcome === "hangs")) clearInterval(timer);
  }, step);
  timer.unref();
  return job;
}
