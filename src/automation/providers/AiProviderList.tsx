/*
 * Shows a company's AI integrations as a column of buttons that can be narrowed by text and by
 * status. The search text and the filter are kept here, while the parent owns the selection and
 * gets a provider's id back through onSelect. The rows are worked out from the props on each
 * render, so an edit shows in its row as soon as the parent passes it in.
 */
import Chip from "@mui/material/Chip";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { Choice } from "../../core/kit/form/controls";
import styles from "./AiProviders.module.css";
import {
  type AiProviderIntegration,
  aiProviderStatusLabel,
  catalogOf,
  type ProviderFilter,
  passes,
} from "./aiProvider";
import { ProviderLogo } from "./ProviderLogo";

interface ItemProps {
  integration: AiProviderIntegration;
  selected: boolean;
  onSelect: () => void;
}

/**
 * The button reports its state through aria-pressed, so the selected row is announced as well as
 * styled. A missing fallbackEnabled counts as on, as in passes and savedFields, so the chip, the
 * filter and the saved value agree.
 */
function AiProviderListItem({ integration, selected, onSelect }: ItemProps) {
  const { provider, defaultModel, isDefault, settings } = integration;
  const status = aiProviderStatusLabel(integration);
  return (
    <button type="button" className={styles.item} aria-pressed={selected} onClick={onSelect}>
      <ProviderLogo provider={provider} />
      <span className={styles.itemText}>
        <span className={styles.names}>
          <strong>{catalogOf(provider).name}</strong>
          {isDefault && <Chip size="small" color="primary" label="Padrão" />}
          {settings.fallbackEnabled !== false && <Chip size="small" label="Fallback" />}
        </span>
        <span>{defaultModel || "-"}</span>
        <span className={styles.status}>
          <span className={styles.dot} style={{ background: status.color }} />
          {status.label}
        </span>
      </span>
    </button>
  );
}

interface Props {
  integrations: AiProviderIntegration[];
  selected: string;
  onSelect: (provider: string) => void;
}

/**
 * The menu shows these in this order. The keys must be ones that passes can look up, which the
 * ProviderFilter type enforces.
 */
const filters: { key: ProviderFilter; label: string }[] = [
  { key: "all", label: "Todas" },
  { key: "active", label: "Ativas" },
  { key: "inactive", label: "Inativas" },
  { key: "default", label: "Padrão" },
  { key: "fallback", label: "Fallback" },
];

export function AiProviderList({ integrations, selected, onSelect }: Props) {
  const [search, setSearch] = useState("");
  const [filter, setFilter] = useState<ProviderFilter>("all");
  // Filtering can hide the selected integration without deselecting it, because the selection is
  // held by the parent.
  const shown = integrations.filter((integration) => passes(integration, { search, filter }));
  return (
    <section className={styles.card} aria-label="Integrações">
      <div className={styles.search}>
        <TextField
          size="small"
          type="search"
          placeholder="Buscar integrações..."
          value={search}
          onChange={({ target }) => setSearch(target.value)}
          slotProps={{ htmlInput: { "aria-label": "Buscar integrações..." } }}
        />
        <Choice
          fullWidth={false}
          value={filter}
          options={filters.map(({ key, label }) => ({ value: key, label }))}
          onChange={setFilter}
          slotProps={{ select: { SelectDisplayProps: { "aria-label": "Status das integrações" } } }}
        />
      </div>
      {shown.map((integration) => (
        <AiProviderListItem
          key={integration.provider}
          integration={integration}
          selected={integration.provider === selected}
          onSelect={() => onSelect(integration.provider)}
        />
      ))}
      {shown.length === 0 && <p>Nenhuma integração encontrada.</p>}
      <footer className={styles.footer}>
        <span>
          Mostrando 1 a {shown.length} de {integrations.length} integrações
        </span>
        <span>1</span>
      </footer>
    </section>
  );
}
