import type { ReentryPolicy } from "../../src/administration/settings/settingsService";
import type { Resource } from "../server";
import { permitted } from "../session";
import { companyState } from "../world/company";

const reentryPolicy: ReentryPolicy = {
  enabled: true,
  allowWhileWaiting: true,
  askRecentlyClosed: true,
  menuHelpEnabled: false,
  whatsappIds: [],
  recentlyClosedWindowMinutes: 30,
  waitingMessage: "Você já está na fila. Enquanto isso, posso adiantar algo?",
  waitingOutsideMessage: "Recebemos a sua mensagem. Voltamos no próximo horário de atendimento.",
  alreadyWaitingMessage: "Um atendente já foi avisado e responde em instantes.",
  alreadyWaitingOutsideMessage: "Seu pedido está guardado para o próximo horário de atendimento.",
  recentClosedMessage: "Ainda precisa de ajuda com o atendimento anterior?",
  yesLabel: "Sim, continuar",
  noLabel: "Não, obrigado",
  farewellMessage: "Obrigado pelo contato!",
  selfServiceDoneMessage: "Pronto. Você continua na fila para falar com um atendente.",
  menuHelpMessage: "Se os botões não aparecerem, responda com o número da opção.",
};

/** Several screens keep their rules in this one record, each under a key of its own. */
const held = companyState<Record<string, unknown>>(() => ({ reentryPolicy }));

const satisfaction = companyState<Record<string, unknown>>(() => ({
  enabled: true,
  message: "Como foi o seu atendimento?",
  thanksMessage: "Obrigado pela avaliação!",
}));

const resource: Resource = (app) => {
  const manager = (request: Parameters<typeof permitted>[0]) =>
    permitted(request, "company.manage_integrations");

  app.get("/isp-automation/config", async (request) => {
    const { company } = manager(request);
    const reentryChannels = company.connections.map(({ id, name }) => ({ id, name }));
    return { ...held(company), reentryChannels };
  });

  app.put<{ Body: Record<string, unknown> }>("/isp-automation/config", async (request) =>
    Object.assign(held(manager(request).company), request.body),
  );

  app.get("/satisfaction/config", async (request) => satisfaction(manager(request).company));

  app.put<{ Body: Record<string, unknown> }>("/satisfaction/config", async (request) =>
    Object.assign(satisfaction(manager(request).company), request.body),
  );
};

export default resource;
