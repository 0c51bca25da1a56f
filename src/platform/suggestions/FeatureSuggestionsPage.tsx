/*
 * Shows the suggestions with their counters, filters and table, in one of two roles. The
 * platform's owner sees which company each one comes from and can open a review, while anyone else
 * can write a new one. The filters are the state that drives the reading: a change gives the load
 * a new key, and the answer feeds both the counters and the table. Both dialogs lead back to that
 * list when something is saved, by asking for it again.
 */
import IdeaIcon from "@mui/icons-material/LightbulbOutlined";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { useState } from "react";
import { putRecord } from "../../core/data/records";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { wholeList } from "../../core/data/wholeList";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { useSession } from "../../core/session/AuthContext";
import { isPlatformOwner } from "../../core/session/roles";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import { SuggestionDialog } from "./SuggestionDialog";
import { SuggestionReviewDialog } from "./SuggestionReviewDialog";
import {
  type FeatureSuggestion,
  formatSuggestionDate,
  optionLabel,
  readSuggestions,
  type SuggestionFilters,
  statusTone,
  suggestionCategories,
  suggestionPriorities,
  suggestionStatuses,
} from "./suggestions";

/**
 * Each pair is a key of the answer's counters and its label. The const assertion keeps the keys as
 * literals, so that they can index the counters; one that the answer lacks is shown as 0.
 */
const counters = [
  ["total", "Total"],
  ["new", "Novas"],
  ["planned", "Planejadas"],
  ["inProgress", "Em andamento"],
  ["done", "Concluídas"],
] as const;

const noFilters: SuggestionFilters = { status: "", category: "", search: "" };

/**
 * Put among the columns for the owner only. It needs nothing from the component, so it is built
 * just once.
 */
const companyColumn: AdminColumn<FeatureSuggestion> = {
  key: "company",
  label: "Empresa",
  align: "left",
  // An empty name falls back too, not only a missing company: with companyId 8 the cell reads
  // "Empresa #8".
  cell: ({ company, companyId }) => company?.name || `Empresa #${companyId}`,
};

/** What customers wish for, and what the platform's owner makes of it. */
export default function FeatureSuggestionsPage() {
  // Decides three things below: the company column, the column of actions, and whether the button
  // for a new suggestion is there.
  const owner = isPlatformOwner(useSession().user);
  const [filters, setFilters] = useState(noFilters);
  const [writing, write, closeWriting] = useOpened<true>();
  // Holds the id of the suggestion under review, not its record. Null means that the dialog is
  // closed, and the check below compares with null, so that even an id of 0 would open it.
  const [reviewed, review, closeReview] = useOpened<number>();
  // The key is the filters as text, because two objects with the same content are not equal but
  // their JSON is. The search field below is drawn only while there is data, so the data has to
  // outlast a change of filters, or the field would vanish under the person typing. The signal
  // goes on to the request so that it can be aborted.
  const list = useLastAnswer(
    useLoad(JSON.stringify(filters), (signal) => readSuggestions(filters, signal), { delay: 300 }),
  );
  const { data: shown, loading, reload } = list;
  // Replaces the named filters and keeps the others: with a search typed, choosing a status leaves
  // the search in place. It builds on the filters of this render, so changes that belong together
  // must come in one call.
  const filter = (change: Partial<SuggestionFilters>) => setFilters({ ...filters, ...change });

  // Built on each render, since the columns depend on the role and the last one on the review's
  // opener.
  const columns: AdminColumn<FeatureSuggestion>[] = [
    {
      key: "title",
      label: "Título",
      align: "left",
      cell: ({ title, description }) => (
        <div className={styles.text}>
          <strong>{title}</strong>
          <p className={styles.quiet}>{description}</p>
        </div>
      ),
    },
    ...(owner ? [companyColumn] : []),
    {
      key: "category",
      label: "Categoria",
      align: "left",
      // The stored value is looked up among the options, and one that isn't there is shown as it
      // is.
      cell: ({ category }) => optionLabel(suggestionCategories, category),
    },
    {
      key: "integration",
      label: "Integração desejada",
      align: "left",
      cell: (one) => one.desiredIntegration || "-",
    },
    {
      key: "priority",
      label: "Prioridade",
      align: "left",
      cell: ({ priority }) => optionLabel(suggestionPriorities, priority),
    },
    {
      key: "status",
      label: "Status",
      align: "left",
      cell: ({ status }) => (
        <Chip size="small" color={statusTone(status)} label={optionLabel(suggestionStatuses, status)} />
      ),
    },
    {
      key: "createdBy",
      label: "Criado por",
      align: "left",
      cell: ({ createdBy }) => createdBy?.name || "-",
    },
    {
      key: "updatedAt",
      label: "Atualizado",
      align: "left",
      cell: ({ updatedAt }) => formatSuggestionDate(updatedAt),
    },
    {
      key: "answer",
      label: "Resposta",
      align: "left",
      cell: ({ adminResponse }) => (adminResponse ? <div className={styles.text}>{adminResponse}</div> : "-"),
    },
    ...(owner
      ? [
          {
            key: "actions",
            label: "Ações",
            // Only the id is passed on; the dialog is mounted with it further down.
            cell: ({ id }: FeatureSuggestion) => (
              <Button size="small" onClick={() => review(id)}>
                Analisar
              </Button>
            ),
          },
        ]
      : []),
  ];

  // Without data the whole lower part gives way to PageWaiting. Once there is some, a later load
  // only marks the section as busy and leaves the filters and rows standing.
  return (
    <MainContainer>
      <PageHeader
        title="Sugestões de Integrações"
        description="Os clientes da plataforma podem sugerir novas integrações. O dono da plataforma acompanha, prioriza e responde por aqui."
        right={
          !owner && (
            <Button variant="contained" onClick={() => write(true)}>
              Nova sugestão
            </Button>
          )
        }
      />
      {!shown ? (
        <PageWaiting of={list} />
      ) : (
        <div className={styles.content}>
          <div className={styles.metrics}>
            {counters.map(([key, label]) => (
              <MetricCard key={key} icon={<IdeaIcon />} label={label} value={shown.counters[key] ?? 0} />
            ))}
          </div>
          <section className={styles.box} aria-busy={loading}>
            <h2>Fila de sugestões</h2>
            <div className={styles.fields}>
              <SearchField
                asTyped
                placeholder="Buscar sugestão"
                value={filters.search}
                onChange={(search) => filter({ search })}
              />
              <Choice
                label="Status"
                value={filters.status}
                options={[{ value: "", label: "Todos" }, ...suggestionStatuses]}
                onChange={(status) => filter({ status })}
              />
              <Choice
                label="Categoria"
                value={filters.category}
                options={[{ value: "", label: "Todas" }, ...suggestionCategories]}
                onChange={(category) => filter({ category })}
              />
            </div>
            <StaleNotice of={list} />
            <AdminTable
              label="Sugestões"
              list={wholeList({ ...list, data: shown.suggestions })}
              searching={Object.values(filters).some(Boolean)}
              empty={{ titulo: "Nenhuma sugestão encontrada." }}
              columns={columns}
            />
          </section>
        </div>
      )}
      {writing && <SuggestionDialog onClose={closeWriting} onSaved={() => reload("background")} />}
      {reviewed !== null && (
        <SuggestionReviewDialog
          id={reviewed}
          onClose={closeReview}
          onSaved={(suggestion) => {
            // The saved suggestion goes into the held list at once, so the table needn't wait for
            // the next answer. It works on the list held at that moment, and where none is held it
            // leaves things so.
            list.setData((held) => held && { ...held, suggestions: putRecord(held.suggestions, suggestion) });
            // The step above leaves the counters alone. A suggestion moved from new to done is
            // counted under its new status only when this reload has answered, which also settles
            // whether it still fits the filters.
            reload();
          }}
        />
      )}
    </MainContainer>
  );
}
