/*
 * Builds the campaigns a seeded company starts with, and the activity entries that tell about
 * them. The contact list, connection and author's name are worked out once and spread into each
 * campaign. The scheduled campaign and the draft are written out by hand, while the finished ones
 * come from a table whose rows also decide who was reached and who replied. All times count back
 * from the moment of seeding, so the campaigns have the same age at every start.
 */
import type { CampaignActivityType } from "../../../src/campaigns/campaign";
import { type Activity, audienceOf, type HeldCampaign, newCampaign, turn } from "../campaign";
import type { Company } from "../company";
import { contactListsOf } from "../contactLists";
import { nextId } from "../ids";

const day = 86_400_000;
/**
 * Takes fractions and negative values too: `ago(-2)` lies two days ahead, which is how the
 * scheduled campaign gets its date, and `ago(3.2)` is 4.8 hours before `ago(3)`.
 */
const ago = (days: number) => new Date(Date.now() - days * day).toISOString();

interface Sent {
  name: string;
  message: string;
  /** Days since it went out. */
  days: number;
  view: "completed" | "partial" | "cancelled";
}

const sent: Sent[] = [
  {
    name: "Dobro de velocidade em outubro",
    message: "Olá {{name}}! Até o fim do mês o plano de 600 mega sai pelo preço do de 300. Quer saber mais?",
    days: 3,
    view: "completed",
  },
  {
    name: "Manutenção na região central",
    message:
      "Oi {{name}}, na madrugada de quinta a internet do seu bairro pode ficar fora do ar por 30 minutos.",
    days: 9,
    view: "partial",
  },
  {
    name: "Pesquisa de satisfação",
    message: "Olá {{name}}, de 0 a 10, quanto você indicaria a nossa internet para um amigo?",
    days: 17,
    view: "completed",
  },
  { name: "Convite para o aplicativo", message: "Baixe o nosso aplicativo!", days: 34, view: "cancelled" },
];

/** What a company has sent, planned and begun to write. */
export function seedCampaigns(company: Company): { campaigns: HeldCampaign[]; activities: Activity[] } {
  const { lists } = contactListsOf(company);
  // The last list is the one used. The company must have at least one by now, or reading `list.id`
  // below throws.
  const list = lists.at(-1)!;
  const whatsappId = company.connections[0]?.id ?? null;
  const createdByName = company.users.find(({ profile }) => profile === "admin")?.name ?? "";
  const own = { whatsappId, contactListId: list.id, createdByName };
  const activities: Activity[] = [];
  const tell = (type: CampaignActivityType, title: string, detail: string, days: number) => {
    const createdAt = ago(days);
    activities.push({
      id: nextId("campaignActivity"),
      type,
      title,
      detail,
      userName: createdByName,
      createdAt,
    });
  };

  const planned = newCampaign(company, {
    ...own,
    name: "Reajuste anual dos planos",
    message1:
      "Olá {{name}}, o valor do seu plano muda no mês que vem. Responda esta mensagem para tirar dúvidas.",
    scheduledAt: ago(-2),
    createdAt: ago(1),
  });
  turn(planned, "scheduled");
  tell("scheduled", "Campanha agendada", planned.name, 1);
  const draft = newCampaign(company, {
    ...own,
    name: "Indique um amigo",
    message1: "Oi {{name}}! Indique um amigo e ganhe um mês grátis.",
    createdAt: ago(2),
  });

  const past = sent.map(({ name, message, days, view }) => {
    const campaign = newCampaign(company, {
      ...own,
      name,
      message1: message,
      createdAt: ago(days + 0.2),
      completedAt: ago(days),
    });
    const audience = audienceOf(company, campaign);
    // A cancelled campaign stops after the first third, rounded up: of 10 people, places 0 to 3
    // have a sending. For the other views the end is undefined, so `slice` keeps everybody.
    campaign.sendings = audience
      .slice(0, view === "cancelled" ? Math.ceil(audience.length / 3) : undefined)
      .map(({ number }, place) => {
        // Long lists take until the next day.
        const at = ago(days - (place > 100 ? 1 : 0));
        // A partial campaign misses places 4, 13, 22 and so on. Nobody replies to what did not
        // arrive: nine days back, place 13 gives 13 * 7 + 9 = 100, which divides by five, yet
        // `replied` stays false.
        const reached = view !== "partial" || place % 9 !== 4;
        return {
          number,
          at,
          deliveredAt: reached ? at : null,
          confirmationRequestedAt: null,
          replied: reached && (place * 7 + days) % 5 === 0,
        };
      });
    turn(campaign, view);
    const ended = view === "cancelled" ? "Campanha cancelada" : "Envio concluído";
    // A partial campaign is told as completed as well; only a cancelled one has its own type and
    // title.
    tell(view === "cancelled" ? "cancelled" : "completed", ended, name, days);
    return campaign;
  });
  return { campaigns: [planned, draft, ...past], activities };
}
