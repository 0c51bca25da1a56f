/*
 * Shows the health of the telephone engine as a banner with its overall state and facts, followed
 * by a card for each component. One reading feeds both: the banner condenses the components into a
 * single status, while the cards show them one by one through the same componentLook. The refresh
 * button repeats that reading, and a failed one changes the banner's status without emptying the
 * cards of data still held.
 */
import TrunkIcon from "@mui/icons-material/DeviceHubOutlined";
import CoreIcon from "@mui/icons-material/DnsOutlined";
import HealthIcon from "@mui/icons-material/MonitorHeartOutlined";
import ProtocolIcon from "@mui/icons-material/SettingsEthernet";
import HardwareIcon from "@mui/icons-material/SimCardOutlined";
import type { ReactNode } from "react";
import { useLoad } from "../../core/data/useLoad";
import { known } from "../../core/format/known";
import { FactList } from "../../core/kit/show/FactList";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { RefreshButton } from "../area/RefreshButton";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import styles from "./engine.module.css";
import {
  componentLook,
  type EngineComponent,
  engineHost,
  engineStatusText,
  engineWebSocket,
  readTelephonyHealth,
} from "./engineHealth";

/**
 * Partial, because the category comes from the back end as free text and may have no icon here.
 */
const icons: Partial<Record<string, ReactNode>> = {
  core: <CoreIcon />,
  protocol: <ProtocolIcon />,
  hardware: <HardwareIcon />,
  trunk: <TrunkIcon />,
};

/**
 * One component's card. A status that is missing or unknown gets the offline look, so a new word
 * from the back end shows as down until componentLook learns it.
 */
function ComponentCard({ component: { name, status, category, details } }: { component: EngineComponent }) {
  // What is left after taking out the text is the background and the color, which go straight into
  // the chip's style. Another field added to the looks would end up there too.
  const { text, ...look } = componentLook(status);
  // A missing category looks up "", which finds nothing, and the card is then drawn without an
  // icon.
  const icon = icons[category ?? ""];
  return (
    <article className={styles.component}>
      {icon && <span className={styles.icon}>{icon}</span>}
      <strong>{name}</strong>
      <span className={styles.chip} style={look}>
        {text}
      </span>
      {details && <small>{details}</small>}
    </article>
  );
}

/** The engine behind the company's telephones, part by part. */
export function EngineHealthSection() {
  const loaded = useLoad("health", readTelephonyHealth, { report: false });
  const { data, error, loading, reload } = loaded;
  // The placeholder stands in just while there is nothing to show. On a later reload the old data
  // stays on screen and the button alone tells that it is loading.
  if (!data && loading) return <SectionLoading />;
  // After a failed first reading data is undefined; the empty object lets the rest draw without a
  // check at every step.
  const { engine, services } = data ?? {};
  // Names serve as React keys further down, so two components must not share one.
  const components = services ?? [];
  // With an error the status text is given an empty list and reads "Sem leitura do motor.", even
  // if older components are still listed. Otherwise the worst one decides: two "online" and one
  // "warning" give "🟡 Atenção". The host name and the RTP range fall back to their defaults only
  // once an answer has come; before that, known gets undefined.
  return (
    <>
      <SectionHeader
        title="Saúde do Motor de Telefonia Nativo"
        subtitle="Monitoramento em tempo real do Asterisk 22 LTS, protocolos PJSIP/WebRTC e hardware GSM"
        right={
          <RefreshButton variant="outlined" startIcon={<HealthIcon />} loading={loading} onClick={reload}>
            Atualizar Diagnóstico
          </RefreshButton>
        }
      />
      <LoadNotice of={loaded} />
      <section className={styles.banner} aria-label="Motor de telefonia">
        <header>
          <HealthIcon />
          <div>
            <h3>{engine?.name || "Velora Telephony Core (Asterisk 22 LTS Nativo)"}</h3>
            <p>
              Status: {engineStatusText(error === undefined ? components : [])} • Modo: PABX Nativo Isolado •
              Stack Docker Local
            </p>
          </div>
          <div className={styles.chips}>
            {["Asterisk 22 LTS", "PJSIP Nativo", "WebRTC / WSS", "GSM Direct"].map((name) => (
              <span key={name}>{name}</span>
            ))}
          </div>
        </header>
        <FactList
          facts={[
            ["Hostname Interno", known(data && (engine?.internalHostname || engineHost))],
            ["Porta SIP / TLS", "5060 UDP / 5061 TLS"],
            ["WebSocket WebRTC", engineWebSocket],
            ["Faixa de Áudio RTP", known(data && (engine?.rtpPortRange || "10000-20000 UDP"))],
          ]}
        />
      </section>
      <h3 className={styles.title}>Componentes do PABX Nativo</h3>
      <div className={styles.components}>
        {components.map((component) => (
          <RowBoundary key={component.name} record={component}>
            <ComponentCard component={component} />
          </RowBoundary>
        ))}
      </div>
    </>
  );
}
