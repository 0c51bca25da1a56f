/*
 * Offers the transfer dialog through a dynamic import, wrapped by lazyDialog.
 */
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";

export const TransferTicketModal = lazyDialog(() =>
  import("./TransferTicketModal").then((module) => module.TransferTicketModal),
);
