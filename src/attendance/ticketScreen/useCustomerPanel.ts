import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { useAttendanceInterface } from "../interface/AttendanceInterfaceContext";

export interface TicketPresentation {
  /** The navigation stands above the conversation, which has the whole width. */
  horizontal: boolean;
  /** The conversation comes first; details stand back. */
  focused: boolean;
}

export function useTicketPresentation(): TicketPresentation {
  const { preferences, effectiveLayout } = useAttendanceInterface().state;
  const wide = useMediaQuery("(min-width:961px)", { noSsr: true });
  const horizontal = wide && preferences.navigation !== "sidebar";
  return { horizontal, focused: horizontal || effectiveLayout === "focused" };
}

/** Whether the customer panel is open: as the agent prefers it, until it is opened or closed by hand. */
export function useCustomerPanel({ horizontal, focused }: TicketPresentation): {
  panelOpen: boolean;
  togglePanel: () => void;
} {
  const { customerPanel } = useAttendanceInterface().state.preferences;
  const compact = useMediaQuery("(max-width:1366px)", { noSsr: true });
  const roomy = useMediaQuery("(min-width:1100px)", { noSsr: true });
  const byDefault = roomy && (horizontal || !(focused && compact));
  const preferred = customerPanel === "shown" || (customerPanel === "auto" && byDefault);
  const rule = `${customerPanel} ${byDefault}`;
  const [choice, setChoice] = useState<{ rule: string; open: boolean }>();
  const panelOpen = choice?.rule === rule ? choice.open : preferred;
  return { panelOpen, togglePanel: () => setChoice({ rule, open: !panelOpen }) };
}
