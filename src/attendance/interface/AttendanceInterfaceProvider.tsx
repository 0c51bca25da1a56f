import type { ReactNode } from "react";

export function AttendanceInterfaceProvider({ children }: { children: ReactNode }) {
  return children;
}
