/*
 * Calls one of two functions by the user's `super` flag; the other's content is never built.
 */
import type { ReactNode } from "react";

interface Props {
  user?: { super?: boolean };
  yes?: () => ReactNode;
  no?: () => ReactNode;
}

const nothing = () => null;

export function SuperOnly({ user, yes = nothing, no = nothing }: Props) {
  return user?.super ? yes() : no();
}
