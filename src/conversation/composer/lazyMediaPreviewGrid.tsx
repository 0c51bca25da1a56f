import { lazyPanel } from "../../core/kit/show/lazyPanel";

/** Most messages have no files. */
export const MediaPreviewGrid = lazyPanel(
  () => import("./MediaPreviewGrid").then((module) => module.MediaPreviewGrid),
  null,
);
