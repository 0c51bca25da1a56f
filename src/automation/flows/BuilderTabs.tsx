/*
 * Lays out the tab bar of the flow builder and the panel of the chosen tab. The tab and the
 * editing mode live in the builder's context, the flow in the flow store, and the last validation
 * comes with the operations. Within the "build" tab the mode picks one of three editors for the
 * same flow. The validation result stands above the content of whichever tab is open, as long as
 * there is one.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Chip from "@mui/material/Chip";
import ToggleButton from "@mui/material/ToggleButton";
import ToggleButtonGroup from "@mui/material/ToggleButtonGroup";
import Tooltip from "@mui/material/Tooltip";
import { Fragment, useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { SimpleStepEditor } from "../menus/SimpleStepEditor";
import { TreeEditor } from "../menus/TreeEditor";
import { anyTemplate, TemplatesGalleryTab } from "../templates/TemplatesGalleryTab";
import { type BuilderMode, type BuilderTab, useBuilder } from "./BuilderContext";
import styles from "./builder.module.css";
import type { FlowValidation } from "./flowService";
import { useFlow, useFlowEdits } from "./flowStore";
import { MapBuilder } from "./map/MapBuilder";
import { FallbackRulesPanel } from "./panels/FallbackRulesPanel";
import { MenuContextsPanel } from "./panels/MenuContextsPanel";
import { AiModelsTab } from "./tabs/AiModelsTab";
import { AllFlowsTab } from "./tabs/AllFlowsTab";
import { ConnectionsTab } from "./tabs/ConnectionsTab";
import { PixBillingTab } from "./tabs/PixBillingTab";
import { RulesAndFallbackTab } from "./tabs/RulesAndFallbackTab";
import type { useFlowOperations } from "./useFlowOperations";

interface Props {
  operations: ReturnType<typeof useFlowOperations>;
  /**
   * Applies the PIX and audio options to the company. They are no part of a flow's draft, so the
   * button has its own action, "apply", and appears only on the tabs "rules", "pix" and "ai".
   */
  onApplyOptions: () => void;
}

/**
 * The order here is the order of the toggle buttons. An exclusive toggle group reports null when
 * the active button is pressed again; the handler ignores that, so one mode stays chosen.
 */
const modes: { key: BuilderMode; label: string }[] = [
  { key: "tree", label: "Editor em árvore" },
  { key: "simple", label: "Modo simples" },
  { key: "map", label: "Mapa avançado" },
];

/**
 * The result may come without lists or summary. The defaults then give "0 blocos, 0 conexões,
 * fallback não configurado" and no lists, where reading the missing parts would throw.
 */
function ValidationPanel({ valid, errors = [], warnings = [], summary = {} }: FlowValidation) {
  const { nodes = 0, edges = 0, hasFallback } = summary;
  // An empty list yields false, which React renders as nothing, so no empty ul is left in the
  // alert.
  const list = (texts: string[]) =>
    texts.length > 0 && (
      <ul>
        {texts.map((text) => (
          <li key={text}>{text}</li>
        ))}
      </ul>
    );
  return (
    <Alert
      severity={valid ? "success" : "error"}
      action={
        <Chip size="small" color={valid ? "primary" : "default"} label={valid ? "Validado" : "Bloqueado"} />
      }
    >
      <AlertTitle>{valid ? "Fluxo pronto para publicação" : "Ajustes obrigatórios no fluxo"}</AlertTitle>
      {nodes} blocos, {edges} conexões, fallback {hasFallback ? "configurado" : "não configurado"}.
      {list(errors)}
      {list(warnings)}
    </Alert>
  );
}

/** The flow's own rules for customers who can't go on. */
function FlowFallbackRules() {
  const { data } = useBuilder();
  // Changes go into the settings of the edited flow in the store; nothing is sent to the server
  // from here. The patch names only flowFallback.
  const { patchSettings } = useFlowEdits();
  const value = useFlow(({ flow }) => flow.settings?.flowFallback);
  return (
    <FallbackRulesPanel
      value={value}
      queues={data.queues}
      onChange={(flowFallback) => patchSettings({ flowFallback })}
    />
  );
}

/** The builder and the tabs beside it. */
export function BuilderTabs({ operations, onApplyOptions }: Props) {
  const { data, busy, tab, setTab, mode, setMode } = useBuilder();
  const { validation, isDoing } = operations;
  // The gallery is unmounted when another tab is chosen. Its filter is held here so that it is
  // still set when the agent returns.
  const [filter, setFilter] = useState(anyTemplate);
  // Serves as the key of the fragment around the editors and the rules tab. When it changes, React
  // mounts them anew and their local state is gone. The tabs outside that fragment keep theirs.
  const opened = useFlow((state) => state.opened);
  const building = tab === "build";
  const tabs: { key: BuilderTab; label: string }[] = [
    { key: "build", label: "Construtor Visual" },
    { key: "rules", label: "Regras e Fallback" },
    { key: "connections", label: "Conexões & Canais" },
    { key: "pix", label: "Cobrança PIX" },
    { key: "ai", label: "IA & Modelos" },
    { key: "templates", label: "Galeria de Templates" },
    { key: "flows", label: `Todos os Fluxos (${data.flows.length})` },
  ];
  // The fallback rules are hidden in one case only, the "build" tab in tree mode. With the tab
  // "rules" they show even if the mode is still "tree", and with "build" they show for "simple"
  // and "map". The menu contexts are narrower: they need the "build" tab as well as a mode other
  // than "tree".
  return (
    <>
      <TabBar
        tabs={tabs}
        value={tab}
        onChange={setTab}
        scrollButtons="auto"
        aria-label="Construtor de fluxos"
      />
      <TabPanel value={tab} name={tab} className={styles.panel}>
        {["rules", "pix", "ai"].includes(tab) && (
          <Tooltip title="Aplica PIX e áudio à empresa, separadamente dos rascunhos">
            <span className={styles.apply}>
              <ButtonWithSpinner
                variant="outlined"
                loading={isDoing("apply")}
                disabled={busy}
                onClick={onApplyOptions}
              >
                Aplicar PIX e áudio à empresa
              </ButtonWithSpinner>
            </span>
          </Tooltip>
        )}
        {validation && <ValidationPanel {...validation} />}
        {building && (
          <ToggleButtonGroup
            exclusive
            size="small"
            value={mode}
            aria-label="Modo de edição"
            className={styles.modes}
            onChange={(_event, next: BuilderMode | null) => next && setMode(next)}
          >
            {modes.map(({ key, label }) => (
              <ToggleButton key={key} value={key}>
                {label}
              </ToggleButton>
            ))}
          </ToggleButtonGroup>
        )}
        {!(building && mode === "tree") && <FlowFallbackRules />}
        {/* What was begun with one flow has no place in the next. */}
        <Fragment key={opened}>
          {building && mode !== "tree" && <MenuContextsPanel />}
          {building && mode === "tree" && <TreeEditor />}
          {building && mode === "simple" && <SimpleStepEditor />}
          {building && mode === "map" && <MapBuilder />}
          {tab === "rules" && <RulesAndFallbackTab />}
        </Fragment>
        {tab === "connections" && <ConnectionsTab />}
        {tab === "pix" && <PixBillingTab />}
        {tab === "ai" && <AiModelsTab />}
        {tab === "templates" && <TemplatesGalleryTab filter={filter} onFilter={setFilter} />}
        {tab === "flows" && <AllFlowsTab />}
      </TabPanel>
    </>
  );
}
