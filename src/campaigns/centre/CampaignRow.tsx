/*
 * Draws one campaign of the list: its name, state and message, its progress or results, and the
 * buttons that fit its state. The view of the row drives nearly everything: it picks the badge,
 * the main button, the date shown and what Progress draws. The row performs no action itself but
 * reports clicks to its parent, which also says through isRunning which button should spin.
 */
import ClockIcon from "@mui/icons-material/AccessTimeOutlined";
import MoreIcon from "@mui/icons-material/MoreVert";
import WhatsAppIcon from "@mui/icons-material/WhatsApp";
import Button, { type ButtonProps } from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import { Link } from "react-router";
import { formatDateTime } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { formatCount, formatPercent } from "../../core/format/numbers";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { paths } from "../../core/routes/paths";
import { type CampaignCenterRow, type CampaignView, campaignViewLook, hasEnded } from "../campaign";
import { messageSnippet } from "../campaignText";
import { type CampaignActionKind, reachOf } from "./campaignActions";
import styles from "./list.module.css";

interface Props {
  row: CampaignCenterRow;
  /** "look" is what comes before a question. */
  isRunning: (kind: CampaignActionKind | "look") => boolean;
  onEdit: (row: CampaignCenterRow) => void;
  onAction: (kind: CampaignActionKind, row: CampaignCenterRow) => void;
  /**
   * The button goes along so that the parent can anchor its menu to it.
   */
  onMenu: (button: HTMLElement, row: CampaignCenterRow) => void;
}

/**
 * Entries exist for some views only; a view without one gets no main button.
 */
interface MainButton extends Pick<ButtonProps, "variant"> {
  label: string;
  /**
   * "edit" opens the editor through onEdit, while any other value is an action handed to onAction.
   * That is why "edit" is never asked of isRunning, which knows actions and "look" alone.
   */
  does: "edit" | CampaignActionKind;
}

/** What is most likely done next. */
const mainButtons: { [view in CampaignView]?: MainButton } = {
  draft: { label: "Continuar", variant: "contained", does: "edit" },
  scheduled: { label: "Editar", variant: "outlined", does: "edit" },
  sending: { label: "Pausar", variant: "outlined", does: "pause" },
  paused: { label: "Retomar", variant: "contained", does: "resume" },
};

/**
 * Without a tone the class is undefined and the figure keeps the ordinary text colour.
 */
function Figure({ label, value, tone }: { label: string; value: string; tone?: "success" | "danger" }) {
  return (
    <span className={tone && styles[tone]}>
      <strong>{value}</strong> {label}
    </span>
  );
}

/** How far the campaign has come, or when it begins. */
function Progress({ row }: { row: CampaignCenterRow }) {
  // The branches follow the view: a running or paused campaign gets a bar, a scheduled one its
  // time, an ended one its results.
  const { view, sent, failed, replied, replyRate, audience, progress, scheduledAt } = row;
  // Failed messages count as processed: sent 40 and failed 2 of 100 read "42 de 100". Number keeps
  // this an addition even if a count arrives as text, where "40" and "2" would join to "402". The
  // bar is held between 0 and 100, as a determinate LinearProgress expects, while the text shows
  // the progress as given.
  if (view === "sending" || view === "paused") {
    return (
      <div className={styles.progress}>
        <span>
          {formatCount(Number(sent) + Number(failed))} de {formatCount(audience)} processados
        </span>
        <strong>{formatPercent(progress)}</strong>
        <LinearProgress
          variant="determinate"
          value={Math.min(100, Math.max(0, progress))}
          aria-label={`Progresso ${formatPercent(progress)}`}
        />
        {failed > 0 && <span className={styles.danger}>{formatCount(failed)} com falha</span>}
      </div>
    );
  }
  if (view === "scheduled") {
    return (
      <div className={styles.planned}>
        <ClockIcon fontSize="small" />
        <span>
          Programada para
          <br />
          {formatDateTime(scheduledAt)}
        </span>
      </div>
    );
  }
  // Views that match none of the cases have no figures worth showing, so the space stays empty.
  // Past this point the campaign has ended; failures are listed only when there are some, and the
  // reply rate goes through known because it may be missing.
  if (!hasEnded(view)) return null;
  return (
    <div className={styles.figures}>
      <Figure label="Enviadas" value={formatCount(sent)} tone="success" />
      <Figure label="Respostas" value={formatCount(replied)} />
      <Figure label="Taxa de resposta" value={known(replyRate, (rate) => formatPercent(rate, 2))} />
      {failed > 0 && <Figure label="Falhas" value={formatCount(failed)} tone="danger" />}
    </div>
  );
}

/** One campaign with what is known of it and what can be done next. */
export function CampaignRow({ row, isRunning, onEdit, onAction, onMenu }: Props) {
  // The snippet squeezes message1 into one line, so "Oi {{ name }}," with a line break and "tudo
  // bem?" becomes "Oi {nome}, tudo bem?". A message that is missing or holds nothing but spaces
  // yields an empty string, which brings up the fallback text. The tooltip keeps the full message,
  // with null turned into undefined so that no title is set.
  const { id, name, view, whatsappName, message1, listName, createdByName } = row;
  const { label, tone } = campaignViewLook(view);
  // Undefined for views without an entry, so it must be checked before use. Next to this button, a
  // draft can be duplicated, and a campaign that is sending or has ended links to its report; the
  // menu button is there for every view.
  const main = mainButtons[view];
  return (
    <article className={styles.row} aria-label={`Campanha ${name}`}>
      <div className={styles.about}>
        <div className={styles.name}>
          <h3 title={name}>{name}</h3>
          <StatusBadge tone={tone}>{label}</StatusBadge>
          <span className={styles.channel}>
            <WhatsAppIcon fontSize="inherit" />
            WhatsApp{whatsappName && ` · ${whatsappName}`}
          </span>
        </div>
        <p className={styles.snippet} title={message1 ?? undefined}>
          {messageSnippet(message1) || "Sem mensagem ainda"}
        </p>
        <p className={styles.facts}>
          <span>
            {view === "scheduled"
              ? `Envia em ${formatDateTime(row.scheduledAt)}`
              : `Criada em ${formatDateTime(row.createdAt)}`}
          </span>
          <span>
            {known(reachOf(row), formatCount)} contato(s){listName && ` · ${listName}`}
          </span>
          {createdByName && <span>por {createdByName}</span>}
        </p>
      </div>
      <Progress row={row} />
      <div className={styles.buttons}>
        {main && (
          <ButtonWithSpinner
            size="small"
            variant={main.variant}
            loading={main.does !== "edit" && isRunning(main.does)}
            onClick={() => (main.does === "edit" ? onEdit(row) : onAction(main.does, row))}
          >
            {main.label}
          </ButtonWithSpinner>
        )}
        {view === "draft" && (
          <ButtonWithSpinner
            size="small"
            variant="outlined"
            loading={isRunning("duplicate")}
            onClick={() => onAction("duplicate", row)}
          >
            Duplicar
          </ButtonWithSpinner>
        )}
        {(view === "sending" || hasEnded(view)) && (
          <Button size="small" component={Link} to={paths.campaignReport(id)}>
            {view === "sending" ? "Acompanhar" : "Ver métricas"}
          </Button>
        )}
        <IconButtonWithSpinner
          size="small"
          aria-label={`Mais ações de ${name}`}
          aria-haspopup="menu"
          loading={isRunning("look")}
          onClick={({ currentTarget }) => onMenu(currentTarget, row)}
        >
          <MoreIcon fontSize="small" />
        </IconButtonWithSpinner>
      </div>
    </article>
  );
}
