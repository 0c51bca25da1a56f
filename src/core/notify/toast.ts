// biome-ignore lint/style/noRestrictedImports: this is the one door to the library
import { toast as library, type ToastContent, type ToastOptions } from "react-toastify";

export type { ToastOptions };

type Show = (text: ToastContent, options?: ToastOptions) => void;

/** A short word at the upper edge that goes by itself. Failures of the back end go through `toastError`. */
export const toast: Record<"success" | "info" | "warning" | "error", Show> = {
  success: (text, options) => void library.success(text, options),
  info: (text, options) => void library.info(text, options),
  warning: (text, options) => void library.warning(text, options),
  error: (text, options) => void library.error(text, options),
};
