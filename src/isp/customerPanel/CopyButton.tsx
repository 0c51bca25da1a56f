/*
 * Offers a small button that copies a value and confirms it with a check mark for 1.8 seconds.
 */
import CheckIcon from "@mui/icons-material/Check";
import CopyIcon from "@mui/icons-material/ContentCopy";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useEffect, useState } from "react";
import { copyToClipboard } from "../../core/browser/copyToClipboard";

interface Props {
  value: string;
  name: "telefone" | "documento";
}

/** Copies a number without its points and dashes. */
export function CopyButton({ value, name }: Props) {
  const [copied, setCopied] = useState(false);
  // The cleanup stops the timer on unmount. A further successful click while the mark shows leaves
  // copied at true, so the effect doesn't run again and the first timer goes on.
  useEffect(() => {
    if (!copied) return;
    const timer = window.setTimeout(() => setCopied(false), 1800);
    return () => window.clearTimeout(timer);
  }, [copied]);
  // "12.345-6" is copied as "123456"; a value without any digit is copied as it stands. The mark
  // depends on what copyToClipboard resolves to.
  return (
    <Tooltip title={copied ? "Copiado" : `Copiar ${name}`}>
      <IconButton
        size="small"
        aria-label={copied ? "Copiado" : `Copiar ${name}`}
        onClick={async () => setCopied(await copyToClipboard(value.replace(/\D/g, "") || value))}
      >
        {copied ? <CheckIcon fontSize="inherit" /> : <CopyIcon fontSize="inherit" />}
      </IconButton>
    </Tooltip>
  );
}
