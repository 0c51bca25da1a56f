/*
 * Draws one channel connection as a list item: sign and status, name, details, facts, a main
 * button and smaller ones below. It holds no state and decides nothing about what is allowed,
 * since each optional part appears only when its prop is given. Its root is a list item, so it
 * belongs directly inside a list.
 */
import MoreIcon from "@mui/icons-material/MoreVert";
import StarIcon from "@mui/icons-material/Star";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { MenuAction } from "../../core/kit/show/ActionMenu";
import { FactList } from "../../core/kit/show/FactList";
import { ChannelAvatar } from "./ChannelAvatar";
import styles from "./ConnectionCard.module.css";
import type { CardButton } from "./cardActions";
import type { CardStatus } from "./cardStatus";
import { type ChannelType, channelCatalogue } from "./channelCatalogue";
import type { ConnectionDetails } from "./connectionItems";
import { StatusPill } from "./StatusPill";

/**
 * The details are taken over as connectionItems defines them, except that meta may be left out
 * here and then counts as an empty list.
 */
interface Props extends Omit<ConnectionDetails, "meta"> {
  channel: ChannelType;
  status: CardStatus;
  name: string;
  meta?: ConnectionDetails["meta"];
  /**
   * Loading and disabled may be left out and then count as false; without contained the button is
   * merely outlined.
   */
  primary?: CardButton;
  /**
   * The labels double as keys and as tooltips, so they must differ within one card. An empty list
   * draws no row at all.
   */
  secondary?: MenuAction[];
  /**
   * Receives the button itself, which the caller can use as the anchor of a menu. Without this
   * callback there is no menu button.
   */
  onMenu?: (button: HTMLElement) => void;
}

/** One way over which customers reach the company: how it stands, and what comes next. */
export function ConnectionCard({
  channel,
  status,
  name,
  isDefault,
  identity,
  subtitle,
  error,
  meta = [],
  primary,
  secondary = [],
  onMenu,
}: Props) {
  // Label is taken straight from the catalogue entry, with no fallback, so the channel must be one
  // of its keys. The avatar, by contrast, falls back to the webchat sign.
  const { label } = channelCatalogue[channel];
  return (
    <li className={styles.card} aria-label={`${label} ${name}`}>
      <div className={styles.head}>
        <ChannelAvatar channel={channel} />
        <span>
          <strong>{label}</strong>
          <StatusPill status={status} />
        </span>
        {onMenu && (
          <IconButton
            size="small"
            className={styles.more}
            aria-label={`Mais ações de ${name}`}
            aria-haspopup="menu"
            onClick={({ currentTarget }) => onMenu(currentTarget)}
          >
            <MoreIcon />
          </IconButton>
        )}
      </div>
      <div className={styles.name}>
        <strong>{name}</strong>
        {isDefault && (
          <Tooltip title="Conexão padrão">
            <span className={styles.default}>
              <StarIcon fontSize="inherit" /> Padrão
            </span>
          </Tooltip>
        )}
      </div>
      <div className={styles.about}>
        {identity && <span>{identity}</span>}
        {subtitle && <small>{subtitle}</small>}
        {error && <small className={styles.error}>{error}</small>}
      </div>
      <FactList className={styles.meta} facts={meta} />
      {primary && (
        <ButtonWithSpinner
          fullWidth
          variant={primary.contained ? "contained" : "outlined"}
          loading={primary.loading ?? false}
          disabled={primary.disabled ?? false}
          onClick={primary.onClick}
        >
          {primary.label}
        </ButtonWithSpinner>
      )}
      {secondary.length > 0 && (
        <div className={styles.secondary}>
          {secondary.map(({ label: text, icon, onClick }) => (
            <Tooltip key={text} title={text}>
              <Button size="small" variant="outlined" startIcon={icon} onClick={onClick}>
                <span>{text}</span>
              </Button>
            </Tooltip>
          ))}
        </div>
      )}
    </li>
  );
}
