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
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { campaignStatusLabel } from "../campaign";
import { readCampaign } from "../campaignService";
import { campaignCounts } from "./campaignCounts";
import styles from "./report.module.css";

/** The last figures are counted a little after the end. */
const afterEnd = 5000;

/** How one campaign is getting on, live. */
export default function CampaignReportPage() {
  const { campaignId = "" } = useParams();
  const { data, loading, reload, setData } = useLoad(campaignId, (signal) =>
    readCampaign(Number(campaignId), signal),
  );
  useRealtime("campaign", (event) => {
    if (event.action === "delete" || !sameId(event.record?.id, campaignId)) return;
    // An event may know less than the whole record; what it leaves out stays.
    setData((held) => ({ ...held, ...event.record }));
    if (event.record.status === "FINALIZADA") setTimeout(reload, afterEnd, "background");
  });
  useReconnect(reload);

  const counts = campaignCounts(data ?? {});
  const failed = !data && !loading;
  const first = !data && loading;
  const time = (value: string | null | undefined) => (value ? datetimeToClient(value) : "");
  return (
    <MainContainer readOnly>
      <MainHeader title={`Relatório da ${data?.name || "Campanha"}`} />
      {failed ? (
        <LoadFailure onRetry={reload} />
      ) : (
        <>
          <h2 className={styles.status}>
            Status: {data && campaignStatusLabel(data.status)} {formatCount(counts.delivered)} de{" "}
            {formatCount(counts.valid)}
          </h2>
          <LinearProgress
            variant="determinate"
            value={counts.progress}
            className={styles.progress}
            aria-label="Entregues"
          />
          <div className={styles.cards}>
            <MetricCard
              icon={<ContactsIcon />}
              label="Contatos Válidos"
              value={formatCount(counts.valid)}
              loading={first}
            />
            {data?.confirmation && (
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
              loading={first}
            />
            {data?.whatsappId && (
              <MetricCard icon={<WhatsAppIcon />} label="Conexão" value={data.whatsapp?.name ?? ""} />
            )}
            {data?.contactListId && (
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
              value={time(data?.scheduledAt)}
              loading={first}
            />
            <MetricCard
              icon={<CompletedIcon />}
              tone="info"
              label="Conclusão"
              value={time(data?.completedAt)}
              loading={first}
            />
          </div>
        </>
      )}
    </MainContainer>
  );
}
