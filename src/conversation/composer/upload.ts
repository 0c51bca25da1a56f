import { createUnanswered } from "../../core/data/unanswered";
import type { postFiles } from "../messages/messageService";
import { type Composer, isUnsentRecording } from "./composer";

/** Files whose sending got no answer, or what stands for them. Texts are looked for in the conversation instead. */
export const unanswered = createUnanswered<File | string>();

const nameOf = (thing: File | string): string | undefined => {
  if (typeof thing === "string") return undefined;
  return isUnsentRecording(thing) ? "Gravação" : `“${thing.name}”`;
};

/** Sends something that may be chosen again, such as a sticker. What may have arrived asks before. */
export async function sendOnce(
  thing: File | string,
  work: () => Promise<unknown>,
  name = nameOf(thing),
): Promise<void> {
  if (!(await unanswered.mayDo(thing, undefined, name))) {
    throw new DOMException("Not sent again", "AbortError");
  }
  try {
    await work();
  } catch (failure) {
    unanswered.note(thing, failure);
    throw failure;
  }
}

type Options = Required<NonNullable<Parameters<typeof postFiles>[2]>>;

/** The same for a file that waits in the composer, which shows how far it is and can stop it. */
export const upload = (
  composer: Composer,
  file: File,
  work: (options: Options) => Promise<unknown>,
): Promise<void> =>
  sendOnce(file, async () => {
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
  });
