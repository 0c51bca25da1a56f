/*
 * Shows the help contents as cards that can be searched and narrowed by type and category. The
 * list is loaded once through useLoad, and the filters work on it in the browser, so changing them
 * sends no request from here. Choosing a card either opens its link outside the page or puts the
 * content in state, which brings up HelpDialog until it is closed.
 */
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { openExternal, safeLink } from "../../core/http/addresses";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { QuickFilterChips } from "../../core/kit/page/QuickFilterChips";
import { SearchField } from "../../core/kit/page/SearchField";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import styles from "./HelpCenterPage.module.css";
import { HelpDialog } from "./HelpDialog";
import { HelpTypeIcon } from "./HelpTypeIcon";
import {
  type Help,
  type HelpFilters,
  type HelpType,
  helpCategoryOf,
  helpTypeLabels,
  helpTypeOf,
  matchesHelp,
} from "./help";
import { useHelps } from "./useHelps";

/**
 * The empty key stands for no restriction, and is also what the type filter starts with.
 */
const types = [
  { key: "" as const, label: "Todos" },
  ...(["article", "video", "link"] as HelpType[]).map((key) => ({ key, label: helpTypeLabels[key] })),
];

/**
 * The summary falls back from the description to the content and then to a fixed text, so the card
 * has something under its title. An unlabelled type is called "Artigo".
 */
function HelpCard({ help, onOpen }: { help: Help; onOpen: () => void }) {
  return (
    <button type="button" className={styles.card} onClick={onOpen}>
      <span className={styles.icon}>
        <HelpTypeIcon type={helpTypeOf(help)} />
      </span>
      <strong>{help.title}</strong>
      <span className={styles.summary}>
        {help.description || help.content || "Sem descricao cadastrada."}
      </span>
      <span className={styles.marks}>
        <span>{helpCategoryOf(help)}</span>
        <span className={styles.type}>{helpTypeLabels[helpTypeOf(help)] ?? "Artigo"}</span>
      </span>
    </button>
  );
}

/** Articles, videos and links that explain the product and the company's ways. */
export default function HelpCenterPage() {
  const service = useHelps();
  const { data: helps, error, reload } = useLoad("helps", () => service.list());
  // One object holds the three filters, so each change must spread the others or it would drop
  // them.
  const [filters, setFilters] = useState<HelpFilters>({ search: "", category: "", type: "" });
  const [opened, setOpened] = useState<Help | null>(null);

  // Before the list arrives this is empty, which is why the empty state below also asks for helps:
  // otherwise it would appear while loading.
  const shown = helps?.filter((help) => matchesHelp(help, filters)) ?? [];
  // Taken from all contents and not from the shown ones, so that picking a category doesn't remove
  // the other chips. The Set leaves one chip for each category.
  const categories = [...new Set(helps?.map(helpCategoryOf))].sort();
  const open = (help: Help) => {
    // False for articles and videos, and falsy for a link whose address safeLink doesn't return.
    const elsewhere = helpTypeOf(help) === "link" && safeLink(help.link);
    // The dialog is also the fallback for links: when there is no usable address, or openExternal
    // reports no success, the content is still shown to the reader.
    if (!elsewhere || !openExternal(elsewhere)) setOpened(help);
  };

  // The skeleton and the failure appear only while there is no list; an error that comes with a
  // list in hand leaves the cards in place.
  return (
    <MainContainer>
      <MainHeader title={helps ? `${t("helps.title")} (${shown.length})` : t("helps.title")} />
      <div className={styles.toolbar}>
        <SearchField
          value={filters.search}
          onChange={(search) => setFilters({ ...filters, search })}
          placeholder="Buscar artigo, video ou procedimento"
        />
        <QuickFilterChips
          items={types}
          value={filters.type}
          onChange={(type) => setFilters({ ...filters, type })}
        />
      </div>
      <QuickFilterChips
        items={[{ key: "", label: "Todos" }, ...categories.map((key) => ({ key, label: key }))]}
        value={filters.category}
        onChange={(category) => setFilters({ ...filters, category })}
      />
      {!helps && !error && <SkeletonRows />}
      {!helps && Boolean(error) && <LoadFailure onRetry={reload} />}
      {helps && shown.length === 0 && (
        <EmptyState
          title="Nenhum conteúdo encontrado."
          text="Ajuste a busca ou cadastre artigos em Configurações > Ajuda."
        />
      )}
      <div className={styles.cards}>
        {shown.map((help) => (
          <RowBoundary key={help.id} record={help}>
            <HelpCard help={help} onOpen={() => open(help)} />
          </RowBoundary>
        ))}
      </div>
      {opened && <HelpDialog help={opened} onClose={() => setOpened(null)} />}
    </MainContainer>
  );
}
