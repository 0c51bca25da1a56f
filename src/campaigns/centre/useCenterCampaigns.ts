import { useEffect, useEffectEvent, useState } from "react";
import type { Reload } from "../../core/data/reload";
import { repeatWhileVisible } from "../../core/data/repeatWhileVisible";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { useNumberedList } from "../../core/data/useNumberedList";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import type { CampaignFilter, CampaignSort } from "../campaign";
import { listCenterCampaigns, readCampaignOverview } from "../campaignService";

export type OverviewDays = 7 | 30 | 90;

/** How long after the last letter a search begins. */
const typing = 400;
const whileSending = 15_000;

/** A page of the campaigns with the summary of all, kept up while somebody looks. */
export function useCenterCampaigns(refreshKey: number) {
  const [days, setDays] = useState<OverviewDays>(30);
  const [typed, setTyped] = useState("");
  const [search, setSearch] = useState("");
  const [filter, setFilter] = useState<CampaignFilter>("");
  const [sort, setSort] = useState<CampaignSort>("recent");

  const overview = useLastAnswer(useLoad(days, (signal) => readCampaignOverview(days, signal)));
  const list = useNumberedList(JSON.stringify([search, filter, sort]), ({ page }, signal) =>
    listCenterCampaigns({ search, filter, sort, page }, signal),
  );

  useEffect(() => {
    const timer = setTimeout(() => setSearch(typed.trim()), typing);
    return () => clearTimeout(timer);
  }, [typed]);

  const reload: Reload = (by) => {
    overview.reload(by);
    list.reload(by);
  };
  // A campaign on its way tells of every message. Asking anew each time would never let an answer arrive.
  const [outdated, setOutdated] = useState(false);
  const loading = overview.loading || list.loading;
  const catchUp = useEffectEvent(() => {
    setOutdated(false);
    reload("background");
  });
  useEffect(() => {
    if (outdated && !loading) catchUp();
  }, [outdated, loading]);
  useRealtime("campaign", () => setOutdated(true));
  useReconnect(() => setOutdated(true));

  const [refreshed, setRefreshed] = useState(refreshKey);
  if (refreshed !== refreshKey) {
    setRefreshed(refreshKey);
    setOutdated(true);
  }

  const sending = list.answer?.rows.some(({ view }) => view === "sending") ?? false;
  useEffect(() => {
    if (sending) return repeatWhileVisible(() => setOutdated(true), whileSending);
  }, [sending]);

  return {
    overview,
    days,
    setDays,
    // What was just typed isn't asked for yet.
    list: { ...list, former: list.former || typed.trim() !== search },
    reload,
    typed,
    setTyped,
    search,
    filter,
    setFilter,
    sort,
    setSort,
  };
}
