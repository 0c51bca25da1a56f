import { type ReactNode, useCallback, useEffect, useRef } from "react";
import { type Question, useQuestion } from "./questions";

export type Ask = (title: ReactNode, text?: ReactNode) => Promise<boolean>;

/**
 * Asks before something is done: `if (!(await ask(title, text))) return;`. A question goes away with the screen
 * that asked it, and then nobody has agreed.
 */
export function useAsk(): Ask {
  const asked = useRef<Question>(null);
  useEffect(() => () => asked.current?.answer(false), []);
  return useCallback(
    (title, text) =>
      new Promise((resolve) => {
        const question: Question = {
          title,
          text,
          answer(agreed) {
            useQuestion.setState((held) => (held.question === question ? { question: null } : held));
            resolve(agreed);
          },
        };
        useQuestion.getState().question?.answer(false);
        asked.current = question;
        useQuestion.setState({ question });
      }),
    [],
  );
}
