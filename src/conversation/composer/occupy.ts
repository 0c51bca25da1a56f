import { type Sender, tellFailure } from "./sender";
import { textsSent } from "./sendText";

/**
 * Runs one thing at a time in a conversation, after the texts that were sent before it; a second press meanwhile
 * does nothing. Answers whether the work was done.
 */
export async function occupy(sender: Sender, work: () => Promise<void>): Promise<boolean> {
  const { composer } = sender;
  if (composer.getState().loading) return false;
  composer.setState({ loading: true });
  try {
    await textsSent(composer);
    await work();
    return true;
  } catch (failure) {
    tellFailure(sender, failure);
    return false;
  } finally {
    composer.setState({ loading: false, upload: null, uploadProgress: 0 });
  }
}
