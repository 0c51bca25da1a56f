/*
 * Reads the data of the whole screen once and hands the same load, isSaving and act to four
 * panels, one of which is shown. A panel changes something by passing its work to act, which runs
 * it, patches the loaded data if told how, and starts a new read. Telephony events start a read as
 * well.
 */
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { toast } from "../../core/notify/toast";
import { useReloadOn } from "../../core/realtime/useReloadOn";
import { type ExtensionSection, extensionSectionHeadings } from "../area/extensionSectionHeadings";
import { RefreshButton } from "../area/RefreshButton";
import { SectionHeader } from "../area/SectionHeader";
import { CallGroupsPanel } from "./CallGroupsPanel";
import { ExtensionsPanel } from "./ExtensionsPanel";
import { readExtensionsScreen } from "./extensionService";
import type { ExtensionsScreen } from "./extensionsScreen";
import { PbxQueuesPanel } from "./PbxQueuesPanel";
import { ReturnsPanel } from "./ReturnsPanel";

/**
 * The keys also look up the headings and name the tabs, so each must be a known section.
 */
const panels = {
  ramais: ExtensionsPanel,
  grupos: CallGroupsPanel,
  filas: PbxQueuesPanel,
  retornos: ReturnsPanel,
};

/** The area's own tabs name what is shown. */
const noTab = { role: undefined, "aria-labelledby": undefined };

/** Four sections of one screen: what they show is read together, again after each change and as things happen. */
export function ExtensionsPage({ section = "ramais" }: { section?: string }) {
  // An unknown section falls back to "ramais". An inherited name such as "toString" does too,
  // which the `in` operator would have let through.
  const known = Object.hasOwn(panels, section) ? (section as ExtensionSection) : "ramais";
  const load = useLoad("extensions", readExtensionsScreen, { report: false });
  const { isSaving, run } = useSave();
  useReloadOn("telephony-event", load.reload, 700);

  const screen: Omit<ExtensionsScreen, "shown"> = {
    load,
    isSaving,
    async act(of, work, { text, shows } = {}) {
      // Without success there is no message, patch or reload, and the false lets a caller keep its
      // form open.
      if (!(await run(work, of))) return false;
      if (text) toast.success(text);
      // Shows the change before the new read has answered. Only the lists named in the patch are
      // replaced, and data that was never read stays undefined.
      if (shows) load.setData((data) => data && { ...data, ...shows(data) });
      // Not waited for: act answers true while the fresh data may still be on its way.
      load.reload();
      return true;
    },
  };
  const { title, subtitle } = extensionSectionHeadings[known];
  return (
    <>
      <SectionHeader
        title={title}
        subtitle={subtitle}
        right={<RefreshButton variant="outlined" loading={load.loading} onClick={load.reload} />}
      />
      <StaleNotice of={load} />
      {Object.entries(panels).map(([name, Panel]) => (
        // A half-typed form outlives a look at another section.
        <TabPanel key={name} keep value={known} name={name} group="extensions" {...noTab}>
          <Panel {...screen} shown={name === known} />
        </TabPanel>
      ))}
    </>
  );
}
