import { useEffect, useRef } from "react";
import { createPortal } from "react-dom";
// biome-ignore lint/style/noRestrictedImports: stands beside the one door to the library
import { ToastContainer, toast } from "react-toastify";
import styles from "./Toasts.module.css";

/** Half of what a toast takes of the window's width. */
const half = 160;

/**
 * Where what must stay in sight ends: a conversation's header, on a phone a dialog's head and a ringing call. Such
 * elements carry `data-toasts-below`. What a dialog hides needn't be seen.
 */
function endOfMarked(): number | undefined {
  const middle = window.innerWidth / 2;
  const ends = [...document.querySelectorAll("[data-toasts-below]")]
    .filter((marked) => !marked.closest("[aria-hidden=true], [inert]"))
    .map((marked) => marked.getBoundingClientRect())
    .filter(({ left, right, height }) => height > 0 && left < middle + half && right > middle - half)
    .map(({ bottom }) => bottom);
  return ends.length > 0 ? Math.max(...ends) : undefined;
}

function findPlace(toasts: HTMLElement) {
  const end = endOfMarked();
  if (end === undefined) toasts.style.removeProperty("--toastify-toast-top");
  else toasts.style.setProperty("--toastify-toast-top", `${Math.round(end) + 8}px`);
}

/**
 * Where toasts appear: in the middle, where they cover neither the menu nor the app bar's buttons, and below what is
 * marked. They move when a dialog or a call comes while they are there.
 */
export function Toasts({ low }: { low: boolean }) {
  const area = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const toasts = area.current;
    if (!toasts) return;
    const place = () => findPlace(toasts);
    const observer = new MutationObserver(() => {
      // Dialogs hide the page from screen readers. What a toast tells is for everybody, whatever is open.
      toasts.removeAttribute("aria-hidden");
      place();
    });
    observer.observe(document.body, { childList: true });
    observer.observe(toasts, { attributeFilter: ["aria-hidden"] });
    const unsubscribe = toast.onChange(({ status }) => {
      // What led to the toast may change the screen first.
      if (status === "added") requestAnimationFrame(place);
    });
    return () => {
      observer.disconnect();
      unsubscribe();
    };
  }, []);
  return createPortal(
    <div ref={area} className={styles.toasts} data-low={low}>
      <ToastContainer autoClose={3000} position="top-center" />
    </div>,
    document.body,
  );
}
