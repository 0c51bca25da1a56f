import { useState } from "react";
import { onePress } from "../browser/onePress";
import { keepPageUntil } from "../browser/reloadGuard";
import { beginSaving } from "../browser/typedWork";
import { asFailure } from "../http/failure";
import { isUnsure, rereadIfLost } from "../http/lostAnswer";
import { toastError } from "../http/toastError";
import { type Ask, useAsk } from "../kit/page/useAsk";
import { createUnanswered, type Unanswered } from "./unanswered";
import { useIsShown } from "./useIsShown";

type Work = () => Promise<unknown>;

export interface WorkOptions {
  /** Whose work it is, in a list: the id of the record. Without one, it is the form's or dialog's own. */
  record?: number | string;
  /** Tells apart what can be done with one record. */
  action?: string;
  /**
   * Whether what was typed where it was started is saved by it, so that the page may be left. Without a word, work
   * without an `action` saves, and one with an action, such as a test, doesn't.
   */
  saves?: boolean;
  /**
   * Shows a failure where the work was started, and answers true; what it leaves goes to the toast, and so does a lost
   * answer: it is no failure.
   */
  onFailure?: (failure: unknown) => boolean;
  /** The toast's words for a failure, where the usual ones don't do. */
  failureText?: (failure: unknown) => string | undefined;
  /** Whom the work was about; the toast names them once the place where it was started is gone. */
  about?: string;
}

export interface Save {
  /** Whether anything runs. */
  saving: boolean;
  /** Whether something runs for this record, or this one action; without a record, for the form itself. */
  isSaving: (of?: Running) => boolean;
  /** Resolves to whether the work was done. */
  run: (work: Work, options?: WorkOptions) => Promise<boolean>;
}

type Running = Pick<WorkOptions, "record" | "action">;

interface Means {
  ask: Ask;
  unanswered: Unanswered<string>;
  isShown: () => boolean;
  show: (change: (held: readonly Running[]) => readonly Running[]) => void;
}

function createRun({ ask, unanswered, isShown, show }: Means): Save["run"] {
  const begun = new Set<string>();
  const latest = new Map<WorkOptions["record"], Promise<boolean>>();

  const attempt = async (work: Work, key: string, { onFailure, failureText, about }: WorkOptions) => {
    try {
      await work();
      return true;
    } catch (failure) {
      unanswered.note(key, failure);
      const shown = isShown();
      const screenGoes = asFailure(failure).__sessionEnded;
      if (isUnsure(failure) || !shown || screenGoes || !onFailure?.(failure)) {
        toastError(failure, true, { text: failureText, about: shown ? undefined : about, ofWork: true });
      } else rereadIfLost(failure);
      return false;
    }
  };

  const inTurn = async (work: Work, key: string, options: WorkOptions) => {
    const { record, action } = options;
    const running = { record, action };
    show((held) => [...held, running]);
    const former = latest.get(record);
    const done = former ? former.then(() => attempt(work, key, options)) : attempt(work, key, options);
    latest.set(record, done);
    return keepPageUntil(done).finally(() => {
      if (latest.get(record) === done) latest.delete(record);
      show((held) => held.filter((one) => one !== running));
    });
  };

  return async (work, options = {}) => {
    const key = JSON.stringify([options.record, options.action]);
    if (begun.has(key)) return false;
    begun.add(key);
    onePress();
    const { saves = options.action === undefined } = options;
    const tellSaved = saves ? beginSaving(options.record !== undefined) : undefined;
    try {
      const done = (await unanswered.mayDo(key, ask)) && (await inTurn(work, key, options));
      if (done) tellSaved?.();
      return done;
    } finally {
      begun.delete(key);
    }
  };
}

/**
 * Runs what a person starts: a save, a sending, a deletion. Each record's work runs for itself. The same action on the
 * same record does nothing while it runs, another one waits for it. A failure is told, also after the screen is left;
 * what got no answer, and may have been done, asks before it is done again. `remembered` keeps that for longer than
 * the component stands; its records have to be named.
 */
export function useSave(remembered?: Unanswered<string>): Save {
  const [running, show] = useState<readonly Running[]>([]);
  const ask = useAsk();
  const isShown = useIsShown();
  const [run] = useState(() =>
    createRun({ ask, unanswered: remembered ?? createUnanswered(), isShown, show }),
  );
  return {
    saving: running.length > 0,
    isSaving: ({ record, action } = {}) =>
      running.some((one) => one.record === record && (action === undefined || one.action === action)),
    run,
  };
}
