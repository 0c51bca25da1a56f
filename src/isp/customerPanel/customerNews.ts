import { useEffect } from "react";
import { create } from "zustand";
import { toast } from "../../core/notify/toast";

/** What was done for customers, by conversation, as long as nobody has been told. */
const useUntold = create<Record<string, string[] | undefined>>(() => ({}));

/** The word that something was done: it is told beside that conversation only, now or when the agent comes back. */
export const tellDone = (scope: string, text: string) =>
  useUntold.setState((untold) => ({ [scope]: [...(untold[scope] ?? []), text] }));

/** For the screen that shows a conversation; null while none is open. */
export function useCustomerNews(scope: string | null) {
  const news = useUntold((untold) => (scope === null ? undefined : untold[scope]));
  useEffect(() => {
    if (scope === null || !news) return;
    useUntold.setState({ [scope]: undefined });
    for (const text of news) toast.success(text);
  }, [scope, news]);
}
