/*
 * Holds the state of the collections page and hands it to the title list, the campaign lists and
 * the dialogs. The filters and the segment make one query; its answer feeds the indicator cards,
 * the ERP status and the portfolio tab, and the same two values, in the form campaigns take,
 * decide whom a campaign reaches. The ticked titles live here too, because the list, the wizard
 * and the voice dialog share them. They hold for one query only and are dropped as soon as it
 * changes.
 */
import CampaignOutlined from "@mui/icons-material/CampaignOutlined";
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ForumOutlined from "@mui/icons-material/ForumOutlined";
import PaidOutlined from "@mui/icons-material/PaidOutlined";
import PhoneDisabledOutlined from "@mui/icons-material/PhoneDisabledOutlined";
import ReceiptLongOutlined from "@mui/icons-material/ReceiptLongOutlined";
import { useState } from "react";
import { known } from "../../core/format/known";
import { formatBrl, formatCount } from "../../core/format/numbers";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { ErpSyncStatus } from "../../core/kit/show/ErpSyncStatus";
import { MetricCard } from "../../core/kit/show/MetricCard";
import kit from "../../core/kit/show/pageKit.module.css";
import { OpsCampaignList } from "../campaigns/OpsCampaignList";
import type { CampaignAudienceScope } from "../campaigns/opsCampaign";
import styles from "../operations/operations.module.css";
import { StaleDataNotice } from "../operations/StaleDataNotice";
import { useCanManageOperations } from "../operations/useCanManageOperations";
import { useOpsPortfolio } from "../operations/useOpsPortfolio";
import { useOpsSync } from "../operations/useOpsSync";
import { CollectionAnalytics } from "./CollectionAnalytics";
import {
  audienceFilter,
  type CollectionIndicators,
  type CollectionSegment,
  type CollectionTitle,
  portfolioFilterDefaults,
  portfolioShare,
  titlesQuery,
} from "./collectionTitle";
import { Portfolio } from "./Portfolio";
import { noTitles } from "./titleChoice";

/**
 * The module is imported when the loader runs, not along with the page. It exports the dialog by
 * name, so the loader picks it out of the module.
 */
const CollectionWizard = lazyDialog(() =>
  import("../campaigns/CollectionWizard").then((module) => module.CollectionWizard),
);
const VoiceCollectionDialog = lazyDialog(() =>
  import("./VoiceCollectionDialog").then((module) => module.VoiceCollectionDialog),
);

/**
 * The literal keys give the tab state its type, and the name of a TabPanel below has to match one
 * of them. A key without its panel would leave the tab empty.
 */
const tabs = [
  { key: "portfolio", label: "Carteira" },
  { key: "campaigns", label: "Campanhas" },
  { key: "history", label: "Histórico" },
  { key: "figures", label: "Visão analítica" },
] as const;

/**
 * Draws the row of figures. It is also drawn before an answer exists, with an empty object, so any
 * figure may be undefined here.
 */
function Indicators({ figures, loading }: { figures: CollectionIndicators; loading: boolean }) {
  const { openCount, openContracts, openAmount, contactedToday, neverContacted, inCampaign } = figures;
  // The number of open titles is the base of each share. The figure for paid titles gets a fixed
  // hint instead.
  const share = (count: number | null | undefined) => portfolioShare(count, openCount);
  const counted = (count: number | null | undefined) => known(count, formatCount);
  // The label doubles as the React key below, so two cards may not have the same one.
  const cards = [
    {
      label: "Títulos em aberto",
      tone: "danger",
      Icon: ReceiptLongOutlined,
      value: counted(openCount),
      hint: `${counted(openContracts)} contratos`,
    },
    { label: "Valor em aberto", tone: "success", Icon: PaidOutlined, value: known(openAmount, formatBrl) },
    {
      label: "Contatados hoje",
      tone: "primary",
      Icon: ForumOutlined,
      value: counted(contactedToday),
      hint: share(contactedToday),
    },
    {
      label: "Nunca contatados",
      tone: "warning",
      Icon: PhoneDisabledOutlined,
      value: counted(neverContacted),
      hint: share(neverContacted),
    },
    {
      label: "Em campanha",
      tone: "info",
      Icon: CampaignOutlined,
      value: counted(inCampaign),
      hint: share(inCampaign),
    },
    {
      label: "Pagos após contato",
      tone: "success",
      Icon: CheckCircleOutlined,
      value: counted(figures.paidAfterContact30),
      hint: "Últimos 30 dias · pelo ERP",
    },
  ];
  // Icon is taken out of the card since it is a component, while MetricCard is given a finished
  // element.
  return (
    <div className={kit.metrics}>
      {cards.map(({ Icon, ...card }) => (
        <MetricCard key={card.label} {...card} icon={<Icon />} loading={loading} />
      ))}
    </div>
  );
}

/** The company's overdue titles, and all ways to reach those who owe them. */
export default function CollectionsPage() {
  const canManage = useCanManageOperations();
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("portfolio");
  // These are the filters that were applied. What is typed in the filter bar gets here only
  // through onFilters.
  const [filters, setFilters] = useState(portfolioFilterDefaults);
  const [segment, setSegment] = useState<CollectionSegment>("");
  // Scope and open state in one: null means closed, and any scope opens the wizard with it.
  const [wizard, setWizard] = useState<CampaignAudienceScope | null>(null);
  const [voice, setVoice] = useState(false);

  const query = titlesQuery(filters, segment);
  const list = useOpsPortfolio<CollectionTitle, CollectionIndicators>("cobranca", query);
  // The sync is given the list's reload, so that it can have the titles read again without a
  // change of query.
  const sync = useOpsSync("cobranca", list.reload);
  const { answer, former, loading, total } = list;
  // Without an answer this is an empty object, so the figures below can be read without a check
  // and come out undefined.
  const figures = answer?.indicators ?? {};

  // What was chosen belongs to what was looked for, and doesn't come back with it.
  const key = JSON.stringify(query);
  // Shared by the ticks in the list, the selectedIds of the wizard and the titleId of the voice
  // dialog.
  const [choice, choose] = useState(noTitles);
  const [chosenIn, setChosenIn] = useState(key);
  // Setting state while rendering makes React render again before the children are drawn, so no
  // child sees old ticks beside a new query. An effect would come one drawing later. The key is
  // compared as text because equal queries may be different objects.
  if (chosenIn !== key) {
    // This has to be set along with the choice: if chosenIn stayed behind, the condition would
    // hold on each render and React would stop with an error about too many renders.
    setChosenIn(key);
    choose(noTitles);
  }

  const audience = audienceFilter(filters, segment);
  // With segment "paid" and an empty audience the scope is "all". With "paid" and one more filter,
  // or with any other segment, it is "filter", even if nothing is filtered.
  const newCampaign = () =>
    // Those who have paid are in no campaign, so without other filters all others are meant.
    setWizard(segment === "paid" && Object.keys(audience).length === 0 ? "all" : "filter");
  // The voice dialog gets a title only if exactly one is ticked. Ids [7] give onlyId 7 and an
  // empty rest, so 7 is passed; [7, 9] leave 9 in the rest and nothing is passed; with no ids
  // onlyId is undefined anyway.
  const [onlyId, ...more] = choice.ids;
  // Shared by the three campaign lists, so that they agree on the audience. They are told to wait
  // until there is an answer that belongs to the present query.
  const campaigns = {
    type: "collection",
    filters: audience,
    canManage,
    waiting: former || !answer,
    // The list shows others than a campaign reaches.
    audienceText: segment === "paid" ? "aos filtros atuais, entre os títulos em aberto" : undefined,
  } as const;

  // The cards show loading only until the first answer; later reloads leave the old figures
  // standing. The sync prop is undefined before an answer and null when the answer has none, which
  // keeps the two cases apart. The wizard gets no count for "paid", since the total then counts
  // titles a campaign doesn't reach, nor while the answer is a former one. The reloadKey changes
  // both when the wizard opens and when it closes.
  return (
    <MainContainer>
      <PageHeader
        title="Cobrança"
        description="Clientes com títulos em aberto no ERP integrado. O status é verificado novamente antes de cada contato."
        right={
          <ErpSyncStatus
            providerName={answer?.provider?.name ?? null}
            sync={answer && (answer.sync ?? null)}
            lastAt={figures.lastSyncAt ?? null}
            canManage={canManage}
            busy={sync.busy}
            onRefresh={sync.run}
          />
        }
      />
      <StaleDataNotice list={list} />
      <Indicators figures={figures} loading={loading && !answer} />
      <TabBar tabs={tabs} value={tab} onChange={setTab} aria-label="Cobrança" />
      <TabPanel value={tab} name="portfolio" keep className={styles.panel}>
        <Portfolio
          list={list}
          canManage={canManage}
          filters={filters}
          segment={segment}
          onFilters={setFilters}
          onSegment={setSegment}
          choice={choice}
          onChoose={choose}
          onWizard={setWizard}
          onVoice={() => setVoice(true)}
        />
        <OpsCampaignList {...campaigns} onNew={newCampaign} reloadKey={wizard} />
      </TabPanel>
      <TabPanel value={tab} name="campaigns" className={styles.panel}>
        <OpsCampaignList {...campaigns} title="Campanhas" />
      </TabPanel>
      <TabPanel value={tab} name="history" className={styles.panel}>
        <OpsCampaignList {...campaigns} scope="history" />
      </TabPanel>
      <TabPanel value={tab} name="figures" className={styles.panel}>
        <CollectionAnalytics />
      </TabPanel>
      <VoiceCollectionDialog
        open={voice}
        onClose={() => setVoice(false)}
        titleId={choice.all || more.length > 0 ? undefined : onlyId}
      />
      <CollectionWizard
        open={wizard !== null}
        onClose={() => setWizard(null)}
        scope={wizard ?? "all"}
        filters={audience}
        selectedIds={choice.ids}
        filterCount={segment === "paid" || former ? undefined : total}
        onStarted={() => {
          // The titles are now spoken for, so the ticks go and the next campaign doesn't begin
          // with them. The wizard itself stays open until its onClose is called.
          choose(noTitles);
          // The query hasn't changed, so the rows and the figures, such as the number in
          // campaigns, have to be asked for again.
          list.reload();
        }}
      />
    </MainContainer>
  );
}
