import { useEffect, useState } from "react";
import { useAttendanceInterface } from "../attendance/interface/AttendanceInterfaceContext";
import { Title } from "../core/kit/page/Title";
import { lazyPanel } from "../core/kit/show/lazyPanel";
import { isPhoneWide, useUsableWidth } from "./usableWidth";

/** Each agent works in one look. */
const AttendanceShell = lazyPanel(
  () => import("../attendance/shell/AttendanceShell").then((module) => module.AttendanceShell),
  null,
);
const VeloraLayoutPage = lazyPanel(
  () => import("./velora/VeloraLayoutPage").then((module) => module.VeloraLayoutPage),
  null,
);
const WhatsappLayoutPage = lazyPanel(
  () => import("./whatsapp/WhatsappLayoutPage").then((module) => module.WhatsappLayoutPage),
  null,
);

/** On a slow line the usual layout is better than an empty window. */
const patience = 1000;

/** Waits for the saved layout before anything is drawn, so that no screen is built to be replaced at once. */
function useLayoutKnown(): boolean {
  const { loading } = useAttendanceInterface();
  const [known, setKnown] = useState(!loading);
  if (!loading && !known) setKnown(true);
  useEffect(() => {
    const timer = setTimeout(() => setKnown(true), patience);
    return () => clearTimeout(timer);
  }, []);
  return known;
}

/** The attendance as it fits the agent's layout and the width of the screen. */
export default function AttendanceRoute() {
  const { effectiveLayout } = useAttendanceInterface().state;
  const width = useUsableWidth();
  if (!useLayoutKnown()) return null;
  const messenger = effectiveLayout === "whatsapp";
  if (!messenger && effectiveLayout !== "velora" && !isPhoneWide(width)) return <AttendanceShell />;
  return (
    <>
      <Title unseen>Conversas</Title>
      {messenger ? <WhatsappLayoutPage /> : <VeloraLayoutPage />}
    </>
  );
}
