import { readsWhite, safeColor } from "../../core/theme/chosenColor";

interface WidgetColors {
  ground: string;
  text: string;
  /** Lies on the ground below the words of a button, and takes them no contrast. */
  shade: string;
}

/** A widget's main colour and what is written on it: white, as long as that can be read. */
export function widgetColors(primaryColor: string | null | undefined): WidgetColors {
  const ground = safeColor(primaryColor) ?? "#159be8";
  return readsWhite(ground)
    ? { ground, text: "#ffffff", shade: "rgb(0 0 0 / 22%)" }
    : { ground, text: "#17212b", shade: "rgb(255 255 255 / 45%)" };
}
