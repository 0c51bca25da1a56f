import { useEffect, useEffectEvent } from "react";
import { followLostAnswers } from "../http/lostAnswer";

/** Calls `reread` after every change that got no answer, for what is on the screen and isn't read by a shared piece. */
export function useLostAnswers(reread: () => void, enabled = true): void {
  const onLost = useEffectEvent(reread);
  useEffect(() => (enabled ? followLostAnswers(() => onLost()) : undefined), [enabled]);
}
