/*
 * Draws the dashboard from one finished reading: figures on top, then late and current tasks with
 * recent activity beside the pipelines, and a guide at the end. The components written here keep
 * no state and load nothing. A click travels up as the id of a deal or pipeline through the
 * callbacks, and the page decides what opens. The lists are drawn in the order they arrive, with a
 * RowBoundary around each record.
 */
import AlarmIcon from "@mui/icons-material/AlarmOutlined";
import WonIcon from "@mui/icons-material/EmojiEventsOutlined";
import StaleIcon from "@mui/icons-material/HourglassBottomOutlined";
import PipelineIcon from "@mui/icons-material/ViewKanbanOutlined";
import Link from "@mui/material/Link";
import type { ReactNode } from "react";
import { formatDayMonthTime, formatTime, relativeTime } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { formatBrl, formatCount } from "../../core/format/numbers";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { safeColor } from "../../core/theme/chosenColor";
import { CrmGuide } from "./CrmGuide";
import styles from "./CrmPanel.module.css";
import { activityLabel } from "./crmDeal";
import type { CrmDashboard, DashboardDeal, DashboardPipeline } from "./crmService";

interface Props {
  data: CrmDashboard;
  /**
   * Gets a deal's id from task rows and activity rows alike.
   */
  onOpenDeal: (id: number) => void;
  /**
   * Called by a pipeline's row with its own id and by the first card with that of the first
   * pipeline.
   */
  onPipeline: (id: number) => void;
  /**
   * Takes no id: both the card and the link lead to the late deals as a whole.
   */
  onOverdue: () => void;
  onNewDeal: (pipelineId: number) => void;
}

interface SectionProps {
  title: string;
  tone: string;
  /**
   * Sits in the header beside the title. A false value is fine here, since React draws nothing for
   * it; the late section uses that when it is empty.
   */
  action?: ReactNode;
  children: ReactNode;
}

/**
 * The title serves twice, as the heading and as the aria-label that makes the section a named
 * landmark. The tone is passed on as a data attribute, so the look is left to the stylesheet.
 */
const CrmSection = ({ title, tone, action, children }: SectionProps) => (
  <section className={styles.section} aria-label={title} data-tone={tone}>
    <header>
      <h2>{title}</h2>
      {action}
    </header>
    {children}
  </section>
);

interface RowProps {
  deal: DashboardDeal;
  /**
   * Left out for today's tasks, which makes it false.
   */
  overdue?: boolean;
  onOpen: (id: number) => void;
}

/**
 * The planned action leads the row, and an empty note gives way to the deal's title. The small
 * line skips what is missing before joining, so a deal without a contact reads title · owner with
 * no doubled dot. A late row shows day, month and time because it may be from an earlier day; for
 * today the time is enough.
 */
function CrmDealRow({ deal, overdue = false, onOpen }: RowProps) {
  const { id, title, contactName, ownerName, stageColor, nextActionAt, nextActionNote } = deal;
  // The whole row is one button, so it works by keyboard too. The stripe falls back to the theme's
  // primary colour when safeColor gives nothing for the stage.
  return (
    <li>
      <button type="button" className={styles.dealRow} onClick={() => onOpen(id)}>
        <span className={styles.stripe} style={{ background: safeColor(stageColor) ?? "var(--primary)" }} />
        <span>
          <strong>{nextActionNote || title}</strong>
          <small>{[title, contactName, ownerName].filter(Boolean).join(" · ")}</small>
        </span>
        <time data-late={overdue}>
          {overdue ? formatDayMonthTime(nextActionAt) : formatTime(nextActionAt)}
        </time>
      </button>
    </li>
  );
}

/**
 * Covers the two types that close a deal. The undefined in the value type makes the compiler
 * insist on a fallback for the rest, which ActivityRow gives as "primary".
 */
const activityTones: Record<string, string | undefined> = { won: "success", lost: "danger" };

interface ActivityProps {
  /**
   * The element type is taken from the dashboard's own list, so the two can't drift apart.
   */
  activity: CrmDashboard["recent"][number];
  onOpen: (dealId: number) => void;
}

/**
 * Opens the deal the activity belongs to, not the activity itself. A missing type is looked up as
 * an empty string, finds no tone and ends as "primary".
 */
function ActivityRow({ activity, onOpen }: ActivityProps) {
  const { dealId, type, description, dealTitle, userName, createdAt } = activity;
  return (
    <li>
      <button type="button" className={styles.dealRow} onClick={() => onOpen(dealId)}>
        <StatusBadge tone={activityTones[type ?? ""] ?? "primary"}>{activityLabel(type)}</StatusBadge>
        <span>
          <span title={description ?? undefined}>{description}</span>
          <small>{[dealTitle, userName].filter(Boolean).join(" · ")}</small>
        </span>
        <time>{relativeTime(createdAt)}</time>
      </button>
    </li>
  );
}

interface PipelineProps {
  pipeline: DashboardPipeline;
  onOpen: () => void;
  onNewDeal: () => void;
}

/**
 * Shows a pipeline as a button with a bar of its stages. The link for a new deal stands outside
 * that button, since HTML allows no button within another.
 */
function PipelineRow({ pipeline, onOpen, onNewDeal }: PipelineProps) {
  const { name, openCount, openValue, stages } = pipeline;
  // Stages without deals are dropped, and so are those whose count is missing, as
  // Number(undefined) is NaN and NaN > 0 is false.
  const filled = (stages ?? []).filter(({ count }) => Number(count) > 0);
  // The base for the widths: counts of 3, 0 and 1 leave 3 and 1, total 4, and bars of 75% and 25%.
  // When nothing is left the total is 0, but then no bar is drawn, so nothing is divided by it.
  const total = filled.reduce((sum, { count }) => sum + Number(count), 0);
  // The bar has a part for each filled stage, while the legend stops after four; further stages
  // are named by the title of their part. A total of 0 brings the line that offers a new deal.
  return (
    <li className={styles.pipeline}>
      <button
        type="button"
        className={styles.openPipeline}
        aria-label={`Abrir pipeline ${name}`}
        onClick={onOpen}
      >
        <strong>{name}</strong>
        <span>
          <strong>{formatCount(openCount)}</strong> em andamento · {formatBrl(openValue)}
        </span>
        <span className={styles.bar}>
          {filled.map((stage) => (
            <span
              key={stage.id}
              title={`${stage.name}: ${stage.count}`}
              style={{
                width: `${(Number(stage.count) / total) * 100}%`,
                background: safeColor(stage.color) ?? "var(--primary)",
              }}
            />
          ))}
        </span>
        {filled.length > 0 && (
          <span className={styles.legend}>
            {filled.slice(0, 4).map((stage) => (
              <span key={stage.id}>
                <i style={{ background: safeColor(stage.color) ?? "var(--primary)" }} /> {stage.name}{" "}
                {stage.count}
              </span>
            ))}
          </span>
        )}
      </button>
      {total === 0 && (
        <p>
          Sem negócios em andamento —{" "}
          <Link component="button" onClick={onNewDeal}>
            criar negócio
          </Link>
        </p>
      )}
    </li>
  );
}

/**
 * The frame for RowBoundary: whatever it is given stays a list item, as a ul requires.
 */
const item = (text: ReactNode) => <li>{text}</li>;

/** What needs somebody's attention now, over all pipelines. */
export function CrmPanel({ data, onOpenDeal, onPipeline, onOverdue, onNewDeal }: Props) {
  const { summary, overdue, today, recent, pipelines, steps } = data;
  // Undefined when there are no pipelines; the first card then gets no onClick, as spreading
  // undefined adds nothing.
  const [first] = pipelines;
  // May be missing. Number(late) > 0 is then false, just as for 0, so the card can be clicked only
  // when something is late.
  const late = summary.overdue;
  // The late card and the "ver tudo" link share onOverdue but not their condition: the card goes
  // by the summary's count, the link by the list of late deals.
  return (
    <>
      <div className={styles.kpis}>
        <MetricCard
          label="No funil"
          tone="primary"
          icon={<PipelineIcon />}
          value={known(summary.openCount, formatCount)}
          hint={`${known(summary.openValue, formatBrl)} em aberto`}
          {...(first && { onClick: () => onPipeline(first.id) })}
        />
        <MetricCard
          label="Ganhos no mês"
          tone="success"
          icon={<WonIcon />}
          value={known(summary.wonMonth, formatCount)}
          hint={known(summary.wonMonthValue, formatBrl)}
        />
        <MetricCard
          label="Tarefas atrasadas"
          tone="danger"
          icon={<AlarmIcon />}
          value={known(late, formatCount)}
          hint={known(late, (count) => (count > 0 ? "precisam de retorno" : "tudo em dia"))}
          {...(Number(late) > 0 && { onClick: onOverdue })}
        />
        <MetricCard
          label="Parados há 7+ dias"
          tone="warning"
          icon={<StaleIcon />}
          value={known(summary.stale, formatCount)}
          hint="sem mudar de etapa"
        />
      </div>
      <div className={styles.sections}>
        <div>
          <CrmSection
            title="Atrasadas"
            tone="danger"
            action={
              overdue.length > 0 && (
                <Link component="button" onClick={onOverdue}>
                  ver tudo →
                </Link>
              )
            }
          >
            {overdue.length === 0 ? (
              <p>Nada atrasado. Tudo em dia ✓</p>
            ) : (
              <ul>
                {overdue.map((deal) => (
                  <RowBoundary key={deal.id} record={deal} frame={item}>
                    <CrmDealRow deal={deal} overdue onOpen={onOpenDeal} />
                  </RowBoundary>
                ))}
              </ul>
            )}
          </CrmSection>
          <CrmSection title="Hoje" tone="warning">
            {today.length === 0 ? (
              <p>Sem tarefas para hoje.</p>
            ) : (
              <ul>
                {today.map((deal) => (
                  <RowBoundary key={deal.id} record={deal} frame={item}>
                    <CrmDealRow deal={deal} onOpen={onOpenDeal} />
                  </RowBoundary>
                ))}
              </ul>
            )}
          </CrmSection>
          <CrmSection title="Atividade recente" tone="info">
            {recent.length === 0 ? (
              <p>Sem atividade ainda.</p>
            ) : (
              <ul>
                {recent.map((activity) => (
                  <RowBoundary key={activity.id} record={activity} frame={item}>
                    <ActivityRow activity={activity} onOpen={onOpenDeal} />
                  </RowBoundary>
                ))}
              </ul>
            )}
          </CrmSection>
        </div>
        <CrmSection title="Pipelines" tone="primary">
          {pipelines.length === 0 ? (
            <p>Você ainda não tem pipelines.</p>
          ) : (
            <ul>
              {pipelines.map((pipeline) => (
                <RowBoundary key={pipeline.id} record={pipeline} frame={item}>
                  <PipelineRow
                    pipeline={pipeline}
                    onOpen={() => onPipeline(pipeline.id)}
                    onNewDeal={() => onNewDeal(pipeline.id)}
                  />
                </RowBoundary>
              ))}
            </ul>
          )}
        </CrmSection>
      </div>
      <CrmGuide steps={steps} />
    </>
  );
}
