import { backendKey } from "../../http/failure";
import { i18n } from "../../i18n/i18n";

/** A save was refused for what stands in one field. The text appears there. */
export class FieldRefusal extends Error {
  constructor(
    readonly field: string,
    text: string,
  ) {
    super(text);
  }
}

/** The field that a failed save speaks of, and what it says; nothing for any other failure. */
export function refusedField<Name extends string>(
  failure: unknown,
  refusals: Record<string, Name> = {},
): { field: Name; text: string } | undefined {
  if (failure instanceof FieldRefusal) return { field: failure.field as Name, text: failure.message };
  const key = backendKey(failure);
  const field = key && Object.hasOwn(refusals, key) ? refusals[key] : undefined;
  return field && { field, text: i18n.t(`backendErrors.${key}`) };
}
