import type { postFiles } from "../messages/messageService";
import type { Composer } from "./composer";

type Options = Required<NonNullable<Parameters<typeof postFiles>[2]>>;

/** Runs the sending of a file, which shows how far it is and can be stopped. */
export async function upload(
  composer: Composer,
  file: File,
  work: (options: Options) => Promise<unknown>,
): Promise<void> {
  const control = new AbortController();
  composer.setState({ upload: { file, control } });
  try {
    await work({
      signal: control.signal,
      onProgress: (uploadProgress) => composer.setState({ uploadProgress }),
    });
  } finally {
    composer.setState({ upload: null, uploadProgress: 0 });
  }
}
