import { useEffect } from "react";
import { useStore } from "zustand";
import { useAttendanceInterface } from "../../attendance/interface/AttendanceInterfaceContext";
import type { Ticket } from "../../attendance/tickets/ticket";
import { type Composer, type ComposerState, showComposer } from "./composer";
import { cutRecording } from "./recording";
import { resumeSent } from "./resumeSent";

/** What a composer holds, for the component that shows it; whatever it looks like, leaving it means the same. */
export function useComposer(composer: Composer, ticketStatus: Ticket["status"]): ComposerState {
  const state = useStore(composer);
  const { setLayoutSwitchBlocked } = useAttendanceInterface();
  useEffect(() => showComposer(composer), [composer]);
  useEffect(() => resumeSent(composer), [composer]);
  // A recording ends with the conversation.
  useEffect(() => () => void cutRecording(composer), [composer, ticketStatus]);

  const busy = state.outgoing.length > 0 || state.recording !== "off" || state.actionRunning;
  const blocked = busy || state.pendingAudioFiles.length > 0 || state.selectedMedias.length > 0;
  useEffect(() => {
    setLayoutSwitchBlocked(blocked);
    return () => setLayoutSwitchBlocked(false);
  }, [blocked, setLayoutSwitchBlocked]);
  return state;
}
