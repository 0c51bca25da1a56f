/*
 * Describes the sandbox's reports as data, grouped into categories, together with the rules by
 * which their figures are counted. A report names the date that selects its conversations, its
 * KPIs, its charts and, where its table is grouped, the dimension of the groups. The predicates
 * and measures held here are run by `reckon.ts`, for the figures as well as for the rows behind
 * them, so changing one changes both. The averages are exported because the grouped table uses
 * them too.
 */
import type { ReportChart, ReportDefinition, ReportKpi } from "../../src/analytics/reports/report";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { average, minutesOf } from "../world/figures";
import { scoreOf } from "../world/history";
import type { DimensionName } from "./dimensions";

/**
 * Looks at one conversation at a time, so the same predicate can count a KPI, a chart's series or
 * a group's share of it, and later pick the rows of a drill-down.
 */
type Which = (ticket: Ticket) => boolean;

/**
 * The omitted fields depend on the query and are worked out for each answer. `which` narrows the
 * conversations first; `measure` then gets the narrowed list and, second, the whole selection,
 * which a percentage needs as its base.
 */
interface Kpi extends Omit<ReportKpi, "value" | "previous" | "delta"> {
  /** The conversations behind the figure; all of them by default. */
  which?: Which;
  /** What is reckoned from them; by default they are counted. */
  measure?: (tickets: Ticket[], all: Ticket[]) => number | null;
}

/**
 * Points, series and total are replaced because they are reckoned per query. The series declared
 * here carry predicates, which are left out of the answer: it gets their key and label.
 */
interface Chart extends Omit<ReportChart, "points" | "series" | "total"> {
  /**
   * Typed by the dimensions that exist, so a misspelt name fails to compile instead of being
   * refused with 400 when the report is opened.
   */
  groupBy: DimensionName;
  /**
   * Each key becomes a property of every point, beside `value`, `label` and `drillable`. A series
   * with one of those names would overwrite it. The order matters as well: the first series
   * decides the chart's total.
   */
  series: { key: string; label: string; which?: Which }[];
  /**
   * Adds the number of selected conversations that match the first series, not the sum of all
   * series. With "Abertos", "Finalizados" and "Avaliados", the total is that of "Abertos".
   */
  withTotal?: boolean;
}

/**
 * The inherited `dateField` decides what is selected: "created" goes by the opening date, "closed"
 * takes finished conversations by their last update, and "current" takes unfinished ones whatever
 * the period.
 */
export interface SandboxReport extends ReportDefinition {
  /**
   * Keys have to be unique within a report, since a drill-down takes the first KPI whose key
   * matches.
   */
  kpis: Kpi[];
  /**
   * A drill-down finds its predicate by the chart's key and then the series' key, so the latter
   * need only be unique within its chart.
   */
  charts: Chart[];
  /** Without it the table shows the conversations themselves. */
  groupBy?: DimensionName;
}

const closed: Which = ({ status }) => status === "closed";
const open: Which = ({ status }) => status === "open";
const waiting: Which = ({ status }) => status === "pending";
/**
 * Compares with null, the mark of a conversation without a score.
 */
const rated: Which = (ticket) => scoreOf(ticket) !== null;
const grouped: Which = ({ isGroup }) => !!isGroup;

/**
 * Filters by itself, because its callers also pass unfinished conversations, whose last update is
 * not an end. Of three conversations with one still open, two durations are averaged.
 */
export const averageMinutes = (tickets: Ticket[]) => average(tickets.filter(closed).map(minutesOf));
/**
 * The empty array makes `flatMap` drop conversations without a score, so they don't pull the
 * average down as zeros: scores of 5, null and 4 reach `average` as 5 and 4.
 */
export const averageScore = (tickets: Ticket[]) => average(tickets.flatMap((one) => scoreOf(one) ?? []));
/**
 * Null instead of NaN when nothing was selected. With 3 finished conversations out of 12 it gives
 * 25.
 */
const share = (tickets: Ticket[], all: Ticket[]) => (all.length ? (tickets.length / all.length) * 100 : null);

/**
 * Names the filters a report declares. The selection in `reckon.ts` doesn't consult this list; it
 * applies whichever conditions the query carries.
 */
const everyFilter = ["period", "queue", "user", "connection", "channel", "search"];

/**
 * Has neither predicate nor measure, so it counts the whole selection. Reports that need another
 * label or key spread it into a new object, which leaves this shared one unchanged.
 */
const total: Kpi = {
  key: "total",
  label: "Atendimentos",
  better: "up",
  format: "int",
  tone: "primary",
  icon: "rare",
  drillable: true,
};
/**
 * Needs no predicate, since its measure leaves out unfinished conversations. A drill-down by this
 * key would therefore list these too; to make it drillable, give it `which: closed` first.
 */
const duration: Kpi = {
  key: "duration",
  label: "Duração média",
  help: "Da abertura ao encerramento, em atendimentos já finalizados.",
  better: "down",
  format: "minutes",
  tone: "warning",
  icon: "timer",
  measure: averageMinutes,
};
/**
 * The measure skips unrated conversations anyway; the predicate is there for the drill-down, which
 * then lists just the rated ones.
 */
const score: Kpi = {
  key: "score",
  label: "Nota média",
  better: "up",
  format: "decimal",
  tone: "info",
  icon: "star",
  which: rated,
  measure: averageScore,
  drillable: true,
};

/**
 * Day and month charts must group by the date their report selects by: "day" goes with "created",
 * "closingDay" and "closingMonth" with "closed". Otherwise a conversation opened on 30 April and
 * closed on 2 May would add a 30/04 point to a report about May. A report without `groupBy`
 * answers with single conversations.
 */
export const categories: { key: string; title: string; reports: SandboxReport[] }[] = [
  {
    key: "atendimentos",
    title: "Atendimentos",
    reports: [
      {
        key: "atendimentos.geral",
        title: "Visão geral",
        subtitle: "Volume, andamento e satisfação dos atendimentos abertos no período",
        help: "Conta cada atendimento no dia em que foi aberto, também quando terminou depois.",
        dateField: "created",
        filters: everyFilter,
        kpis: [
          total,
          {
            key: "closed",
            label: "Finalizados",
            better: "up",
            format: "int",
            tone: "success",
            icon: "check",
            which: closed,
            drillable: true,
          },
          {
            key: "waiting",
            label: "Aguardando",
            better: "down",
            format: "int",
            tone: "danger",
            icon: "hourglass",
            which: waiting,
            drillable: true,
          },
          duration,
          score,
          {
            key: "share",
            label: "Taxa de finalização",
            better: "up",
            format: "percent",
            tone: "neutral",
            icon: "chart",
            which: closed,
            measure: share,
          },
          {
            key: "open",
            label: "Em atendimento",
            format: "int",
            tone: "info",
            icon: "headset",
            tier: "secondary",
            which: open,
            drillable: true,
          },
          {
            key: "groups",
            label: "Em grupos",
            format: "int",
            tone: "neutral",
            icon: "person",
            tier: "secondary",
            which: grouped,
          },
        ],
        charts: [
          {
            key: "days",
            title: "Atendimentos por dia",
            type: "barLine",
            groupBy: "day",
            series: [
              { key: "all", label: "Abertos" },
              { key: "closed", label: "Finalizados", which: closed },
              { key: "rated", label: "Avaliados", which: rated },
            ],
            withTotal: true,
          },
          {
            key: "queues",
            title: "Por departamento",
            type: "list",
            groupBy: "queue",
            series: [{ key: "all", label: "Atendimentos" }],
          },
          {
            key: "channels",
            title: "Por canal",
            type: "donut",
            size: "third",
            groupBy: "channel",
            series: [{ key: "all", label: "Atendimentos" }],
          },
          {
            key: "statuses",
            title: "Por situação",
            type: "pie",
            size: "third",
            groupBy: "status",
            series: [{ key: "all", label: "Atendimentos" }],
          },
        ],
        groupBy: "user",
      },
      {
        key: "atendimentos.encerrados",
        title: "Encerrados",
        subtitle: "Atendimentos pela data em que terminaram",
        dateField: "closed",
        filters: everyFilter,
        defaultDays: 30,
        kpis: [{ ...total, label: "Encerrados" }, duration, score],
        charts: [
          {
            key: "days",
            title: "Encerramentos por dia",
            type: "line",
            groupBy: "closingDay",
            series: [
              { key: "all", label: "Encerrados" },
              { key: "rated", label: "Avaliados", which: rated },
            ],
          },
          {
            key: "reasons",
            title: "Por motivo",
            type: "bar",
            groupBy: "reason",
            series: [{ key: "all", label: "Encerrados" }],
          },
        ],
      },
      {
        key: "atendimentos.agora",
        title: "Situação atual",
        subtitle: "Tudo o que está aberto neste momento",
        dateField: "current",
        filters: ["queue", "user"],
        kpis: [
          { ...total, label: "Abertos agora" },
          {
            key: "waiting",
            label: "Aguardando",
            format: "int",
            tone: "warning",
            icon: "clock",
            which: waiting,
            drillable: true,
          },
        ],
        charts: [
          {
            key: "queues",
            title: "Filas agora",
            type: "bar",
            groupBy: "queue",
            series: [
              { key: "open", label: "Em atendimento", which: open },
              { key: "waiting", label: "Aguardando", which: waiting },
            ],
          },
        ],
      },
    ],
  },
  {
    key: "equipe",
    title: "Equipe",
    reports: [
      {
        key: "equipe.desempenho",
        title: "Desempenho da equipe",
        subtitle: "O que cada atendente fez no período",
        dateField: "created",
        filters: ["period", "queue", "channel"],
        defaultDays: 30,
        kpis: [total, duration, score],
        charts: [
          {
            key: "users",
            title: "Atendimentos por atendente",
            type: "list",
            groupBy: "user",
            series: [{ key: "all", label: "Atendimentos" }],
          },
        ],
        groupBy: "user",
      },
    ],
  },
  {
    key: "satisfacao",
    title: "Satisfação",
    reports: [
      {
        key: "satisfacao.notas",
        title: "Notas",
        subtitle: "O que os clientes acharam do atendimento",
        dateField: "closed",
        filters: ["period", "user", "queue"],
        defaultDays: 30,
        kpis: [score, { ...total, key: "rated", label: "Avaliações", which: rated, icon: "star" }],
        charts: [
          {
            key: "scores",
            title: "Distribuição",
            type: "pie",
            groupBy: "score",
            series: [{ key: "rated", label: "Respostas", which: rated }],
            withTotal: true,
          },
        ],
        groupBy: "score",
      },
      {
        key: "satisfacao.notas.mensal",
        title: "Mês a mês",
        subtitle: "Como as avaliações mudaram no último ano",
        dateField: "closed",
        filters: ["period"],
        defaultDays: 365,
        kpis: [score],
        charts: [
          {
            key: "months",
            title: "Avaliações por mês",
            type: "bar",
            groupBy: "closingMonth",
            series: [{ key: "rated", label: "Respostas", which: rated }],
          },
        ],
        groupBy: "closingMonth",
      },
    ],
  },
];
