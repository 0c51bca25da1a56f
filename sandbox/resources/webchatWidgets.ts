/*
 * Answers the calls with which administrators manage their company's webchat widgets, the links to
 * them and their QR codes. Each handler takes the company from `administrator`, so nobody else
 * gets past that step, and then works on the list that `widgetsOf` gives for that company.
 * `complete` builds a new record, the handlers change it in place, and `shown` cuts it down before
 * it is sent. Short links live inside their widget, so deleting a widget takes them along.
 */
import type { WebchatWidget } from "../../src/channels/connections/webchatWidget";
import type { WebchatShortLink } from "../../src/channels/widgets/webchatService";
import { visitorsUrl } from "../clientUrl";
import { readUpload } from "../forms";
import { qrPicture } from "../qrPicture";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";

/**
 * What is held besides the widget itself. `shown` strips these three fields, so a new one must be
 * named there too or it reaches the client.
 */
export interface KeptWidget extends WebchatWidget {
  /** The public name of the widget's page. */
  token: string;
  /**
   * Empty until an administrator chooses one; while it is empty, the widget has no company link.
   */
  slug: string;
  /**
   * Newest first. Revoked links stay in the list, marked by `revokedAt`.
   */
  links: WebchatShortLink[];
}

/** The company's widgets. Their visitors are answered by `visitors.ts`. */
export const widgetsOf = companyState<KeptWidget[]>((company) => {
  const one = complete(company, { name: "Site da empresa", requireName: true });
  return [one];
});

/**
 * Up to six characters of base 36. The slice skips the leading "0.", so 0.5, written "0.i", would
 * give just "i".
 */
const randomCode = () => Math.random().toString(36).slice(2, 8);

/**
 * The order of the spread decides who wins: what was sent replaces the defaults above it, but
 * never the id, token, slug, links or embed codes below it.
 */
function complete(company: Company, sent: Partial<WebchatWidget>): KeptWidget {
  const id = nextId("webchatWidget");
  // Company 1 and widget 7 give "wc1x7" followed by the random code, so the ids alone already keep
  // two widgets apart.
  const token = `wc${company.id}x${id}${randomCode()}`;
  const widgetUrl = `${visitorsUrl}/webchat/${token}`;
  return {
    authorizedDomain: "",
    primaryColor: "#159be8",
    logoUrl: "",
    initialMessage: "Olá, tudo bem? Em que posso te ajudar hoje?",
    offlineMessage: "",
    defaultQueueId: null,
    humanEnabled: true,
    aiEnabled: false,
    requireName: true,
    requirePhone: false,
    requireEmail: false,
    position: "right",
    status: "active",
    name: "",
    ...sent,
    id,
    token,
    slug: "",
    links: [],
    widgetUrl,
    scriptCode: `<script src="${visitorsUrl}/widget.js" data-token="${token}" async></script>`,
    iframeCode: `<iframe src="${widgetUrl}" title="Atendimento" width="380" height="620"></iframe>`,
  };
}

const shown = ({ token: _token, slug: _slug, links: _links, ...widget }: KeptWidget): WebchatWidget => widget;

const resource: Resource = (app) => {
  // Searches this company's list only, so another company's widget isn't found by its id.
  const find = (company: Company, id: string) => findById(widgetsOf(company), id);

  app.get("/webchat-widgets", async (request) => widgetsOf(administrator(request).company).map(shown));

  app.post("/webchat-widgets/logo", async (request) => {
    const { company } = administrator(request);
    return { url: (await readUpload(request, company, { folder: "logos/" })).address };
  });

  app.post<{ Body: Partial<WebchatWidget> }>("/webchat-widgets", async (request) => {
    const { company } = administrator(request);
    // A name of spaces alone counts as missing. The check comes before `complete`, so a refused
    // request uses up no id.
    if (!request.body.name?.trim()) refuse(400, "Informe o nome.");
    const widget = complete(company, request.body);
    widgetsOf(company).push(widget);
    return shown(widget);
  });

  app.put<{ Params: { id: string }; Body: Partial<WebchatWidget> }>(
    "/webchat-widgets/:id",
    async (request) => {
      const widget = find(administrator(request).company, request.params.id);
      // Read before the body is merged and applied after it, so a request can't change the id or
      // the addresses and codes made from the token. The merge changes the held record itself, and
      // the list needs no update.
      const { id, widgetUrl, scriptCode, iframeCode } = widget;
      return shown(Object.assign(widget, request.body, { id, widgetUrl, scriptCode, iframeCode }));
    },
  );

  app.delete<{ Params: { id: string } }>("/webchat-widgets/:id", async (request) => {
    const { company } = administrator(request);
    const all = widgetsOf(company);
    // Relies on `find` not returning without a widget: `indexOf` would then give -1, and `splice`
    // would remove the last widget of the list.
    all.splice(all.indexOf(find(company, request.params.id)), 1);
    return {};
  });

  const companyLink = ({ slug }: KeptWidget) => (slug ? `${visitorsUrl}/webchat/${slug}?m=link` : undefined);

  app.get<{ Params: { id: string } }>("/webchat-widgets/:id/links", async (request) => {
    const widget = find(administrator(request).company, request.params.id);
    return { slug: widget.slug, companyLink: companyLink(widget), shortLinks: widget.links };
  });

  app.put<{ Params: { id: string }; Body: { slug: string } }>(
    "/webchat-widgets/:id/slug",
    async (request) => {
      const widget = find(administrator(request).company, request.params.id);
      // "loja-1" passes; "ab" is too short and "Loja" has a capital. The slug goes into an address
      // unescaped, so only these characters may get in.
      if (!/^[a-z0-9-]{3,40}$/.test(request.body.slug)) {
        refuse(400, "Use de 3 a 40 letras minúsculas, números ou hífen.");
      }
      widget.slug = request.body.slug;
      return { companyLink: companyLink(widget) };
    },
  );

  app.get<{ Params: { id: string }; Querystring: { code?: string } }>(
    "/webchat-widgets/:id/qrcode",
    async (request, reply) => {
      const widget = find(administrator(request).company, request.params.id);
      const link = widget.links.find(({ code }) => code === request.query.code);
      // A missing or unknown code falls back to the company link; without a slug there is none
      // either, and the request ends with 404.
      const address = link?.url ?? companyLink(widget) ?? refuse(404, "ERR_NOT_FOUND");
      return reply.header("Content-Type", "image/png").send(qrPicture(address));
    },
  );

  app.post<{
    Params: { id: string };
    Body: { source: string; expiresInHours: number; maxUses: number | null; campaign: string };
  }>("/webchat-widgets/:id/short-links", async (request) => {
    const widget = find(administrator(request).company, request.params.id);
    const { source, expiresInHours, maxUses, campaign } = request.body;
    const code = randomCode();
    // An `expiresInHours` of 0 means that the link doesn't expire, while 24 sets the end
    // 86,400,000 ms from now. An empty campaign leaves the context empty.
    const link: WebchatShortLink = {
      id: nextId("shortLink"),
      code,
      url: `${widget.widgetUrl}?m=link&k=${code}`,
      source,
      context: campaign ? { campaign } : {},
      uses: 0,
      maxUses,
      expiresAt: expiresInHours ? new Date(Date.now() + expiresInHours * 3_600_000).toISOString() : null,
      revokedAt: null,
    };
    widget.links.unshift(link);
    return { url: link.url };
  });

  app.delete<{ Params: { id: string; linkId: string } }>(
    "/webchat-widgets/:id/short-links/:linkId",
    async (request) => {
      const widget = find(administrator(request).company, request.params.id);
      // The path gives the id as text, the links hold it as a number.
      const link = widget.links.find(({ id }) => id === Number(request.params.linkId));
      // The link is marked and not removed, so the list still shows it. An unknown id changes
      // nothing and gets the same answer.
      if (link) link.revokedAt = new Date().toISOString();
      return {};
    },
  );
};

export default resource;
