export const holdsFiles = ({ dataTransfer }: { dataTransfer: DataTransfer | null }) =>
  dataTransfer?.types.includes("Files") ?? false;

const isFileField = (target: EventTarget | null) =>
  target instanceof HTMLInputElement && target.type === "file";

function ignoreStrayFile(event: DragEvent): void {
  if (event.defaultPrevented || !holdsFiles(event) || isFileField(event.target)) return;
  event.preventDefault();
  if (event.dataTransfer) event.dataTransfer.dropEffect = "none";
}

/** A file that is dropped where nothing takes it would open in place of the whole application. */
export function ignoreStrayFiles(): void {
  window.addEventListener("dragover", ignoreStrayFile);
  window.addEventListener("drop", ignoreStrayFile);
}
