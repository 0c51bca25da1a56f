import { lazyDialog } from "../dialog/lazyDialog";
import { useQuestion } from "./questions";

const ConfirmationModal = lazyDialog(() =>
  import("../dialog/ConfirmationModal").then((module) => module.ConfirmationModal),
);

/** Draws what `useAsk` asks, once for all screens. */
export function QuestionHost() {
  const question = useQuestion((state) => state.question);
  return (
    <ConfirmationModal
      open={question !== null}
      title={question?.title}
      // Confirming closes first and agrees right after that.
      onClose={() => queueMicrotask(() => question?.answer(false))}
      onConfirm={() => question?.answer(true)}
    >
      {question?.text}
    </ConfirmationModal>
  );
}
