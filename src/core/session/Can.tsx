/*
 * Draws `yes` or `no` by what `can` answers; the one not chosen is never called.
 */
import type { ReactNode } from "react";
import { can, type RoleAction } from "./roles";

interface Props {
  role: string | undefined;
  perform: RoleAction;
  data?: unknown;
  yes?: () => ReactNode;
  no?: () => ReactNode;
}

const nothing = () => null;

export function Can({ role, perform, data, yes = nothing, no = nothing }: Props) {
  return can(role, perform, data) ? yes() : no();
}
