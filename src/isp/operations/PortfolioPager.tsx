/*
 * Turns the page number and size into the range of records shown above the paging controls.
 */
import { formatCount } from "../../core/format/numbers";
import { formerRows } from "../../core/kit/show/formerRows";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { portfolioPageSizes } from "./portfolio";
import type { PortfolioPages } from "./useOpsPortfolio";

/** Where in the list the shown rows stand, and the way to the others. */
export function PortfolioPager({ list }: { list: PortfolioPages }) {
  const { total, page, pageSize, former } = list;
  // With no records the range would read "1 a 0", so nothing is drawn.
  if (!total) return null;
  // Pages count from 1. With 23 records at 10 a page, page 3 runs from 21 to min(30, 23) = 23.
  const [first, last] = [(page - 1) * pageSize + 1, Math.min(page * pageSize, total)];
  return (
    <div {...formerRows(former)}>
      <PageFooter
        list={list}
        sizes={portfolioPageSizes}
        sizeLabel="Registros por página"
        sizeText={(size) => `${size} / página`}
      >
        Mostrando {formatCount(first)} a {formatCount(last)} de {formatCount(total)} registros
      </PageFooter>
    </div>
  );
}
