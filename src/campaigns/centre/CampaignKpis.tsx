/*
 * Renders a row of five clickable figures above the campaign list. CampaignKpis formats the counts
 * and wires each card to a callback, and CampaignKpiCard does nothing but draw one of them as a
 * button. Three cards set a filter, one asks for the recent campaigns and one leads to the contact
 * lists. The cards can be clicked before the figures arrive.
 */
import ClockIcon from "@mui/icons-material/AccessTimeOutlined";
import CampaignIcon from "@mui/icons-material/CampaignOutlined";
import DraftIcon from "@mui/icons-material/EditNoteOutlined";
import ListIcon from "@mui/icons-material/GroupsOutlined";
import SentIcon from "@mui/icons-material/SendOutlined";
import type { ReactNode } from "react";
import { formatCount } from "../../core/format/numbers";
import { type Tone, toneColors } from "../../core/kit/show/toneColors";
import type { CampaignFilter, CampaignOverview } from "../campaign";
import styles from "./list.module.css";

interface CardProps {
  icon: ReactNode;
  tone: Tone;
  label: string;
  /**
   * Already formatted text rather than a number, so that a dash can stand in for a missing figure.
   */
  value: string;
  hint: string;
  onClick: () => void;
}

/** A figure that leads to what it counts. */
function CampaignKpiCard({ icon, tone, label, value, hint, onClick }: CardProps) {
  // The aria-label on the button takes the place of its content for screen readers, so they hear
  // label and value but not the hint.
  const { main, soft } = toneColors(tone);
  return (
    <button type="button" className={styles.kpi} aria-label={`${label}: ${value}`} onClick={onClick}>
      <span className={styles.kpiIcon} style={{ color: main, background: soft }}>
        {icon}
      </span>
      <span>
        <span className={styles.kpiLabel}>{label}</span>
        <strong>{value}</strong>
        <span className={styles.kpiHint}>{hint}</span>
      </span>
    </button>
  );
}

interface Props {
  /**
   * Undefined while there is no overview to show.
   */
  cards: CampaignOverview["cards"] | undefined;
  /**
   * An empty string means no filter, as the card for the total uses it.
   */
  onFilter: (filter: CampaignFilter) => void;
  onRecent: () => void;
  onOpenLists: () => void;
}

/** The company's campaigns in five figures. */
export function CampaignKpis({ cards, onFilter, onRecent, onOpenLists }: Props) {
  // Tests the whole cards object and not the single figure, so a real 0 is formatted as a number
  // and the dash is kept for figures not yet there. The two hints that contain a figure are blank
  // in that case, since "— mensagem(ns)" would tell nothing.
  const count = (name: keyof CampaignOverview["cards"]) => (cards ? formatCount(cards[name]) : "—");
  return (
    <div className={styles.kpis}>
      <CampaignKpiCard
        icon={<CampaignIcon />}
        tone="success"
        label="Total de campanhas"
        value={count("total")}
        hint="Todas as campanhas"
        onClick={() => onFilter("")}
      />
      <CampaignKpiCard
        icon={<DraftIcon />}
        tone="primary"
        label="Rascunhos"
        value={count("draft")}
        hint="Prepare e finalize depois"
        onClick={() => onFilter("draft")}
      />
      <CampaignKpiCard
        icon={<ClockIcon />}
        tone="info"
        label="Agendadas"
        value={count("scheduled")}
        hint="Programadas para envio"
        onClick={() => onFilter("scheduled")}
      />
      <CampaignKpiCard
        icon={<SentIcon />}
        tone="success"
        label="Enviadas hoje"
        value={count("sentTodayCampaigns")}
        hint={cards ? `${count("sentTodayMessages")} mensagem(ns)` : ""}
        onClick={onRecent}
      />
      <CampaignKpiCard
        icon={<ListIcon />}
        tone="info"
        label="Listas de contatos"
        value={count("lists")}
        hint={cards ? `${count("listContacts")} contatos no total` : ""}
        onClick={onOpenLists}
      />
    </div>
  );
}
