/*
 * Lists the private routes for collections, post-service and queue integrations, pairing an
 * address from paths with a page that lazyScreen gets as a dynamic import, so that the page
 * modules are not imported statically here.
 */
import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const CollectionsPage = lazyScreen(() => import("../../../isp/collections/CollectionsPage"));
const PostServicePage = lazyScreen(() => import("../../../isp/postService/PostServicePage"));
const QueueIntegrationsPage = lazyScreen(() => import("../../../isp/integrations/QueueIntegrationsPage"));

export const ispRoutes: PrivateRoute[] = [
  { path: paths.collections, screen: <CollectionsPage /> },
  { path: paths.postService, screen: <PostServicePage /> },
  { path: paths.queueIntegration, screen: <QueueIntegrationsPage /> },
];
