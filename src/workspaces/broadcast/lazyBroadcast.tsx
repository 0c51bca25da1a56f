import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";

/** Few agents write to many customers at once. */
export const QuickBroadcastPanel = lazyPanel(
  () => import("./QuickBroadcastPanel").then((module) => module.QuickBroadcastPanel),
  <SkeletonRows />,
);
