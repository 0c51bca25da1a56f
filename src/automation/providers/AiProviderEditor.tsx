/*
 * Shows one AI provider as a card with a switch and four tabs. It keeps no state: the integration,
 * the open tab and the rows come from the parent, and changes go back through onEdit and onTab.
 * The usage and logs may cover several providers, so they are narrowed here to the one shown
 * before they reach the tables. The settings form is passed in as children.
 */
import Chip from "@mui/material/Chip";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import type { ReactNode } from "react";
import { BelowList } from "../../core/kit/page/BelowList";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import type { OpensBelow } from "../../core/kit/page/useOpensBelow";
import { AiCallLogTable, AiProviderUsageTable } from "./AiCallTables";
import styles from "./AiProviders.module.css";
import {
  type AiCallLog,
  type AiProviderIntegration,
  type AiUsageRow,
  catalogOf,
  isLegacyModel,
} from "./aiProvider";
import { ProviderLogo } from "./ProviderLogo";
import type { ProviderEdit } from "./useAiProviders";

/**
 * The keys must match the names of the TabPanels below, which is how a chosen tab finds its
 * content.
 */
const tabs = [
  { key: "settings", label: "Configurações" },
  { key: "usage", label: "Uso e Erros" },
  { key: "logs", label: "Logs" },
  { key: "history", label: "Histórico" },
] as const;

/**
 * Derived from the list above, so a tab added there widens this type too.
 */
export type EditorTab = (typeof tabs)[number]["key"];

interface Props {
  below: OpensBelow;
  integration: AiProviderIntegration;
  usage: AiUsageRow[];
  logs: AiCallLog[];
  tab: EditorTab;
  onTab: (tab: EditorTab) => void;
  /**
   * Receives only the fields that change, for example { isActive: false } from the switch. The
   * switch shows integration.isActive, so it moves only once the parent passes the new value.
   */
  onEdit: (edit: ProviderEdit) => void;
  /** The form of the first tab. */
  children: ReactNode;
}

/** One provider: its settings, and what it was used for. */
export function AiProviderEditor({ below, integration, usage, logs, tab, onTab, onEdit, children }: Props) {
  // defaultModel may be empty: the heading then shows "-" in its place.
  const { provider, defaultModel, isActive, isDefault } = integration;
  const { name, title } = catalogOf(provider);
  // Feeds both the logs and the history tab; the two list the same calls, and only the logs tab
  // adds the error messages.
  const own = logs.filter((log) => log.provider === provider);
  return (
    <BelowList below={below} className={styles.card} label={title}>
      <div className={styles.cardHead}>
        <ProviderLogo provider={provider} large />
        <div>
          <h2 className={styles.names}>
            {title}
            {isDefault && <Chip size="small" color="primary" label="Padrão" />}
            {isLegacyModel(provider, defaultModel) && <Chip size="small" color="warning" label="Legado" />}
          </h2>
          <p>{defaultModel || "-"}</p>
        </div>
        <FormControlLabel
          label="Ativo"
          control={
            <Switch checked={isActive} onChange={(_event, checked) => onEdit({ isActive: checked })} />
          }
        />
      </div>
      <TabBar tabs={tabs} value={tab} onChange={onTab} />
      <TabPanel value={tab} name="settings">
        {children}
      </TabPanel>
      <TabPanel value={tab} name="usage">
        <h3>Uso e erros de {name}</h3>
        <AiProviderUsageTable rows={usage.filter((row) => row.provider === provider)} />
      </TabPanel>
      <TabPanel value={tab} name="logs">
        <h3>Logs da integração</h3>
        <AiCallLogTable logs={own} label="Logs da integração" withErrors />
      </TabPanel>
      <TabPanel value={tab} name="history">
        <h3>Histórico de execução</h3>
        <AiCallLogTable logs={own} label="Histórico de execução" />
      </TabPanel>
    </BelowList>
  );
}
