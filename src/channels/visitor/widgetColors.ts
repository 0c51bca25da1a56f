import { contrastTextColor, safeColor } from "../../core/theme/chosenColor";

const standard = "#159be8";

/** A widget's main colour and what is written on it: white on the standard one, elsewhere what can be read best. */
export function widgetColors(primaryColor: string | null | undefined): { ground: string; text: string } {
  const ground = safeColor(primaryColor) ?? standard;
  return { ground, text: ground === standard ? "#ffffff" : contrastTextColor(ground) };
}
