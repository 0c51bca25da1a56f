/*
 * Has the exchange examine one extension or one link and lists the findings in a dialog. The kind
 * chooses the request, the answer goes to the findings, and the caller is told once it has arrived
 * so that it can refresh its lists.
 */
import { useLoad } from "../../core/data/useLoad";
import { InfoDialog } from "../../core/kit/dialog/InfoDialog";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { ExtensionStatusChip } from "./ExtensionStatusChip";
import { diagnoseExtension, diagnoseLink } from "./extensionService";
import styles from "./extensions.module.css";
import { diagnosticRows, type TelephonyDiagnostic } from "./telephonyDiagnostic";

/** What is examined. */
export interface Examined {
  /**
   * The word also appears in the dialog's title, so it is text for the user as well as a switch.
   */
  of: "ramal" | "vínculo";
  id: number;
}

/**
 * An empty effective status falls back to the link's status, just as a missing one does.
 */
function Findings({ diagnostic }: { diagnostic: TelephonyDiagnostic }) {
  return (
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
  );
}

interface Props extends Examined {
  /** The exchange has looked, and what the lists tell may be new. */
  onExamined: () => void;
  onClose: () => void;
}

export function DiagnosticDialog({ of, id, onExamined, onClose }: Props) {
  const examine = of === "ramal" ? diagnoseExtension : diagnoseLink;
  const diagnostic = useLoad(
    id,
    async (signal) => {
      // A failed or aborted request throws here, so onExamined is called for answers only.
      const answer = await examine(id, signal);
      onExamined();
      // An empty answer becomes an object, which counts as data, and the findings are drawn
      // instead of nothing.
      return answer ?? {};
    },
    { report: false, reread: false },
  );
  return (
    <InfoDialog maxWidth="md" onClose={onClose} title={`Diagnóstico ${of}`} className={styles.diagnostic}>
      <LoadNotice of={diagnostic} rows={3} />
      {diagnostic.data && <Findings diagnostic={diagnostic.data} />}
    </InfoDialog>
  );
}
