import type { SyntheticEvent } from "react";

/** Only one thing is heard at a time in a conversation. GIFs, which are films without a sound, go on. */
export function playAlone({ currentTarget: player }: SyntheticEvent<HTMLMediaElement>): void {
  const conversation = player.closest('[role="dialog"], #messagesList');
  for (const other of conversation?.querySelectorAll<HTMLMediaElement>("audio, video:not([loop])") ?? []) {
    if (other !== player) other.pause();
  }
}
