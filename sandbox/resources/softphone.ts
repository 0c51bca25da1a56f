/*
 * Gives the browser's telephone its configuration and starts calls on the sandbox's exchange. The
 * config route joins the WebRTC settings of the active connection with the user's own extension,
 * lists what is missing, and adds the data for signing in only when the telephone is ready. Calls
 * from the telephone and from a ticket both go through originate. The /sandbox routes act on the
 * exchange directly, with calls from outside, dropped telephones and a changed manner.
 */
import { activeConnection } from "../../src/telephony/connection/telephonyConnection";
import type { SoftphoneConfig } from "../../src/telephony/softphone/softphoneConfig";
import { digestHash } from "../exchange/digest";
import { callFromOutside, connect, dropTelephones, nameDomain, setManner } from "../exchange/exchange";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { type Session, signedIn } from "../session";
import type { Company } from "../world/company";
import { extensionState, telephonyOf } from "../world/telephony";
import { findTicket } from "../world/tickets";
import { companyOf } from "../world/world";

/** The sandbox's own exchange, whatever address is stored: that one is only there to be read and saved. */
const exchangeAddress = ({ id }: Company) => `ws://localhost:${process.env.SANDBOX_PORT || "3000"}/sip/${id}`;

/** The extension that somebody calls with: the main one of those they have. */
function ownExtension({ company, user }: Session) {
  const world = telephonyOf(company);
  // A link without an active field counts as active; only an explicit false shuts it out.
  const links = world.links.filter(({ userId, active }) => userId === user.id && active !== false);
  // If no link is marked as primary, the first active one serves.
  const link = links.find(({ isPrimary }) => isPrimary) ?? links[0];
  const extension = world.extensions.find(({ id }) => id === link?.telephonyExtensionId);
  // Undefined both when the user has no active link and when the link points to an extension that
  // does not exist; callers treat the two alike.
  return extension && link ? { extension, link } : undefined;
}

const softphone: Resource = (app) => {
  app.get("/telephony/softphone/config", async (request): Promise<SoftphoneConfig> => {
    const session = signedIn(request);
    const { company } = session;
    const world = telephonyOf(company);
    const connection = activeConnection(world.connections);
    // Without an active connection the defaults apply, so the checks below report missing settings
    // instead of failing.
    const {
      webRtcEnabled,
      webRtcWebSocketUrl = "",
      webRtcSipDomain = "",
      webRtcIceServers = "",
    } = connection?.settings ?? {};
    // The switch may be stored as a boolean or as the text "true"; any other value counts as off.
    const webRtc = {
      enabled: webRtcEnabled === true || webRtcEnabled === "true",
      hasWebSocketUrl: Boolean(webRtcWebSocketUrl),
      hasSipDomain: Boolean(webRtcSipDomain),
      sipDomain: webRtcSipDomain,
    };
    const own = ownExtension(session);
    // The answer ends here without an extension, but still carries webRtc, so the client can see
    // the state of the connection.
    if (!own) {
      return {
        enabled: false,
        canRegister: false,
        status: "missing_extension",
        message: "Nenhum ramal vinculado ao seu usuário.",
        webRtc,
      };
    }
    const { extension, link } = own;
    // Each unmet condition yields its message and each met one yields false, which the filter
    // removes, so an empty list means that all are met.
    const missing = [
      !webRtc.enabled && "WebRTC desativado na conexão",
      !webRtc.hasWebSocketUrl && "Endereço WSS do PABX",
      !webRtc.hasSipDomain && "Domínio SIP",
      !extension.secret && "Senha SIP do ramal",
      !extension.webrtc && "WebRTC desativado no ramal",
    ].filter((text): text is string => Boolean(text));
    // An extension that is explicitly inactive is not ready either, even with nothing missing; an
    // absent active field does no harm.
    const ready = missing.length === 0 && extension.active !== false;
    // Runs before the client gets its configuration, and also when the telephone is not ready.
    nameDomain(webRtcSipDomain, company);
    // Spreading false adds nothing, so sipUri, the hash and the servers appear only when ready.
    // The secret itself is not sent, just a hash made from the extension, the domain and the
    // secret. The ICE addresses are split at commas and trimmed, and empty parts are dropped: "a,
    // b," gives a and b.
    return {
      connection: connection ? { id: connection.id } : null,
      extension: extension.extension,
      displayName: extension.displayName,
      enabled: ready,
      canRegister: ready,
      status: extensionState(world, extension).status,
      message: ready ? "" : "Ramal sem configuração para o navegador.",
      canDialExternal: extension.canDialExternal ?? false,
      permissions: { dial: link.permissions.ligar, transfer: link.permissions.transferir },
      missingRequirements: missing,
      webRtc,
      hasSipSecret: Boolean(extension.secret),
      ...(ready && {
        sipUri: `sip:${extension.extension}@${webRtcSipDomain}`,
        webSocketUrl: exchangeAddress(company),
        sipDomain: webRtcSipDomain,
        authorizationUsername: extension.extension,
        authorizationHa1: digestHash(extension.extension, webRtcSipDomain, extension.secret),
        iceServers: webRtcIceServers
          .split(",")
          .filter((address) => address.trim())
          .map((address) => ({ urls: address.trim() })),
      }),
    };
  });

  app.post("/telephony/softphone/events", async (request) => {
    // Only the session is checked; the reported event is not kept.
    signedIn(request);
    return {};
  });

  // Shared by both call routes. A user without an extension is refused at once, before anything is
  // planned.
  const originate = (session: Session, number: string) => {
    const own = ownExtension(session) ?? refuse(400, "Nenhum ramal vinculado ao seu usuário.");
    // The call is connected one second after the request, when the answer has usually gone out, so
    // the answer does not tell whether the call came about.
    setTimeout(() => connect(session.company, own.extension.extension, number), 1000);
    return {};
  };

  app.post<{ Body: { phone: string } }>("/telephony/softphone/originate", async (request) =>
    originate(signedIn(request), request.body.phone),
  );

  app.post<{ Params: { id: string } }>("/telephony/tickets/:id/call", async (request) => {
    const session = signedIn(request);
    const { contact } = findTicket(session.company, request.params.id);
    // If originate refuses, the message below is not sent, so the client sees it only when there
    // is an extension to ring.
    originate(session, contact.number ?? "");
    return { message: "Chamada iniciada. Atenda o seu ramal." };
  });

  app.post<{ Body: { companyId: number; extension: string; number: string; name?: string } }>(
    "/sandbox/calls",
    async ({ body: { companyId, extension, number, name = "" } }) => ({
      rings: callFromOutside(companyOf(companyId), extension, { name, number }),
    }),
  );

  app.post<{ Body: { companyId: number; seconds?: number } }>("/sandbox/calls/drop", async ({ body }) => {
    dropTelephones(body.companyId, body.seconds);
    return {};
  });

  app.post<{ Body: { companyId: number; oneDevice?: boolean; startsFor?: number } }>(
    "/sandbox/calls/exchange",
    async ({ body: { companyId, oneDevice = false, startsFor = 0 } }) => {
      // startsFor is a span in seconds, stored as a point in time: 5 means until five seconds from
      // now, and 0 is over at once. Both values are passed each time, so a field left out is sent
      // as its default.
      setManner(companyId, { oneDevice, startsUntil: Date.now() + startsFor * 1000 });
      return {};
    },
  );
};

export default softphone;
