import { type PrivateRoute, patternOf } from "./route";
import { administrationRoutes } from "./screens/administration";
import { analyticsRoutes } from "./screens/analytics";
import { attendanceRoutes } from "./screens/attendance";
import { automationRoutes } from "./screens/automation";
import { campaignsRoutes } from "./screens/campaigns";
import { channelsRoutes } from "./screens/channels";
import { ispRoutes } from "./screens/isp";
import { platformRoutes } from "./screens/platform";
import { shellRoutes } from "./screens/shell";
import { telephonyRoutes } from "./screens/telephony";

/** Every address behind the sign-in. Patterns that share a screen keep it mounted between them. */
export const privateRoutes: PrivateRoute[] = [
  ...administrationRoutes,
  ...analyticsRoutes,
  ...attendanceRoutes,
  ...automationRoutes,
  ...campaignsRoutes,
  ...channelsRoutes,
  ...ispRoutes,
  ...platformRoutes,
  ...shellRoutes,
  ...telephonyRoutes,
].map(patternOf);
