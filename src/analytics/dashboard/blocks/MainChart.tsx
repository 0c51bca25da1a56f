/*
 * Plots messages, new conversations and finished ones over the days of the period. The messages
 * are drawn as a line, and the other two leave the form to the chart's default. When the data has
 * nothing to plot, a notice with advice goes to the chart as well.
 */
import InsertChartOutlined from "@mui/icons-material/InsertChartOutlined";
import { AxisChart } from "../../../core/chart/AxisChart";
import type { DashboardData } from "../dashboardData";
import { emptyChartTitle } from "../dashboardFigures";
import { Panel } from "./Panel";

const title = "Atendimentos x Mensagens";

export function MainChart({ data }: { data: DashboardData }) {
  // The labels and the three lists of values are mapped from this one array, so the same index
  // means the same day in all of them. Sorting or filtering has to happen here, before the
  // mapping, or the values would slide under the wrong labels.
  const { series } = data;
  // Both the switch and the heading of the notice: a text turns the notice on, and an empty result
  // turns it off.
  const empty = emptyChartTitle(data);
  return (
    <Panel title={title} chip="Por dia">
      <AxisChart
        label={title}
        height={360}
        points={series.map(({ label }) => label)}
        series={[
          {
            label: "Mensagens",
            color: "#1677ff",
            as: "line",
            width: 3,
            values: series.map(({ messages }) => messages),
          },
          {
            label: "Novos atendimentos",
            color: "#8b5cf6",
            values: series.map(({ newTickets }) => newTickets),
          },
          {
            label: "Finalizados",
            color: "#22c55e",
            values: series.map(({ closedTickets }) => closedTickets),
          },
        ]}
        notice={
          empty && (
            <>
              <InsertChartOutlined />
              <strong>{empty}</strong>
              <span>Tente ajustar o filtro de datas ou selecione outro período</span>
              <span>para visualizar os dados no gráfico.</span>
            </>
          )
        }
      />
    </Panel>
  );
}
