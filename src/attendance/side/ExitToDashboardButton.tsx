import LogoutIcon from "@mui/icons-material/LogoutOutlined";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import IconButton from "@mui/material/IconButton";
import Tooltip, { type TooltipProps } from "@mui/material/Tooltip";
import { type CSSProperties, type ReactNode, useState } from "react";
import { useNavigate } from "react-router";
import { unsentTextGuard } from "../../conversation/composer/unsentTextGuard";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { paths } from "../../core/routes/paths";
import styles from "./ExitToDashboardButton.module.css";

interface Props {
  variant?: "header" | "icon" | "rail";
  className?: string;
  style?: CSSProperties;
  /** These three are for the "icon" look. */
  icon?: ReactNode;
  title?: string;
  placement?: TooltipProps["placement"];
}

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
  const stay = () => setAsking(false);
  const leave = () => {
    setAsking(false);
    navigate(paths.dashboardPanel);
  };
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
      <DialogFrame open={asking} onClose={stay} title="Mensagem não enviada" small>
        <DialogContent>
          <DialogContentText>
            Você possui uma mensagem não enviada. Deseja sair mesmo assim?
          </DialogContentText>
        </DialogContent>
        <DialogActions>
          <Button onClick={leave}>Sair</Button>
          <Button variant="contained" autoFocus onClick={stay}>
            Continuar no atendimento
          </Button>
        </DialogActions>
      </DialogFrame>
    </>
  );
}
