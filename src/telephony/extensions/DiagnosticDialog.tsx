import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ExtensionStatusChip } from "./ExtensionStatusChip";
import styles from "./extensions.module.css";
import { diagnosticRows, type TelephonyDiagnostic } from "./telephonyDiagnostic";

interface Props {
  /** What was examined. */
  of: "ramal" | "vínculo";
  diagnostic: TelephonyDiagnostic | undefined;
  onClose: () => void;
}

export function DiagnosticDialog({ of, diagnostic, onClose }: Props) {
  return (
    <DialogFrame maxWidth="md" onClose={onClose} title={`Diagnóstico ${of}`}>
      <DialogContent className={styles.diagnostic}>
        {diagnostic && (
          <>
            <h3>Status efetivo</h3>
            <ExtensionStatusChip
              status={diagnostic.effectiveStatus || diagnostic.linkStatus}
              explanation={diagnostic.reason}
            />
            <ul>
              {diagnosticRows(diagnostic).map(({ key, label, value }) => (
                <li key={key}>
                  <b>{label}</b> {value}
                </li>
              ))}
            </ul>
          </>
        )}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
