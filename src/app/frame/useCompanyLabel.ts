/*
 * Loads the name of a company and gives an empty string until it is there.
 */
import { useEffect } from "react";
import { useLoad } from "../../core/data/useLoad";
import { api, body } from "../../core/http/api";
import { asFailure } from "../../core/http/failure";

/**
 * The signal is handed on to the request, so a load that is given up can be aborted.
 */
const readCompany = (companyId: number, signal: AbortSignal) =>
  api.get<{ name?: string }>(`/companies/listPlan/${companyId}`, { signal }).then(body);

/** The name of the user's company; nothing when it can't be read. */
export function useCompanyLabel(companyId: number | undefined): string {
  const { data, error } = useLoad(companyId, (signal) => readCompany(companyId!, signal), { report: false });
  useEffect(() => {
    // Logged from an effect, so once for each error and not on every render.
    if (error) console.error("Erro ao buscar nome da empresa:", asFailure(error).message);
  }, [error]);
  return data?.name ?? "";
}
