import LinearProgress from "@mui/material/LinearProgress";
import { formatDateTime } from "../../core/format/dates";
import { formatCount } from "../../core/format/numbers";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import styles from "./campaigns.module.css";
import {
  campaignProgress,
  campaignStatus,
  distributionOf,
  type OpsCampaign,
  type OpsCampaignAction,
  type OpsCampaignType,
} from "./opsCampaign";

interface Props {
  campaign: OpsCampaign;
  type: OpsCampaignType;
  canManage: boolean;
  busy: boolean;
  isRunning: (action: OpsCampaignAction) => boolean;
  onAction: (campaign: OpsCampaign, action: OpsCampaignAction) => void;
}

function CampaignStat({ label, value }: { label: string; value: number }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>{formatCount(value)}</dd>
    </div>
  );
}

function paceOf({ windowStart, windowEnd, whatsappIds, distribution, ...pace }: OpsCampaign): string {
  const { intervalMinSeconds, intervalMaxSeconds, ratePerMinute } = pace;
  const speed = intervalMinSeconds
    ? `${intervalMinSeconds}–${intervalMaxSeconds} s entre envios`
    : `${ratePerMinute}/min`;
  const connections = whatsappIds?.length ?? 0;
  const spread = connections > 1 ? ` · ${connections} conexões (${distributionOf(distribution).short})` : "";
  return `Janela ${windowStart}–${windowEnd} · ${speed}${spread}`;
}

/** One campaign: how far it is, what became of its customers, and the commands that it takes now. */
export function OpsCampaignCard({ campaign, type, canManage, busy, isRunning, onAction }: Props) {
  const { name, status, channel, testNumbers, startedAt, createdAt, createdByName } = campaign;
  const { label, tone, commands } = campaignStatus(status);
  const progress = campaignProgress(campaign.stats);
  return (
    <li className={styles.card}>
      <div className={styles.main}>
        <div className={styles.heading}>
          <strong>{name}</strong>
          <StatusBadge tone={tone}>{label}</StatusBadge>
          {Boolean(testNumbers?.length) && <StatusBadge tone="warning">Modo teste</StatusBadge>}
          {channel === "voice" && <StatusBadge tone="info">Ligação (URA)</StatusBadge>}
          <span className={styles.progress}>
            <LinearProgress
              variant="determinate"
              value={progress.percent}
              aria-label="Progresso da campanha"
            />
            {progress.percent}%
          </span>
        </div>
        <dl className={styles.figures}>
          <CampaignStat label="Total" value={progress.total} />
          <CampaignStat label="Processados" value={progress.processed} />
          <CampaignStat
            label={channel === "voice" ? "Ligações feitas" : "WhatsApp enviados"}
            value={progress.sent}
          />
          {type === "collection" && <CampaignStat label="Já pagos" value={progress.paid} />}
          <CampaignStat label="Em atendimento" value={progress.human} />
          <CampaignStat label="Falhas" value={progress.failed} />
        </dl>
      </div>
      <div className={styles.side}>
        <span>
          {startedAt ? `Início ${formatDateTime(startedAt)}` : `Criada ${formatDateTime(createdAt)}`}
        </span>
        <span>{paceOf(campaign)}</span>
        <span>{createdByName ? `Criado por ${createdByName}` : "Criador não informado"}</span>
        {canManage && commands.length > 0 && (
          <div className={styles.commands}>
            {commands.map((command) => (
              <ButtonWithSpinner
                key={command.action}
                loading={isRunning(command.action)}
                size="small"
                data-tone={command.tone}
                variant={command.tone === "default" ? "outlined" : "contained"}
                disabled={busy}
                aria-label={`${command.label}: ${name}`}
                onClick={() => onAction(campaign, command.action)}
              >
                {command.label}
              </ButtonWithSpinner>
            ))}
          </div>
        )}
      </div>
    </li>
  );
}
