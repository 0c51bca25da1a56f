import AddIcon from "@mui/icons-material/Add";
import RestartIcon from "@mui/icons-material/RestartAlt";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useState } from "react";
import { identified } from "../../core/data/records";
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
import { can } from "../../core/session/roles";
import { ChannelAvatar } from "./ChannelAvatar";
import { ChannelCard } from "./ChannelCard";
import { ConnectionDialogArea } from "./ConnectionDialogArea";
import styles from "./ConnectionsPage.module.css";
import { channelCatalogue } from "./channelCatalogue";
import { useConnectionDialogs } from "./connectionDialogs";
import { type ChannelFilter, connectionItems, shownItems } from "./connectionItems";
import { restartConnections } from "./sessionService";
import { useWhatsAppsContext } from "./WhatsAppsContext";

/** Every channel over which customers reach the company, and how it stands. */
export default function ConnectionsPage() {
  const { profile } = useSession().user;
  const mayEdit = can(profile, "connections-page:editOrDeleteConnection");
  const mayAdd = can(profile, "connections-page:addConnection");
  const [filter, setFilter] = useAddressTab<ChannelFilter>("canal", ["todos", "whatsapp"]);
  const [search, setSearch] = useState("");
  const { whatsApps, loading, failed, reload } = useWhatsAppsContext();
  const dialogs = useConnectionDialogs();
  const restarting = useSave();

  const items = connectionItems(identified(whatsApps));
  const shown = shownItems(items, filter, search);
  const tabs = (["todos", "whatsapp"] as const).map((key) => ({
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
            {can(profile, "connections-page:actionButtons") && (
              <Button variant="outlined" startIcon={<RestartIcon />} onClick={() => void restart()}>
                Reiniciar conexões
              </Button>
            )}
            {mayAdd && (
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
        {loading && !items.length && (
          <div className={styles.loading}>
            <CircularProgress aria-label="Carregando" />
          </div>
        )}
        {shown.length > 0 && (
          <ul className={styles.grid} aria-label="Conexões">
            {shown.map((item) => (
              <RowBoundary key={item.key} record={item.raw} frame={(text) => <li>{text}</li>}>
                <ChannelCard item={item} connections={whatsApps} mayEdit={mayEdit} {...dialogs} />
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
      <ConnectionDialogArea {...dialogs} mayAdd={mayAdd} />
    </MainContainer>
  );
}
