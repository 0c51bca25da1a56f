/*
 * Draws the panels of the telephony overview from one OverviewData that the caller has already
 * read; nothing is fetched here. A part that is undefined could not be read, while an empty list
 * was read and holds nothing, and the panels have a different text for each case, so the two must
 * stay distinct on the way. The lists go to ShortTable with both texts, while the engine and the
 * distribution choose between them on their own. Links and shortcuts leave through onNavigate with
 * the key of a section.
 */
import AccountTree from "@mui/icons-material/AccountTree";
import DialpadOutlined from "@mui/icons-material/DialpadOutlined";
import PhoneCallback from "@mui/icons-material/PhoneCallback";
import PhoneOutlined from "@mui/icons-material/PhoneOutlined";
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { Track } from "../../core/chart/Track";
import { formatTime } from "../../core/format/dates";
import { t } from "../../core/i18n/t";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { ShortTable } from "../../core/kit/table/ShortTable";
import { TelephonyStatusChip } from "../area/TelephonyStatusChip";
import type { OpenSection } from "../area/telephonySections";
import { callDuration, callStateText, type TelephonyCall } from "../calls/telephonyCall";
import { OverviewPanel } from "./OverviewPanel";
import styles from "./overview.module.css";
import { matchingExtensions, type OverviewData } from "./overviewData";

/**
 * Panels that need only one of the two take it with Pick, so their callers need not pass the
 * other.
 */
interface Props {
  data: OverviewData;
  onNavigate: OpenSection;
}

/**
 * Whatever is not exactly "inbound" counts as outgoing, a missing direction too. The number and
 * the direction columns both ask here, so they agree on each row.
 */
const isInbound = ({ direction }: TelephonyCall) => direction === "inbound";

/**
 * The rows are not cut here, since readOverview already asks for no more than eight calls.
 */
export function RecentCalls({ data, onNavigate }: Props) {
  return (
    <OverviewPanel
      title={t("telephonyOverview.recentCalls")}
      link={{ text: t("telephonyOverview.allCalls"), onClick: () => onNavigate("chamadas") }}
    >
      <ShortTable
        keyOf={({ id }) => id}
        label={t("telephonyOverview.recentCalls")}
        records={data.calls}
        failed={t("telephonyOverview.callsError")}
        empty={t("telephonyOverview.noCalls")}
        columns={[
          { label: t("telephonyOverview.time"), cell: ({ createdAt }) => formatTime(createdAt) },
          {
            label: t("telephonyOverview.number"),
            // A contact's name goes before the number. Without one it is the other party: the
            // caller of an incoming call, the callee of an outgoing one. The || lets empty text
            // fall through as well, down to the dash.
            cell: (call) => call.contact?.name || (isInbound(call) ? call.caller : call.callee) || "—",
          },
          {
            label: t("telephonyOverview.direction"),
            // The key is put together at run time, so both telephonyOverview.inbound and
            // telephonyOverview.outbound must exist among the texts, even where a search finds no
            // use of the whole key.
            cell: (call) => t(`telephonyOverview.${isInbound(call) ? "inbound" : "outbound"}`),
          },
          { label: t("telephonyOverview.duration"), cell: ({ durationSec }) => callDuration(durationSec) },
          { label: t("telephonyOverview.status"), cell: ({ status }) => callStateText(status) },
        ]}
      />
    </OverviewPanel>
  );
}

/**
 * The caller holds the search text, so it can outlast this panel.
 */
interface Searched extends Props {
  search: string;
  onSearch: (search: string) => void;
}

/**
 * The search runs over all extensions before the list is cut to six, so a match far down is still
 * found. Empty text matches everybody: of 40 extensions the first six are shown. While the
 * extensions are undefined the filter is skipped, which keeps a failed reading from looking like
 * an empty list.
 */
export function Extensions({ data, onNavigate, search, onSearch }: Searched) {
  return (
    <OverviewPanel
      title={t("telephonyOverview.extensionsTitle")}
      link={{ text: t("telephonyOverview.manageExtensions"), onClick: () => onNavigate("ramais") }}
    >
      <TextField
        id="telephony-overview-extension-search"
        type="search"
        size="small"
        fullWidth
        label={t("telephonyOverview.searchExtensions")}
        value={search}
        onChange={({ target }) => onSearch(target.value)}
      />
      <ShortTable
        keyOf={({ id }) => id}
        label={t("telephonyOverview.extensionsTitle")}
        records={data.extensions && matchingExtensions(data.extensions, search).slice(0, 6)}
        failed={t("telephonyOverview.extensionsError")}
        empty={t("telephonyOverview.noExtensions")}
        columns={[
          { label: t("telephonyOverview.extension"), cell: ({ extension }) => extension },
          { label: t("telephonyOverview.user"), cell: ({ displayName }) => displayName },
          {
            label: t("telephonyOverview.status"),
            // An extension that is switched off shows as disabled, whatever its last status says.
            // A missing active counts as switched off here.
            cell: ({ active, status }) => <TelephonyStatusChip status={active ? status : "disabled"} />,
          },
        ]}
      />
      <p className={styles.note}>{t("telephonyOverview.extensionStatusNote")}</p>
    </OverviewPanel>
  );
}

/**
 * Lines with the live status "legacy" are already gone: readOverview drops them, so no filter is
 * needed here.
 */
export function Lines({ data, onNavigate }: Props) {
  return (
    <OverviewPanel
      title={t("telephonyOverview.trunksTitle")}
      link={{ text: t("telephonyOverview.manageLines"), onClick: () => onNavigate("linhas") }}
    >
      <ShortTable
        keyOf={({ id }) => id}
        label={t("telephonyOverview.trunksTitle")}
        records={data.trunks}
        failed={t("telephonyOverview.trunksError")}
        empty={t("telephonyOverview.noTrunks")}
        columns={[
          { label: t("telephonyOverview.name"), cell: ({ name }) => name },
          {
            label: t("telephonyOverview.status"),
            // The live status goes to the chip as it came, without a fallback of its own.
            cell: ({ liveStatus }) => <TelephonyStatusChip status={liveStatus} />,
          },
          { label: t("telephonyOverview.capacity"), cell: ({ maxChannels }) => maxChannels ?? "—" },
        ]}
      />
    </OverviewPanel>
  );
}

/**
 * Only a missing health shows the error; a health without services gives an empty list. The name
 * of a service is its key, so two services of the same name would clash. The frame puts the
 * boundary's text into a list item, because a ul may hold nothing else in a row's place.
 */
export function Engine({ data: { health }, onNavigate }: Props) {
  return (
    <OverviewPanel
      title={t("telephonyOverview.engine")}
      link={{ text: t("telephonyOverview.diagnostics"), onClick: () => onNavigate("saude") }}
    >
      {health ? (
        <ul className={styles.services}>
          {health.services?.map((service) => (
            <RowBoundary key={service.name} record={service} frame={(text) => <li>{text}</li>}>
              <li>
                <span>{service.name}</span>
                <TelephonyStatusChip status={service.status} />
              </li>
            </RowBoundary>
          ))}
        </ul>
      ) : (
        <p className={styles.none}>{t("telephonyOverview.healthError")}</p>
      )}
    </OverviewPanel>
  );
}

/**
 * The sum must be above zero, or the percentage would be 0 / 0, which is NaN. Distribution sees to
 * that before it draws this. With 30 received and 10 originated the total is 40 and the tracks get
 * 75 and 25.
 */
function Shares({ received, originated }: { received: number; originated: number }) {
  const total = received + originated;
  // The labels are also the React keys of the rows, so the two texts must differ in each language.
  const shares = [
    { label: t("telephonyOverview.received"), count: received, color: "var(--success)" },
    { label: t("telephonyOverview.outbound"), count: originated, color: "var(--primary)" },
  ];
  return (
    <>
      <p className={styles.total}>
        <strong>{total}</strong> {t("telephonyOverview.historyTotal")}
      </p>
      {shares.map(({ label, count, color }) => (
        <div key={label} className={styles.share}>
          <span>{label}</span>
          <b>{count}</b>
          <Track percent={(count / total) * 100} color={color} />
        </div>
      ))}
    </>
  );
}

/**
 * There are three outcomes: no dashboard shows the error, a dashboard without calls says so, and
 * anything above zero draws the shares. The note below stands in all three.
 */
export function Distribution({ data: { dashboard } }: Pick<Props, "data">) {
  // Number guards the sum against counts that arrive as text, where "3" + "4" would make "34". A
  // missing count is 0. Text that is no number gives NaN, which is not above zero and so ends at
  // "no calls".
  const received = Number(dashboard?.cards?.received ?? 0);
  const originated = Number(dashboard?.cards?.originated ?? 0);
  return (
    <OverviewPanel title={t("telephonyOverview.callDistribution")}>
      {dashboard && received + originated > 0 ? (
        <Shares received={received} originated={originated} />
      ) : (
        <p className={styles.none}>
          {t(dashboard ? "telephonyOverview.noCalls" : "telephonyOverview.callsError")}
        </p>
      )}
      <p className={styles.note}>{t("telephonyOverview.historyNote")}</p>
    </OverviewPanel>
  );
}

/**
 * The const assertion keeps the section names as literals, which lets onNavigate check them. The
 * names must match those the panels above use for the same sections.
 */
const shortcuts = [
  ["chamadas", "telephonyOverview.allCalls", PhoneOutlined],
  ["ramais", "telephonyOverview.manageExtensions", DialpadOutlined],
  ["linhas", "telephonyOverview.manageLines", AccountTree],
  ["retornos", "telephonyOverview.viewReturns", PhoneCallback],
] as const;

/**
 * Icon is taken out with a capital letter because JSX would read a lower-case name as an HTML
 * element.
 */
export function Shortcuts({ onNavigate }: Pick<Props, "onNavigate">) {
  return (
    <OverviewPanel title={t("telephonyOverview.quickActions")}>
      <div className={styles.shortcuts}>
        {shortcuts.map(([section, text, Icon]) => (
          <Button key={section} variant="outlined" startIcon={<Icon />} onClick={() => onNavigate(section)}>
            {t(text)}
          </Button>
        ))}
      </div>
    </OverviewPanel>
  );
}
