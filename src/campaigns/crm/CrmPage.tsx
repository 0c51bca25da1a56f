/*
 * Shows the CRM as four tabs that share one chosen pipeline and one set of filters. The pipelines
 * are read first; their answer decides which pipeline is shown, and that id keys the polls for
 * deals and summary, while the dashboard is polled on its own tab instead. Children report clicks
 * upwards, and the page turns them into a move, an open dialog or the deal drawer. After a save
 * the polls of the visible tab are reloaded, so the screen follows the server's answer. One 403 on
 * the pipelines ends the polling and leaves just a notice.
 */
import AddIcon from "@mui/icons-material/Add";
import SettingsIcon from "@mui/icons-material/SettingsOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { isCovered } from "../../core/browser/isCovered";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useOpened } from "../../core/data/useOpened";
import { usePoll } from "../../core/data/usePoll";
import { useSave } from "../../core/data/useSave";
import { formatDate } from "../../core/format/dates";
import { failureStatus } from "../../core/http/failure";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { useAddressTab } from "../../core/kit/page/useAddressTab";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { useGo } from "../../core/routes/useGo";
import { CrmBoard } from "./CrmBoard";
import { CrmConversionReport } from "./CrmConversionReport";
import { CrmDealList } from "./CrmDealList";
import { CrmFilterBar } from "./CrmFilterBar";
import { CrmMetrics } from "./CrmMetrics";
import { CrmPanel } from "./CrmPanel";
import styles from "./crm.module.css";
import type { CrmDeal, CrmPipeline, CrmStage } from "./crmDeal";
import {
  addSupportPipeline,
  type DealFilters,
  listDeals,
  makeContactList,
  readDashboard,
  readPipelines,
  readSummary,
  moveDeal as sendMove,
} from "./crmService";
import { LossReasonDialog } from "./LossReasonDialog";

/**
 * The dynamic import keeps the dialog's code out of the page's own chunk, and the then hands
 * lazyDialog the named export.
 */
const CrmDealDialog = lazyDialog(() => import("./CrmDealDialog").then((module) => module.CrmDealDialog));
const CrmDealDrawer = lazyDialog(() => import("./CrmDealDrawer").then((module) => module.CrmDealDrawer));
const CrmTaskDialog = lazyDialog(() => import("./CrmTaskDialog").then((module) => module.CrmTaskDialog));
const CrmPipelineEditor = lazyDialog(() =>
  import("./CrmPipelineEditor").then((module) => module.CrmPipelineEditor),
);
const CrmAutomationDialog = lazyDialog(() =>
  import("./CrmAutomationDialog").then((module) => module.CrmAutomationDialog),
);

/**
 * These keys have to match the list given to useAddressTab below; a tab missing there could not be
 * taken from the address.
 */
const tabs = [
  { key: "painel", label: "Painel" },
  { key: "quadro", label: "Quadro" },
  { key: "lista", label: "Lista" },
  { key: "relatorio", label: "Relatório" },
] as const;

/**
 * Starts with deals in progress. An empty string stands for a filter that is not set.
 */
const firstFilters: DealFilters = { search: "", ownerId: "", source: "", status: "open", nextAction: "" };
const everyHalfMinute = 30_000;

/**
 * One state holds whichever dialog is open, so two of them never stand open together. A pipeline
 * entry without a pipeline means a new one. The deal drawer is not part of this: it has dealId,
 * and handlers that swap drawer and dialog must set both.
 */
type Open =
  | { kind: "deal"; initial: Partial<CrmDeal> }
  | { kind: "pipeline"; pipeline?: CrmPipeline }
  | { kind: "loss"; deal: CrmDeal; stage: CrmStage }
  | { kind: "task" | "automation" };

/** The company's deals: what needs somebody now, the board, the list, and how the sources do. */
export default function CrmPage() {
  const go = useGo();
  const phone = useMediaQuery("(width < 600px)");
  const [tab, setTab] = useAddressTab("aba", ["painel", "quadro", "lista", "relatorio"]);
  const [filters, setFilters] = useState(firstFilters);
  // What the user picked, as an id rather than an object, so a fresh pipeline list brings new
  // names and stages without another choice.
  const [chosenId, setChosenId] = useState<number>();
  const [open, setOpen, close] = useOpened<Open>();
  const [dealId, setDealId] = useState<number | null>(null);
  const [menu, setMenu] = useState<{ kind: "new" | "settings"; anchor: HTMLElement } | null>(null);
  const { isSaving, run } = useSave();

  // Goes from false to true and is never set back, so access granted later shows once the page is
  // mounted anew.
  const [noAccess, setNoAccess] = useState(false);
  // Asks every half minute until there is an answer, then stops by itself. From then on the list
  // is renewed by the deals poll, which reads the pipelines along with the deals, or by
  // reloadPipelines.
  const pipelineList = usePoll(noAccess ? null : "pipelines", readPipelines, (known) =>
    known ? null : everyHalfMinute,
  );
  // For good: nobody is asked again and again for what they may not see.
  if (!noAccess && failureStatus(pipelineList.error) === 403) setNoAccess(true);
  const { pipelines = [], scope, owners, sources } = pipelineList.data ?? {};
  // Scope "all" opens the settings menu, the stage editor, new pipelines and the owner filter.
  // While the list is unread scope is undefined, so these stay hidden.
  const all = scope === "all";
  // Until another one is chosen, the one on the screen stays, whatever order they are listed in.
  const [shownId, setShownId] = useState<number>();
  const pipelineOf = (wanted: number | undefined) => pipelines.find(({ id }) => id === wanted);
  // The order matters: the user's choice, then the pipeline already on screen, then the first of
  // the list. A chosen id that isn't in the list falls through. With 3 on screen and a new list of
  // 5, 3, the page stays on 3.
  const pipeline = pipelineOf(chosenId) ?? pipelineOf(shownId) ?? pipelines[0];
  // Sets state while rendering, which React allows under a condition that soon turns false: after
  // the repeat both ids are equal.
  if (pipeline && pipeline.id !== shownId) setShownId(pipeline.id);
  const pipelineId = pipeline?.id;
  const panel = tab === "painel";

  // The dashboard and the pair of deals and summary take turns: a null key turns off the poll that
  // the current tab doesn't show.
  const dashboard = usePoll(panel && !noAccess ? "dashboard" : null, readDashboard, everyHalfMinute);
  // Another search doesn't empty the board before its answer is there; another pipeline does.
  const deals = useLastAnswer(
    usePoll(
      !panel && pipelineId ? JSON.stringify([pipelineId, filters]) : null,
      async (signal) => {
        // A stage that a colleague has added since holds deals too.
        const [found, answer] = await Promise.all([
          listDeals({ pipelineId: pipelineId ?? 0, ...filters }, signal),
          readPipelines(signal),
        ]);
        // Puts the stages in place before the deals are returned, so a deal in a new stage finds
        // its column.
        pipelineList.setData(() => answer);
        // The id travels with the deals so that the check below can tell whose they are.
        return { pipelineId, deals: found };
      },
      everyHalfMinute,
    ),
  );
  // Deals held from another pipeline count as not there. If 3 was shown and 5 is chosen, the ids
  // differ, shown is undefined and the skeleton appears instead of deals under foreign stages.
  const shown = deals.data?.pipelineId === pipelineId ? deals.data?.deals : undefined;
  // The filters are not in the key, so the figures cover the whole pipeline and don't change with
  // a search.
  const summary = usePoll(
    panel ? null : pipelineId,
    (signal) => readSummary(pipelineId ?? 0, signal),
    everyHalfMinute,
  );

  // Reloads what the current tab shows; the other polls have a null key at that time.
  const reloadAll = () => {
    if (panel) dashboard.reload();
    else {
      deals.reload();
      summary.reload();
    }
  };
  // The list needs its own reload, since its polling stops after the first answer.
  const reloadPipelines = () => {
    pipelineList.reload();
    reloadAll();
  };

  // Saves first and changes the screen afterwards, so a failed move leaves the deal where it was.
  // The save is filed under the deal's id, which lets isSaving mark that one deal and leaves the
  // others movable.
  const moveDeal = async (deal: CrmDeal, stage: CrmStage, reason: string | null = null) => {
    if (!(await run(() => sendMove(deal.id, stage.id, reason), { record: deal.id }))) return;
    // A stage without a kind counts as open, here as in the pipeline editor.
    const moved = { stageId: stage.id, stageName: stage.name, status: stage.kind ?? "open" };
    // Shows the deal in its new stage without waiting for the next reading. Nothing is patched if
    // no deals are held, and the other deals keep their objects.
    deals.setData(
      (held) =>
        held && {
          ...held,
          deals: held.deals.map((one) => (one.id === deal.id ? { ...one, ...moved } : one)),
        },
    );
    // The patch can't tell whether the deal still fits the filters, nor what the move did to the
    // figures; both come from the server.
    deals.reload();
    summary.reload();
  };
  const chooseStage = (deal: CrmDeal, stage: CrmStage) => {
    // Dropping a deal on its own stage is no move, and a second move waits until the first is
    // saved.
    if (stage.id === deal.stageId || isSaving({ record: deal.id })) return;
    // A lost deal isn't moved yet: the dialog keeps deal and stage, and its answer calls moveDeal
    // with the reason.
    if (stage.kind === "lost") setOpen({ kind: "loss", deal, stage });
    else void moveDeal(deal, stage);
  };
  // Runs under the action "list", the same key that tells the filter bar a list is being built.
  const buildContactList = () =>
    run(
      async () => {
        if (!pipeline) return;
        // For a pipeline called Vendas this gives "CRM - Vendas - " and today's date.
        const name = `CRM - ${pipeline.name} - ${formatDate(new Date())}`;
        const { id, withPhone = 0, valid = 0 } = await makeContactList(pipeline.id, filters, name);
        toast.success(`Lista criada com ${withPhone} contato(s) (${valid} confirmados no WhatsApp).`);
        // What stands open over the page may hold what somebody is typing.
        if (!isCovered()) go(`${paths.campaignCenter}?novaCampanha=1&lista=${id}`);
      },
      { action: "list" },
    );
  const addTemplate = () =>
    run(
      async () => {
        const { id } = await addSupportPipeline();
        // Reloading comes before choosing, but the new id isn't in the list until the answer
        // arrives. Until then pipelineOf finds nothing for it and the page stays on the pipeline
        // it shows.
        reloadPipelines();
        // A deal that is being written meanwhile keeps its own stages.
        if (!isCovered()) setChosenId(id);
        toast.success("Pipeline criado a partir do modelo.");
      },
      { action: "template" },
    );

  // Has to stay below the hooks: returning earlier would change how many of them run between
  // renders, which React forbids.
  if (noAccess) {
    return (
      <MainContainer readOnly>
        <PageHeader title="CRM" />
        <EmptyState
          title="Sem acesso ao CRM"
          text="Peça ao gestor a permissão de CRM (próprios ou todos da empresa)."
        />
      </MainContainer>
    );
  }

  const item = (text: string, work: () => void, disabled = false) => (
    <MenuItem
      key={text}
      disabled={disabled}
      onClick={() => {
        // Both menus hang on the one menu state, so null closes whichever is open before its entry
        // does its work.
        setMenu(null);
        work();
      }}
    >
      {text}
    </MenuItem>
  );
  // Called without a stage from the menu; the board and the panel can pass one to start in.
  const newDeal = (stageId?: number) =>
    setOpen({ kind: "deal", initial: stageId === undefined ? {} : { stageId } });
  // On a phone the board tab falls back to the list, so this leads to the pipeline's deals there
  // too.
  const openPipeline = (id: number) => {
    setChosenId(id);
    setTab("quadro");
  };
  // A deal of the panel may stand in any pipeline; it is edited with its own stages.
  const edited = open?.kind === "deal" ? open.initial : undefined;
  // Looks for the pipeline that holds the edited deal's stage. If 2 is chosen and the deal stands
  // in a stage of 4, the dialog gets 4. A new deal without a stage matches none and takes the
  // chosen pipeline.
  const ownPipeline =
    pipelines.find(({ stages }) => stages?.some(({ id }) => id === edited?.stageId)) ?? pipeline;

  // The checks build on each other: a pipeline first, then the report, then the deals, and last
  // board or list.
  const content = () => {
    // A list that was read and holds nothing is a real answer; without data it is still loading or
    // has failed, which the notice tells.
    if (!pipeline) {
      if (pipelineList.data) return <EmptyState title="Você ainda não tem pipelines." />;
      return <LoadNotice of={pipelineList} rows={6} />;
    }
    // The report needs the summary and not the deals, so it comes before the check on shown. After
    // an error it draws nothing, as the notice above the tabs speaks for the summary.
    if (tab === "relatorio") {
      if (summary.data) return <CrmConversionReport summary={summary.data} />;
      return summary.error === undefined && <SkeletonRows rows={4} />;
    }
    // An error leaves this place empty too, because the notice under the filter bar reports it.
    if (!shown) return deals.error === undefined && <SkeletonRows />;
    if (tab === "quadro" && !phone) {
      return (
        <CrmBoard
          pipeline={pipeline}
          deals={shown}
          former={deals.former}
          isMoving={(id) => isSaving({ record: id })}
          onMove={chooseStage}
          onOpen={setDealId}
          onNew={newDeal}
          {...(all && { onStages: () => setOpen({ kind: "pipeline", pipeline }) })}
        />
      );
    }
    if (shown.length > 0) return <CrmDealList deals={shown} former={deals.former} onOpen={setDealId} />;
    // While the deals are those of the former filters, an empty list says nothing about the new
    // ones, so the empty text waits.
    return (
      !deals.former && (
        <EmptyState title="Nenhum negócio aqui." text="Crie um em “+ Novo › Negócio” ou ajuste os filtros." />
      )
    );
  };

  return (
    <MainContainer>
      <PageHeader
        title={panel ? "Painel" : "CRM"}
        description={
          panel
            ? "O que precisa da sua atenção agora."
            : "Negócios e oportunidades comerciais — independentes do atendimento, com etapas configuráveis e histórico real do cliente."
        }
        right={
          <div className={styles.tools}>
            {!panel && pipeline && (
              <Choice
                fullWidth={false}
                value={pipeline.id}
                options={pipelines.map(({ id, name }) => ({ value: id, label: name }))}
                onChange={setChosenId}
                slotProps={{ select: { SelectDisplayProps: { "aria-label": "Pipeline" } } }}
              />
            )}
            {all && (
              <Tooltip title="Configurar">
                <IconButton
                  aria-label="Configurar CRM"
                  aria-haspopup="menu"
                  onClick={({ currentTarget }) => setMenu({ kind: "settings", anchor: currentTarget })}
                >
                  <SettingsIcon />
                </IconButton>
              </Tooltip>
            )}
            <Button
              variant="contained"
              startIcon={<AddIcon />}
              disabled={!pipeline}
              aria-haspopup="menu"
              onClick={({ currentTarget }) => setMenu({ kind: "new", anchor: currentTarget })}
            >
              Novo
            </Button>
          </div>
        }
      />
      {!panel && (
        <>
          <CrmMetrics
            summary={summary.data}
            loading={!summary.data && summary.error === undefined && pipelineList.error === undefined}
          />
          <LoadNotice of={summary} unread="Não foi possível carregar os números do pipeline." />
        </>
      )}
      <TabBar tabs={tabs} value={tab} onChange={setTab} aria-label="CRM" />
      <TabPanel value={tab} name={tab} className={styles.panel}>
        {panel ? (
          <>
            <LoadNotice of={pipelineList} unread="Não foi possível carregar os pipelines." />
            <LoadNotice of={dashboard} rows={6} />
            {dashboard.data && (
              <CrmPanel
                data={dashboard.data}
                onOpenDeal={setDealId}
                onPipeline={openPipeline}
                onOverdue={() => {
                  // Search, owner and source stay as they were; just status and next action are
                  // forced to what the card counts.
                  setFilters({ ...filters, status: "open", nextAction: "overdue" });
                  setTab("lista");
                }}
                onNewDeal={(id) => {
                  // Choosing the pipeline makes it the fallback for ownPipeline, which is needed
                  // when it has no open stage: the stage is then undefined and can't lead to it.
                  setChosenId(id);
                  newDeal(pipelineOf(id)?.stages?.find(({ kind }) => kind === "open")?.id);
                }}
              />
            )}
          </>
        ) : (
          <>
            <CrmFilterBar
              filters={filters}
              onChange={setFilters}
              owners={all ? (owners ?? []) : undefined}
              building={isSaving({ action: "list" })}
              // The campaign goes to those who are seen, and to nobody else.
              disabled={!shown || deals.former}
              onBuildList={() => void buildContactList()}
            />
            {tab !== "relatorio" && <LoadNotice of={{ ...deals, data: shown }} />}
            {content()}
          </>
        )}
      </TabPanel>

      <Menu open={menu?.kind === "new"} anchorEl={menu?.anchor} onClose={() => setMenu(null)}>
        {item("Negócio", () => newDeal())}
        {item("Tarefa", () => setOpen({ kind: "task" }))}
        {all && item("Pipeline", () => setOpen({ kind: "pipeline" }))}
      </Menu>
      <Menu open={menu?.kind === "settings"} anchorEl={menu?.anchor} onClose={() => setMenu(null)}>
        {item("Etapas deste pipeline", () => setOpen({ kind: "pipeline", pipeline }), !pipeline)}
        {item("Novo pipeline em branco", () => setOpen({ kind: "pipeline" }))}
        {item("Criar pipeline “Chamados” (modelo)", () => void addTemplate())}
        {item("Automações (leads, cobrança e OS)", () => setOpen({ kind: "automation" }))}
      </Menu>

      <CrmDealDialog
        open={open?.kind === "deal"}
        initial={edited ?? {}}
        pipeline={ownPipeline}
        owners={owners ?? []}
        sources={sources ?? undefined}
        all={all}
        onClose={close}
        onSaved={() => {
          setDealId(null);
          reloadAll();
        }}
      />
      {open?.kind === "loss" && (
        <LossReasonDialog
          onAnswer={(reason) => {
            // This closure still holds the deal and the stage of its render, so closing first
            // doesn't lose them.
            close();
            void moveDeal(open.deal, open.stage, reason);
          }}
        />
      )}
      <CrmTaskDialog open={open?.kind === "task"} onClose={close} onSaved={reloadAll} />
      <CrmPipelineEditor
        open={open?.kind === "pipeline"}
        pipeline={open?.kind === "pipeline" ? open.pipeline : undefined}
        onClose={close}
        onSaved={reloadPipelines}
      />
      <CrmAutomationDialog open={open?.kind === "automation"} onClose={close} onSaved={reloadPipelines} />
      <CrmDealDrawer
        open={dealId !== null}
        dealId={dealId ?? 0}
        onClose={() => setDealId(null)}
        onChanged={reloadAll}
        onEdit={(deal) => {
          // The drawer gives way to the dialog. The whole deal is passed on, and its stageId is
          // what ownPipeline searches by.
          setDealId(null);
          setOpen({ kind: "deal", initial: deal });
        }}
      />
    </MainContainer>
  );
}
