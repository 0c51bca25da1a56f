/*
 * Draws the recent campaign events as a list, each with a coloured icon, its text and how long ago
 * it happened. CampaignActivityFeed decides between placeholder, empty text and list, and hands
 * each record to Activity, which takes its look from a table by event type. A RowBoundary around
 * each entry has its own list item as frame, so that what stands in for an entry still fits inside
 * the ordered list.
 */
import type { SvgIconComponent } from "@mui/icons-material";
import ClockIcon from "@mui/icons-material/AccessTimeOutlined";
import CompletedIcon from "@mui/icons-material/CheckCircleOutlined";
import DraftIcon from "@mui/icons-material/EditNoteOutlined";
import FailedIcon from "@mui/icons-material/ErrorOutlineOutlined";
import ListIcon from "@mui/icons-material/GroupsOutlined";
import PauseIcon from "@mui/icons-material/PauseOutlined";
import SentIcon from "@mui/icons-material/SendOutlined";
import { relativeTime } from "../../core/format/dates";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { type Tone, toneColors } from "../../core/kit/show/toneColors";
import type { CampaignActivity, CampaignActivityType } from "../campaign";
import styles from "./panels.module.css";

/**
 * Being a Record over the event types, it stops compiling when a type is added without a look.
 * Starting and resuming share one look, as do cancelling and deleting.
 */
const looks: Record<CampaignActivityType, { tone: Tone; icon: SvgIconComponent }> = {
  started: { tone: "primary", icon: SentIcon },
  completed: { tone: "success", icon: CompletedIcon },
  scheduled: { tone: "info", icon: ClockIcon },
  list_created: { tone: "info", icon: ListIcon },
  paused: { tone: "warning", icon: PauseIcon },
  resumed: { tone: "primary", icon: SentIcon },
  cancelled: { tone: "danger", icon: FailedIcon },
  deleted: { tone: "danger", icon: FailedIcon },
};

function Activity({ type, title, detail, userName, createdAt }: CampaignActivity) {
  // The type comes from data, so a value that the table doesn't know can still arrive at run time.
  // The neutral fallback keeps the destructuring from failing on undefined.
  const { tone, icon: Icon } = looks[type] ?? { tone: "neutral", icon: DraftIcon };
  const { main, soft } = toneColors(tone);
  return (
    <li>
      <span className={styles.mark} style={{ color: main, background: soft }}>
        <Icon fontSize="small" />
      </span>
      <span className={styles.what}>
        <strong>{title}</strong>
        <span title={detail}>
          {detail}
          {userName && ` · ${userName}`}
        </span>
      </span>
      <time dateTime={createdAt}>{relativeTime(createdAt)}</time>
    </li>
  );
}

/** What has happened to the company's campaigns lately. */
export function CampaignActivityFeed({ items }: { items: CampaignActivity[] | undefined }) {
  // Undefined items mean that nothing has been read yet and give three skeleton rows; an empty
  // array is an answer and gives the explanatory text. Passing an empty array while loading would
  // wrongly tell people that there is no activity.
  return (
    <section className={styles.panel} aria-label="Atividade recente">
      <header>
        <h2>Atividade recente</h2>
      </header>
      {!items && <SkeletonRows rows={3} />}
      {items?.length === 0 && (
        <p className={styles.nothing}>Nada por aqui ainda. Criar, agendar e enviar campanhas aparece aqui.</p>
      )}
      {items && items.length > 0 && (
        <ol className={styles.feed}>
          {items.map((item) => (
            <RowBoundary key={item.id} record={item} frame={(text) => <li>{text}</li>}>
              <Activity {...item} />
            </RowBoundary>
          ))}
        </ol>
      )}
    </section>
  );
}
