import type { NumberedList } from "../../core/data/useNumberedList";
import { formatDateTime } from "../../core/format/dates";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import type { OpsPortfolioAnswer } from "./portfolio";

/** Says from when the figures are, once newer ones could not be read. */
export function StaleDataNotice<Row, Figures>({
  list,
}: {
  list: NumberedList<OpsPortfolioAnswer<Row, Figures>>;
}) {
  const { sync, indicators } = list.answer ?? {};
  const { lastSyncAt }: { lastSyncAt?: string | null } = indicators ?? {};
  const time = formatDateTime(sync?.finishedAt || lastSyncAt);
  return (
    <StaleNotice list={list} text={`Não foi possível atualizar os dados. Exibindo os dados de ${time}.`} />
  );
}
