/** An answer that says no, as the back end words it. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
  ) {
    super(`refused with ${status}`);
  }
}

/**
 * Refuses a request. Business errors are 400, 404, 409 or 422: the client answers the first 401 or 403 of
 * a request with a new token and a second try.
 */
export function refuse(status: number, error: string, more: Record<string, unknown> = {}): never {
  throw new Refusal(status, { error, ...more });
}

/** The record of this id; without one the request is refused. */
export const findById = <T extends { id: number }>(
  records: readonly T[],
  id: unknown,
  error = "ERR_NOT_FOUND",
): T => records.find((record) => record.id === Number(id)) ?? refuse(404, error);
