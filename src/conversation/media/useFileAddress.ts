import { useEffect, useEffectEvent, useState } from "react";
import { shownBytes } from "./files";

interface File {
  key: string;
  address: string;
  failed: boolean;
}

/**
 * Loads the file that `key` stands for and gives it an address within the page, until the key changes or the
 * component goes away. An empty key loads nothing.
 */
export function useFileAddress(key: string, load: (signal: AbortSignal) => Promise<Blob>) {
  const [file, setFile] = useState<File>({ key: "", address: "", failed: false });
  const read = useEffectEvent(load);

  useEffect(() => {
    if (!key) return;
    const request = new AbortController();
    let address = "";
    read(request.signal).then(
      (bytes) => {
        if (request.signal.aborted) return;
        address = URL.createObjectURL(shownBytes(bytes));
        setFile({ key, address, failed: false });
      },
      () => {
        if (!request.signal.aborted) setFile({ key, address: "", failed: true });
      },
    );
    return () => {
      request.abort();
      if (address) URL.revokeObjectURL(address);
    };
  }, [key]);

  const held = file.key === key;
  return { address: held ? file.address : "", failed: held && file.failed, loading: !held || !key };
}
