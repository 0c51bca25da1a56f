/*
 * Loads the dialog's code by dynamic import, under the same name.
 */
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";

export const NewTicketModal = lazyDialog(() =>
  import("./NewTicketModal").then((module) => module.NewTicketModal),
);
