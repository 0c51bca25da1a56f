import { useEffect, useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { readCloseStages } from "./crmStages";

/** A conversation can be finished without a stage, so that nobody waits for them any longer. */
const patience = 5000;

/** The stages that a finished conversation can go into; `awaited` while it is worth waiting for them. */
export function useCloseStages(ticketId: number) {
  const stages = useLoad(ticketId, (signal) => readCloseStages(ticketId, signal), { report: false });
  const [patient, setPatient] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setPatient(false), patience);
    return () => clearTimeout(timer);
  }, []);
  return { stages, awaited: stages.loading && patient };
}
