/*
 * Offers a button that copies a Pix code, passed through sanitizePixCode first, and tells the
 * outcome in a toast.
 */
import CopyIcon from "@mui/icons-material/ContentCopy";
import Button from "@mui/material/Button";
import type { MouseEvent } from "react";
import { copyText } from "../../../core/browser/copyText";
import { toast } from "../../../core/notify/toast";
import { sanitizePixCode } from "../../text/pixCode";

async function copyPixCode(text: string): Promise<void> {
  // A falsy result from copyText counts as failure, and the toast then asks the user to copy by
  // hand.
  if (await copyText(sanitizePixCode(text))) toast.success("PIX copiado para a área de transferência.");
  else toast.error("Não foi possível copiar automaticamente. Selecione o código e copie manualmente.");
}

export function PixCopyButton({ code }: { code: string }) {
  const press = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    // Not awaited: the handler returns at once, and the toast follows when the copy has ended.
    copyPixCode(code);
  };
  return (
    <Button
      size="small"
      variant="outlined"
      color="inherit"
      startIcon={<CopyIcon />}
      onClick={press}
      sx={{ display: "flex", mt: 1 }}
    >
      Copiar PIX
    </Button>
  );
}
