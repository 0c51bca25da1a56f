import type { ReactNode } from "react";
import { useParams } from "react-router";
import { NotFoundPage } from "./NotFoundPage";

/** Shows its screen where a parameter of the address is a number; any other address is unknown. */
export function OnlyDigits({ param, children }: { param: string; children: ReactNode }) {
  const value = useParams()[param] ?? "";
  return /^\d+$/.test(value) ? children : <NotFoundPage />;
}
