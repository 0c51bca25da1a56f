/*
 * Draws the way out of the attendance in one of three looks that share a single click handler. A
 * click leaves at once unless `unsentTextGuard` reports text; then the question opens, and its
 * answer either runs `leave` or just closes it again.
 */
import LogoutIcon from "@mui/icons-material/LogoutOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Tooltip, { type TooltipProps } from "@mui/material/Tooltip";
import { type CSSProperties, type ReactNode, useState } from "react";
import { useNavigate } from "react-router";
import { unsentTextGuard } from "../../conversation/composer/unsentTextGuard";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { paths } from "../../core/routes/paths";
import styles from "./ExitToDashboardButton.module.css";

/**
 * The dynamic import keeps the question out of the initial code, and `then` picks the named
 * component from the module.
 */
const UnsentTextQuestion = lazyDialog(() =>
  import("./UnsentTextQuestion").then((module) => module.UnsentTextQuestion),
);

interface Props {
  variant?: "header" | "icon" | "rail";
  /**
   * Joins the look's own class in "header" and "rail", but is the only class in "icon".
   */
  className?: string;
  style?: CSSProperties;
  /** These three are for the "icon" look. */
  icon?: ReactNode;
  title?: string;
  placement?: TooltipProps["placement"];
}

/**
 * Gives all the looks the same accessible name. The icon look has no text of its own, and its
 * tooltip's title can be replaced by the caller.
 */
const label = "Sair do atendimento e voltar ao painel";

/** Leaves the attendance, and asks first when a message was typed and not sent. */
export function ExitToDashboardButton({
  variant = "header",
  className,
  style,
  icon,
  title = "Sair para o painel",
  placement = "bottom",
}: Props) {
  const navigate = useNavigate();
  const [asking, setAsking] = useState(false);
  // The question is closed before navigating, so it does not stay open if this button outlives the
  // change of page.
  const leave = () => {
    setAsking(false);
    navigate(paths.dashboardPanel);
  };
  // The guard is asked at the click and not during rendering, so typing needs no new render of
  // this button.
  const onClick = () => (unsentTextGuard.hasText ? setAsking(true) : leave());

  return (
    <>
      {variant === "header" && (
        <Tooltip title="Voltar ao painel sem finalizar o atendimento">
          <Button
            variant="contained"
            startIcon={<LogoutIcon />}
            className={`${styles.header} ${className ?? ""}`}
            style={style}
            aria-label={label}
            onClick={onClick}
          >
            Sair
          </Button>
        </Tooltip>
      )}
      {variant === "icon" && (
        <Tooltip title={title} placement={placement}>
          <IconButton className={className} style={style} aria-label={label} onClick={onClick}>
            {icon ?? <LogoutIcon />}
          </IconButton>
        </Tooltip>
      )}
      {variant === "rail" && (
        <button
          type="button"
          title="Sair para o painel"
          className={`${styles.rail} ${className ?? ""}`}
          style={style}
          aria-label={label}
          onClick={onClick}
        >
          <LogoutIcon fontSize="small" />
          Sair
        </button>
      )}
      <UnsentTextQuestion open={asking} onClose={() => setAsking(false)} onLeave={leave} />
    </>
  );
}
