import { useEffect } from "react";
import { lazyDialog } from "../dialog/lazyDialog";
import { useQuestion } from "./questions";

const load = () => import("../dialog/ConfirmationModal").then((module) => module.ConfirmationModal);
const ConfirmationModal = lazyDialog(load);

/** Draws what `useAsk` asks, once for all screens. */
export function QuestionHost() {
  const question = useQuestion((state) => state.question);
  useEffect(() => {
    // When an answer was lost, the line may be gone for the question too.
    load().catch(() => undefined);
    useQuestion.setState({ canAsk: true });
    return () => useQuestion.setState({ canAsk: false });
  }, []);
  return (
    <ConfirmationModal
      open={question !== null}
      title={question?.title}
      answers={question?.answers}
      // Confirming closes first and agrees right after that.
      onClose={() => queueMicrotask(() => question?.answer(false))}
      onConfirm={() => question?.answer(true)}
    >
      {question?.text}
    </ConfirmationModal>
  );
}
