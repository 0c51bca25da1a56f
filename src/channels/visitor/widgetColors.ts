import { readsWhite, safeColor } from "../../core/theme/chosenColor";

/** A widget's main colour and what is written on it: white, as long as that can be read. */
export function widgetColors(primaryColor: string | null | undefined): { ground: string; text: string } {
  const ground = safeColor(primaryColor) ?? "#159be8";
  return { ground, text: readsWhite(ground) ? "#ffffff" : "#17212b" };
}
