/*
 * Defers loading the user dialog's code through a dynamic import inside lazyDialog.
 */
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";

export const UserModal = lazyDialog(() => import("./UserModal").then((module) => module.UserModal));
