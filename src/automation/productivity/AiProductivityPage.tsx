/*
 * Shows how the conversations of a period were divided between the automation and people, and
 * offers the figures as CSV. The period is held twice: range follows the fields, while asked is
 * the one last submitted and the only one that drives the load. Submitting copies range into
 * asked, whose JSON is the key of the load, and the cards and charts are worked out from the
 * answer on each render. The CSV takes range instead, so it can cover a period that was chosen but
 * not yet submitted.
 */
import Download from "@mui/icons-material/Download";
import Button from "@mui/material/Button";
import { type ReactNode, useState } from "react";
import { Link } from "react-router";
import { AxisChart } from "../../core/chart/AxisChart";
import { PieChart } from "../../core/chart/PieChart";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDayMonth } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Title } from "../../core/kit/page/Title";
import { PeriodFields } from "../../core/kit/period/PeriodFields";
import { formerRows } from "../../core/kit/show/formerRows";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { paths } from "../../core/routes/paths";
import styles from "./AiProductivityPage.module.css";
import { downloadProductivity, productivityRangeDefaults, readProductivity } from "./aiProductivity";

/**
 * Taken by position: the first three colour the pie slices in their order, and the first also
 * colours the axis charts. Reordering them recolours all of these.
 */
const productivityChartColors = ["#159be8", "#22c55e", "#f59e0b", "#ef4444"] as const;

const Card = ({ title, wide = false, children }: { title: string; wide?: boolean; children: ReactNode }) => (
  <section className={`${styles.card} ${wide ? styles.wide : ""}`}>
    <h2>{title}</h2>
    {children}
  </section>
);

/** Compares what the automation solved alone with what people took over. */
export default function AiProductivityPage() {
  // The period in the fields. Editing it changes neither the load key nor the figures shown.
  const [range, setRange] = useState(productivityRangeDefaults);
  // Starts as the very same object as range, so the first load uses the default period and a
  // submit without edits finds the two identical.
  const [asked, setAsked] = useState(range);
  const { saving, run } = useSave();
  // What is shown stays until the figures of another period are there.
  const productivity = useLastAnswer(
    useLoad(JSON.stringify(asked), (signal) => readProductivity(asked, signal)),
  );
  // former is handed to formerRows to mark the results area, while loading sets aria-busy and, as
  // long as there is no data at all, shows the skeleton.
  const { data, former, loading, reload } = productivity;
  // The defaults let the code below run before the first answer and also when an answer leaves out
  // a part: the lists are then empty and each figure is missing.
  const { summary = {}, daily = [], byUser = [], transfers = [] } = data ?? {};
  // For the pie, which needs real numbers: a missing or non-numeric figure becomes 0, and a
  // numeric text such as "12" becomes 12.
  const count = (name: keyof typeof summary) => Number(summary[name]) || 0;
  // For the cards, which must tell "not known yet" from zero. Without data, known receives
  // undefined; once there is data, a figure missing from the summary is passed as 0.
  const told = (name: keyof typeof summary) => known(data && (summary[name] ?? 0));

  // Each entry is label, value and caption, and the label is also the React key, so labels must
  // differ. The percentages come ready from the back end and are not worked out from the totals
  // here.
  const figures = [
    ["Total", told("total"), "Atendimentos no periodo"],
    ["IA", told("aiTotal"), `${told("aiResolvedPercent")}% resolvidos sem humano`],
    ["Humano", told("humanTotal"), `${told("humanAssumedPercent")}% assumidos`],
    ["Falhas", told("failureTotal"), `${told("failurePercent")}% com erro/falha`],
  ] as const;
  // Failures get a card but no slice. The pie takes its numbers from count, not from told, because
  // told may yield something that isn't a number.
  const slices = [
    { label: "IA resolveu", value: count("aiTotal"), color: productivityChartColors[0] },
    { label: "Humano", value: count("humanTotal"), color: productivityChartColors[1] },
    { label: "Misto", value: count("mixedTotal"), color: productivityChartColors[2] },
  ];
  // Both axis charts share this colour, which is also that of the "IA resolveu" slice.
  const color = productivityChartColors[0];

  return (
    <div className={styles.page} aria-busy={loading}>
      <header className={styles.header}>
        <div>
          <Title>Produtividade IA x Humano</Title>
          <p>Compare resolucao automatica, intervencao humana e falhas por periodo.</p>
          <Button component={Link} to={paths.aiMonitoring} size="small">
            Monitorar atendimentos
          </Button>
        </div>
        <form
          role="search"
          className={styles.tools}
          onSubmit={(event) => {
            // Without this the browser would submit the form itself and load the page anew, losing
            // the state.
            event.preventDefault();
            // Compared by identity. After a submit both states hold the same object, so submitting
            // again without an edit would set nothing new and start no load; reload asks for the
            // same period once more.
            if (range === asked) reload();
            else setAsked(range);
          }}
        >
          <PeriodFields period={range} onChange={setRange} labels={["De", "Ate"]} />
          <Button type="submit" variant="contained">
            Filtrar
          </Button>
          <ButtonWithSpinner
            variant="outlined"
            startIcon={<Download />}
            loading={saving}
            onClick={({ currentTarget }) => {
              // reportValidity runs the browser's checks on the fields and shows what is wrong,
              // and the download starts only if they pass. Nothing is downloaded if the button
              // stands outside a form. The figures on screen stay as they are, since asked isn't
              // touched.
              if (currentTarget.form?.reportValidity()) void run(() => downloadProductivity(range));
            }}
          >
            CSV
          </ButtonWithSpinner>
        </form>
      </header>
      <LoadNotice of={productivity} stale="Os números abaixo são da última consulta que teve resposta." />
      <div {...formerRows(former)} className={styles.results}>
        <div className={styles.figures}>
          {figures.map(([label, value, caption]) => (
            <section key={label} className={styles.card}>
              <span>{label}</span>
              <strong>{value}</strong>
              <small>{caption}</small>
            </section>
          ))}
        </div>
        {!data && loading && <SkeletonRows />}
        {data && (
          <>
            <div className={styles.charts}>
              <Card title="IA x Humano">
                <PieChart
                  label="IA x Humano"
                  height={260}
                  outer={90}
                  slices={slices}
                  name={({ value }) => String(value)}
                />
              </Card>
              <Card title="Evolucao diaria" wide>
                <AxisChart
                  label="Evolucao diaria"
                  height={260}
                  points={daily.map(({ day }) => formatDayMonth(day, day))}
                  series={[
                    {
                      label: "Atendimentos",
                      color,
                      values: daily.map(({ total }) => total),
                      as: "line",
                      width: 3,
                    },
                  ]}
                />
              </Card>
            </div>
            <div className={styles.halves}>
              <Card title="Atendimentos por usuario">
                <AxisChart
                  label="Atendimentos por usuario"
                  height={300}
                  points={byUser.map(({ name }) => name)}
                  nameAll
                  series={[{ label: "Atendimentos", color, values: byUser.map(({ total }) => total) }]}
                />
              </Card>
              <Card title="Motivos de transferencia/falha">
                <ul className={styles.reasons}>
                  {transfers.map(({ reason, total }) => (
                    <li key={reason}>
                      <span>{reason}</span>
                      <strong>{total}</strong>
                    </li>
                  ))}
                </ul>
                {!transfers.length && <p>Nenhuma transferencia registrada no periodo.</p>}
              </Card>
            </div>
          </>
        )}
      </div>
    </div>
  );
}
