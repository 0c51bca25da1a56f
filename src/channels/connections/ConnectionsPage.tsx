import AddIcon from "@mui/icons-material/Add";
import LogsIcon from "@mui/icons-material/ReceiptLongOutlined";
import RestartIcon from "@mui/icons-material/RestartAlt";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useState } from "react";
import { identified } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { SearchField } from "../../core/kit/page/SearchField";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { useAddressTab } from "../../core/kit/page/useAddressTab";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { listOfficialChannels } from "../official/officialChannelService";
import { listWidgets } from "../widgets/webchatService";
import { ChannelAvatar } from "./ChannelAvatar";
import { ChannelCard } from "./ChannelCard";
import { ConnectionDialogArea } from "./ConnectionDialogArea";
import styles from "./ConnectionsPage.module.css";
import { channelCatalogue, channelOrder } from "./channelCatalogue";
import { useConnectionDialogs } from "./connectionDialogs";
import { type ChannelFilter, connectionItems, shownItems } from "./connectionItems";
import { connectionRights } from "./connectionRights";
import { restartConnections } from "./sessionService";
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
  const others = useLoad(channelAdmin ? "channels" : null, async (signal) => {
    const [channels, widgets] = await Promise.all([listOfficialChannels(signal), listWidgets(signal)]);
    return { channels, widgets };
  });
  const loading = connections.loading || (others.loading && !others.data);
  const failed = connections.failed || Boolean(others.error);
  const reload = () => {
    if (connections.failed) connections.reload();
    if (others.error) others.reload();
  };
  const dialogs = useConnectionDialogs();
  const restarting = useSave();

  const items = connectionItems(
    identified(whatsApps),
    identified(others.data?.channels ?? []),
    identified(others.data?.widgets ?? []),
  );
  const shown = shownItems(items, filter, search);
  const tabs = filters.map((key) => ({
    key,
    label: (
      <span className={styles.tab}>
        {key !== "todos" && <ChannelAvatar channel={key} size={24} />}
        {key === "todos" ? "Todos" : channelCatalogue[key].label}
        <span className={styles.count}>{shownItems(items, key, "").length}</span>
      </span>
    ),
  }));

  const restart = () =>
    restarting.run(async () => {
      await restartConnections();
      toast.success("Reiniciando as conexões de WhatsApp...");
    });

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
              <Button variant="outlined" startIcon={<RestartIcon />} onClick={() => void restart()}>
                Reiniciar conexões
              </Button>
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
                  reload={others.reload}
                  {...dialogs}
                />
              </RowBoundary>
            ))}
          </ul>
        )}
        {failed && <LoadFailure onRetry={reload} />}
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
      <ConnectionDialogArea {...dialogs} rights={rights} onSaved={others.reload} />
    </MainContainer>
  );
}
