/*
 * Puts the dashboard's filter bar above its figures. The hook owns the filter, the loading and the
 * results, while this component keeps which sections are shown and whether the satisfaction
 * details are open. Editing the period or company changes the filter, and submitting the form
 * calls load. Below the bar exactly one state wins: the placeholder while loading, then an error
 * with a retry button, then the loaded blocks.
 */
import DashboardOutlined from "@mui/icons-material/DashboardOutlined";
import Refresh from "@mui/icons-material/Refresh";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Skeleton from "@mui/material/Skeleton";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { Title } from "../../core/kit/page/Title";
import { PeriodFields } from "../../core/kit/period/PeriodFields";
import { DashboardBlocks } from "./DashboardBlocks";
import styles from "./dashboard.module.css";
import { loadDashboardSections, resetDashboardSections, toggleDashboardSection } from "./dashboardSections";
import { SectionsMenu } from "./SectionsMenu";
import { useDashboardData } from "./useDashboardData";

/**
 * The import runs apart from the dashboard's own code, and the named export is picked out because
 * lazyDialog is handed a promise of the component itself.
 */
const SatisfactionDetailDialog = lazyDialog(() =>
  import("../satisfaction/SatisfactionDetailDialog").then((module) => module.SatisfactionDetailDialog),
);

/**
 * Stands in for the blocks while figures load, with shapes of fixed height: four cards, a low
 * strip and a tall area. The shapes are hidden from screen readers, which get the status text
 * instead.
 */
function Loading() {
  return (
    <div role="status" aria-label="Carregando indicadores">
      <p className={styles.loadingText}>Carregando indicadores…</p>
      <div className={styles.grid} aria-hidden>
        {["openTickets", "pendingTickets", "closedTickets", "satisfactionAvg"].map((card) => (
          <Skeleton key={card} variant="rounded" height={150} className={styles.card} />
        ))}
        <Skeleton variant="rounded" height={104} />
        <Skeleton variant="rounded" height={360} />
      </div>
    </div>
  );
}

/** The first screen after signing in: how the service goes, over some days. */
export function Dashboard() {
  // A companyId of null means all companies. The picker can't show null, so it uses 0: choosing
  // company 3 stores 3, and choosing "Todas" gives 0, which is stored as null again. The picker
  // appears only with at least two companies to choose from.
  const { filter, setFilter, loaded, companies, mayCompareCompanies, loading, error, load } =
    useDashboardData();
  // Passed as a function, so the stored choice is read once at mounting and not on every render. A
  // section counts as hidden only when its value is exactly false; a key missing from the stored
  // choice is shown. The company comparison also needs mayCompareCompanies, whatever was chosen.
  const [sections, setSections] = useState(loadDashboardSections);
  // The dialog lives outside the three states below the bar, so it remains mounted through a
  // reload. It takes the period of the loaded figures and falls back to the one in the filter when
  // there are none.
  const [satisfaction, setSatisfaction] = useState(false);

  return (
    <div className={styles.page}>
      <header className={styles.toolbar}>
        <span className={styles.mark} aria-hidden>
          <DashboardOutlined />
        </span>
        <div className={styles.heading}>
          <Title>Dashboard Geral</Title>
          <p>Indicadores de atendimento, satisfação, filas e desempenho da equipe.</p>
        </div>
        <form
          role="search"
          className={styles.search}
          onSubmit={(event) => {
            // Without this the browser would submit the form itself and reload the page, losing
            // the filter.
            event.preventDefault();
            // The refresh icon and the filter button are both submit buttons, so they end up here,
            // as does Enter in a field.
            load();
          }}
        >
          <div className={styles.filters}>
            <PeriodFields period={filter} onChange={(period) => setFilter({ ...filter, ...period })} />
            {companies.length > 1 && (
              <Choice
                fullWidth={false}
                label="Empresa"
                value={filter.companyId ?? 0}
                options={[
                  { value: 0, label: "Todas" },
                  ...companies.map(({ id, name }) => ({ value: id, label: name })),
                ]}
                onChange={(id) => setFilter({ ...filter, companyId: id || null })}
                sx={{ minWidth: 180 }}
              />
            )}
          </div>
          <div className={styles.buttons}>
            <Tooltip title="Atualizar">
              <IconButtonWithSpinner type="submit" aria-label="Atualizar indicadores" loading={loading}>
                <Refresh />
              </IconButtonWithSpinner>
            </Tooltip>
            <SectionsMenu
              sections={sections}
              withCompanies={mayCompareCompanies}
              onToggle={(key) => setSections(toggleDashboardSection(sections, key))}
              onReset={() => setSections(resetDashboardSections())}
            />
            <ButtonWithSpinner type="submit" variant="contained" loading={loading}>
              Filtro
            </ButtonWithSpinner>
          </div>
        </form>
      </header>
      {loading ? (
        <Loading />
      ) : error ? (
        <Alert
          severity="error"
          action={
            <Button color="inherit" size="small" onClick={load}>
              Tentar novamente
            </Button>
          }
        >
          {error}
        </Alert>
      ) : (
        loaded && (
          <DashboardBlocks
            {...loaded}
            isVisible={(key) => sections[key] !== false && (key !== "companiesReport" || mayCompareCompanies)}
            onSatisfaction={() => setSatisfaction(true)}
          />
        )
      )}
      <SatisfactionDetailDialog
        open={satisfaction}
        onClose={() => setSatisfaction(false)}
        period={loaded?.period ?? filter}
      />
    </div>
  );
}
