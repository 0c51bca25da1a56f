import {
  createContext,
  type Dispatch,
  type ReactNode,
  type SetStateAction,
  useContext,
  useMemo,
  useState,
} from "react";
import type { Message } from "./message";

interface ReplyMessageValue {
  /** The message that the composer answers. */
  replyingMessage: Message | null;
  setReplyingMessage: Dispatch<SetStateAction<Message | null>>;
}

export const ReplyMessageContext = createContext<ReplyMessageValue>({
  replyingMessage: null,
  setReplyingMessage: () => undefined,
});

export const useReplyMessage = (): ReplyMessageValue => useContext(ReplyMessageContext);

/** One stands around each conversation, so that two of them never share a reply. */
export function ReplyMessageProvider({ children }: { children: ReactNode }) {
  const [replyingMessage, setReplyingMessage] = useState<Message | null>(null);
  const value = useMemo(() => ({ replyingMessage, setReplyingMessage }), [replyingMessage]);
  return <ReplyMessageContext value={value}>{children}</ReplyMessageContext>;
}
