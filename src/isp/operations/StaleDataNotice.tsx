import { formatDateTime } from "../../core/format/dates";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import type { OpsPortfolio } from "./useOpsPortfolio";

/** Says from when the figures are, once newer ones could not be read. */
export function StaleDataNotice<Row extends { id: number | string }, Figures>({
  list,
}: {
  list: OpsPortfolio<Row, Figures>;
}) {
  const { sync, indicators } = list.answer ?? {};
  const { lastSyncAt }: { lastSyncAt?: string | null } = indicators ?? {};
  const time = formatDateTime(sync?.finishedAt || lastSyncAt);
  return (
    <StaleNotice of={list} text={`Não foi possível atualizar os dados. Exibindo os dados de ${time}.`} />
  );
}
