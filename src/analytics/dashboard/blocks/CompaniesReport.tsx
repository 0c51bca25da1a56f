/*
 * Draws the table of companies with their type, status, counts and satisfaction. The count columns
 * are generated from one map of headings to fields and stand between the status and the
 * satisfaction, so a further count needs only a new entry there.
 */
import Business from "@mui/icons-material/Business";
import { formatCount } from "../../../core/format/numbers";
import { StatusBadge } from "../../../core/kit/show/StatusBadge";
import { ShortTable } from "../../../core/kit/table/ShortTable";
import type { DashboardCompany, DashboardData } from "../dashboardData";
import { averageScore } from "../dashboardFigures";
import { Panel } from "./Panel";

const title = "Relatório de empresas";

/**
 * Heading to field, in the order of the columns. `satisfies` checks the field names but keeps them
 * as literals, so `row[field]` below has the type of a count. Annotating the constant as a record
 * instead would widen it to all fields, texts and booleans included.
 */
const counts = {
  Usuários: "users",
  WhatsApp: "connectedWhatsapps",
  Tickets: "tickets",
  Abertos: "open",
  Pendentes: "pending",
} satisfies Record<string, keyof DashboardCompany>;

/**
 * The chip takes its number from the headline figures and not from the length of
 * `companiesReport`, so the two come from different parts of the answer.
 */
export function CompaniesReport({ data }: { data: DashboardData }) {
  return (
    <Panel
      title={title}
      icon={<Business fontSize="small" sx={{ color: "#0284c7" }} aria-hidden />}
      chip={`${formatCount(data.kpis.totalCompanies)} empresas no escopo`}
    >
      <ShortTable
        label={`${title}, tabela`}
        keyOf={({ id }) => id}
        records={data.companiesReport}
        columns={[
          { label: "Empresa", cell: ({ name }) => name },
          { label: "Tipo", cell: ({ companyType }) => companyType },
          {
            label: "Status",
            // The word changes along with the tone, so the state can be read without telling the
            // colours apart.
            cell: ({ status }) => (
              <StatusBadge tone={status ? "primary" : "neutral"}>
                {status ? "Ativa" : "Bloqueada"}
              </StatusBadge>
            ),
          },
          ...Object.entries(counts).map(([label, field]) => ({
            label,
            figure: true,
            cell: (row: DashboardCompany) => formatCount(row[field]),
          })),
          {
            label: "Satisfação",
            figure: true,
            cell: ({ satisfactionAvg }) => averageScore(satisfactionAvg),
          },
        ]}
      />
    </Panel>
  );
}
