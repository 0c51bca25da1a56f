/*
 * Shows for one pipeline how many deals each source brought, how they ended and what they were
 * worth, and names the source with the best rate above the table. The figures come ready in the
 * summary and are only formatted here. Without rows an empty state takes the place of the whole
 * report.
 */
import Box from "@mui/material/Box";
import { asList } from "../../core/data/records";
import { known } from "../../core/format/known";
import { formatBrl, formatCount, formatPercent } from "../../core/format/numbers";
import { FieldHelpDialog } from "../../core/kit/dialog/FieldHelpDialog";
import { EmptyState } from "../../core/kit/show/EmptyState";
import kit from "../../core/kit/show/pageKit.module.css";
import styles from "./CrmConversionReport.module.css";
import { sourceLabel } from "./crmDeal";
import type { CrmSummary, SourceFigures } from "./crmService";

/** The source whose deals are won most often; the first of several. */
export const bestSource = (rows: SourceFigures[]): SourceFigures | undefined =>
  rows
    .filter(({ conversion }) => conversion !== null && conversion !== undefined)
    .reduce<SourceFigures | undefined>(
      (best, row) => (best && Number(best.conversion) >= Number(row.conversion) ? best : row),
      undefined,
    );

/** Where the deals of a pipeline come from, and how many of them are won. */
export function CrmConversionReport({ summary }: { summary: CrmSummary }) {
  const rows = asList(summary.bySource);
  // Leaves before the best source is looked for, so a table with headings and no rows is never
  // shown.
  if (rows.length === 0) {
    return (
      <EmptyState
        title="Ainda sem negócios neste funil."
        text="O relatório aparece conforme os negócios entram e fecham."
      />
    );
  }
  // Sources without a rate are left out, and a later row wins only with a higher rate: of 40, 55
  // and 55 the second is taken. It is undefined when no row has a rate, for instance while no deal
  // has been closed, and the sentence about the best source is then omitted.
  const best = bestSource(rows);
  // The rate isn't worked out from the columns beside it. By the help text, open deals don't
  // count: 3 won, 1 lost and 6 open make 3 ÷ 4, or 75%, not 30%. Rows are keyed by source, so each
  // source has to come once in the summary. The wrapper can take the focus, so that a table wider
  // than the screen can be scrolled with the keyboard.
  return (
    <section className={styles.report}>
      <h2>
        Conversão por origem
        <FieldHelpDialog
          title="Conversão por origem"
          items={[
            ["Origem", "por onde o negócio chegou: WhatsApp, Site, Campanha, Ligação, Manual…"],
            ["Conversão", "ganhos ÷ (ganhos + perdidos) — negócios em andamento não contam"],
          ]}
        >
          Mostra quais canais trazem os clientes que fecham. Use para decidir onde investir: mais campanha,
          mais divulgação do site ou mais atenção no WhatsApp.
        </FieldHelpDialog>
      </h2>
      {best && (
        <p>
          Melhor origem: <strong>{sourceLabel(best.source)}</strong> ({formatPercent(best.conversion, 1)} de
          conversão).
        </p>
      )}
      <Box className={kit.tableWrap} tabIndex={0} role="region" aria-label="Conversão por origem: tabela">
        <table aria-label="Conversão por origem">
          <thead>
            <tr>
              {["Origem", "Negócios", "Em andamento", "Ganhos", "Perdidos", "Valor ganho", "Conversão"].map(
                (label) => (
                  <th key={label} scope="col">
                    {label}
                  </th>
                ),
              )}
            </tr>
          </thead>
          <tbody>
            {rows.map(({ source, total, open, won, lost, wonValue, conversion }) => (
              <tr key={source}>
                <th scope="row">{sourceLabel(source)}</th>
                <td>{known(total, formatCount)}</td>
                <td>{known(open, formatCount)}</td>
                <td>{known(won, formatCount)}</td>
                <td>{known(lost, formatCount)}</td>
                <td>{known(wonValue, formatBrl)}</td>
                <td>
                  <strong>{known(conversion, (rate) => formatPercent(rate, 1))}</strong>
                </td>
              </tr>
            ))}
          </tbody>
        </table>
      </Box>
    </section>
  );
}
