// biome-ignore lint/style/noRestrictedImports: stands beside the one door to the library
import { ToastContainer } from "react-toastify";

/** Where toasts appear: in the middle, where they cover neither the menu nor the app bar's buttons. */
export function Toasts() {
  return <ToastContainer autoClose={3000} position="top-center" />;
}
