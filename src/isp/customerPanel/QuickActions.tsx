/*
 * Draws the agent's quick actions as outlined buttons with a tooltip, in the order in which the
 * list comes. At first the list is cut short, and a button below unfolds or folds the rest. A
 * press hands the action's key to onRun; the parent then passes the running key back, which makes
 * that button spin and holds the others until it is cleared. Only the fold is kept as state here.
 */
import CallIcon from "@mui/icons-material/CallOutlined";
import TicketIcon from "@mui/icons-material/ConfirmationNumberOutlined";
import ContractIcon from "@mui/icons-material/DescriptionOutlined";
import UnlockIcon from "@mui/icons-material/LockOpenOutlined";
import ExternalIcon from "@mui/icons-material/OpenInNew";
import PixIcon from "@mui/icons-material/Pix";
import InvoiceIcon from "@mui/icons-material/ReceiptLongOutlined";
import RestartIcon from "@mui/icons-material/RestartAlt";
import DiagnoseIcon from "@mui/icons-material/Speed";
import BarcodeIcon from "@mui/icons-material/ViewWeek";
import Button from "@mui/material/Button";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import styles from "./CustomerPanel.module.css";
import type { ActionKey, QuickAction } from "./quickAction";

const size = { fontSize: "small" } as const;
/**
 * An action without an entry shows its label alone. The button leaves the icon out while its
 * action runs, so that it doesn't stand beside the spinner.
 */
const icons: Partial<Record<ActionKey, ReactNode>> = {
  call: <CallIcon {...size} />,
  contratos: <ContractIcon {...size} />,
  hubsoft: <ExternalIcon {...size} />,
  pix: <PixIcon {...size} />,
  boleto: <BarcodeIcon {...size} />,
  fatura: <InvoiceIcon {...size} />,
  nota: <InvoiceIcon {...size} />,
  refresh: <DiagnoseIcon {...size} />,
  restart: <RestartIcon {...size} />,
  unlock: <UnlockIcon {...size} />,
  ticket: <TicketIcon {...size} />,
};
/** Where four stand in a row there is room for a word. */
const shortLabels: Partial<Record<ActionKey, string>> = {
  pix: "PIX",
  boleto: "Boleto",
  fatura: "Fatura",
  contratos: "Contratos",
  call: "Ligar",
};
/**
 * With six actions or fewer nothing is cut and the unfolding button stays away; with eight, two
 * wait behind it.
 */
const shownAtFirst = 6;

interface Props {
  actions: QuickAction[];
  /**
   * Any key in here disables all the buttons, even when its own button is folded away, so one
   * action runs at a time.
   */
  running: string;
  /**
   * Brings the short labels, while aria-label keeps the full one. False is turned into undefined
   * for the data attribute, because React would write it out as "false" and a selector on its mere
   * presence would still match.
   */
  horizontal: boolean;
  onRun: (key: ActionKey) => void;
}

/** What the agent does for this customer with one press. */
export function QuickActions({ actions, running, horizontal, onRun }: Props) {
  const [all, setAll] = useState(false);
  return (
    <section className={styles.card} aria-label="Ações rápidas">
      <h3>Ações rápidas</h3>
      <div className={styles.actions} data-horizontal={horizontal || undefined}>
        {(all ? actions : actions.slice(0, shownAtFirst)).map(({ key, label, tooltip, disabled }) => (
          <Tooltip key={key} title={tooltip}>
            <span>
              <ButtonWithSpinner
                fullWidth
                loading={running === key}
                loadingPosition="start"
                variant="outlined"
                color={key === "restart" ? "error" : "primary"}
                aria-label={label}
                className={styles.action}
                data-action={horizontal ? key : undefined}
                disabled={disabled || Boolean(running)}
                onClick={() => onRun(key)}
              >
                {running !== key && icons[key]}
                <span>{running === key ? "Aguarde..." : (horizontal && shortLabels[key]) || label}</span>
              </ButtonWithSpinner>
            </span>
          </Tooltip>
        ))}
      </div>
      {actions.length > shownAtFirst && (
        <Button size="small" fullWidth onClick={() => setAll(!all)}>
          {all ? "Menos ações" : "Mais ações"}
        </Button>
      )}
    </section>
  );
}
