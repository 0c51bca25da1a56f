import { known } from "../../../core/format/known";
import { formatCount } from "../../../core/format/numbers";
import type { DashboardAttendant } from "../dashboardData";
import { averageScore, formatDashboardMinutes } from "../dashboardFigures";
import { Panel } from "./Panel";
import { WideTable } from "./WideTable";

const title = "Relatório de atendentes";

export function AttendantsReport({ attendants }: { attendants: DashboardAttendant[] }) {
  return (
    <Panel title={title} chip="Por empresa">
      <WideTable
        label={`${title}, tabela`}
        rows={attendants}
        columns={[
          { label: "Atendente", cell: ({ name }) => name || "Sem nome" },
          { label: "Empresa", cell: ({ companyName }) => companyName },
          { label: "Total", figure: true, cell: ({ total }) => formatCount(total) },
          { label: "Abertos", figure: true, cell: ({ open }) => known(open, formatCount) },
          { label: "Finalizados", figure: true, cell: ({ closed }) => formatCount(closed) },
          {
            label: "TMA",
            figure: true,
            cell: ({ avgSupportTime }) => known(avgSupportTime, formatDashboardMinutes),
          },
          {
            label: "Satisfação",
            figure: true,
            cell: ({ satisfactionAvg, satisfactionCount }) =>
              `${averageScore(satisfactionAvg)} (${formatCount(satisfactionCount)})`,
          },
        ]}
      />
    </Panel>
  );
}
