/*
 * Puts together the campaign page: two tabs, the campaign editor, the quick list dialog and the
 * instructions. The contact lists are read once here and shared by the lists tab and the editor,
 * so one reload serves both. The campaigns are read inside CampaignCenterList, which is told to
 * read again through a changing refreshKey. An address with novaCampanha=1 opens the editor by
 * itself, once the lists have answered and the connections are no longer loading.
 */
import HelpIcon from "@mui/icons-material/HelpOutlineOutlined";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useEffect, useEffectEvent, useState } from "react";
import { useSearchParams } from "react-router";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { numericId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { useAddressTab } from "../../core/kit/page/useAddressTab";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import type { CampaignCenterRow } from "../campaign";
import { listContactListSummaries } from "../campaignService";
import { CampaignCenterList } from "./CampaignCenterList";
import { CampaignHowToDialog } from "./CampaignHowToDialog";
import { ContactListCards } from "./ContactListCards";
import styles from "./centre.module.css";
import { QuickListDialog } from "./QuickListDialog";
import { SimpleCampaignEditor } from "./SimpleCampaignEditor";

/**
 * The keys must match those given to useAddressTab and the names of the two TabPanels, or a tab
 * would lead to no content.
 */
const tabs = [
  { key: "campanhas", label: "Campanhas" },
  { key: "listas", label: "Listas de contatos" },
] as const;

/**
 * Says what the editor opens with. An empty object is a valid request and means a new campaign
 * with no list chosen; a closed editor is null instead.
 */
interface EditorRequest {
  campaign?: CampaignCenterRow;
  listId?: number | null;
}

/** Where a company writes, sends and follows its campaigns, and keeps the lists that they go to. */
export default function CampaignCenter() {
  const [tab, setTab] = useAddressTab("aba", ["campanhas", "listas"]);
  const [query, setQuery] = useSearchParams();
  const [editor, setEditor, closeEditor] = useOpened<EditorRequest>();
  const [quickList, setQuickList] = useState(false);
  const [howTo, setHowTo] = useState(false);
  // Its value has no meaning beyond being different from the last one.
  const [refreshKey, setRefreshKey] = useState(0);
  const lists = useLoad("lists", listContactListSummaries, { report: false });
  const { data, error, loading, reload } = lists;
  const connections = useWhatsAppsContext();
  // True once there is data, or once a read has failed and none is running. A first read still
  // under way gives false, and so does a retry after a failure without data. Old data keeps it
  // true during a reload.
  const answered = data !== undefined || (error !== undefined && !loading);
  const ready = answered && !connections.loading;

  // Every way into the editor goes through here. With lists at hand the reload is asked for as
  // "background"; without them it is a plain reload.
  const edit = (request: EditorRequest) => {
    setEditor(request);
    // The editor can't do without them, and says how many people each list reaches.
    reload(data && "background");
  };
  // For saved campaigns and new lists, which touch both the lists and the campaigns.
  // CampaignCenterList gets plain reload as onChanged instead, because it has already read its own
  // campaigns again by then.
  const refresh = () => {
    reload();
    setRefreshKey((count) => count + 1);
  };

  // Other screens send people here with a list to write to.
  const wanted = query.get("novaCampanha") === "1" && ready;
  // An effect event sees the current editor and query without making them dependencies, so closing
  // the editor or changing the address doesn't by itself run the effect again. A missing or
  // unusable "lista" ends as null, which opens the editor with no list chosen.
  const openWanted = useEffectEvent(() => {
    // Whoever has opened a campaign while the lists were read keeps it.
    if (!editor) edit({ listId: numericId(query.get("lista")) ?? null });
    // Clears the request from the address even if an editor was already open, which turns wanted
    // false again. Otherwise a reload of the page would open the editor once more. Replacing the
    // history entry keeps the Back button from returning to the request.
    setQuery({}, { replace: true });
  });
  // Runs when wanted changes, so a request that arrives while the page is already open is served
  // too.
  useEffect(() => {
    if (wanted) openWanted();
  }, [wanted]);

  return (
    <MainContainer>
      <PageHeader
        title="Campanhas"
        description="Crie, agende e acompanhe campanhas de WhatsApp para os seus clientes."
        right={
          <div className={styles.buttons}>
            <Button variant="outlined" startIcon={<HelpIcon />} onClick={() => setHowTo(true)}>
              Como criar uma campanha?
            </Button>
            <Button variant="contained" onClick={() => edit({})}>
              + Nova campanha
            </Button>
          </div>
        }
      />
      <TabBar
        tabs={tabs}
        value={tab}
        onChange={setTab}
        className={styles.tabs}
        aria-label="Campanhas e listas"
      />
      <TabPanel value={tab} name="campanhas">
        <CampaignCenterList
          onEdit={(campaign) => edit({ campaign })}
          onNew={() => edit({})}
          onOpenLists={() => setTab("listas")}
          refreshKey={refreshKey}
          onChanged={reload}
        />
      </TabPanel>
      <TabPanel value={tab} name="listas">
        {!answered && (
          <div className={styles.loading}>
            <CircularProgress aria-label="Carregando" />
          </div>
        )}
        {answered && (
          <Button variant="contained" onClick={() => setQuickList(true)} sx={{ mb: 2 }}>
            + Nova lista
          </Button>
        )}
        <LoadNotice of={lists} />
        {data && <ContactListCards lists={data} onChecked={reload} />}
      </TabPanel>
      <SimpleCampaignEditor
        open={editor !== null}
        campaign={editor?.campaign ?? null}
        initialListId={editor?.listId ?? null}
        lists={lists}
        onClose={closeEditor}
        onSaved={refresh}
        onNewList={() => setQuickList(true)}
      />
      <QuickListDialog open={quickList} onClose={() => setQuickList(false)} onCreated={refresh} />
      <CampaignHowToDialog open={howTo} onClose={() => setHowTo(false)} />
    </MainContainer>
  );
}
