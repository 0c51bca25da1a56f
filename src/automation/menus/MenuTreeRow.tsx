/*
 * Draws one item of the menu tree and, while it is open, its children by calling itself, with a
 * closing button for adding an option under menus. Folding, selection and the Tab stop come from
 * outside, and the same set of props is handed down unchanged to every level. Keyboard movement
 * doesn't use the item data: it walks the rendered elements marked with `data-row`, so each
 * focusable row must carry that attribute.
 */
import ActionIcon from "@mui/icons-material/BoltOutlined";
import MessageIcon from "@mui/icons-material/ChatBubbleOutlined";
import TicketIcon from "@mui/icons-material/ConfirmationNumberOutlined";
import CollapseIcon from "@mui/icons-material/ExpandMore";
import MenuIcon from "@mui/icons-material/FormatListNumbered";
import UnlockIcon from "@mui/icons-material/LockOpenOutlined";
import ConnectionIcon from "@mui/icons-material/NetworkCheck";
import IdentityIcon from "@mui/icons-material/PersonSearchOutlined";
import StartIcon from "@mui/icons-material/PlayArrow";
import InvoiceIcon from "@mui/icons-material/ReceiptLongOutlined";
import RestartIcon from "@mui/icons-material/RestartAlt";
import LinkIcon from "@mui/icons-material/SubdirectoryArrowRight";
import HumanIcon from "@mui/icons-material/SupportAgent";
import WarningIcon from "@mui/icons-material/WarningAmber";
import type SvgIcon from "@mui/material/SvgIcon";
import Tooltip from "@mui/material/Tooltip";
import type { KeyboardEvent } from "react";
import styles from "./menus.module.css";
import type { MenuTreeItem } from "./menuTree";

interface Look {
  color: string;
  /**
   * `SvgIcon` is imported as a type only, which describes the icon components without loading it
   * at run time.
   */
  Icon: typeof SvgIcon;
}

const grey = "#64748b";
const green = "#2e9e4f";
/**
 * `falar_humano` isn't listed, because `lookOf` gives it the look of a human step before this
 * table is read.
 */
const actionIcons: Record<string, typeof SvgIcon | undefined> = {
  pedir_fatura: InvoiceIcon,
  problema_internet: ConnectionIcon,
  consultar_status: ConnectionIcon,
  liberacao_confianca: UnlockIcon,
  identificar_cliente: IdentityIcon,
  abrir_chamado: TicketIcon,
  reiniciar_conexao: RestartIcon,
};
const contextIcons = { initial: StartIcon, waiting: HumanIcon, outside: MessageIcon, closed: RestartIcon };

/**
 * The first match wins, so the order is part of the rule. The special kinds come before the block
 * types, which keeps a link grey even when it leads to a question.
 */
function lookOf({ kind, context, nodeType, action }: MenuTreeItem): Look {
  // A context row without a context is drawn like the initial one.
  if (kind === "context") return { color: grey, Icon: contextIcons[context ?? "initial"] };
  if (kind === "fallback") return { color: grey, Icon: WarningIcon };
  if (kind === "outcome") return { color: grey, Icon: ConnectionIcon };
  if (kind === "link") return { color: grey, Icon: LinkIcon };
  if (nodeType === "start") return { color: "#1e88e5", Icon: StartIcon };
  if (nodeType === "question") return { color: "#7c3aed", Icon: MenuIcon };
  // A handover is recognised by block type or by action, so both forms look the same.
  if (nodeType === "human" || action === "falar_humano") return { color: "#d93025", Icon: HumanIcon };
  const Icon = actionIcons[action ?? ""];
  // A known action is green whatever its block type, and an action block with an unknown action
  // gets the general icon. Everything else falls through to the grey message.
  if (Icon || nodeType === "action") return { color: green, Icon: Icon ?? ActionIcon };
  return { color: grey, Icon: MessageIcon };
}

/** Menus end with a row that adds an option, also while they have none. */
export const opensMenu = ({ kind, nodeType, linkTo }: MenuTreeItem): boolean =>
  (kind === "node" || kind === "option") && nodeType === "question" && !linkTo;

/**
 * The prefix sets the add row apart from the row of the item itself. `MenuTreeList` builds its
 * list of visible rows with this function too, so both must agree or the Tab stop would match no
 * row.
 */
export const addRowKey = ({ key }: MenuTreeItem): string => `add:${key}`;

export interface TreeRowActions {
  /** The row that Tab reaches. */
  stop: string | undefined;
  selectedKey: string | undefined;
  /**
   * Holds the folded keys, so a key that isn't in the set counts as open, including that of a new
   * item.
   */
  collapsed: Set<string>;
  onToggle: (key: string) => void;
  onSelect: (key: string) => void;
  /**
   * Gets the id of the menu's block, not the key of its row.
   */
  onAddOption: (menuId: string) => void;
}

/** The arrow keys lead to the row above and to the one below. */
function goTo(event: KeyboardEvent<HTMLElement>) {
  // Any other key gives undefined and is left to the browser.
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  const tree = event.currentTarget.closest("[role=tree]");
  if (!step || !tree) return;
  // Runs only for the two handled keys and keeps them from scrolling the page.
  event.preventDefault();
  // The elements come in document order, which is the order on screen. Rows under a folded branch
  // aren't rendered, so they are skipped without a check.
  const rows = [...tree.querySelectorAll<HTMLElement>("[data-row]")];
  // Past either end the index finds nothing and the focus stays: on the first row, ArrowUp looks
  // up `rows[-1]`, which is undefined.
  rows[rows.indexOf(event.currentTarget) + step]?.focus();
}

/** One row of the tree with everything below it. */
export function MenuTreeRow({ item, ...actions }: { item: MenuTreeItem } & TreeRowActions) {
  // `actions` is kept whole beside these names because it is spread onto each child row below.
  const { stop, selectedKey, collapsed, onToggle, onSelect, onAddOption } = actions;
  const { key, label, via, subtitle, issues, children, nodeId } = item;
  const menu = opensMenu(item);
  // An empty menu is a branch as well; otherwise its add row could never be shown.
  const branch = menu || children.length > 0;
  const open = !collapsed.has(key);
  const caption = [via, subtitle].filter(Boolean).join(" · ");
  const { color, Icon } = lookOf(item);
  const selected = key === selectedKey;
  return (
    <li role="none">
      <div className={styles.row} data-selected={selected}>
        {branch ? (
          <button
            type="button"
            tabIndex={-1}
            aria-hidden
            className={styles.toggle}
            title={open ? "Recolher" : "Expandir"}
            data-open={open}
            onClick={() => onToggle(key)}
          >
            <CollapseIcon fontSize="small" />
          </button>
        ) : (
          <span className={styles.toggle} />
        )}
        <div
          role="treeitem"
          data-row={key}
          tabIndex={key === stop ? 0 : -1}
          aria-selected={selected}
          {...(branch && { "aria-expanded": open })}
          className={styles.label}
          title={[label, caption].filter(Boolean).join(" · ")}
          onClick={() => onSelect(key)}
          onKeyDown={(event) => {
            // These keys need handling because the row is a div, which has no click of its own
            // from the keyboard; preventing the default also stops Space from scrolling. Right
            // only unfolds and Left only folds. When there is nothing to fold or unfold, the event
            // goes to `goTo`, which ignores both.
            if (event.key === "Enter" || event.key === " ") {
              event.preventDefault();
              onSelect(key);
            } else if (event.key === "ArrowRight" && branch && !open) onToggle(key);
            else if (event.key === "ArrowLeft" && branch && open) onToggle(key);
            else goTo(event);
          }}
        >
          <span className={styles.icon} style={{ background: color }}>
            <Icon />
          </span>
          <span className={styles.text}>
            {label}
            {caption && <small>{caption}</small>}
          </span>
          {issues.length > 0 && (
            <Tooltip title={issues.join(" ")}>
              <WarningIcon fontSize="small" titleAccess="Pendência" className={styles.issue} />
            </Tooltip>
          )}
        </div>
      </div>
      {branch && open && (
        <ul role="group" className={styles.branch}>
          {children.map((child) => (
            <MenuTreeRow key={child.key} item={child} {...actions} />
          ))}
          {menu && nodeId && (
            <li role="none">
              <button
                type="button"
                role="treeitem"
                aria-selected={false}
                data-row={addRowKey(item)}
                tabIndex={addRowKey(item) === stop ? 0 : -1}
                className={styles.add}
                onClick={() => onAddOption(nodeId)}
                onKeyDown={goTo}
              >
                + Adicionar opção
              </button>
            </li>
          )}
        </ul>
      )}
    </li>
  );
}
