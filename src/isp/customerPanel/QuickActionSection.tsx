/*
 * Draws actions as a grid of cards under a heading. The section passes one loadingKey to all its
 * cards, and each compares it with its own key to learn whether it is the one that runs. The same
 * key picks icon and tone from a table, with a generic look for keys that aren't in it. No state
 * is kept here: whoever renders the section sets loadingKey while the work goes on.
 */
import SearchIcon from "@mui/icons-material/ContentPasteSearchOutlined";
import ContractIcon from "@mui/icons-material/DescriptionOutlined";
import DoneIcon from "@mui/icons-material/DoneAll";
import EditIcon from "@mui/icons-material/EditOutlined";
import CloseIcon from "@mui/icons-material/HighlightOff";
import ReleaseIcon from "@mui/icons-material/LockOpenOutlined";
import ExternalIcon from "@mui/icons-material/OpenInNew";
import IdentifyIcon from "@mui/icons-material/PersonSearchOutlined";
import PixIcon from "@mui/icons-material/Pix";
import InvoiceIcon from "@mui/icons-material/ReceiptLongOutlined";
import ReopenIcon from "@mui/icons-material/Replay";
import CopyIcon from "@mui/icons-material/RequestQuoteOutlined";
import TransferIcon from "@mui/icons-material/SwapHoriz";
import GenericIcon from "@mui/icons-material/TouchAppOutlined";
import WarningIcon from "@mui/icons-material/WarningAmber";
import CircularProgress from "@mui/material/CircularProgress";
import type SvgIcon from "@mui/material/SvgIcon";
import Tooltip from "@mui/material/Tooltip";
import styles from "./QuickActionSection.module.css";

/**
 * The key has to be unique within a section: it is React's key for the card as well, and two cards
 * with the same one would both show the wait.
 */
export interface CardAction {
  /** Chooses the glyph and the tone. */
  key: string;
  label: string;
  /**
   * When missing it becomes an empty title, for which the MUI tooltip shows nothing.
   */
  tooltip?: string;
  disabled: boolean;
  /**
   * Goes to the button's onClick as it is. Nothing here awaits it, so the waiting look comes from
   * loadingKey alone.
   */
  run: () => void;
  /** Holds over the key's own. */
  tone?: string;
}

interface Look {
  Icon: typeof SvgIcon;
  tone?: string;
}

/**
 * Keys are plain strings, so the undefined in the type makes the compiler insist on a fallback
 * where a look is read.
 */
const looks: Record<string, Look | undefined> = {
  fatura: { Icon: InvoiceIcon, tone: "primary" },
  "segunda-via": { Icon: CopyIcon, tone: "primary" },
  pix: { Icon: PixIcon, tone: "success" },
  contratos: { Icon: ContractIcon, tone: "contract" },
  hubsoft: { Icon: ExternalIcon, tone: "external" },
  "editar-perfil": { Icon: EditIcon, tone: "primary" },
  identificar: { Icon: IdentifyIcon, tone: "primary" },
  "buscar-hubsoft": { Icon: SearchIcon, tone: "external" },
  transferir: { Icon: TransferIcon, tone: "contract" },
  encerrar: { Icon: CloseIcon, tone: "danger" },
  reabrir: { Icon: ReopenIcon, tone: "primary" },
  aceitar: { Icon: DoneIcon, tone: "primary" },
  "aviso-bloqueio": { Icon: WarningIcon, tone: "warning" },
  "aviso-liberacao": { Icon: ReleaseIcon, tone: "success" },
};

interface CardProps {
  action: CardAction;
  /** The key of the action that runs now. */
  loadingKey: string;
}

/** One action as a card that a thumb can't miss. */
export function QuickActionCard({ action, loadingKey }: CardProps) {
  const { key, label, tooltip, disabled, run } = action;
  // A key outside the table, such as "outro", gets the generic icon; that look has no tone, so the
  // default "neutral" steps in. A tone on the action itself still goes over both.
  const { Icon, tone = "neutral" } = looks[key] ?? { Icon: GenericIcon };
  const running = key === loadingKey;
  // The span around the button is what the tooltip listens on, since a disabled button fires no
  // pointer events.
  return (
    <Tooltip title={tooltip ?? ""} enterTouchDelay={450}>
      <span>
        <button
          type="button"
          className={styles.card}
          // A tone without colours of its own takes the neutral ones.
          data-tone={action.tone ?? tone}
          aria-label={label}
          // Disabled, it would lose the focus to its own work.
          disabled={disabled && !running}
          aria-disabled={running}
          onClick={running ? undefined : run}
        >
          <span className={styles.glyph}>
            {running ? <CircularProgress size={22} color="inherit" aria-hidden /> : <Icon fontSize="small" />}
          </span>
          <span className={styles.label}>{running ? "Aguarde..." : label}</span>
        </button>
      </span>
    </Tooltip>
  );
}

interface Props {
  title: string;
  actions?: CardAction[];
  loadingKey?: string;
}

/** Cards under a small heading; without any, nothing. */
export function QuickActionSection({ title, actions = [], loadingKey = "" }: Props) {
  if (actions.length === 0) return null;
  return (
    <section aria-label={title} className={styles.section}>
      <h3>{title}</h3>
      <div className={styles.grid}>
        {actions.map((action) => (
          <QuickActionCard key={action.key} action={action} loadingKey={loadingKey} />
        ))}
      </div>
    </section>
  );
}
