const mark = "highlighted-message";

/** Brings a message into view and marks it for a moment. One that isn't drawn is passed over. */
export function showMessage({ id }: { id: number | string }): void {
  const element = document.getElementById(`message-${id}`);
  if (!element) return;
  element.scrollIntoView({ behavior: "smooth", block: "center" });
  element.classList.add(mark);
  setTimeout(() => element.classList.remove(mark), 3000);
}
