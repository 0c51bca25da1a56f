/*
 * Polls the catalogue of reports and picks one of four views: a spinner while nothing has arrived,
 * the categories, a page about missing permission, or a failure with a retry. The checks run in
 * that order, and data is looked at before errors, so a failed reread doesn't displace a catalogue
 * that the hook still hands back.
 */
import LockIcon from "@mui/icons-material/LockOutlined";
import CircularProgress from "@mui/material/CircularProgress";
import { usePoll } from "../../core/data/usePoll";
import { failureStatus } from "../../core/http/failure";
import { MessagePage } from "../../core/kit/page/MessagePage";
import { Title } from "../../core/kit/page/Title";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { ReportCategories } from "./ReportCategories";
import styles from "./reports.module.css";
import { fetchReportCatalog } from "./reportsApi";

/** The catalogue says what day it is, and the page may stand open overnight. */
const rereadAfter = 600_000;

/** Every report that the back end offers this person. */
export default function ReportsCenter() {
  const { data, error, loading, reload } = usePoll("catalogue", fetchReportCatalog, rereadAfter);
  if (!data && loading) {
    return (
      <div className={styles.waiting}>
        <CircularProgress aria-label="Carregando relatórios" />
      </div>
    );
  }
  // Categories without reports drop out here, so a catalogue made up of empty ones ends at the
  // permission page.
  const categories = (data?.categories ?? []).filter(({ reports }) => reports.length > 0);
  if (data && categories.length > 0) return <ReportCategories catalogue={{ ...data, categories }} />;
  // Any failure other than a 403, with no data at hand, falls through to the retry.
  if (data || failureStatus(error) === 403) {
    return (
      <MessagePage
        icon={<LockIcon />}
        title="Relatórios"
        text="Você não tem permissão para ver relatórios."
      />
    );
  }
  return (
    <div className={styles.page}>
      <Title>Relatórios</Title>
      <LoadFailure text="Não foi possível carregar os relatórios." onRetry={reload} />
    </div>
  );
}
