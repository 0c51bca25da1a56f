/*
 * Draws one campaign as a list item. The status gives the badge and the buttons, the stats give
 * the bar and the figures, and a short line tells window, speed and connections. It keeps no
 * state: a press hands the campaign and the action up through onAction, and the parent tells
 * through busy and isRunning what is under way.
 */
import LinearProgress from "@mui/material/LinearProgress";
import { formatDateTime } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { formatCount } from "../../core/format/numbers";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { FactList } from "../../core/kit/show/FactList";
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
  /**
   * Disables the buttons of the whole card, while isRunning picks the one that shows the spinner,
   * so a second command can't be pressed on top of the first.
   */
  busy: boolean;
  isRunning: (action: OpsCampaignAction) => boolean;
  onAction: (campaign: OpsCampaign, action: OpsCampaignAction) => void;
}

function paceOf({ windowStart, windowEnd, whatsappIds, distribution, ...pace }: OpsCampaign): string {
  const { intervalMinSeconds, intervalMaxSeconds, ratePerMinute } = pace;
  // The pause is asked for first, because collectionCampaignBody sends ratePerMinute with paced
  // campaigns too. With 20 and 40 this reads “20–40 s entre envios”; a minimum that is missing or
  // 0 falls through to the rate.
  const speed = intervalMinSeconds
    ? `${intervalMinSeconds}–${intervalMaxSeconds} s entre envios`
    : `${known(ratePerMinute)}/min`;
  const connections = whatsappIds?.length ?? 0;
  // One connection leaves nothing to share out, so this text appears from two on.
  const spread = connections > 1 ? ` · ${connections} conexões (${distributionOf(distribution).short})` : "";
  return `Janela ${known(windowStart)}–${known(windowEnd)} · ${speed}${spread}`;
}

/** One campaign: how far it is, what became of its customers, and the commands that it takes now. */
export function OpsCampaignCard({ campaign, type, canManage, busy, isRunning, onAction }: Props) {
  const { name, status, channel, testNumbers, startedAt, createdAt, createdByName } = campaign;
  // An unknown status comes back with its raw text as label and without commands, so such a card
  // has no buttons.
  const { label, tone, commands } = campaignStatus(status);
  // Missing stats give zeros, and the bar is then drawn empty.
  const progress = campaignProgress(campaign.stats);
  // Boolean() keeps an empty list of test numbers from being drawn as “0”. The buttons' aria-label
  // adds the campaign's name, since neighbouring cards repeat the same commands.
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
        <FactList
          className={styles.figures}
          facts={[
            ["Total", formatCount(progress.total)],
            ["Processados", formatCount(progress.processed)],
            [channel === "voice" ? "Ligações feitas" : "WhatsApp enviados", formatCount(progress.sent)],
            ...(type === "collection" ? [["Já pagos", formatCount(progress.paid)] as const] : []),
            ["Em atendimento", formatCount(progress.human)],
            ["Falhas", formatCount(progress.failed)],
          ]}
        />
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
