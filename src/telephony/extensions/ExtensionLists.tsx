/*
 * Draws the extension table and the link table, and keeps in state which record is being diagnosed
 * and which extension has its SIP settings open. The row menus come from extensionActions, which
 * receives the two openers from here together with the edit callbacks of the parent. A click in a
 * menu therefore either sets state here, from which the matching dialog is drawn, or goes up to
 * the parent.
 */
import { useOpened } from "../../core/data/useOpened";
import { useAsk } from "../../core/kit/page/useAsk";
import { sipDomainOf } from "../connection/telephonyConnection";
import { DiagnosticDialog, type Examined } from "./DiagnosticDialog";
import { ExtensionsTable, LinksTable } from "./ExtensionTables";
import { type Doing, extensionActions } from "./extensionActions";
import styles from "./extensions.module.css";
import type { ExtensionsScreen } from "./extensionsScreen";
import { SipSettingsDialog } from "./SipSettingsDialog";
import type { TelephonyExtension } from "./telephonyExtension";

type Props = ExtensionsScreen & Pick<Doing, "onEditExtension" | "onLinkExtension" | "onEditLink">;

/** All extensions and links, with what can be looked up and done about each. */
export function ExtensionLists({ load, isSaving, act, ...edits }: Props) {
  const [examined, examine, endExamination] = useOpened<Examined>();
  const [sip, openSip, closeSip] = useOpened<TelephonyExtension>();
  const ask = useAsk();
  // Built anew at each render, so that the menus always call the present act and edit callbacks.
  const actions = extensionActions({ ...edits, act, ask, onExamine: examine, onSipSettings: openSip });
  return (
    <div className={styles.main}>
      <ExtensionsTable load={load} isSaving={isSaving} actionsOf={actions.ofExtension} />
      <LinksTable load={load} isSaving={isSaving} actionsOf={actions.ofLink} />
      {examined && (
        <DiagnosticDialog
          {...examined}
          onExamined={() => load.reload("background")}
          onClose={endExamination}
        />
      )}
      {sip && (
        <SipSettingsDialog
          extension={sip}
          sipDomain={sipDomainOf(load.data?.connections ?? [])}
          onClose={closeSip}
        />
      )}
    </div>
  );
}
