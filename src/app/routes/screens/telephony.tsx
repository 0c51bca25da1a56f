/*
 * Lists the telephony routes: one page with an optional section, and a literal address that points
 * at the section "chamadas".
 */
import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const TelephonyPage = lazyScreen(() => import("../../../telephony/area/TelephonyPage"));

export const telephonyRoutes: PrivateRoute[] = [
  { path: paths.telephony(":secao?"), screen: <TelephonyPage /> },
  { path: "/atendimento/pabx", to: paths.telephony("chamadas") },
];
