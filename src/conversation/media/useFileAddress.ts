import { useObjectUrl } from "../../core/browser/useObjectUrl";
import type { Reload } from "../../core/data/reload";
import { useLoad } from "../../core/data/useLoad";
import { shownBytes } from "./files";

interface FileAddress {
  address: string;
  failed: boolean;
  loading: boolean;
  reload: Reload;
}

/**
 * Loads the file that `key` stands for and gives it an address within the page, until the key changes or the
 * component goes away. An empty key loads nothing.
 */
export function useFileAddress(key: string, load: (signal: AbortSignal) => Promise<Blob>): FileAddress {
  const file = useLoad(key || null, async (signal) => shownBytes(await load(signal)), {
    report: false,
    reread: false,
  });
  const address = useObjectUrl(file.data) ?? "";
  const failed = file.error !== undefined && !file.loading;
  return { address, failed, loading: !address && !failed, reload: file.reload };
}
