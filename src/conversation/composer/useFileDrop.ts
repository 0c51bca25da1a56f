/*
 * Tracks files dragged over an element and hands over those dropped on it. React's handlers on the
 * element run before the listeners on the window, so a drag or drop that the element has accepted
 * arrives there with its default already prevented and is left alone. Other drags that carry files
 * are refused there.
 */
import { type DragEvent, useEffect, useState } from "react";

const holdsFiles = ({ dataTransfer }: { dataTransfer: DataTransfer | null }) =>
  dataTransfer?.types.includes("Files") ?? false;

/** A file that misses the composer would open in place of the whole application. */
function ignoreStrayFile(event: globalThis.DragEvent): void {
  if (event.defaultPrevented || !holdsFiles(event)) return;
  event.preventDefault();
  if (event.dataTransfer) event.dataTransfer.dropEffect = "none";
}

/** Lets files be dropped on an element, for as long as `allowed`. */
export function useFileDrop(allowed: boolean, onFiles: (files: File[]) => void) {
  const [isDragOver, setDragOver] = useState(false);
  useEffect(() => {
    window.addEventListener("dragover", ignoreStrayFile);
    window.addEventListener("drop", ignoreStrayFile);
    return () => {
      window.removeEventListener("dragover", ignoreStrayFile);
      window.removeEventListener("drop", ignoreStrayFile);
    };
  }, []);

  const onDragOver = (event: DragEvent) => {
    if (!allowed || !holdsFiles(event)) return;
    event.preventDefault();
    setDragOver(true);
  };
  const onDragLeave = ({ currentTarget, relatedTarget }: DragEvent) => {
    // Moving onto a child also fires dragleave, so the highlight goes out only when the pointer
    // enters something outside, or nothing (null) on leaving the window.
    if (!currentTarget.contains(relatedTarget as Node | null)) setDragOver(false);
  };
  const onDrop = (event: DragEvent) => {
    setDragOver(false);
    if (!holdsFiles(event)) return;
    event.preventDefault();
    const files = [...event.dataTransfer.files];
    if (allowed && files.length) onFiles(files);
  };
  return { isDragOver: isDragOver && allowed, dropZone: { onDragOver, onDragLeave, onDrop } };
}
