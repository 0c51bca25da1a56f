/*
 * Renders the visible dashboard sections from one loaded result. The caller decides visibility
 * through isVisible, dashboardSections gives the order, and the table of functions below supplies
 * the content for each key. Every block sits in its own grid cell and its own boundary, with most
 * of them receiving just the part of the data they show.
 */
import type { ReactNode } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { AiHuman } from "./blocks/AiHuman";
import { AttendantsPeriod } from "./blocks/AttendantsPeriod";
import { AttendantsReport } from "./blocks/AttendantsReport";
import { CompaniesReport } from "./blocks/CompaniesReport";
import { KpiCards } from "./blocks/KpiCards";
import { MainChart } from "./blocks/MainChart";
import { OperationalSummary } from "./blocks/OperationalSummary";
import { Productivity } from "./blocks/Productivity";
import { QueueSatisfaction } from "./blocks/QueueSatisfaction";
import { QueueVolume } from "./blocks/QueueVolume";
import { ServiceIndicators } from "./blocks/ServiceIndicators";
import { SideMetrics } from "./blocks/SideMetrics";
import { StatusStrip } from "./blocks/StatusStrip";
import styles from "./dashboard.module.css";
import { type DashboardSection, dashboardSections } from "./dashboardSections";
import type { LoadedDashboard } from "./useDashboardData";

/**
 * Whatever is left after taking out the two callbacks is the loaded result, which is why it can be
 * passed on whole.
 */
interface Props extends LoadedDashboard {
  isVisible: (key: DashboardSection) => boolean;
  onSatisfaction: () => void;
}

/** Every block that is shown, on a grid of twelve columns. */
export function DashboardBlocks({ isVisible, onSatisfaction, ...loaded }: Props) {
  const { data } = loaded;
  // The Record type demands an entry for each section, so a new key without a block fails the type
  // check. The entries are functions, so a hidden section's element is never created.
  const blocks: Record<DashboardSection, () => ReactNode> = {
    kpis: () => <KpiCards kpis={data.kpis} onSatisfaction={onSatisfaction} />,
    serviceIndicators: () => <ServiceIndicators data={data} />,
    mainChart: () => <MainChart data={data} />,
    sideMetrics: () => <SideMetrics kpis={data.kpis} />,
    aiHuman: () => <AiHuman attendance={data.aiAttendance} />,
    productivity: () => <Productivity attendance={data.aiAttendance} />,
    queueVolume: () => <QueueVolume queues={data.queues} />,
    attendantsPeriod: () => <AttendantsPeriod attendants={data.attendants} />,
    // This block and the status strip take the entire loaded result, not just its data.
    operationalSummary: () => <OperationalSummary {...loaded} />,
    statusStrip: () => <StatusStrip {...loaded} />,
    attendantsReport: () => <AttendantsReport attendants={data.attendants} />,
    queueSatisfaction: () => <QueueSatisfaction queues={data.queues} />,
    companiesReport: () => <CompaniesReport data={data} />,
  };
  // These two share a row, and one of them alone has it all.
  const shared = isVisible("mainChart") && isVisible("sideMetrics");
  // The order of the cells follows dashboardSections, not the table above. With the main chart
  // visible and the side metrics hidden, shared is false. The key also picks the cell's CSS class,
  // so its name has to match in the stylesheet.
  return (
    <div className={styles.grid} data-shared={shared}>
      {dashboardSections
        .filter(({ key }) => isVisible(key))
        .map(({ key }) => (
          <div key={key} className={styles[key]}>
            <RowBoundary record={data}>{() => blocks[key]()}</RowBoundary>
          </div>
        ))}
    </div>
  );
}
