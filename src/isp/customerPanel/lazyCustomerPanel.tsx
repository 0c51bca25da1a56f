import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";

/** A conversation doesn't wait for what stands beside it. */
export const CustomerPanel = lazyPanel(
  () => import("./CustomerPanel").then((module) => module.CustomerPanel),
  <SkeletonRows />,
);
