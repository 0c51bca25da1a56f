import Star from "@mui/icons-material/Star";
import { AxisChart } from "../../../core/chart/AxisChart";
import { figureOf } from "../../../core/format/numbers";
import type { DashboardQueue } from "../dashboardData";
import { oneDecimal } from "../dashboardFigures";
import { Panel } from "./Panel";

const title = "Satisfação por fila";

export function QueueSatisfaction({ queues }: { queues: DashboardQueue[] }) {
  const shown = queues.slice(0, 8);
  return (
    <Panel title={title} icon={<Star fontSize="small" sx={{ color: "#f59e0b" }} aria-hidden />}>
      <AxisChart
        label={title}
        height={285}
        range={[0, 5]}
        hidePoints
        points={shown.map(({ name }) => name || "Sem fila")}
        series={[
          {
            label: "Nota média",
            // The dark ground would swallow it.
            color: "light-dark(#5b21b6, #a78bfa)",
            as: "line",
            width: 3,
            dots: true,
            // Scores begin at 1: a queue that nobody has rated has none.
            values: shown.map(({ satisfactionAvg }) => figureOf(satisfactionAvg) || null),
            format: oneDecimal,
          },
          {
            label: "Tickets",
            color: "#0ea5e9",
            as: "line",
            // Hundreds of conversations would leave the scale of the scores.
            ownAxis: true,
            values: shown.map(({ total }) => total),
          },
        ]}
      />
    </Panel>
  );
}
