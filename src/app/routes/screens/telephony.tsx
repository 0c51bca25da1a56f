import { paths } from "../../../core/routes/paths";
import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

export const telephonyRoutes: PrivateRoute[] = [
  { path: "/telefonia/:secao?", screen: <NotReadyPage name="Telefonia" /> },
  { path: "/atendimento/pabx", to: paths.telephony("chamadas") },
];
