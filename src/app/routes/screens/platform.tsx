/*
 * Lists the private routes for running the platform: customers, updates, health, capacity, audit,
 * suggestions and backups. The pages come through dynamic imports given to lazyScreen. The
 * customer overview is the one screen with a wrapper, OnlyDigits, which stands between the route
 * and the page and is told which parameter to look at.
 */
import { paths } from "../../../core/routes/paths";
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

/**
 * The "id" given to OnlyDigits must be the same name as in the pattern ":id", since the router
 * files the matched segment under that name. Rename one without the other and the wrapper is told
 * of a parameter that the route does not have.
 */
export const platformRoutes: PrivateRoute[] = [
  { path: paths.customers, screen: <CustomersPage /> },
  { path: paths.customerRegister, screen: <CustomerRegisterPage /> },
  {
    path: paths.customer(":id"),
    screen: (
      <OnlyDigits param="id">
        <CustomerOverviewPage />
      </OnlyDigits>
    ),
  },
  { path: paths.platformUpdates, screen: <PlatformUpdatesPage /> },
  { path: paths.platformVoipDns, screen: <VoipDnsPage /> },
  { path: paths.platformHealth, screen: <PlatformHealthPage /> },
  { path: paths.platformCapacity, screen: <PlatformCapacityPage /> },
  { path: paths.platformAudit, screen: <PlatformAuditPage /> },
  { path: paths.platformSuggestions, screen: <FeatureSuggestionsPage /> },
  { path: paths.backups, screen: <BackupsPage /> },
];
