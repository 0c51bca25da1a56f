import { useRealtime } from "../../core/realtime/useRealtime";

/**
 * Calls `onChange` when a queue or a tag has another name or colour, or is gone. Conversations carry copies of both, and
 * nothing is told of each conversation then.
 */
export function useLabelChanges(onChange: () => void, enabled = true): void {
  const follow = ({ action }: { action: string }) => {
    if (action !== "create") onChange();
  };
  useRealtime("queue", follow, { enabled });
  useRealtime("tag", follow, { enabled });
}
