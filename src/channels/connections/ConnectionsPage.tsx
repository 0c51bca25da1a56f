/*
 * Lists the company's connections of every channel the user may see, with tabs, search and the
 * dialogs for changing them. WhatsApp connections come from the shared context and the other
 * channels from a hook of this page; the two are merged into one list of items and then filtered.
 * Each source loads and fails by itself, so one can be shown while the other is still missing.
 * Saves and dialogs are held here and handed down to the cards.
 */
import AddIcon from "@mui/icons-material/Add";
import LogsIcon from "@mui/icons-material/ReceiptLongOutlined";
import RestartIcon from "@mui/icons-material/RestartAlt";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useState } from "react";
import { dropRecord, identified } from "../../core/data/records";
import { useSave } from "../../core/data/useSave";
import { known } from "../../core/format/known";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { useAddressTab } from "../../core/kit/page/useAddressTab";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { ChannelAvatar } from "./ChannelAvatar";
import { ChannelCard } from "./ChannelCard";
import { ConnectionDialogArea } from "./ConnectionDialogArea";
import styles from "./ConnectionsPage.module.css";
import { channelCatalogue, channelOrder } from "./channelCatalogue";
import { useConnectionDialogs } from "./connectionDialogs";
import { type ChannelFilter, type ConnectionListItem, connectionItems, shownItems } from "./connectionItems";
import { connectionRights } from "./connectionRights";
import { restartConnections } from "./sessionService";
import { useOtherChannels } from "./useOtherChannels";
import { useWhatsAppsContext } from "./WhatsAppsContext";

/** Every channel over which customers reach the company, and how it stands. */
export default function ConnectionsPage() {
  const rights = connectionRights(useSession().user);
  const { mayAdd, mayEdit, mayRestart, channelAdmin } = rights;
  const filters: [ChannelFilter, ...ChannelFilter[]] = [
    "todos",
    ...(channelAdmin ? channelOrder : (["whatsapp"] as const)),
  ];
  const [filter, setFilter] = useAddressTab("canal", filters);
  const [search, setSearch] = useState("");
  const connections = useWhatsAppsContext();
  const { whatsApps } = connections;
  const others = useOtherChannels(channelAdmin);
  // The other channels count as loading only until they have data, so reading them again brings
  // back no spinner.
  const loading = connections.loading || (others.loading && !others.data);
  // Keeps the page from claiming that there are no connections when in truth a source could not be
  // read.
  const failed = connections.failed || Boolean(others.error);
  // One save for the whole page, shared by the restart button, the dialogs and the cards. A card
  // unmounts when a filter hides it, and its running work must still be known when it returns.
  const work = useSave();
  const dialogs = useConnectionDialogs(work);

  // Built from whatever has arrived so far; a source without data adds no items.
  const items = connectionItems(
    whatsApps,
    identified(others.data?.official),
    identified(others.data?.widgets),
  );
  const shown = shownItems(items, filter, search);
  // Tells an empty source from one not yet read. WhatsApp counts as read if it holds any
  // connection, even when a later reading failed, or if it is neither loading nor failed. For a
  // user without the right to the other channels those count as read, or the total would never
  // appear.
  const read = {
    whatsapp: whatsApps.length > 0 || !(connections.loading || connections.failed),
    others: !channelAdmin || others.data !== undefined,
  };
  const countOf = (key: ChannelFilter) => {
    const all = read.whatsapp && read.others;
    const isRead = key === "todos" ? all : read[key === "whatsapp" ? key : "others"];
    return known(isRead ? shownItems(items, key, "").length : undefined);
  };
  const tabs = filters.map((key) => ({
    key,
    label: (
      <span className={styles.tab}>
        {key !== "todos" && <ChannelAvatar channel={key} size={24} />}
        {key === "todos" ? "Todos" : channelCatalogue[key].label}
        <span className={styles.count}>{countOf(key)}</span>
      </span>
    ),
  }));

  // The message says that the restart has begun, not that it has finished, and appears only if the
  // request went through.
  const restart = async () => {
    const done = await work.run(restartConnections, { action: "restart" });
    if (done) toast.success("Reiniciando as conexões de WhatsApp...");
  };
  // WhatsApp connections belong to the shared context, so they are read again there. The other two
  // kinds are held by this page's hook, and the record is simply dropped from its list.
  const onRemoved = ({ channel, raw }: ConnectionListItem) => {
    if (channel === "whatsapp") connections.reload();
    else if (channel === "webchat") others.change("widgets", (held) => dropRecord(held, raw.id));
    else others.change("official", (held) => dropRecord(held, raw.id));
  };

  // The spinner shows only while nothing can be listed yet, and the empty state only once nothing
  // is loading and nothing failed. Its words depend on items, not on shown: five connections and a
  // search that matches none say that the filter is to blame, not that there are no connections.
  return (
    <MainContainer>
      <PageHeader
        title="Conexões"
        description="Gerencie todos os canais de atendimento do VeloraRare em um só lugar."
        right={
          <div className={styles.buttons}>
            {channelAdmin && (
              <Button
                variant="outlined"
                startIcon={<LogsIcon />}
                onClick={() => dialogs.show({ logs: true })}
              >
                Logs
              </Button>
            )}
            {mayRestart && (
              <ButtonWithSpinner
                variant="outlined"
                startIcon={<RestartIcon />}
                loadingPosition="start"
                loading={work.isSaving({ action: "restart" })}
                onClick={() => void restart()}
              >
                Reiniciar conexões
              </ButtonWithSpinner>
            )}
            {(mayAdd || channelAdmin) && (
              <Button
                variant="contained"
                startIcon={<AddIcon />}
                onClick={() => dialogs.show({ chooser: true })}
              >
                Nova conexão
              </Button>
            )}
          </div>
        }
      />
      <div className={styles.filters}>
        <TabBar tabs={tabs} value={filter} onChange={setFilter} aria-label="Filtrar por canal" />
        <SearchField
          value={search}
          onChange={setSearch}
          placeholder="Buscar conexão (nome, número, usuário...)"
        />
      </div>
      <TabPanel value={filter} name={filter}>
        {loading && !shown.length && (
          <div className={styles.loading}>
            <CircularProgress aria-label="Carregando" />
          </div>
        )}
        {shown.length > 0 && (
          <ul className={styles.grid} aria-label="Conexões">
            {shown.map((item) => (
              <RowBoundary key={item.key} record={item.raw} frame={(text) => <li>{text}</li>}>
                <ChannelCard
                  item={item}
                  connections={whatsApps}
                  mayEdit={mayEdit}
                  work={work}
                  reload={others.reload}
                  onRemoved={() => onRemoved(item)}
                  {...dialogs}
                />
              </RowBoundary>
            ))}
          </ul>
        )}
        <LoadNotice
          of={{
            data: read.whatsapp || undefined,
            error: connections.failed || undefined,
            reload: connections.reload,
          }}
          unread="Não foi possível carregar as conexões de WhatsApp."
        />
        <LoadNotice of={others} unread="Não foi possível carregar os canais além do WhatsApp." />
        {!shown.length && !loading && !failed && (
          <EmptyState
            title={items.length ? "Nenhuma conexão neste filtro" : "Nenhuma conexão ainda"}
            text={
              items.length
                ? "Ajuste a busca ou escolha outro canal."
                : 'Clique em "Nova conexão" para começar.'
            }
          />
        )}
      </TabPanel>
      <ConnectionDialogArea {...dialogs} rights={rights} change={others.change} />
    </MainContainer>
  );
}
