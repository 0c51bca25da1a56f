import { createUnanswered } from "../../core/data/unanswered";
import type { postFiles } from "../messages/messageService";
import type { Composer } from "./composer";

/** Files whose sending got no answer. Texts are looked for in the conversation instead. */
export const unanswered = createUnanswered<File>();

type Options = Required<NonNullable<Parameters<typeof postFiles>[2]>>;

/** Runs the sending of a file, which shows how far it is and can be stopped. What may have arrived asks before. */
export async function upload(
  composer: Composer,
  file: File,
  work: (options: Options) => Promise<unknown>,
): Promise<void> {
  if (!(await unanswered.mayDo(file))) throw new DOMException("Not sent again", "AbortError");
  const control = new AbortController();
  composer.setState({ upload: { file, control } });
  try {
    await work({
      signal: control.signal,
      onProgress: (uploadProgress) => composer.setState({ uploadProgress }),
    });
  } catch (failure) {
    unanswered.note(file, failure);
    throw failure;
  } finally {
    composer.setState({ upload: null, uploadProgress: 0 });
  }
}
