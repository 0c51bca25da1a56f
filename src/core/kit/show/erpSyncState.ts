import type { Tone } from "./toneColors";

interface Facts {
  status?: string | null;
  /** A synchronisation has just been asked for. */
  busy?: boolean;
  /** The time of some synchronisation is known. */
  known: boolean;
}

interface State {
  tone: Tone;
  text: string;
  running?: boolean;
  failed?: boolean;
}

export function erpSyncState({ status, busy, known }: Facts): State {
  if (status === "running" || busy) return { tone: "warning", text: "⚠ Atualizando", running: true };
  if (status === "failed") return { tone: "danger", text: "⚠ Falha", failed: true };
  if (known) return { tone: "success", text: "● Sincronizado" };
  return { tone: "neutral", text: "○ Nunca sincronizado" };
}
