/*
 * Draws the attendants as a table, one row for each record, in the order in which they come. Each
 * column turns its own field into text, and the figures that may be unknown go through helpers
 * that take the missing case too.
 */
import { known } from "../../../core/format/known";
import { formatCount } from "../../../core/format/numbers";
import { ShortTable } from "../../../core/kit/table/ShortTable";
import type { DashboardAttendant } from "../dashboardData";
import { averageScore, formatDashboardMinutes } from "../dashboardFigures";
import { Panel } from "./Panel";

/**
 * Used for the heading and, with a suffix, for the table, so that the two have different
 * accessible names.
 */
const title = "Relatório de atendentes";

export function AttendantsReport({ attendants }: { attendants: DashboardAttendant[] }) {
  return (
    <Panel title={title} chip="Por empresa">
      <ShortTable
        label={`${title}, tabela`}
        keyOf={({ id }) => id}
        records={attendants}
        columns={[
          { label: "Atendente", cell: ({ name }) => name || "Sem nome" },
          { label: "Empresa", cell: ({ companyName }) => companyName },
          { label: "Total", figure: true, cell: ({ total }) => formatCount(total) },
          { label: "Abertos", figure: true, cell: ({ open }) => known(open, formatCount) },
          { label: "Finalizados", figure: true, cell: ({ closed }) => formatCount(closed) },
          {
            label: "TMA",
            figure: true,
            // The time may be null or undefined, so the formatter is handed to `known` instead of
            // being called on the value here.
            cell: ({ avgSupportTime }) => known(avgSupportTime, formatDashboardMinutes),
          },
          {
            label: "Satisfação",
            figure: true,
            // The average stands next to the number of ratings behind it, as a score from one
            // rating says less than the same score from forty. With 12 ratings the cell ends in
            // "(12)".
            cell: ({ satisfactionAvg, satisfactionCount }) =>
              `${averageScore(satisfactionAvg)} (${formatCount(satisfactionCount)})`,
          },
        ]}
      />
    </Panel>
  );
}
