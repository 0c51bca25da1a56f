/*
 * Offers the invoice actions in a menu and asks for a document when one is needed. An item closes
 * the menu and starts `run`; if `documentFor` is then set in the shared actions, DocumentPrompt
 * shows the question for that action.
 */
import PixIcon from "@mui/icons-material/QrCode2Outlined";
import BoletoIcon from "@mui/icons-material/ReceiptLongOutlined";
import InvoiceIcon from "@mui/icons-material/RequestQuoteOutlined";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { type InvoiceActions, invoiceActionTable } from "./useInvoiceActions";

const DocumentQuestion = lazyDialog(() =>
  import("./DocumentQuestion").then((module) => module.DocumentQuestion),
);

/**
 * Looked up by the keys of `invoiceActionTable`, so a new action there needs an icon here.
 */
const icons = { invoice: InvoiceIcon, pix: PixIcon, boleto: BoletoIcon };

/** What can be sent of the customer's invoices, for the menu that `close` closes. */
export function invoiceMenuItems({ assumed, billing, busy, run }: InvoiceActions, close: () => void) {
  // Both branches return arrays with keys, because MUI's Menu doesn't accept a fragment as its
  // child.
  if (!assumed) {
    return [
      <MenuItem key="unassumed" disabled>
        Assuma o atendimento para enviar fatura
      </MenuItem>,
    ];
  }
  // Only an explicit false hides an action, so while `billing` is missing all are offered. The
  // invoice is offered even then. The composer's shortcuts are stricter and need a true value.
  return invoiceActionTable
    .filter(({ key, capability }) => key === "invoice" || billing?.[capability] !== false)
    .map(({ key, label, hint }) => {
      const Icon = icons[key];
      return (
        <MenuItem
          key={key}
          disabled={Boolean(busy)}
          onClick={() => {
            // The menu goes first, so it doesn't stay open over the sending or a document
            // question.
            close();
            void run(key);
          }}
        >
          <ListItemIcon>
            <Icon fontSize="small" />
          </ListItemIcon>
          <ListItemText secondary={hint}>{busy === key ? "Enviando..." : label}</ListItemText>
        </MenuItem>
      );
    });
}

interface MenuProps {
  anchor: HTMLElement | null;
  onClose: () => void;
  actions: InvoiceActions;
}

export function InvoiceMenu({ anchor, onClose, actions }: MenuProps) {
  return (
    <Menu
      anchorEl={anchor}
      open={anchor !== null}
      onClose={onClose}
      anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
      transformOrigin={{ vertical: "top", horizontal: "right" }}
    >
      {invoiceMenuItems(actions, onClose)}
    </Menu>
  );
}

/** Asks for the holder's document when nobody is found by the contact alone. */
export function DocumentPrompt({ actions }: { actions: InvoiceActions }) {
  const { documentFor } = actions;
  // Mounted anew for each question, so the field starts empty.
  return documentFor && <DocumentQuestion action={documentFor} actions={actions} />;
}
