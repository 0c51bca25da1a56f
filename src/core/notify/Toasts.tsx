import { createPortal } from "react-dom";
// biome-ignore lint/style/noRestrictedImports: stands beside the one door to the library
import { ToastContainer } from "react-toastify";
import styles from "./Toasts.module.css";

/** Dialogs hide the page from screen readers. What a toast tells is for everybody, whatever is open. */
function keepHeard(place: HTMLElement | null) {
  if (!place) return;
  const observer = new MutationObserver(() => place.removeAttribute("aria-hidden"));
  observer.observe(place, { attributeFilter: ["aria-hidden"] });
  return () => observer.disconnect();
}

/** Where toasts appear: in the middle, where they cover neither the menu nor the app bar's buttons. */
export function Toasts({ low }: { low: boolean }) {
  return createPortal(
    <div ref={keepHeard} className={styles.toasts} data-low={low}>
      <ToastContainer autoClose={3000} position="top-center" />
    </div>,
    document.body,
  );
}
