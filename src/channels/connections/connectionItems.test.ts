/*
 * Tests the list of connections and the form's conversions on plain records, without rendering or
 * requests. The fixtures are shared and deliberately awkward: equal ids across kinds, a blank
 * name, an older provider name. Tests that need a variation spread a fixture into a new object, so
 * none changes what the next one sees.
 */
import { expect, test } from "vitest";
import { changedConnection, connectionValues, whatsAppModalSchema } from "./connectionForm";
import { connectionItemDetails, connectionItems, hybridConnectionLine, shownItems } from "./connectionItems";
import type { OfficialChannel } from "./officialChannel";
import type { WebchatWidget } from "./webchatWidget";
import type { Whatsapp } from "./whatsapp";

/**
 * The provider is an alias: the form test expects it back as "meta_cloud", and the search finds it
 * as "Meta Cloud".
 */
const official: Whatsapp = { id: 1, name: "Oficial", status: "CONNECTED", provider: "cloud_api" };
/**
 * The name is a single space, to show that blank counts as missing and becomes "Sem nome".
 */
const outbound: Whatsapp = { id: 2, name: " ", status: "QRCODE", number: "5511955550000" };
/**
 * Only the fields that the list reads are given, hence the cast.
 */
const bot = {
  id: 1,
  name: "Robô",
  channelType: "telegram",
  status: "error",
  botUsername: "fibra_bot",
  settings: { telegramBusiness: { username: "fibra", canReply: false } },
} as OfficialChannel;
const widget = { id: 1, name: "Site", status: "active", position: "left" } as WebchatWidget;

// The third row has a link whose partner isn't in the list: the line falls back to a general name
// and says nothing about being disconnected.
test.each<[linked: number | null, of: Whatsapp, all: Whatsapp[], line: string | undefined]>([
  [2, official, [{ ...outbound, name: "Envio" }], "Híbrido: envia por Envio (desconectada)"],
  [2, official, [{ ...outbound, name: "Envio", status: "CONNECTED" }], "Híbrido: envia por Envio"],
  [2, official, [], "Híbrido: envia por conexão QR"],
  [2, outbound, [{ ...official, hybridOutboundWhatsappId: 2 }], "Só envio do modo híbrido de Oficial"],
  [null, official, [outbound], undefined],
])("linked with %s: %#", (linked, of, all, line) => {
  // The link is set only on the official connection; for the outbound one, it comes from the other
  // record in the list.
  const connection = of === official ? { ...of, hybridOutboundWhatsappId: linked } : of;
  expect(hybridConnectionLine(connection, all)).toBe(line);
});

test("channels of all kinds stand in one list, are found by what they say, and say who they are", () => {
  const items = connectionItems([official, outbound], [bot], [widget]);
  // Three records have id 1, so only the prefixes w, o and c keep their keys apart.
  expect(items.map(({ key, name }) => `${key} ${name}`)).toEqual([
    "w1 Oficial",
    "w2 Sem nome",
    "o1 Robô",
    "c1 Site",
  ]);
  const found = (search: string, filter: "todos" | "telegram" = "todos") =>
    shownItems(items, filter, search).map(({ key }) => key);
  // Matches the provider's label and not the name, with the outer spaces trimmed.
  expect(found(" Meta Cloud ")).toEqual(["w1"]);
  expect(found("FIBRA_bot")).toEqual(["o1"]);
  // Typed without the accent, it still finds "Robô".
  expect(found("robo")).toEqual(["o1"]);
  // The record holds bare digits; this matches because the formatted number is part of the
  // searched text.
  expect(found("(11) 95555-0000")).toEqual(["w2"]);
  expect(found("", "telegram")).toEqual(["o1"]);

  // The two holes skip the WhatsApp connections, which come first in the list.
  const [, , telegram, site] = items.map((item) => connectionItemDetails(item, []));
  expect(telegram).toMatchObject({
    identity: "@fibra_bot",
    subtitle: "Conta Business: @fibra (sem permissão para responder)",
  });
  expect(site).toMatchObject({
    identity: "Qualquer site",
    meta: [
      ["Link direto", "✓ Ativo"],
      ["Botão no site", "Esquerda"],
    ],
  });
});

test("numbers that come as texts, or the other way round, keep no form from being saved", () => {
  // Each field has the type that the form doesn't expect. The empty promptId has to become null,
  // not 0.
  const odd = {
    ...official,
    number: 5511955550000,
    expiresTicket: "30",
    timeToTransfer: "0",
    queues: [{ id: "3" }],
    promptId: "",
  };
  const connection = odd as unknown as Whatsapp;
  const values = connectionValues(connection);
  expect(whatsAppModalSchema.safeParse(values).error).toBeUndefined();
  expect(values).toMatchObject({ expiresTicket: 30, timeToTransfer: 0, queueIds: [3], promptId: null });
  const { greetingImage, ...typed } = values;
  // The held number is a figure and the form's a string; they must count as equal, or an untouched
  // number would be sent.
  expect(changedConnection(connection, typed)).not.toHaveProperty("number");
});

test("a change sends the connection whole, without its session, which may have moved on", () => {
  const loaded = { ...official, qrcode: "a", retries: 1, queues: [{ id: 3 }], hybridOutboundWhatsappId: 2 };
  const { greetingImage, ...typed } = connectionValues(loaded);
  // An emptied expiry is null in the form but has to leave as 0.
  const sent = changedConnection(loaded, { ...typed, name: "Outro", expiresTicket: null });
  expect(sent).toMatchObject({
    id: 1,
    name: "Outro",
    provider: "meta_cloud",
    queueIds: [3],
    expiresTicket: 0,
    hybridOutboundWhatsappId: 2,
  });
  // "number" is absent because the connection has none and the form holds "", which count as the
  // same.
  for (const field of ["status", "qrcode", "retries", "queues", "number", "copyDefaultFlows"]) {
    expect(sent).not.toHaveProperty(field);
  }
  // The typed values have an empty number while the connection now holds one, which is how a
  // cleared field looks.
  const emptied = changedConnection({ ...loaded, number: "5511955550000" }, typed);
  expect(emptied).toHaveProperty("number", "");
});
