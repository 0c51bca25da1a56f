/*
 * Shows the routes of incoming and outgoing calls under two tabs and mounts only the content of
 * the chosen one. The form of a new outgoing route is therefore held here and handed down:
 * OutboundRoutesPanel leaves the tree at each change of tab, and state of its own would go with
 * it.
 */
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { SectionHeader } from "../area/SectionHeader";
import { CallFlowEditor } from "../callFlow/CallFlowEditor";
import { OutboundRoutesPanel } from "./OutboundRoutesPanel";
import { outboundRouteDefaults } from "./outboundRoute";
import styles from "./routes.module.css";

const tabs = [
  { key: "in", label: "Entrada" },
  { key: "out", label: "Saída" },
] as const;

/** Where calls go: those that arrive, and those that the extensions dial. */
export function CallRoutesPage() {
  // The type comes from the tabs themselves, so a new key there is accepted here at once.
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("in");
  // A look at the other tab takes nothing away.
  const [form, setForm] = useState(outboundRouteDefaults);
  // This compares the object, not its contents. Text that was typed and deleted again still counts
  // as begun; only setting outboundRouteDefaults itself ends it.
  useKeepPage(form !== outboundRouteDefaults);
  return (
    <>
      <SectionHeader
        title="Rotas"
        subtitle="Para onde vão as ligações que chegam pelas linhas e por qual linha saem as que os ramais fazem."
      />
      <TabBar group="routes" tabs={tabs} value={tab} onChange={setTab} aria-label="Rotas" />
      <TabPanel group="routes" value={tab} name={tab} className={styles.panel}>
        {tab === "in" ? (
          <CallFlowEditor kind="routes" />
        ) : (
          <OutboundRoutesPanel form={form} setForm={setForm} />
        )}
      </TabPanel>
    </>
  );
}
