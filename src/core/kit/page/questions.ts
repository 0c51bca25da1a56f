import type { ReactNode } from "react";
import { create } from "zustand";

/** A question's buttons, where the usual words could be taken for each other, or agreeing costs more than a record. */
export interface Answers {
  yes?: string;
  no?: string;
  color?: "error";
}

export interface Question {
  title: ReactNode;
  text?: ReactNode;
  answers?: Answers;
  /** Closes the question. The first answer counts. */
  answer: (agreed: boolean) => void;
}

/**
 * What somebody is being asked at this moment; there is never more than one question. Only the signed-in frame can
 * ask, and says so by `canAsk`.
 */
export const useQuestion = create<{ question: Question | null; canAsk: boolean }>(() => ({
  question: null,
  canAsk: false,
}));
