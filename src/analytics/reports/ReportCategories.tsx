/*
 * Turns the category and report named in the address into one open report, with tabs for the
 * categories and a list or select for the reports. Choosing goes through the address, so the
 * chosen report isn't kept in state. The filters, their options and the export job are held here,
 * above ReportView, which is mounted anew for each report and would lose them.
 */
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { Link, useNavigate, useParams } from "react-router";
import { useLoad } from "../../core/data/useLoad";
import { useExportJob } from "../../core/export/useExportJob";
import { formatDate } from "../../core/format/dates";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { Title } from "../../core/kit/page/Title";
import { paths } from "../../core/routes/paths";
import { ReportView } from "./ReportView";
import { type ReportCatalog, type ReportCategory, reportSlug } from "./report";
import { filtersFor, type ReportFilters } from "./reportFilters";
import styles from "./reports.module.css";
import { type ExportFormat, fetchReportOptions, reportExports, startReportExport } from "./reportsApi";

interface Entry {
  key: string;
  title: string;
  path: string;
}

/**
 * The extra entry of "atendimentos" is no report of the catalogue but leads to a path of its own.
 * It counts as an entry, so that category offers a choice even with a single report.
 */
const entriesOf = ({ key, reports }: ReportCategory): Entry[] => [
  ...reports.map((report) => ({
    key: report.key,
    title: report.title,
    path: paths.reports(key, reportSlug(report)),
  })),
  ...(key === "atendimentos"
    ? [{ key: "__legacy", title: "Lista detalhada (anterior)", path: paths.detailedReport }]
    : []),
];

/** The reports of one category to choose from: a list, or on narrow screens a select. */
function ReportChoice({ category, chosen }: { category: ReportCategory; chosen: string }) {
  // With noSsr the query is answered in the first render already, so a narrow screen doesn't show
  // the list for a moment before the select.
  const narrow = useMediaQuery("(max-width:960px)", { noSsr: true });
  const navigate = useNavigate();
  const entries = entriesOf(category);
  // A single entry leaves nothing to choose. The hooks stand above this return because React needs
  // the same ones in each render.
  if (entries.length < 2) return null;
  if (narrow) {
    return (
      <TextField
        select
        fullWidth
        size="small"
        label="Relatório"
        value={chosen}
        onChange={({ target }) => {
          // The select hands back only the key, so the path is looked up among the entries.
          const entry = entries.find(({ key }) => key === target.value);
          if (entry) void navigate(entry.path);
        }}
      >
        {entries.map(({ key, title }) => (
          <MenuItem key={key} value={key}>
            {title}
          </MenuItem>
        ))}
      </TextField>
    );
  }
  return (
    <nav className={styles.choice} aria-label={`Relatórios de ${category.title}`}>
      {entries.map(({ key, title, path }) => (
        <Link key={key} to={path} {...(key === chosen && { "aria-current": "page" })}>
          {title}
        </Link>
      ))}
    </nav>
  );
}

/** The catalogue, with the report that the address names. */
export function ReportCategories({ catalogue }: { catalogue: ReportCatalog }) {
  const { categories, permissions, today } = catalogue;
  const { category: categoryKey, report: slug } = useParams();
  const navigate = useNavigate();
  const options = useLoad("options", fetchReportOptions, { report: false });
  const { exporting, run } = useExportJob<ExportFormat>(reportExports);

  // An absent or unknown category falls back to the first one. The report is then sought in that
  // category alone, so a slug that belongs to another category opens the first report here. An
  // empty catalogue leaves both undefined.
  const category = categories.find(({ key }) => key === categoryKey) ?? categories[0];
  const report = category?.reports.find((one) => reportSlug(one) === slug) ?? category?.reports[0];
  // The filters together with the key of the report they were made for, which tells when they are
  // out of date.
  const [held, setHeld] = useState<{ of: string; filters: ReportFilters }>();
  // Setting state while rendering makes React render again at once, before ReportView gets the
  // filters of another report. Going from report A to B, `held.of` is still A, so filtersFor makes
  // those of B with A's filters at hand; in the next pass the keys agree and the condition ends
  // the loop.
  if (report && held?.of !== report.key) {
    setHeld({ of: report.key, filters: filtersFor(report, today, held?.filters) });
  }
  // In the very first pass `held` is still undefined although its update is under way, so nothing
  // is drawn until the next pass.
  if (!category || !report || !held) return null;
  const { filters } = held;
  // A report on the current state has no period, so no dates stand beside the tabs.
  const hasPeriod = report.dateField !== "current";

  return (
    <div className={styles.page}>
      <Title>Relatórios</Title>
      <div className={styles.tabRow}>
        <TabBar
          aria-label="Categorias"
          tabs={categories.map(({ key, title }) => ({ key, label: title }))}
          value={category.key}
          onChange={(key) => void navigate(paths.reports(key))}
        />
        {hasPeriod && (
          <span>
            {formatDate(filters.from)} até {formatDate(filters.to)}
          </span>
        )}
      </div>
      <TabPanel value={category.key} name={category.key} className={styles.category}>
        <ReportChoice category={category} chosen={report.key} />
        <div className={styles.report}>
          <ReportView
            key={report.key}
            report={report}
            filters={filters}
            onFilters={(next) => setHeld({ of: report.key, filters: next })}
            today={today}
            options={options}
            canExport={permissions?.export === true}
            exporting={exporting}
            onExport={(format, drill) =>
              void run(format, () =>
                startReportExport(report.key, { format, filters, ...(drill && { drill }) }),
              )
            }
          />
        </div>
      </TabPanel>
    </div>
  );
}
