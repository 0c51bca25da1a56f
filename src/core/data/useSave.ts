import { useCallback, useRef, useState } from "react";
import { toastError } from "../http/toastError";

type Work = () => Promise<unknown>;
type OnFailure = (failure: unknown) => boolean;

async function attempt(work: Work, onFailure?: OnFailure): Promise<boolean> {
  try {
    await work();
    return true;
  } catch (failure) {
    if (!onFailure?.(failure)) toastError(failure, true);
    return false;
  }
}

/**
 * Runs one save, sending or deletion at a time: while it runs, a second press does nothing. A failure goes
 * to the error toast, unless `onFailure` takes care of it by answering true. `run` resolves to whether the
 * work was done, so that a dialog closes only then.
 */
export function useSave(): {
  saving: boolean;
  run: (work: Work, onFailure?: OnFailure) => Promise<boolean>;
} {
  const [saving, setSaving] = useState(false);
  const busy = useRef(false);
  const run = useCallback(async (work: Work, onFailure?: OnFailure) => {
    if (busy.current) return false;
    busy.current = true;
    setSaving(true);
    return attempt(work, onFailure).finally(() => {
      busy.current = false;
      setSaving(false);
    });
  }, []);
  return { saving, run };
}
