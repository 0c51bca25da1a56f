/*
 * Loads the dashboard's figures and keeps two filters apart: the one being edited and the one last
 * applied. Edits leave the figures alone until load copies the filter into applied, whose text is
 * part of the key given to useLoad. Platform owners are answered by the call over all companies,
 * other users by the ordinary one, and both answers end up as the same DashboardData.
 */
import { useState } from "react";
import { isPlatformOwnerUser } from "../../attendance/access/ticketAccess";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { firstOfMonth, localDay, type Period } from "../../core/format/days";
import { failureStatus } from "../../core/http/failure";
import { useSession } from "../../core/session/AuthContext";
import type { User } from "../../core/session/user";
import { completeDashboard, type DashboardData, normalizeDashboard } from "./dashboardData";
import { useDashboard } from "./useDashboard";

interface Filter extends Period {
  /** One company of those that the user may choose. */
  companyId: number | null;
}

export interface LoadedDashboard {
  data: DashboardData;
  /** The days that the figures are of. */
  period: Period;
  /**
   * The browser's time once the answer was there, not the time of asking.
   */
  at: Date;
}

async function loadDashboard(
  { from, to, companyId }: Filter,
  user: User,
  service: ReturnType<typeof useDashboard>,
  signal: AbortSignal,
): Promise<LoadedDashboard> {
  // Without a chosen company the field is left out altogether: spreading null adds nothing.
  const query = { date_from: from, date_to: to, ...(companyId && { companyId }) };
  const data = isPlatformOwnerUser(user)
    ? completeDashboard(await service.findSaas(query, signal))
    : normalizeDashboard(await service.find(query, signal), user);
  return { data, period: { from, to }, at: new Date() };
}

const thisMonth = (): Filter => {
  const today = localDay();
  return { from: firstOfMonth(today), to: today, companyId: null };
};

/** What the dashboard shows, and the filter that counts from the next load on. */
export function useDashboardData() {
  const { user } = useSession();
  const service = useDashboard();
  // The function itself is passed, so the dates are worked out once, on the first render.
  const [filter, setFilter] = useState(thisMonth);
  const [applied, setApplied] = useState(filter);
  // The user and the company are in the key too, so figures loaded for one login don't pass for
  // those of another.
  const figures = useLoad(`${user.id} ${user.companyId} ${JSON.stringify(applied)}`, (signal) =>
    loadDashboard(applied, user, service, signal),
  );
  const { data, error, loading, reload } = figures;
  // The companies to choose from stay while other figures load.
  const last = useLastAnswer(figures).data;

  return {
    filter,
    setFilter,
    loaded: data,
    companies: last?.data.scope.companies ?? [],
    mayCompareCompanies: Boolean(user.super) || last?.data.scope.mode === "master",
    loading,
    error: error
      ? failureStatus(error) === 403
        ? "Você não tem permissão para visualizar estes indicadores."
        : "Não foi possível carregar os indicadores. Tente novamente."
      : null,
    // A changed filter gives a new key; reload is for the unchanged one, whose key stays the same
    // and would fetch nothing new.
    load: () => {
      setApplied(filter);
      reload();
    },
  };
}
