/*
 * Shows the figures of the campaign named in the route and keeps them current. A first reading
 * fills the data, realtime events are merged into it with withNews, and campaignCounts works out
 * the figures anew at each rendering. A full reading follows when the connection is back, and
 * again shortly after the campaign has ended.
 */
import ConfirmedIcon from "@mui/icons-material/CheckCircleOutlined";
import DeliveredIcon from "@mui/icons-material/DoneAllOutlined";
import CompletedIcon from "@mui/icons-material/EventAvailableOutlined";
import ScheduledIcon from "@mui/icons-material/EventOutlined";
import ContactsIcon from "@mui/icons-material/GroupsOutlined";
import RequestedIcon from "@mui/icons-material/HelpOutlineOutlined";
import ListIcon from "@mui/icons-material/ListAltOutlined";
import WhatsAppIcon from "@mui/icons-material/WhatsApp";
import LinearProgress from "@mui/material/LinearProgress";
import { useParams } from "react-router";
import { sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { datetimeToClient } from "../../core/format/dates";
import { formatCount } from "../../core/format/numbers";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { campaignStatusLabel } from "../campaign";
import { readCampaign } from "../campaignService";
import { campaignCounts, withNews } from "./campaignCounts";
import styles from "./report.module.css";

/** The last figures are counted a little after the end. */
const afterEnd = 5000;

/** How one campaign is getting on, live. */
export default function CampaignReportPage() {
  // The id is text here, as it comes from the address. It is turned into a number for the request,
  // and sameId compares it with the numeric id of an event.
  const { campaignId = "" } = useParams();
  const report = useLoad(campaignId, (signal) => readCampaign(Number(campaignId), signal), { report: false });
  const { data, reload, setData } = report;
  // Events arrive for other campaigns too, so each one is checked against the route before it
  // touches the data.
  useRealtime("campaign", (event) => {
    // A deletion is passed over as well, so the page goes on showing the last known figures.
    if (event.action === "delete" || !sameId(event.record?.id, campaignId)) return;
    // Before the first reading has arrived there is nothing to merge into, and the event is
    // dropped. An event alone may lack the contacts and sendings, and would show zeros.
    setData((held) => held && withNews(held, event.record));
    // Deliveries may still be counted after the status has changed, so the event's own figures
    // aren't final. The extra argument of setTimeout is passed on to reload.
    if (event.record.status === "FINALIZADA") setTimeout(reload, afterEnd, "background");
  });
  // Events may have been missed while the connection was down, and merging later ones wouldn't
  // make up for them.
  useReconnect(reload);

  // Without data the empty object gives zeros throughout, so the counts can be worked out before
  // anything is loaded. With 4 valid contacts and 1 delivery the progress is 25.
  const counts = campaignCounts(data ?? {});
  // A campaign without a planned time or an end gets an empty text instead of a formatted date.
  const time = (value: string | null | undefined) => (value ? datetimeToClient(value) : "");
  // The confirmation cards depend on the campaign's own setting, the connection and list cards on
  // their ids. Where an id is there but the record behind it isn't, the card stays with an empty
  // value.
  return (
    <MainContainer readOnly>
      <MainHeader title={`Relatório da ${data?.name || "Campanha"}`} />
      <LoadNotice of={report} rows={6} />
      {data && (
        <>
          <h2 className={styles.status}>
            Status: {campaignStatusLabel(data.status)} {formatCount(counts.delivered)} de{" "}
            {formatCount(counts.valid)}
          </h2>
          <LinearProgress
            variant="determinate"
            value={counts.progress}
            className={styles.progress}
            aria-label="Entregues"
          />
          <div className={styles.cards}>
            <MetricCard icon={<ContactsIcon />} label="Contatos Válidos" value={formatCount(counts.valid)} />
            {data.confirmation && (
              <>
                <MetricCard
                  icon={<RequestedIcon />}
                  label="Confirmações Solicitadas"
                  value={formatCount(counts.requested)}
                />
                <MetricCard
                  icon={<ConfirmedIcon />}
                  label="Confirmações"
                  value={formatCount(counts.confirmed)}
                />
              </>
            )}
            <MetricCard
              icon={<DeliveredIcon />}
              tone="success"
              label="Entregues"
              value={formatCount(counts.delivered)}
            />
            {data.whatsappId && (
              <MetricCard icon={<WhatsAppIcon />} label="Conexão" value={data.whatsapp?.name ?? ""} />
            )}
            {data.contactListId && (
              <MetricCard
                icon={<ListIcon />}
                label="Lista de Contatos"
                value={data.contactList?.name ?? ""}
              />
            )}
            <MetricCard
              icon={<ScheduledIcon />}
              tone="info"
              label="Agendamento"
              value={time(data.scheduledAt)}
            />
            <MetricCard
              icon={<CompletedIcon />}
              tone="info"
              label="Conclusão"
              value={time(data.completedAt)}
            />
          </div>
        </>
      )}
    </MainContainer>
  );
}
