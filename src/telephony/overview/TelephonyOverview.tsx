import AccountTree from "@mui/icons-material/AccountTree";
import CallMissed from "@mui/icons-material/CallMissed";
import CallReceived from "@mui/icons-material/CallReceived";
import DialpadOutlined from "@mui/icons-material/DialpadOutlined";
import PhoneCallback from "@mui/icons-material/PhoneCallback";
import PhoneInTalk from "@mui/icons-material/PhoneInTalk";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { dateFormat } from "../../core/format/dates";
import { t } from "../../core/i18n/t";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { useLineBack } from "../../core/realtime/useLineBack";
import { RefreshButton } from "../area/RefreshButton";
import { SectionLoading } from "../area/SectionLoading";
import type { OpenSection } from "../area/telephonySections";
import styles from "./overview.module.css";
import { type OverviewData, readOverview } from "./overviewData";
import { Distribution, Engine, Extensions, Lines, RecentCalls, Shortcuts } from "./overviewPanels";

const formatClock = dateFormat({ hour: "2-digit", minute: "2-digit", second: "2-digit" });

function KeyFigures({ data: { health, trunks, dashboard } }: { data: OverviewData }) {
  const cards = dashboard?.cards;
  const online = trunks?.filter(({ liveStatus }) => liveStatus === "online").length;
  const figures = [
    ["active", "current", health?.stats?.activeChannels, "primary", PhoneInTalk],
    ["extensions", "measured", health?.stats?.onlineExtensions, "success", DialpadOutlined],
    ["lines", "registered", online, "info", AccountTree],
    ["received", "history", cards?.received, "neutral", CallReceived],
    ["missed", "history", cards?.missed, "danger", CallMissed],
    ["returns", "pending", cards?.pendingReturns, "warning", PhoneCallback],
  ] as const;
  return (
    <div className={styles.figures}>
      {figures.map(([label, hint, value, tone, Icon]) => (
        <MetricCard
          key={label}
          icon={<Icon />}
          tone={tone}
          label={t(`telephonyOverview.${label}`)}
          value={value ?? "—"}
          hint={t(`telephonyOverview.${hint}`)}
        />
      ))}
    </div>
  );
}

interface Props {
  onNavigate: OpenSection;
  /** It stands among the settings, where the engine comes before the calls. */
  configuration?: boolean;
}

/** The state of the company's telephony on one screen. It only reads, and says what it could not read. */
export function TelephonyOverview({ onNavigate, configuration = false }: Props) {
  const { data, loading, reload } = useLoad("overview", readOverview, { report: false });
  useLineBack(() => reload("background"), data?.incomplete === true);
  const [search, setSearch] = useState("");
  const panel = { data: data as OverviewData, onNavigate };
  const calls = <RecentCalls {...panel} />;
  const engine = <Engine {...panel} />;
  return (
    <div className={styles.overview}>
      <div className={styles.toolbar}>
        <p>{t(configuration ? "telephonyOverview.settingsIntro" : "telephonyOverview.intro")}</p>
        {data && (
          <span>
            {t("telephonyOverview.updated")} {formatClock(data.updatedAt)}
          </span>
        )}
        <RefreshButton variant="outlined" loading={loading} onClick={reload}>
          {t("telephonyOverview.refresh")}
        </RefreshButton>
      </div>
      {(loading || !data) && <SectionLoading />}
      {!loading && data && (
        <>
          {data.incomplete && (
            <p role="alert" className={styles.problem}>
              {t("telephonyOverview.partialError")}
            </p>
          )}
          <KeyFigures data={data} />
          <div className={styles.upper}>
            {configuration ? engine : calls}
            <Extensions {...panel} search={search} onSearch={setSearch} />
            <Lines {...panel} />
          </div>
          <div className={styles.lower}>
            {configuration ? calls : engine}
            <Distribution data={data} />
            <Shortcuts onNavigate={onNavigate} />
          </div>
        </>
      )}
    </div>
  );
}
