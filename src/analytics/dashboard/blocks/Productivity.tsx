/*
 * Compares the conversations solved by automation, by people and by both as three points of a
 * single series.
 */
import { AxisChart } from "../../../core/chart/AxisChart";
import type { AiAttendance } from "../dashboardData";
import { Panel } from "./Panel";

const title = "Produtividade por tipo";

export function Productivity({ attendance }: { attendance: AiAttendance }) {
  // The values below must keep the order of `points`, as only their position ties them to a name.
  const { aiTotal, humanTotal, mixedTotal } = attendance;
  return (
    <Panel title={title} chip="IA, humano e misto">
      <AxisChart
        label={title}
        height={260}
        points={["IA", "Humano", "Misto"]}
        series={[{ label: "Atendimentos", color: "#0ea5e9", values: [aiTotal, humanTotal, mixedTotal] }]}
      />
    </Panel>
  );
}
