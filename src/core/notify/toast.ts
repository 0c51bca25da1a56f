// biome-ignore lint/style/noRestrictedImports: this is the one door to the library
import { toast as library, type ToastContent, type ToastOptions } from "react-toastify";
import { straightText } from "../format/straightText";

export type { ToastOptions };

type Show = (text: ToastContent, options?: ToastOptions) => void;

const show =
  (kind: "success" | "info" | "warning" | "error"): Show =>
  (text, options) => {
    // A customer's name in it may turn the rest of the sentence around.
    library[kind](typeof text === "string" ? straightText(text) : text, options);
  };

/** A short word at the upper edge that goes by itself. Failures of the back end go through `toastError`. */
export const toast: Record<"success" | "info" | "warning" | "error", Show> = {
  success: show("success"),
  info: show("info"),
  warning: show("warning"),
  error: show("error"),
};
