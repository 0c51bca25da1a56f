import { useEffect, useState } from "react";
import { useAttendanceInterface } from "../attendance/interface/AttendanceInterfaceContext";
import { defaultAttendanceInterfaceState } from "../attendance/interface/attendanceInterface";
import { Title } from "../core/kit/page/Title";
import { lazyPanel } from "../core/kit/show/lazyPanel";
import { lookOf, looks } from "./looks";
import { useUsableWidth } from "./usableWidth";

/** Each agent works in one look. */
const AttendanceShell = lazyPanel(looks.classic, null);
const VeloraLayoutPage = lazyPanel(looks.velora, null);
const WhatsappLayoutPage = lazyPanel(looks.whatsapp, null);

/** On a slow line the usual layout is better than an empty window. */
const patience = 1000;

/**
 * Where none is remembered, waits for the saved layout before anything is drawn, so that no screen is built to be
 * replaced at once.
 */
function useLayoutKnown(): boolean {
  const { loading, state } = useAttendanceInterface();
  const unread = loading && state === defaultAttendanceInterfaceState;
  const [known, setKnown] = useState(!unread);
  if (!unread && !known) setKnown(true);
  useEffect(() => {
    const timer = setTimeout(() => setKnown(true), patience);
    return () => clearTimeout(timer);
  }, []);
  return known;
}

/** The attendance as it fits the agent's layout and the width of the screen. */
export default function AttendanceRoute() {
  const { effectiveLayout } = useAttendanceInterface().state;
  const look = lookOf(effectiveLayout, useUsableWidth());
  if (!useLayoutKnown()) return null;
  if (look === "classic") return <AttendanceShell />;
  return (
    <>
      <Title unseen>Conversas</Title>
      {look === "whatsapp" ? <WhatsappLayoutPage /> : <VeloraLayoutPage />}
    </>
  );
}
