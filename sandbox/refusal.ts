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
