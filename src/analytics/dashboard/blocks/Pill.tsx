import { StatusBadge } from "../../../core/kit/show/StatusBadge";

/** Says that something went well. */
export function Pill({ children }: { children: string }) {
  return <StatusBadge tone="success">● {children}</StatusBadge>;
}
