import styles from "./showMessage.module.css";

const mark = styles.marked ?? "";
let marked: Element | null = null;
let timer = 0;

/**
 * Brings a message into view and marks it for a moment, alone; without one nothing stays marked. False for one that
 * isn't drawn.
 */
export function showMessage(message: { id: number | string } | undefined): boolean {
  clearTimeout(timer);
  marked?.classList.remove(mark);
  marked = message ? document.getElementById(`message-${message.id}`) : null;
  if (!marked) return false;
  marked.scrollIntoView({ behavior: "smooth", block: "center" });
  marked.classList.add(mark);
  timer = window.setTimeout(() => showMessage(undefined), 3000);
  return true;
}
