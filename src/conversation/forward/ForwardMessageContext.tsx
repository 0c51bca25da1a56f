import { createContext, type ReactNode, useCallback, useContext, useMemo, useState } from "react";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import type { Message } from "../messages/message";

interface ForwardMessageValue {
  /** Selection mode: each message shows a check box. */
  showSelectMessageCheckbox: boolean;
  setShowSelectMessageCheckbox: (show: boolean) => void;
  /** In the order in which they were ticked, each once. */
  selectedMessages: Message[];
  setSelectedMessages: (messages: Message[]) => void;
  forwardMessageModalOpen: boolean;
  setForwardMessageModalOpen: (open: boolean) => void;
  resetSelection: () => void;
}

const nothing = () => undefined;

export const ForwardMessageContext = createContext<ForwardMessageValue>({
  showSelectMessageCheckbox: false,
  setShowSelectMessageCheckbox: nothing,
  selectedMessages: [],
  setSelectedMessages: nothing,
  forwardMessageModalOpen: false,
  setForwardMessageModalOpen: nothing,
  resetSelection: nothing,
});

export const useForwardMessage = (): ForwardMessageValue => useContext(ForwardMessageContext);

const ForwardMessageModal = lazyDialog(() =>
  import("./ForwardMessageModal").then((module) => module.ForwardMessageModal),
);

/**
 * Stands around all routes, with the dialog: several conversations may be on the page, and only one dialog may open.
 * The selection ends with the conversation in which it was made.
 */
export function ForwardMessageProvider({ children }: { children: ReactNode }) {
  const [showSelectMessageCheckbox, setShow] = useState(false);
  const [selectedMessages, setSelectedMessages] = useState<Message[]>([]);
  const [forwardMessageModalOpen, setForwardMessageModalOpen] = useState(false);

  const resetSelection = useCallback(() => setSelectedMessages([]), []);
  const setShowSelectMessageCheckbox = useCallback((show: boolean) => {
    setShow(show);
    if (show) return;
    // A selection that nobody can see must not be forwarded later.
    setSelectedMessages([]);
    setForwardMessageModalOpen(false);
  }, []);

  const value = useMemo(
    () => ({
      showSelectMessageCheckbox,
      setShowSelectMessageCheckbox,
      selectedMessages,
      setSelectedMessages,
      forwardMessageModalOpen,
      setForwardMessageModalOpen,
      resetSelection,
    }),
    [
      showSelectMessageCheckbox,
      setShowSelectMessageCheckbox,
      selectedMessages,
      forwardMessageModalOpen,
      resetSelection,
    ],
  );
  return (
    <ForwardMessageContext value={value}>
      {children}
      {/* It stays after its closing, and remembers how messages are signed. */}
      <ForwardMessageModal
        modalOpen={forwardMessageModalOpen}
        messages={selectedMessages}
        onClose={() => setShowSelectMessageCheckbox(false)}
      />
    </ForwardMessageContext>
  );
}
