import { onePress } from "../../core/browser/onePress";
import { type Sender, tellFailure } from "./sender";

/**
 * Sends one thing at a time; a second press meanwhile does nothing. Ready messages don't wait for a file that is on
 * its way. Answers whether the work was done.
 */
export async function occupy(
  sender: Sender,
  work: () => Promise<void>,
  busy: "loading" | "replying" = "loading",
): Promise<boolean> {
  const { composer } = sender;
  if (composer.getState()[busy]) return false;
  onePress();
  composer.setState({ [busy]: true });
  try {
    await work();
    return true;
  } catch (failure) {
    tellFailure(sender, failure);
    return false;
  } finally {
    composer.setState({ [busy]: false });
  }
}
