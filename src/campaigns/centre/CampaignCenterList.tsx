/*
 * Shows the campaigns page by page with search, filters and sorting, next to the key figures, the
 * performance panel and the recent activity. useCenterCampaigns supplies both the list and the
 * overview, and this component turns clicks into changes of its filter, sort or page. Actions from
 * a row or its menu run through confirmCampaignAction, which may look the campaign up afresh and
 * ask a question before runCampaignAction carries the action out. After a success the campaigns
 * are read again and the parent is told.
 */
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { useRef, useState } from "react";
import { asList } from "../../core/data/records";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { formatCount } from "../../core/format/numbers";
import { Choice } from "../../core/kit/form/controls";
import { QuickFilterChips } from "../../core/kit/page/QuickFilterChips";
import { SearchField } from "../../core/kit/page/SearchField";
import { useAsk } from "../../core/kit/page/useAsk";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { formerRows } from "../../core/kit/show/formerRows";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { useKeptFocus } from "../../core/kit/table/useKeptFocus";
import { useNewPage } from "../../core/kit/table/useNewPage";
import { toast } from "../../core/notify/toast";
import type { CampaignCenterRow, CampaignFilter } from "../campaign";
import { CampaignActivityFeed } from "./CampaignActivityFeed";
import { CampaignKpis } from "./CampaignKpis";
import { CampaignPerformancePanel } from "./CampaignPerformancePanel";
import { CampaignRow } from "./CampaignRow";
import { type CampaignActionKind, campaignAction, menuOf } from "./campaignActions";
import { campaignFilters, campaignSorts } from "./campaignFilters";
import styles from "./list.module.css";
import { RenameCampaignDialog } from "./RenameCampaignDialog";
import { useCenterCampaigns } from "./useCenterCampaigns";

interface Props {
  onEdit: (campaign: CampaignCenterRow) => void;
  onNew: () => void;
  onOpenLists: () => void;
  /** Any other value has everything read again. */
  refreshKey: number;
  /** Something was done that may concern the contact lists too. */
  onChanged: () => void;
}

/**
 * Keeps the clicked button together with its campaign, since the one menu below serves all rows
 * and needs an anchor as well as a subject.
 */
interface OpenMenu {
  button: HTMLElement;
  row: CampaignCenterRow;
}

/** The company's campaigns: how each stands, what can be done with it, and what they bring. */
export function CampaignCenterList({ onEdit, onNew, onOpenLists, refreshKey, onChanged }: Props) {
  const center = useCenterCampaigns(refreshKey);
  const { list, filter, setFilter, sort, setSort, reload } = center;
  // Undefined until the overview is read. Meanwhile the filter chips show their labels without
  // counts, and the chip for cancelled campaigns stays hidden, as it needs a count above 0 or to
  // be the current answer's figure.
  const overview = center.overview.data;
  const { page, pages, total, setPage } = list;
  const [menu, setMenu] = useState<OpenMenu | null>(null);
  const [renamed, setRenamed, closeRenaming] = useOpened<CampaignCenterRow>();
  const ask = useAsk();
  // Saves are told apart by record and action. The rows ask isSaving about the same pair, so the
  // keys used in run below must match for the right button to show its spinner.
  const { run, isSaving } = useSave();

  // Also passed to the rename dialog, so a new name takes the same path as a finished action.
  const changed = () => {
    reload();
    onChanged();
  };
  // Carries out an action without asking. Callers that need the question go through
  // confirmCampaignAction.
  const runCampaignAction = async (kind: CampaignActionKind, row: CampaignCenterRow) => {
    const action = campaignAction(kind);
    if (!(await run(() => action.run(row), { record: row.id, action: kind }))) {
      // It may have been refused because somebody else was quicker.
      reload("background");
      // Leaves before the success message and without onChanged, since the action didn't go
      // through.
      return;
    }
    toast.success(action.done);
    changed();
  };
  // Runs up to three steps in order: look, question, action. Which of the first two exist depends
  // on the action, so one with neither starts at once.
  const confirmCampaignAction = async (kind: CampaignActionKind, row: CampaignCenterRow) => {
    const { look, question } = campaignAction(kind);
    // Starts as the row on screen and is replaced by what look returns. The question and the
    // action then both work with the same, fresher record.
    let seen = row;
    if (look) {
      // The result is stored through the closure because the value of run is used here just to
      // tell whether the read succeeded.
      const read = async () => {
        seen = await look(row);
      };
      // Saved under "look" rather than the action's kind, which puts the spinner on the row's menu
      // button while the campaign is being read.
      const done = await run(read, { record: row.id, action: "look" });
      // Happens whether or not the look succeeded, so the list catches up even if the user then
      // declines the question.
      reload("background");
      // Without a fresh record there is nothing reliable to ask about, so neither the question nor
      // the action follows.
      if (!done) return;
    }
    // The question is built from the fresh record and its parts are spread as arguments to ask. A
    // falsy answer ends here with nothing changed.
    if (!question || (await ask(...question(seen)))) await runCampaignAction(kind, seen);
  };

  // Goes back to page 1 because the old page may not exist under the new filter: someone on page 5
  // could pick a filter with a single page.
  const choose = (value: CampaignFilter) => {
    setFilter(value);
    setPage(1);
  };

  // Falls back to an empty array before the first answer, so the code below can map and count
  // without checks.
  const rows = list.answer?.rows ?? [];
  // The element around the rows, shared by the two hooks that follow. Its tabIndex of -1 lets code
  // give it focus without adding a stop to the Tab order.
  const frame = useRef<HTMLDivElement>(null);
  useNewPage(frame, rows);
  const keptFocus = useKeptFocus(frame, list.answer);
  // Decides which empty text appears: a search or filter that matches nothing suggests adjusting
  // it, while a list with no restriction invites a first campaign. It goes by search, not by
  // typed, which is what the field shows.
  const narrowed = center.search !== "" || filter !== "";
  // Needs an answer that isn't a former one. Without that check, the empty text could appear
  // before the first read or speak for an earlier choice.
  const empty = list.answer && !list.former && rows.length === 0;

  return (
    <>
      <CampaignKpis
        cards={overview?.cards}
        onFilter={choose}
        onRecent={() => {
          // Today's campaigns have no filter of their own here, so this card sorts by recent and
          // lifts the filter; choose also returns to page 1.
          setSort("recent");
          choose("");
        }}
        onOpenLists={onOpenLists}
      />
      <div className={styles.columns}>
        <section className={styles.campaigns} aria-label="Campanhas">
          <div className={styles.tools}>
            <SearchField
              value={center.typed}
              onChange={center.setTyped}
              placeholder="Buscar campanhas por nome, mensagem ou lista..."
            />
            <Choice
              fullWidth={false}
              value={sort}
              options={campaignSorts}
              onChange={setSort}
              slotProps={{ select: { SelectDisplayProps: { "aria-label": "Ordenar" } } }}
            />
          </div>
          <QuickFilterChips
            label="Filtrar por situação"
            value={filter}
            onChange={choose}
            items={campaignFilters
              .filter(({ value }) => value !== "cancelled" || (overview?.filters?.cancelled ?? 0) > 0)
              .map(({ value, label, count }) => ({
                key: value,
                label: overview?.filters ? `${label} (${formatCount(overview.filters[count])})` : label,
              }))}
          />
          <LoadNotice of={list} rows={4} />
          {empty && narrowed && (
            <EmptyState title="Nenhuma campanha encontrada." text="Ajuste a busca ou o filtro." />
          )}
          {empty && !narrowed && (
            <EmptyState
              title="Nenhuma campanha criada ainda."
              text="Crie sua primeira campanha para enviar mensagens aos seus clientes."
              action={
                <Button variant="contained" onClick={onNew}>
                  + Nova campanha
                </Button>
              }
            />
          )}
          <div ref={frame} tabIndex={-1} {...keptFocus} {...formerRows(list.former)}>
            {rows.map((row) => (
              <RowBoundary key={row.id} record={row}>
                <CampaignRow
                  row={row}
                  isRunning={(kind) => isSaving({ record: row.id, action: kind })}
                  onEdit={onEdit}
                  onAction={(kind, of) => void confirmCampaignAction(kind, of)}
                  onMenu={(button, of) => setMenu({ button, row: of })}
                />
              </RowBoundary>
            ))}
          </div>
          {total > 0 && (
            <nav className={styles.pager} aria-label="Páginas">
              <span>
                Mostrando {rows.length} de {formatCount(total)} campanha(s)
              </span>
              <span>
                <IconButton
                  size="small"
                  aria-label="Página anterior"
                  disabled={page <= 1}
                  onClick={() => setPage(page - 1)}
                >
                  ‹
                </IconButton>
                Página {page} de {pages}
                <IconButton
                  size="small"
                  aria-label="Próxima página"
                  disabled={page >= pages}
                  onClick={() => setPage(page + 1)}
                >
                  ›
                </IconButton>
              </span>
            </nav>
          )}
        </section>
        <div className={styles.side}>
          <LoadNotice of={center.overview} />
          {(overview || center.overview.loading) && (
            <>
              <CampaignPerformancePanel
                data={overview}
                former={center.overview.former}
                days={center.days}
                onDays={center.setDays}
              />
              <CampaignActivityFeed items={overview && asList(overview.recent)} />
            </>
          )}
        </div>
      </div>
      <ActionMenu
        anchorEl={menu?.button ?? null}
        onClose={() => setMenu(null)}
        entries={
          menu
            ? menuOf(menu.row.view).map(({ does, label, icon, danger = false }) => ({
                label,
                icon,
                danger,
                // Renaming needs a text from the user, so it opens its dialog and skips the
                // question path. All other entries go through confirmCampaignAction, whose promise
                // is deliberately not awaited.
                onClick: () =>
                  does === "rename" ? setRenamed(menu.row) : void confirmCampaignAction(does, menu.row),
              }))
            : []
        }
      />
      {renamed && <RenameCampaignDialog campaign={renamed} onClose={closeRenaming} onRenamed={changed} />}
    </>
  );
}
