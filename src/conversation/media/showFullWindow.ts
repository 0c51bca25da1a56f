import { coverPage } from "../../core/browser/wayBack";
import styles from "./showFullWindow.module.css";

/** Shows a picture over everything else. It stays until it is clicked, also when its message leaves the page. */
export function showFullWindow(address: string, description: string): void {
  const overlay = document.createElement("dialog");
  overlay.className = styles.overlay ?? "";
  overlay.ariaLabel = description;
  const picture = document.createElement("img");
  picture.src = address;
  picture.alt = description;
  overlay.append(picture);
  overlay.addEventListener("click", () => overlay.close());
  const uncover = coverPage(() => overlay.close());
  overlay.addEventListener("close", () => {
    uncover();
    overlay.remove();
  });
  document.body.append(overlay);
  overlay.showModal();
}
