/*
 * Turns a file's address into a download function and a flag that is true while it is being saved;
 * without an address, download does nothing.
 */
import { useSave } from "../../core/data/useSave";
import { mediaUrl } from "../../core/http/addresses";
import { saveMedia } from "./files";

/** Saves a message's file. */
export function useDownload(file: string | null | undefined, name: string) {
  const { saving, run } = useSave();
  const address = mediaUrl(file);
  const download = () => {
    if (address) void run(() => saveMedia(address, name), { action: "download" });
  };
  return { downloading: saving, download };
}
