/*
 * Shows an integration type as an icon with its name; the type is also put in data-type, where
 * styles can reach it.
 */
import AccountTreeOutlined from "@mui/icons-material/AccountTreeOutlined";
import ForumOutlined from "@mui/icons-material/ForumOutlined";
import SmartToyOutlined from "@mui/icons-material/SmartToyOutlined";
import Webhook from "@mui/icons-material/Webhook";
import styles from "./IntegrationLogo.module.css";
import { integrationTypes, type QueueIntegrationType } from "./queueIntegration";

const icons = {
  dialogflow: ForumOutlined,
  n8n: AccountTreeOutlined,
  webhook: Webhook,
  typebot: SmartToyOutlined,
} satisfies Record<QueueIntegrationType, unknown>;

/** The sign of a type of integration, with its name where there is room. */
export function IntegrationLogo({ type }: { type: QueueIntegrationType }) {
  // The type comes from data at run time, so a value outside the union still gets a sign: the
  // Webhook icon, and its raw text as the name.
  const Icon = icons[type] ?? Webhook;
  return (
    <span className={styles.logo} data-type={type}>
      <Icon fontSize="small" aria-hidden />
      <span>{integrationTypes[type] ?? type}</span>
    </span>
  );
}
