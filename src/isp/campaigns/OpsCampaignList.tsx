/*
 * Polls the campaigns of one type and draws those of its scope as cards. A press on a card comes
 * back to runCampaignAction, which asks before a start, sends the command, changes the status in
 * the data held here and reads the list again. A new campaign begins in the dialog below or, where
 * the page gives onNew, in the page's own way.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import { useState } from "react";
import { ListEnd } from "../../core/data/ListEnd";
import { usePoll } from "../../core/data/usePoll";
import { useSave } from "../../core/data/useSave";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { useAsk } from "../../core/kit/page/useAsk";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import styles from "./campaigns.module.css";
import { OpsCampaignCard } from "./OpsCampaignCard";
import {
  type CampaignAudienceFilter,
  campaignStatus,
  type OpsCampaign,
  type OpsCampaignAction,
  type OpsCampaignType,
  statusAfter,
} from "./opsCampaign";
import { commandOpsCampaign, listOpsCampaigns } from "./opsCampaignService";

const NewOpsCampaignDialog = lazyDialog(() =>
  import("./NewOpsCampaignDialog").then((module) => module.NewOpsCampaignDialog),
);

interface Props {
  type: OpsCampaignType;
  /** Whom a campaign that is begun here reaches. */
  filters: CampaignAudienceFilter;
  /** Names that audience, where it isn't what the page shows. */
  audienceText?: string;
  canManage: boolean;
  /** Nobody has seen yet whom these filters find, so no campaign begins for them. */
  waiting?: boolean;
  scope?: "active" | "history";
  title?: string;
  subtitle?: string;
  /** Another value reads the list at once. */
  reloadKey?: string | null;
  /** Begins a campaign in the page's own way. */
  onNew?: () => void;
}

/** A history of years comes whole, and is drawn as far as somebody reads. */
const drawnAtOnce = 50;

const texts = {
  collection: {
    title: "Campanhas de Cobrança",
    subtitle:
      "Envio pelo WhatsApp. Antes de cada mensagem o título é conferido no ERP: quem já pagou não recebe.",
  },
  post_service: {
    title: "Campanhas de Pós-atendimento",
    subtitle: "Envio pelo WhatsApp. Clientes em atendimento humano são pulados.",
  },
};

/** The campaigns of one kind, those that go on or those that are over. It follows them by itself. */
export function OpsCampaignList({ type, filters, canManage, scope = "active", reloadKey, ...props }: Props) {
  const { title, subtitle = texts[type].subtitle, audienceText, onNew, waiting } = props;
  const history = scope === "history";
  const [creating, setCreating] = useState(false);
  // Both scopes read the same list; the choice between them is made further down, at drawing.
  const campaigns = usePoll(type, (signal) => listOpsCampaigns(type, signal), 15_000);
  const { data, error, reload, setData } = campaigns;
  const [readFor, setReadFor] = useState(reloadKey);
  // Compares during render, which lets a changed prop take effect without an effect hook. The new
  // key has to be stored, or the condition would hold at each further render and ask again without
  // end. The state starts with the first key, so mounting alone doesn't trigger this.
  if (readFor !== reloadKey) {
    setReadFor(reloadKey);
    reload("background");
  }
  // Stays as it is when a poll brings new data, so a list that was drawn further doesn't shrink.
  const [drawn, setDrawn] = useState(drawnAtOnce);
  const { isSaving, run } = useSave();
  const ask = useAsk();

  const runCampaignAction = async (campaign: OpsCampaign, action: OpsCampaignAction) => {
    const question = campaign.testNumbers?.length
      ? "Iniciar em MODO TESTE? Até 3 mensagens irão apenas para os números de teste."
      : "Iniciar a campanha? As mensagens serão enviadas aos clientes dentro da janela configurada.";
    // Of the commands, only a start is asked about. A refusal returns before anything is sent or
    // read again.
    if (action === "start" && !(await ask("Iniciar campanha", question))) return;
    // The record and action passed at the end are what isSaving is asked about below: the record
    // alone for the whole card, both for one button's spinner.
    await run(
      async () => {
        await commandOpsCampaign(campaign.id, action);
        // Reached only once the command has succeeded, so a rejected one leaves the status alone.
        // If the new status belongs to the other scope, the card leaves this list without waiting
        // for the next read.
        setData((all) =>
          all?.map((one) => (one.id === campaign.id ? { ...one, status: statusAfter[action] } : one)),
        );
      },
      { record: campaign.id, action },
    );
    // Also after a failure: somebody else may have been quicker.
    reload();
  };

  // Active campaigns pass when history is false, the others when it is true, so a campaign belongs
  // to exactly one scope.
  const shown = (data ?? []).filter(({ status }) => campaignStatus(status).active !== history);
  const none = history
    ? ["Nenhuma campanha concluída ainda.", "Campanhas concluídas ou encerradas aparecem aqui."]
    : [
        "Nenhuma campanha ativa.",
        canManage
          ? "Use os filtros da carteira e clique em “Nova campanha”."
          : "Quando houver campanhas, elas aparecem aqui.",
      ];
  const heading = title ?? (history ? "Histórico de campanhas" : texts[type].title);
  // The empty state needs data, so it isn't claimed while the first read still runs. The dialog is
  // rendered with open false rather than left out, since leaving it out would drop what was typed.
  return (
    <section className={styles.list} aria-label={heading}>
      <div className={styles.head}>
        <div>
          <h2>{heading}</h2>
          <p>{subtitle}</p>
        </div>
        {canManage && !history && (
          <Button
            variant="contained"
            startIcon={<AddIcon />}
            disabled={waiting}
            onClick={onNew ?? (() => setCreating(true))}
          >
            Nova campanha
          </Button>
        )}
      </div>
      {!data && error === undefined && <p>Carregando campanhas…</p>}
      <LoadNotice of={campaigns} />
      {data && shown.length === 0 && <EmptyState title={none[0]} text={none[1]} />}
      <ul>
        {shown.slice(0, drawn).map((campaign) => (
          <RowBoundary key={campaign.id} record={campaign} frame={(text) => <li>{text}</li>}>
            <OpsCampaignCard
              campaign={campaign}
              type={type}
              canManage={canManage}
              busy={isSaving({ record: campaign.id })}
              isRunning={(action) => isSaving({ record: campaign.id, action })}
              onAction={(chosen, action) => void runCampaignAction(chosen, action)}
            />
          </RowBoundary>
        ))}
      </ul>
      {shown.length > drawn && (
        <ListEnd
          list={{
            hasMore: true,
            loading: false,
            failed: false,
            // Nothing is fetched here. With 120 campaigns the limit goes 50, 100, 150, and at 150
            // this list end is no longer drawn.
            loadMore: () => setDrawn((held) => held + drawnAtOnce),
          }}
        />
      )}
      {!onNew && (
        <NewOpsCampaignDialog
          open={creating}
          type={type}
          filters={filters}
          audienceText={audienceText}
          onClose={() => setCreating(false)}
          onSaved={reload}
        />
      )}
    </section>
  );
}
