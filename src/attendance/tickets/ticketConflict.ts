import { asFailure, backendKey } from "../../core/http/failure";

/**
 * Who holds the conversation that somebody else wanted too: the name, which may be empty, or null when the
 * back end names nobody. Undefined for any other failure.
 */
export function conflictHolder(failure: unknown): string | null | undefined {
  const text = backendKey(failure) ?? asFailure(failure).message ?? "";
  if (!text.includes("TICKET_ALREADY_OPEN")) return undefined;
  const [, name] = text.split("|");
  return name?.trim() ?? null;
}

/** The same in words; undefined for any other failure. */
export function conflictText(failure: unknown): string | undefined {
  const holder = conflictHolder(failure);
  if (holder === undefined) return undefined;
  return `Este contato já está em atendimento com ${holder || "outro atendente"}.`;
}
