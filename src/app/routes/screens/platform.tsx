import { lazyScreen } from "../lazyScreen";
import { OnlyDigits } from "../OnlyDigits";
import type { PrivateRoute } from "../route";

const CustomersPage = lazyScreen(() => import("../../../platform/customers/CustomersPage"));
const CustomerRegisterPage = lazyScreen(() => import("../../../platform/customers/CustomerRegisterPage"));
const CustomerOverviewPage = lazyScreen(() => import("../../../platform/customers/CustomerOverviewPage"));
const PlatformUpdatesPage = lazyScreen(() => import("../../../platform/updates/PlatformUpdatesPage"));
const VoipDnsPage = lazyScreen(() => import("../../../platform/voipDns/VoipDnsPage"));
const PlatformHealthPage = lazyScreen(() => import("../../../platform/health/PlatformHealthPage"));
const PlatformCapacityPage = lazyScreen(() => import("../../../platform/capacity/PlatformCapacityPage"));
const PlatformAuditPage = lazyScreen(() => import("../../../platform/audit/PlatformAuditPage"));
const FeatureSuggestionsPage = lazyScreen(
  () => import("../../../platform/suggestions/FeatureSuggestionsPage"),
);
const BackupsPage = lazyScreen(() => import("../../../platform/backups/BackupsPage"));

export const platformRoutes: PrivateRoute[] = [
  { path: "/clientes", screen: <CustomersPage /> },
  { path: "/clientes/cadastro", screen: <CustomerRegisterPage /> },
  {
    path: "/clientes/:id",
    screen: (
      <OnlyDigits param="id">
        <CustomerOverviewPage />
      </OnlyDigits>
    ),
  },
  { path: "/platform-updates", screen: <PlatformUpdatesPage /> },
  { path: "/platform-voip-dns", screen: <VoipDnsPage /> },
  { path: "/platform-health", screen: <PlatformHealthPage /> },
  { path: "/platform-capacity", screen: <PlatformCapacityPage /> },
  { path: "/platform-audit", screen: <PlatformAuditPage /> },
  { path: "/platform-suggestions", screen: <FeatureSuggestionsPage /> },
  { path: "/backups", screen: <BackupsPage /> },
];
