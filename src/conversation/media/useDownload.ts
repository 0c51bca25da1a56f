import { useState } from "react";
import { mediaUrl } from "../../core/http/addresses";
import { toastError } from "../../core/http/toastError";
import { saveMedia } from "./files";

/** Saves a message's file. The control stays busy a moment longer, so that a double press saves it once. */
export function useDownload(file: string | null | undefined, name: string) {
  const [downloading, setDownloading] = useState(false);
  const download = async () => {
    const address = mediaUrl(file);
    if (!address || downloading) return;
    setDownloading(true);
    try {
      await saveMedia(address, name);
    } catch (failure) {
      console.error("Erro ao baixar arquivo:", failure);
      toastError(failure);
    }
    setTimeout(() => setDownloading(false), 500);
  };
  return { downloading, download };
}
