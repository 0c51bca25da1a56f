import CancelOutlined from "@mui/icons-material/CancelOutlined";
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import Chip from "@mui/material/Chip";

/** Whether an ERP has what it needs to be asked. */
export function ConnectionChip({ configured = false }: { configured?: boolean }) {
  return (
    <Chip
      size="small"
      color={configured ? "primary" : "default"}
      icon={configured ? <CheckCircleOutlined /> : <CancelOutlined />}
      label={configured ? "Configurado" : "Pendente"}
    />
  );
}
