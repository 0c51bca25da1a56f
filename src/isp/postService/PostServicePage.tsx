/*
 * Puts together the page for following up closed service orders. The stage and the search form the
 * query of a single list, whose answer feeds the rows, the pager, the figures, the synchronisation
 * status and the notice about old data. Typed text stays apart until the form is submitted.
 * Marking an order saves it, patches the shown row and then reads the list again. The right to
 * manage decides whether entries can be added and stages marked, and it is passed on to the
 * synchronisation status and the campaigns.
 */
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ForumOutlined from "@mui/icons-material/ForumOutlined";
import HighlightOff from "@mui/icons-material/HighlightOff";
import HourglassEmpty from "@mui/icons-material/HourglassEmpty";
import PersonAdd from "@mui/icons-material/PersonAddAlt";
import PhoneMissedOutlined from "@mui/icons-material/PhoneMissedOutlined";
import Replay from "@mui/icons-material/Replay";
import Button from "@mui/material/Button";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { known } from "../../core/format/known";
import { formatCount } from "../../core/format/numbers";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { QuickFilterChips } from "../../core/kit/page/QuickFilterChips";
import { SearchField } from "../../core/kit/page/SearchField";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { ErpSyncStatus } from "../../core/kit/show/ErpSyncStatus";
import { MetricCard } from "../../core/kit/show/MetricCard";
import kit from "../../core/kit/show/pageKit.module.css";
import { toast } from "../../core/notify/toast";
import { OpsCampaignList } from "../campaigns/OpsCampaignList";
import { ManualEntryDialog } from "../operations/ManualEntryDialog";
import styles from "../operations/operations.module.css";
import { PortfolioPager } from "../operations/PortfolioPager";
import { PortfolioRows } from "../operations/PortfolioRows";
import { saveStage } from "../operations/portfolioService";
import { StaleDataNotice } from "../operations/StaleDataNotice";
import { useCanManageOperations } from "../operations/useCanManageOperations";
import { useOpsPortfolio } from "../operations/useOpsPortfolio";
import { useOpsSync } from "../operations/useOpsSync";
import { useRowConversation } from "../operations/useRowConversation";
import { PostServiceList } from "./PostServiceList";
import {
  audienceText,
  type PostServiceIndicators,
  type PostServiceOrder,
  type PostServiceStage,
  postServiceStages,
  type StageFilter,
  stageOf,
  stagesToAsk,
} from "./postServiceOrder";

const tabs = [
  { key: "orders", label: "Ordens de serviço" },
  { key: "campaigns", label: "Campanhas" },
  { key: "history", label: "Histórico" },
] as const;

/**
 * Before the first answer `figures` is an empty object, so a value can be undefined and goes
 * through `known` instead of straight to formatCount.
 */
function Indicators({ figures, loading }: { figures: PostServiceIndicators; loading: boolean }) {
  const rate = known(figures.resolutionRate, (value) => `${formatCount(value)}%`);
  const cards = [
    { label: "Pendentes", tone: "warning", value: figures.pending, Icon: HourglassEmpty },
    { label: "Contatados", tone: "primary", value: figures.contacted, Icon: ForumOutlined },
    {
      label: "Resolvidos",
      tone: "success",
      value: figures.resolved,
      Icon: CheckCircleOutlined,
      hint: `Taxa de resolução: ${rate}`,
    },
    { label: "Não resolvidos", tone: "danger", value: figures.not_resolved, Icon: HighlightOff },
    { label: "Sem resposta", tone: "neutral", value: figures.no_answer, Icon: PhoneMissedOutlined },
    {
      label: "Reincidência",
      tone: "info",
      value: figures.repeated,
      Icon: Replay,
      hint: "Nova OS em até 7 dias",
    },
  ];
  // `Icon` and `value` are taken out because they have to be converted first; the rest goes to the
  // card as it is. The label serves as key, so no two cards may share one.
  return (
    <div className={kit.metrics}>
      {cards.map(({ Icon, value, ...card }) => (
        <MetricCard
          key={card.label}
          {...card}
          icon={<Icon />}
          value={known(value, formatCount)}
          loading={loading}
        />
      ))}
    </div>
  );
}

/** The service orders that were closed lately, to ask each customer whether the problem is gone. */
export default function PostServicePage() {
  const canManage = useCanManageOperations();
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("orders");
  // Only `search` enters the query. Typing changes `typed` alone and so doesn't ask the back end
  // at each letter.
  const [typed, setTyped] = useState("");
  const [search, setSearch] = useState("");
  // The empty string stands for all stages, as in the "Todas" chip.
  const [stage, setStage] = useState<StageFilter>("");
  const [adding, setAdding] = useState(false);
  const { run } = useSave();
  const conversation = useRowConversation();

  // A new query object at each render does no harm: useOpsPortfolio turns it into JSON text, which
  // stays equal while stage and search do.
  const list = useOpsPortfolio<PostServiceOrder, PostServiceIndicators>("pos-atendimento", {
    stage,
    search,
  });
  const { answer, former, loading, reload } = list;
  // The synchronisation gets the reload of this same list, so its delayed reading refreshes the
  // rows and figures shown here.
  const sync = useOpsSync("pos-atendimento", reload);
  // Indicators may be missing or null. The empty object lets the cards and the chips look up a
  // figure without checking first.
  const figures = answer?.indicators ?? {};

  const mark = ({ id, externalId }: PostServiceOrder, next: PostServiceStage) =>
    run(
      async () => {
        // If this fails, the lines below are skipped: no success message appears and the row keeps
        // its stage.
        await saveStage(id, next);
        // An order without a number in the ERP is named by its own id.
        toast.success(`OS ${externalId ?? id}: ${stageOf(next).label}.`);
        // Patches just this row. The total and the indicators stay as they were, and under a stage
        // filter the row remains listed although it may no longer belong there.
        list.showSaved(id, { stage: next });
        // Brings the figures and the filtered rows into line with the saved stage.
        reload();
      },
      { record: id, action: next },
    );
  // Submitting "ana" over an empty search changes the query, which is enough to ask anew.
  // Submitting "ana" a second time changes nothing in it, so that case has to ask explicitly.
  const filter = () => {
    setSearch(typed);
    // `search` is still the value of this render, since setSearch takes effect with the next one.
    // The comparison is therefore with the search before this submission.
    if (typed !== search) return;
    // The same search again: for whoever waits for something that has just changed.
    list.setPage(1);
    // Somebody already on page 1 gets no new reading from setPage, so the reload does the asking.
    reload();
  };
  // Shared by the three campaign lists. `waiting` holds while there is no answer or the rows
  // belong to earlier filters, when the figures on the page don't match the chosen stage.
  const campaigns = {
    type: "post_service",
    canManage,
    waiting: former || !answer,
    filters: { stages: stagesToAsk(stage) },
  } as const;
  // Stays out of `campaigns` because the history is spread from the same object and takes no
  // audience text. The history also puts its own empty `filters` after the spread, which replaces
  // the shared ones.
  const text = audienceText(stage, search);

  // The list and the filters live in the page, not in a tab, so changing tabs loses neither. The
  // dialog and the conversation modal stand outside the panels for the same reason.
  return (
    <MainContainer>
      <PageHeader
        title="Pós-atendimento"
        description="Ordens de serviço encerradas no ERP integrado nos últimos 7 dias, para confirmar com o cliente se o problema foi resolvido."
        right={
          <ErpSyncStatus
            providerName={answer?.provider?.name ?? null}
            sync={answer && (answer.sync ?? null)}
            canManage={canManage}
            busy={sync.busy}
            onRefresh={sync.run}
          />
        }
      />
      {canManage && (
        <div className={styles.above}>
          <Button variant="outlined" startIcon={<PersonAdd />} onClick={() => setAdding(true)}>
            Adicionar atendimento manual
          </Button>
        </div>
      )}
      <StaleDataNotice list={list} />
      <Indicators figures={figures} loading={loading && !answer} />
      <TabBar tabs={tabs} value={tab} onChange={setTab} aria-label="Pós-atendimento" />
      <TabPanel value={tab} name="orders" keep className={styles.panel}>
        <form
          role="search"
          className={styles.filters}
          onSubmit={(event) => {
            // Otherwise the browser would submit the form itself and load the page anew.
            event.preventDefault();
            filter();
          }}
        >
          <div className={styles.search}>
            <SearchField
              value={typed}
              onChange={setTyped}
              asTyped
              placeholder="Buscar cliente, contrato, OS ou técnico"
            />
          </div>
          <Button type="submit" variant="outlined">
            Filtrar
          </Button>
        </form>
        <QuickFilterChips<StageFilter>
          value={stage}
          onChange={(next) => {
            // A narrower stage may have fewer pages: 45 orders at 10 a page reach page 5, but 12
            // of them only page 2. Hence the return to page 1.
            setStage(next);
            list.setPage(1);
          }}
          items={[
            { key: "", label: "Todas" },
            ...postServiceStages.map(({ key, label }) => ({ key, label, count: figures[key] ?? null })),
            { key: "repeated", label: "Nova OS em 7 dias", count: figures.repeated ?? null },
          ]}
          right={
            <Button
              size="small"
              onClick={() => {
                // Both the typed text and the search are cleared, or the field would show words
                // that no longer filter. React gathers these changes into one render, so the list
                // doesn't see a half-cleared query.
                setStage("");
                setTyped("");
                setSearch("");
                list.setPage(1);
              }}
            >
              Limpar filtros
            </Button>
          }
        />
        <PortfolioRows
          list={list}
          empty={
            answer?.sync
              ? { title: "Nenhuma OS nesta etapa.", text: "Troque o filtro para ver outras etapas." }
              : {
                  title: "Ordens ainda não sincronizadas.",
                  text: canManage
                    ? "Clique em “Atualizar agora” para buscar as OS encerradas no ERP."
                    : "Peça a um gestor para sincronizar com o ERP.",
                }
          }
        >
          <PostServiceList
            rows={answer?.rows ?? []}
            former={former}
            onOpenConversation={conversation.open}
            onMark={canManage ? (order, next) => void mark(order, next) : undefined}
          />
        </PortfolioRows>
        <PortfolioPager list={list} />
        <OpsCampaignList {...campaigns} audienceText={text} />
      </TabPanel>
      <TabPanel value={tab} name="campaigns" className={styles.panel}>
        <OpsCampaignList {...campaigns} audienceText={text} title="Campanhas" />
      </TabPanel>
      <TabPanel value={tab} name="history" className={styles.panel}>
        <OpsCampaignList {...campaigns} filters={{}} scope="history" />
      </TabPanel>
      <ManualEntryDialog open={adding} kind="post" onClose={() => setAdding(false)} onSaved={reload} />
      {conversation.modal}
    </MainContainer>
  );
}
