/*
 * Shows the templates a company can start from, narrowed by segment and ERP, and offers the guided
 * wizard as another way in. The filter belongs to the parent and comes back through the props, so
 * this tab derives its list on each render and stores nothing. Cards get their data and their
 * apply action from the builder context and not from the tab.
 */
import WizardIcon from "@mui/icons-material/AutoFixHigh";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { Choice } from "../../core/kit/form/controls";
import { useBuilder } from "../flows/BuilderContext";
import styles from "../flows/builder.module.css";
import {
  anySegment,
  type FlowTemplate,
  segmentOf,
  shownTemplates,
  type TemplateErpFilter,
  templateErpFilters,
  templateGateReason,
  templateSegments,
} from "./flowTemplate";

/**
 * One template with its traits and a button to use it. The button's label changes when the
 * template is a provider template, and its accessible name adds the template's name so that equal
 * buttons can be told apart.
 */
function TemplateCard({ template }: { template: FlowTemplate }) {
  const { data, busy, applyTemplate } = useBuilder();
  // Settings may be missing, and the empty default keeps the reads below from failing. The two
  // "without" chips need an explicit false, so a template that says nothing about AI or buttons
  // makes no promise about them.
  const { name, description, settings = {} } = template;
  // A reason that keeps the template from being used with this contract. The same value is shown
  // as text and disables the button, so a blocked card explains itself.
  const gate = templateGateReason(template, data.contract);
  return (
    <article className={styles.tile}>
      <div className={styles.tileHead}>
        <h3>{name}</h3>
        <Chip size="small" label={segmentOf(template)} />
      </div>
      <p>{description}</p>
      <div className={styles.chips}>
        {settings.requiresAi === false && <Chip size="small" variant="outlined" label="Sem IA" />}
        {settings.requiresButtons === false && (
          <Chip size="small" variant="outlined" label="Sem botões obrigatórios" />
        )}
        {settings.mode === "keyword" && <Chip size="small" color="primary" label="Palavras-chave" />}
      </div>
      {gate && <small>{gate}</small>}
      <Button
        fullWidth
        variant="outlined"
        className={styles.tileButton}
        disabled={busy || Boolean(gate)}
        aria-label={`${settings.providerTemplate ? "Configurar e aplicar" : "Usar este template"}: ${name}`}
        onClick={() => applyTemplate(template)}
      >
        {settings.providerTemplate ? "Configurar e aplicar" : "Usar este template"}
      </Button>
    </article>
  );
}

interface GalleryFilter {
  segment: string;
  erp: TemplateErpFilter;
}
/**
 * The filter that hides nothing, exported for the owner to start from, since the state doesn't
 * live here.
 */
export const anyTemplate: GalleryFilter = { segment: anySegment, erp: "all" };

interface Props {
  /** Kept by the page, as other tabs come between. */
  filter: GalleryFilter;
  /**
   * Gets a whole filter and not a change to one, so callers have to pass on the half they want to
   * keep.
   */
  onFilter: (filter: GalleryFilter) => void;
}

/** What the company can begin with instead of an empty flow. */
export function TemplatesGalleryTab({ filter, onFilter }: Props) {
  const { data, openDialog } = useBuilder();
  // The two halves act differently on each other: picking a segment keeps the ERP, but picking an
  // ERP sets the segment back to any. A segment chosen under one ERP therefore can't leave the
  // list empty under the next.
  const { segment, erp } = filter;
  // The segment choices are built from the full list of templates and not from this one, so a
  // segment without a match under the current ERP can still be picked; the tab then shows its
  // empty message.
  const shown = shownTemplates(data.templates, segment, erp);
  return (
    <section className={styles.card}>
      <div className={styles.headline}>
        <div className={styles.explained}>
          <h2>Modelos prontos de atendimento</h2>
          <p>Escolha seu ERP, configure as filas e aplique como um novo rascunho editável.</p>
        </div>
        <Choice
          label="Filtrar por Segmento"
          className={styles.segment}
          value={segment}
          options={templateSegments(data.templates).map((value) => ({ value, label: value }))}
          onChange={(value) => onFilter({ segment: value, erp })}
        />
      </div>
      <div className={styles.chips}>
        {templateErpFilters.map(({ key, label }) => (
          <Button
            key={key}
            size="small"
            variant={key === erp ? "contained" : "outlined"}
            aria-pressed={key === erp}
            onClick={() => onFilter({ segment: anySegment, erp: key })}
          >
            {label}
          </Button>
        ))}
      </div>
      <div className={styles.banner}>
        <WizardIcon color="primary" />
        <div className={styles.explained}>
          <h3>Assistente de Criação Guiada (Wizard)</h3>
          <p>Prefere montar seu próprio modelo? Use as etapas guiadas e a prévia da conversa.</p>
        </div>
        <Button variant="contained" onClick={() => openDialog("wizard")}>
          Abrir Assistente Wizard
        </Button>
      </div>
      {shown.length === 0 && <p>Nenhum modelo neste filtro. Selecione outro ERP ou segmento.</p>}
      <div className={styles.tiles}>
        {shown.map((template) => (
          <TemplateCard key={template.key} template={template} />
        ))}
      </div>
    </section>
  );
}
