import { failureStatus } from "../http/failure";
import { toastError } from "../http/toastError";

const unread = "Não foi possível atualizar os dados. Tente novamente.";

/**
 * Tells of a reading that failed. One that somebody waits for speaks of the reading, as it often follows a save, which
 * nobody should take for undone.
 */
export const tellUnread = (failure: unknown, awaited: boolean): void =>
  toastError(failure, awaited, {
    text: () => (awaited && failureStatus(failure) === 500 ? unread : undefined),
  });
