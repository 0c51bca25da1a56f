import CancelIcon from "@mui/icons-material/CancelOutlined";
import DuplicateIcon from "@mui/icons-material/ContentCopyOutlined";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import RenameIcon from "@mui/icons-material/DriveFileRenameOutlineOutlined";
import UnscheduleIcon from "@mui/icons-material/EventBusyOutlined";
import SendIcon from "@mui/icons-material/SendOutlined";
import type { ReactNode } from "react";
import { numericId } from "../../core/data/records";
import { known } from "../../core/format/known";
import { figureOf, formatCount } from "../../core/format/numbers";
import type { Ask } from "../../core/kit/page/useAsk";
import { type CampaignCenterRow, type CampaignView, hasEnded } from "../campaign";
import { commandCampaign, readPlannedRow, removeCampaign } from "../campaignService";
import { readStage, removeDraft, startCampaign } from "../startCampaign";
import { nobodyListed } from "./simpleCampaign";

type Row = CampaignCenterRow;

interface CampaignAction {
  run: (row: Row) => Promise<unknown>;
  done: string;
  /** What is asked before; without it the action runs at once. */
  question?: (row: Row) => Parameters<Ask>;
  /** Reads what the question names, where a list as old as the page could mislead. */
  look?: (row: Row) => Promise<Row>;
}

/** How many people it goes to, if that is known: without a list it goes to those with a tag, whom nobody has counted. */
export function reachOf({ audience, contactListId }: Row): number | undefined {
  const counted = figureOf(audience);
  return counted || contactListId ? counted : undefined;
}

/** Campaigns of whose new number of people somebody was told. During an import it goes on changing. */
const told = new Set<number>();

/**
 * A press may come after the start whose answer was lost, or after somebody else's. It goes to those whom the question
 * spoke of, and not at all while a colleague is writing it again.
 */
async function startOnce(row: Row) {
  const { id, contactListId, whatsappId } = row;
  const { stage, campaign } = await readStage(id);
  if (campaign.status === "CANCELADA") throw new Error("Esta campanha foi cancelada.");
  if (stage === "begun") return;
  if (stage === "draft") throw new Error("Esta campanha voltou a ser rascunho. Nada foi enviado.");
  const isSame =
    numericId(campaign.contactListId) === numericId(contactListId) &&
    numericId(campaign.whatsappId) === numericId(whatsappId);
  if (!isSame) throw new Error("Outra pessoa mudou a lista ou a conexão desta campanha. Nada foi enviado.");
  const reach = reachOf(await readPlannedRow(row));
  if (reach === 0) throw new Error(nobodyListed);
  if (reach !== reachOf(row) && !told.has(id)) {
    told.add(id);
    throw new Error(`A lista mudou: agora são ${known(reach, formatCount)} contato(s). Nada foi enviado.`);
  }
  await startCampaign(id);
  told.delete(id);
}

export const campaignActions = {
  pause: {
    run: ({ id }) => commandCampaign(id, "pause"),
    done: "Campanha pausada. Quem ainda não recebeu fica aguardando.",
  },
  resume: {
    run: ({ id }) => commandCampaign(id, "resume"),
    done: "Campanha retomada — envia só para quem ainda não recebeu.",
  },
  duplicate: { run: ({ id }) => commandCampaign(id, "duplicate"), done: "Cópia criada como rascunho." },
  unschedule: {
    run: ({ id }) => commandCampaign(id, "unschedule"),
    done: "Agendamento cancelado. A campanha voltou para rascunho.",
  },
  sendNow: {
    run: startOnce,
    done: "Envio iniciado.",
    look: readPlannedRow,
    question: (row) => [
      `Enviar "${row.name}" agora?`,
      `Vai para ${known(reachOf(row), formatCount)} contato(s) pelo WhatsApp ${row.whatsappName ?? ""}. A conexão precisa estar online.`,
    ],
  },
  cancel: {
    run: ({ id }) => commandCampaign(id, "cancel"),
    done: "Campanha cancelada. O histórico foi mantido.",
    question: ({ name }) => [
      `Cancelar "${name}"?`,
      "O que ainda não saiu não será enviado. O histórico continua disponível.",
      { yes: "Cancelar envio", no: "Voltar" },
    ],
  },
  remove: {
    run: ({ id, view }) => (hasEnded(view) ? removeCampaign(id) : removeDraft(id)),
    done: "Campanha excluída.",
    question: ({ name }) => [
      `Excluir "${name}"?`,
      "A campanha será apagada. A lista de contatos continua salva.",
    ],
  },
} satisfies Record<string, CampaignAction>;

export type CampaignActionKind = keyof typeof campaignActions;

export const campaignAction = (kind: CampaignActionKind): CampaignAction => campaignActions[kind];

interface MenuEntry {
  does: CampaignActionKind | "rename";
  label: string;
  icon: ReactNode;
  danger?: boolean;
  isOffered: (view: CampaignView) => boolean;
}

const entries: MenuEntry[] = [
  {
    does: "sendNow",
    label: "Executar agora",
    icon: <SendIcon fontSize="small" />,
    isOffered: (view) => view === "scheduled",
  },
  {
    does: "unschedule",
    label: "Cancelar agendamento",
    icon: <UnscheduleIcon fontSize="small" />,
    isOffered: (view) => view === "scheduled",
  },
  {
    does: "cancel",
    label: "Cancelar envio",
    icon: <CancelIcon fontSize="small" />,
    isOffered: (view) => view === "sending" || view === "paused",
  },
  {
    does: "duplicate",
    label: "Duplicar",
    icon: <DuplicateIcon fontSize="small" />,
    // A draft has a button for it.
    isOffered: (view) => view !== "draft",
  },
  {
    does: "rename",
    label: "Renomear",
    icon: <RenameIcon fontSize="small" />,
    isOffered: () => true,
  },
  {
    does: "remove",
    label: "Excluir",
    icon: <DeleteIcon fontSize="small" />,
    danger: true,
    isOffered: (view) => view === "draft" || hasEnded(view),
  },
];

/** What the menu of a campaign offers while it stands so. */
export const menuOf = (view: CampaignView) => entries.filter(({ isOffered }) => isOffered(view));
