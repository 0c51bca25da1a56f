import { type ReactNode, useCallback, useEffect, useRef } from "react";
import { type Answers, type Question, useQuestion } from "./questions";

export type Ask = (title: ReactNode, text?: ReactNode, answers?: Answers) => Promise<boolean>;

/** Asks for whatever outlives its screen; components ask by `useAsk`. */
export function ask(
  title: ReactNode,
  text?: ReactNode,
  answers?: Answers,
  onAsked?: (question: Question) => void,
) {
  return new Promise<boolean>((resolve) => {
    const question: Question = {
      title,
      text,
      answers,
      answer(agreed) {
        useQuestion.setState((held) => (held.question === question ? { question: null } : held));
        resolve(agreed);
      },
    };
    useQuestion.getState().question?.answer(false);
    onAsked?.(question);
    useQuestion.setState({ question });
  });
}

/**
 * Asks before something is done: `if (!(await ask(title, text))) return;`. A question goes away with the screen
 * that asked it, and then nobody has agreed.
 */
export function useAsk(): Ask {
  const asked = useRef<Question>(null);
  useEffect(() => () => asked.current?.answer(false), []);
  return useCallback(
    (title, text, answers) =>
      ask(title, text, answers, (question) => {
        asked.current = question;
      }),
    [],
  );
}
