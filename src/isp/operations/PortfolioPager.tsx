import type { NumberedPages } from "../../core/data/useNumberedList";
import { formatCount } from "../../core/format/numbers";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { portfolioPageSizes } from "./portfolio";

/** Where in the list the shown rows stand, and the way to the others. */
export function PortfolioPager({ list }: { list: NumberedPages }) {
  const { total, page, pageSize } = list;
  if (!total) return null;
  const [first, last] = [(page - 1) * pageSize + 1, Math.min(page * pageSize, total)];
  return (
    <PageFooter
      list={list}
      sizes={portfolioPageSizes}
      sizeLabel="Registros por página"
      sizeText={(size) => `${size} / página`}
    >
      Mostrando {formatCount(first)} a {formatCount(last)} de {formatCount(total)} registros
    </PageFooter>
  );
}
