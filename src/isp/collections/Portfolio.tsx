/*
 * Draws the portfolio tab: filter bar, segment chips, bulk actions, rows, pager and the dialogs
 * for one title. Filters, segment and ticks belong to the parent and change through its callbacks,
 * whereas the open dialog and the title it is about are kept here. A change of filter goes up,
 * becomes a new query and comes back as a new list. What a dialog saves is shown in the row at
 * once and then confirmed by a reload. While the list still holds a former answer, its rows stay
 * visible but can't be ticked as a page, and its total is withheld.
 */
import ArrowDropDown from "@mui/icons-material/ArrowDropDown";
import PersonAdd from "@mui/icons-material/PersonAddAlt";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { useSoftphoneDial } from "../../core/dial/useSoftphoneDial";
import { known } from "../../core/format/known";
import { formatCount } from "../../core/format/numbers";
import { QuickFilterChips } from "../../core/kit/page/QuickFilterChips";
import { CustomerRowActions } from "../../core/kit/show/CustomerRowActions";
import { useMenu } from "../../core/kit/show/useMenu";
import type { CampaignAudienceScope } from "../campaigns/opsCampaign";
import { ManualEntryDialog } from "../operations/ManualEntryDialog";
import styles from "../operations/operations.module.css";
import { PortfolioPager } from "../operations/PortfolioPager";
import { PortfolioRows } from "../operations/PortfolioRows";
import { firstPhone } from "../operations/portfolio";
import type { OpsPortfolio } from "../operations/useOpsPortfolio";
import { useRowConversation } from "../operations/useRowConversation";
import { CollectionFilterBar } from "./CollectionFilterBar";
import { CollectionList } from "./CollectionList";
import {
  type CollectionIndicators,
  type CollectionSegment,
  type CollectionTitle,
  type PortfolioFilters,
  portfolioFilterDefaults,
} from "./collectionTitle";
import { PortfolioRowMenu, type TitleTask } from "./PortfolioRowMenu";
import { TitleTaskDialog } from "./TitleTaskDialog";
import { isWholePage, noTitles, type TitleChoice, togglePage } from "./titleChoice";

/**
 * The list comes from the parent, which also needs its total and its reload for the campaign
 * wizard.
 */
interface Props {
  list: OpsPortfolio<CollectionTitle, CollectionIndicators>;
  canManage: boolean;
  filters: PortfolioFilters;
  segment: CollectionSegment;
  onFilters: (filters: PortfolioFilters) => void;
  onSegment: (segment: CollectionSegment) => void;
  /**
   * Holds the ticked ids, and a flag "all" that stands for whatever the filters find, beyond this
   * page.
   */
  choice: TitleChoice;
  onChoose: (choice: TitleChoice) => void;
  /** Begins a campaign for these titles. */
  onWizard: (scope: CampaignAudienceScope) => void;
  onVoice: () => void;
}

/**
 * The bar decides nothing about campaigns itself: it picks a scope and passes it up through
 * onWizard.
 */
type BarProps = Pick<Props, "choice" | "onChoose" | "onWizard" | "onVoice"> & {
  /** How many titles the present filters find; undefined as long as that isn't known. */
  total: number | undefined;
  /** The titles of this page that can be ticked. */
  page: number[];
  onAdd: () => void;
};

/** What a manager does with the titles that are ticked, or that the filters find. */
function ManagerBar({ choice, onChoose, onWizard, onVoice, total, page, onAdd }: BarProps) {
  const [button, menu] = useMenu();
  // Its cards have no boxes.
  const phone = useMediaQuery("(width < 600px)");
  // With ids [4, 9] this is 2; with "all" and a total of 130 it is 130. While the total is
  // unknown, "all" counts as 0, which hides the selection buttons and disables the menu item for
  // the selection until the number is there.
  const count = choice.all ? (total ?? 0) : choice.ids.length;
  // Decides between a full tick and a half one, and whether the step from this page to all results
  // is offered.
  const wholePage = isWholePage(choice, page);
  // Once "all" is set, the ids no longer describe the selection, so the campaign goes by the
  // filters instead.
  const chosen: CampaignAudienceScope = choice.all ? "filter" : "selected";
  const item = (text: string, work: () => void, disabled = false) => (
    <MenuItem
      disabled={disabled}
      onClick={() => {
        // A click on an item doesn't close a MUI menu by itself, so it is closed here before the
        // work starts, which may open a dialog.
        menu.onClose();
        work();
      }}
    >
      {text}
    </MenuItem>
  );
  // The offer to select all results appears only if the whole page is ticked and there is more to
  // gain: with 25 on the page and a total of 130 it shows, with a total of 25 it doesn't. The menu
  // item for the filter result is disabled both for an unknown total and for 0. The one for the
  // whole portfolio needs neither ticks nor a total.
  return (
    <div className={styles.bar}>
      <Button variant="contained" endIcon={<ArrowDropDown />} {...button}>
        Executar cobrança
      </Button>
      <Button variant="outlined" startIcon={<PersonAdd />} onClick={onAdd}>
        Adicionar cliente manual
      </Button>
      {!phone && (
        <FormControlLabel
          label="Selecionar página"
          control={
            <Checkbox
              size="small"
              checked={wholePage || choice.all}
              indeterminate={!wholePage && !choice.all && page.some((id) => choice.ids.includes(id))}
              disabled={page.length === 0}
              onChange={() => onChoose(togglePage(choice, page))}
            />
          }
        />
      )}
      {count > 0 && (
        <>
          <strong>{formatCount(count)} selecionado(s)</strong>
          <Button size="small" variant="outlined" onClick={() => onWizard(chosen)}>
            WhatsApp
          </Button>
          <Button size="small" variant="outlined" onClick={() => onWizard(chosen)}>
            Criar campanha
          </Button>
          <Button size="small" onClick={() => onChoose(noTitles)}>
            Limpar seleção
          </Button>
        </>
      )}
      {wholePage && !choice.all && total !== undefined && total > page.length && (
        <Button size="small" onClick={() => onChoose({ ...choice, all: true })}>
          Selecionar todos os {formatCount(total)} resultados do filtro
        </Button>
      )}
      <Menu {...menu}>
        {item(`WhatsApp — selecionados (${formatCount(count)})`, () => onWizard(chosen), count === 0)}
        {item(
          `WhatsApp — resultado do filtro (${known(total, formatCount)} títulos)`,
          () => onWizard("filter"),
          !total,
        )}
        {item("WhatsApp — toda a carteira elegível", () => onWizard("all"))}
        {item("Ligação automática (URA) — configurar e testar", onVoice)}
      </Menu>
    </div>
  );
}

/** The titles with all that finds them and all that is done with them. */
export function Portfolio({ list, canManage, filters, segment, onFilters, onSegment, ...props }: Props) {
  const { choice, onChoose, onWizard, onVoice } = props;
  const { answer, former, total, reload } = list;
  const [adding, setAdding] = useState(false);
  // Serves as the key of the filter bar. A new number makes React mount a new bar, whose own state
  // starts over.
  const [cleared, setCleared] = useState(0);
  // Keeps a copy of the title along with the task, because a reload can take the row off this page
  // while its dialog is still open.
  const [task, setTask] = useState<{ title: CollectionTitle; task: TitleTask } | null>(null);
  const conversation = useRowConversation();
  const dialer = useSoftphoneDial();
  const figures = answer?.indicators ?? {};
  const rows = answer?.rows ?? [];
  // Among paid titles there is nothing to tick or to start a campaign for, so the bar disappears
  // and the list gets no choice. The menu of a row depends on canManage alone and stays.
  const manages = canManage && segment !== "paid";
  // Either sign of a sync is enough. It decides whether an empty list is put down to the filters
  // or to a portfolio that was never fetched.
  const synchronised = Boolean(answer?.sync || figures.lastSyncAt);
  // Rows of a former answer don't belong to the present filters, so "select page" gets none of
  // them.
  const usable = answer && !former ? rows : [];

  // Called by the filter bar. Different filters only need to go up, where they make a new query.
  // Equal ones leave the query as it was, so the list has to be reloaded by hand.
  const apply = (next: PortfolioFilters) => {
    // The copy is a new object, which React takes as a change of state even if its contents are
    // the same. The test below therefore goes by contents.
    onFilters({ ...next });
    // The same filters again: for whoever waits for something that has just changed.
    if (JSON.stringify(next) !== JSON.stringify(filters)) return;
    list.setPage(1);
    reload();
  };

  // Paid titles are left out of the page given to the bar, so they can't be ticked with it. The
  // task dialog prefers the row as last read and falls back on the kept copy when the row is no
  // longer listed.
  return (
    <>
      <CollectionFilterBar key={cleared} applied={filters} onApply={apply} />
      <QuickFilterChips
        value={segment}
        onChange={(next) => {
          // The new segment may have fewer pages than the one before, so a page number such as 6
          // might not exist in it.
          onSegment(next);
          list.setPage(1);
        }}
        items={[
          { key: "", label: "Todos", count: figures.openCount ?? null },
          { key: "never", label: "Nunca contatados", count: figures.neverContacted ?? null },
          { key: "contacted", label: "WhatsApp enviado", count: figures.contactedTotal ?? null },
          { key: "campaign", label: "Em campanha", count: figures.inCampaign ?? null },
          { key: "paid", label: "Pagos", count: figures.paidCount ?? null },
        ]}
        right={
          <Button
            size="small"
            onClick={() => {
              // Takes filters and segment back to what the page starts with. If that changes the
              // query, the parent drops the ticks as well.
              onFilters(portfolioFilterDefaults);
              onSegment("");
              list.setPage(1);
              // What was typed and never asked for goes too.
              setCleared(cleared + 1);
            }}
          >
            Limpar filtros
          </Button>
        }
      />
      {manages && (
        <ManagerBar
          choice={choice}
          onChoose={onChoose}
          onWizard={onWizard}
          onVoice={onVoice}
          total={answer && !former ? total : undefined}
          page={usable.filter(({ paidDetectedAt }) => !paidDetectedAt).map(({ id }) => id)}
          onAdd={() => setAdding(true)}
        />
      )}
      <PortfolioRows
        list={list}
        empty={
          synchronised
            ? {
                title: "Nenhum título corresponde aos filtros.",
                text: "Ajuste os filtros ou limpe-os para ver toda a carteira.",
              }
            : {
                title: "Carteira ainda não sincronizada.",
                text: canManage
                  ? "Clique em “Atualizar agora” para buscar os títulos em aberto no ERP."
                  : "Peça a um gestor para sincronizar com o ERP.",
              }
        }
      >
        <CollectionList
          rows={rows}
          former={former}
          choice={manages ? choice : undefined}
          onChoose={onChoose}
          actions={(title) => (
            <CustomerRowActions
              phone={firstPhone(title.phones)}
              name={title.customerName ?? null}
              onOpenConversation={conversation.open}
              dialer={dialer}
              extra={
                canManage && (
                  <PortfolioRowMenu row={title} onChoose={(chosen) => setTask({ title, task: chosen })} />
                )
              }
            />
          )}
        />
      </PortfolioRows>
      <PortfolioPager list={list} />
      <ManualEntryDialog open={adding} onClose={() => setAdding(false)} onSaved={reload} />
      {task && (
        <TitleTaskDialog
          task={task.task}
          title={rows.find(({ id }) => id === task.title.id) ?? task.title}
          onClose={() => setTask(null)}
          onChanged={(saved) => {
            // There are three cases: the phone dialog reports new phones, the call dialog reports
            // nothing, and the settle dialog reports "gone". Whatever is reported is shown in the
            // row before the reload below has an answer. For "gone" the id also leaves the ticks;
            // otherwise the kept title takes over the saved fields and the dialog stays open.
            // Spreading undefined adds nothing, so a report without data is fine here.
            if (saved) list.showSaved(task.title.id, saved);
            // It could no longer be unticked.
            if (saved === "gone")
              onChoose({ ...choice, ids: choice.ids.filter((id) => id !== task.title.id) });
            // Its row may go to another page.
            else setTask({ ...task, title: { ...task.title, ...saved } });
            // Comes last, so that the row already shows what was saved while the list is being
            // read.
            reload();
          }}
        />
      )}
      {conversation.modal}
    </>
  );
}
