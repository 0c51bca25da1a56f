import styles from "./showMessage.module.css";

const mark = styles.marked ?? "";

/** Brings a message into view and marks it for a moment. False for one that isn't drawn. */
export function showMessage({ id }: { id: number | string }): boolean {
  const element = document.getElementById(`message-${id}`);
  if (!element) return false;
  element.scrollIntoView({ behavior: "smooth", block: "center" });
  element.classList.add(mark);
  setTimeout(() => element.classList.remove(mark), 3000);
  return true;
}
