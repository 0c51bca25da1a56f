import type { AttendanceLayout } from "../attendance/interface/attendanceInterface";
import { isPhoneWide } from "./usableWidth";

/** Where the attendance's three looks are fetched from. */
export const looks = {
  classic: () => import("../attendance/shell/AttendanceShell").then((module) => module.AttendanceShell),
  velora: () => import("./velora/VeloraLayoutPage").then((module) => module.VeloraLayoutPage),
  whatsapp: () => import("./whatsapp/WhatsappLayoutPage").then((module) => module.WhatsappLayoutPage),
};

/** The look that an agent's layout has in a window of this width. */
export function lookOf(layout: AttendanceLayout | undefined, width: number): keyof typeof looks {
  if (layout === "whatsapp" || layout === "velora") return layout;
  return isPhoneWide(width) ? "velora" : "classic";
}
