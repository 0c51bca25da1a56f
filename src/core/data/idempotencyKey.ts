import { randomId } from "../browser/randomId";

interface IdempotencyKeys {
  /** The header for this body: the same key again as long as nothing in it changes. */
  headersFor: (body: unknown) => { "Idempotency-Key": string };
  /** The record exists; whatever is sent next is another one. */
  done: () => void;
}

/**
 * Tells the back end that a request is sent again, after a failure or a lost answer, so that one record comes of it.
 * A body that was changed in between gets a key of its own.
 */
export function createIdempotencyKeys(): IdempotencyKeys {
  let held: { body: string; key: string } | undefined;
  return {
    headersFor: (content) => {
      const body = JSON.stringify(content);
      if (held?.body !== body) held = { body, key: randomId() };
      return { "Idempotency-Key": held.key };
    },
    done: () => {
      held = undefined;
    },
  };
}
