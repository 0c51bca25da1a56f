import RefreshIcon from "@mui/icons-material/Refresh";
import type { ButtonProps } from "@mui/material/Button";
import type { Reload } from "../../core/data/reload";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";

interface Props extends Pick<ButtonProps, "variant" | "startIcon" | "children"> {
  loading: boolean;
  onClick: Reload;
}

/** Reads a section's lists again. It keeps the focus, also when events have them read. */
export const RefreshButton = ({ loading, onClick, startIcon, children = "Atualizar", ...look }: Props) => (
  <ButtonWithSpinner
    {...look}
    startIcon={startIcon ?? <RefreshIcon />}
    loading={loading}
    loadingPosition="start"
    onClick={() => onClick()}
  >
    {children}
  </ButtonWithSpinner>
);
