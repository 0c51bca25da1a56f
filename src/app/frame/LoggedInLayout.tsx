import type { ReactNode } from "react";

export function LoggedInLayout({ children }: { children: ReactNode }) {
  return children;
}
