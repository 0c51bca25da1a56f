import { type DragEvent, useState } from "react";
import { holdsFiles } from "../../core/browser/strayFiles";

/** Lets files be dropped on an element, for as long as `allowed`. */
export function useFileDrop(allowed: boolean, onFiles: (files: File[]) => void) {
  const [isDragOver, setDragOver] = useState(false);

  const onDragOver = (event: DragEvent) => {
    if (!allowed || !holdsFiles(event)) return;
    event.preventDefault();
    setDragOver(true);
  };
  const onDragLeave = ({ currentTarget, relatedTarget }: DragEvent) => {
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
