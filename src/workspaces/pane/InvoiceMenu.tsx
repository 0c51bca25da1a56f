import PixIcon from "@mui/icons-material/QrCode2Outlined";
import BoletoIcon from "@mui/icons-material/ReceiptLongOutlined";
import InvoiceIcon from "@mui/icons-material/RequestQuoteOutlined";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { type InvoiceActionKey, type InvoiceActions, invoiceActionTable } from "./useInvoiceActions";

const icons = { invoice: InvoiceIcon, pix: PixIcon, boleto: BoletoIcon };

/** What can be sent of the customer's invoices, for the menu that `close` closes. */
export function invoiceMenuItems({ assumed, billing, busy, run }: InvoiceActions, close: () => void) {
  if (!assumed) {
    return [
      <MenuItem key="unassumed" disabled>
        Assuma o atendimento para enviar fatura
      </MenuItem>,
    ];
  }
  return invoiceActionTable
    .filter(({ key, capability }) => key === "invoice" || billing?.[capability] !== false)
    .map(({ key, label, hint }) => {
      const Icon = icons[key];
      return (
        <MenuItem
          key={key}
          disabled={Boolean(busy)}
          onClick={() => {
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

export const InvoiceMenu = ({ anchor, onClose, actions }: MenuProps) => (
  <Menu
    anchorEl={anchor}
    open={Boolean(anchor)}
    onClose={onClose}
    anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
    transformOrigin={{ vertical: "top", horizontal: "right" }}
  >
    {invoiceMenuItems(actions, onClose)}
  </Menu>
);

interface QuestionProps {
  action: InvoiceActionKey;
  actions: InvoiceActions;
}

function DocumentQuestion({ action, actions }: QuestionProps) {
  const [typed, setTyped] = useState("");
  const { busy, run, setDocumentFor } = actions;
  const digits = typed.replace(/\D/g, "");
  const whole = digits.length === 11 || digits.length === 14;
  const close = () => setDocumentFor(null);
  return (
    <DialogFrame small busy={Boolean(busy)} title="CPF ou CNPJ do cliente" onClose={close}>
      <DialogForm onSubmit={() => whole && void run(action, digits)}>
        <DialogContent>
          <DialogContentText>
            Não encontrei o cadastro deste contato no ERP. Informe o CPF ou CNPJ do titular para localizar a
            fatura.
          </DialogContentText>
          <TextField
            autoFocus
            fullWidth
            margin="normal"
            label="CPF ou CNPJ"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
            slotProps={{ htmlInput: { inputMode: "numeric", maxLength: 18 } }}
          />
        </DialogContent>
        <DialogActions>
          <Button color="inherit" disabled={Boolean(busy)} onClick={close}>
            Cancelar
          </Button>
          <Button type="submit" variant="contained" disabled={!whole || Boolean(busy)}>
            {busy ? "Enviando..." : "Enviar"}
          </Button>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}

/** Asks for the holder's document when nobody is found by the contact alone. */
export function DocumentPrompt({ actions }: { actions: InvoiceActions }) {
  const { documentFor } = actions;
  return documentFor && <DocumentQuestion action={documentFor} actions={actions} />;
}
