import { straightText } from "../format/straightText";

/** Hands bytes to the browser as a download; the only way a file leaves the client. */
export function saveFile(bytes: Blob, name: string): void {
  const address = URL.createObjectURL(bytes);
  const link = document.createElement("a");
  link.href = address;
  link.download = straightText(name).replace(/[\\/:*?"<>|]/g, "_") || "arquivo";
  link.style.display = "none";
  document.body.append(link);
  link.click();
  link.remove();
  // The browser reads the address after the click has returned.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
