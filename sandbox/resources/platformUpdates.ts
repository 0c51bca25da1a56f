/*
 * Serves one fixed list of notices, alike for everyone who is signed in.
 */
import type { Resource } from "../server";
import { signedIn } from "../session";

interface Notice {
  id: number;
  title: string;
  channel: string;
  /**
   * An ISO time; the notice below is dated three days before the module loads.
   */
  createdAt: string;
  changelog: string;
}

/** News of the platform itself, the same for every company. */
const notices: Notice[] = [
  {
    id: 1,
    title: "Versão 1.0.0 disponível",
    channel: "stable",
    createdAt: new Date(Date.now() - 3 * 24 * 60 * 60_000).toISOString(),
    changelog:
      "Busca de contatos mais rápida, relatórios com exportação em planilha e correções no envio de arquivos grandes.",
  },
];

const platformUpdates: Resource = (app) => {
  app.get("/platform/updates/notifications", async (request) => {
    // Called for its check alone, as the answer does not depend on the session.
    signedIn(request);
    return notices;
  });
};

export default platformUpdates;
