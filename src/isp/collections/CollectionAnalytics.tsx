/*
 * Shows the open titles grouped by days overdue, each group with a bar, and below them a table of
 * the payments detected by month. Both parts come from a single load, so they appear together or
 * not at all. Bars are relative to the fullest group, not to the whole portfolio, and months are
 * turned from year first to month first for reading.
 */
import Box from "@mui/material/Box";
import { Track } from "../../core/chart/Track";
import { useLoad } from "../../core/data/useLoad";
import { formatBrl, formatCount } from "../../core/format/numbers";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import kit from "../../core/kit/show/pageKit.module.css";
import { readCollectionFigures } from "./collectionService";
import styles from "./collections.module.css";

/** "2026-05" as people write it. */
const writtenMonth = (month: string) => String(month).split("-").reverse().join("/");

/** How old the open titles are, and what was paid of late. */
export function CollectionAnalytics() {
  const figures = useLoad("figures", readCollectionFigures);
  const { data } = figures;
  // Stands in for the whole view while there is no data, so that everything below can rely on the
  // figures.
  if (!data) return <LoadNotice of={figures} rows={4} />;
  const { buckets, paid } = data;
  // The 1 keeps the division sound: without it an empty list would give minus infinity, and groups
  // that are all at zero would divide by zero. With counts of 40 and 10 the largest is 40 and the
  // bars reach 100 and 25 percent. A count that isn't a number weighs as zero here.
  const largest = Math.max(1, ...buckets.map(({ count }) => Number(count) || 0));
  return (
    <div className={styles.figures}>
      <div>
        <h2>Carteira por dias em atraso</h2>
        <p>Títulos em aberto no ERP, valor e quantos já foram contatados.</p>
      </div>
      <ul className={styles.buckets}>
        {buckets.map(({ bucket, count, amount, contacted }) => (
          <li key={bucket}>
            <strong>{bucket} dias</strong>
            <Track percent={(count / largest) * 100} color="var(--primary)" />
            <span>
              {formatCount(count)} títulos · {formatBrl(amount)} · {formatCount(contacted)} contatados
            </span>
          </li>
        ))}
      </ul>
      <h2 id="payments">Pagamentos detectados pelo ERP (últimos 6 meses)</h2>
      {paid.length === 0 ? (
        <p>Nenhum pagamento detectado ainda.</p>
      ) : (
        <Box className={kit.tableWrap} role="region" aria-labelledby="payments" tabIndex={0}>
          <table className={styles.payments}>
            <thead>
              <tr>
                <th scope="col">Mês</th>
                <th scope="col">Pagos</th>
                <th scope="col">Após contato</th>
                <th scope="col">Valor</th>
              </tr>
            </thead>
            <tbody>
              {paid.map((row) => (
                <tr key={row.month}>
                  <th scope="row">{writtenMonth(row.month)}</th>
                  <td>{formatCount(row.paid)}</td>
                  <td>{formatCount(row.paidAfterContact)}</td>
                  <td>{formatBrl(row.amount)}</td>
                </tr>
              ))}
            </tbody>
          </table>
        </Box>
      )}
      <p>“Após contato” é correlação (pagou depois da mensagem), não prova de causa.</p>
    </div>
  );
}
