/*
 * Checks the parts of the flow editor that need no screen: guards, the store and its edits, the
 * catalogue of actions, new records, idempotency keys and a block's picture. Tests that need a
 * store make their own, so edits don't leak from one to another. They change the flow through
 * `store.edits` and read it again with `getState()`, while a flow kept from earlier serves as the
 * state of that moment.
 */
import { expect, test } from "vitest";
import { createIdempotencyKeys } from "../../core/data/idempotencyKey";
import { actionOptionsFor, findActions } from "./actionCatalog";
import { type AutomationFlow, connectionNames, newFlowDocument, newRecordOf } from "./flow";
import { createFlowStore, isChanged } from "./flowStore";
import { changeImage, chooseImage, refusedImage } from "./panels/blockMedia";
import { defaultRuntimeGuards, guardsOf, guardsToSettings } from "./runtimeGuards";

/**
 * The 9 minutes are there to be ignored: a flow without settings gets the company's two switches,
 * but the default for `maxBotMinutes`.
 */
const company = { ...defaultRuntimeGuards, enabled: false, preCloseEnabled: false, maxBotMinutes: 9 };

test("a flow's guards stand on the company's switches and on the defaults for everything else", () => {
  expect(guardsOf({}, company)).toEqual({ ...defaultRuntimeGuards, enabled: false, preCloseEnabled: false });
  // The flow's own values win over the company's, except an empty message, which gives way to the
  // default text.
  expect(
    guardsOf({ botFallbackEnabled: true, maxBotMinutes: 7, fallbackMessage: "" }, company),
  ).toMatchObject({
    enabled: true,
    maxBotMinutes: 7,
    fallbackMessage: defaultRuntimeGuards.fallbackMessage,
  });
  // Zero minutes can't be written and become 1440, while -3 goes through unchanged.
  const written = guardsToSettings({ ...company, closeInactiveMinutes: 0, maxBotMinutes: -3 });
  expect(written).toMatchObject({ botFallbackEnabled: false, closeInactiveMinutes: 1440, maxBotMinutes: -3 });
});

test("what is edited while a save runs stays, and everything else is as it was saved", () => {
  const store = createFlowStore();
  const { patchFlow, patchSettings, adopt, openFlow } = store.edits;
  openFlow({ ...newFlowDocument(), id: 7, oddKey: 1 });
  patchSettings({ mode: "buttons" });
  // Taken before the next two edits, so that `adopt` can tell what was sent from what was typed
  // while the save ran.
  const sent = store.getState().flow;
  patchFlow({ name: "Depois" });
  patchSettings({ segment: "isp" });
  adopt(
    {
      ...sent,
      id: 8,
      status: "draft",
      name: "Antes",
      editorDefaults: {},
      settings: { ...sent.settings, n: 1 },
    },
    sent,
  );
  // "Depois" was typed after sending and beats the saved "Antes". `mode` was sent, `segment` came
  // later, and `n` and the id 8 come from the answer.
  expect(store.getState().flow).toMatchObject({
    id: 8,
    name: "Depois",
    oddKey: 1,
    editorDefaults: {},
    settings: { mode: "buttons", segment: "isp", n: 1 },
  });
  // The later name and segment haven't been saved yet, so the flow still counts as changed.
  expect(isChanged(store.getState())).toBe(true);
});

test("an older flow's empty columns open as empty parts, and the rest as it is", () => {
  const store = createFlowStore();
  const start = { id: "start", type: "start", label: "Início" };
  const older = { id: 7, name: "Antigo", settings: null, edges: null, nodes: [{ ...start, data: null }] };
  store.edits.openFlow(older as unknown as AutomationFlow);
  const { flow } = store.getState();
  expect(flow).toEqual({ ...older, settings: {}, edges: [], nodes: [{ ...start, data: {} }] });
  // Filling the empty columns is no edit, or every older flow would ask to be saved as soon as it
  // is opened.
  expect(isChanged(store.getState())).toBe(false);
  store.edits.openFlow({ ...older, nodes: {} } as unknown as AutomationFlow);
  expect(store.getState().flow.nodes).toEqual([]);
  // `options` and `aliases` should be lists and are dropped when they are not, while an empty list
  // such as `media` stays.
  const odd = { ...start, data: { message: "Oi", options: {}, aliases: "oi", media: [] } };
  store.edits.openFlow({ ...older, nodes: [odd] } as unknown as AutomationFlow);
  expect(store.getState().flow.nodes).toEqual([{ ...start, data: { message: "Oi", media: [] } }]);
});

test("blocks are added after the selected one, in rows of four, and leave with their links", () => {
  const store = createFlowStore();
  const { addBlock, removeBlock, addEdge, select } = store.edits;
  const ids = ["question", "timer", "ai"].map((type) => addBlock(type));
  const { nodes = [], edges = [] } = store.getState().flow;
  expect(nodes.at(-1)?.position).toEqual({ x: 120, y: 290 });
  expect(nodes.at(-2)?.data).toMatchObject({ timeoutMinutes: 10, closeTicket: true });
  expect(edges.at(-1)).toMatchObject({ source: ids[1], target: ids[2] });
  // This link came about when the third block was added, so the count stays at 4. Two of the four
  // touch the timer block, and removing that leaves 2.
  addEdge(ids[1]!, ids[2]!);
  expect(store.getState().flow.edges).toHaveLength(4);
  removeBlock(ids[1]!);
  expect(store.getState().flow.edges).toHaveLength(2);
  // With no existing block selected, the new one is added without a link.
  select("gone");
  addBlock("end");
  expect(store.getState().flow.edges).toHaveLength(2);
});

const contract = {
  capabilities: [
    { id: "connection.status", selectable: true, requiresConfirmation: true },
    { id: "finance.open_invoices", selectable: false, reason: "ERP sem financeiro" },
  ],
};

test("an action is there when the company's ERP can carry it out", () => {
  const options = actionOptionsFor(contract);
  const of = (value: string) => options.find((option) => option.value === value);
  expect(of("consultar_status")).toMatchObject({ available: true, requiresConfirmation: true });
  // The reason shown to the user is the contract's own text where the contract gives one.
  expect(of("pedir_fatura")).toMatchObject({ available: false, unavailableReason: "ERP sem financeiro" });
  expect(of("reiniciar_conexao")).toMatchObject({ available: false });
  // This reason doesn't come from the contract: no answer of the ERP makes the action available.
  expect(of("internet_lenta")).toMatchObject({ unavailableReason: "Executor ainda não implementado" });
  expect(of("falar_humano")).toMatchObject({ available: true });
});

test.each([
  ["boleto", ["Enviar boleto/Pix", "Enviar PDF da fatura", "Enviar QR Pix"]],
  ["CHAMADO", ["Abrir chamado", "Informar evento massivo", "NOC - Pre-diagnostico ISP"]],
  ["xyz", []],
])("the search for %s finds the best first", (text, labels) => {
  // `toEqual` also compares the order. "Enviar PDF da fatura" is found for "boleto" without having
  // the word in its label, so more than labels is searched.
  expect(findActions(actionOptionsFor(contract), "Todas", text).map(({ label }) => label)).toEqual(labels);
});

test("a new record carries nothing that only the back end gives", () => {
  const flow: AutomationFlow = { ...newFlowDocument(), id: 7, requestHash: "x", extra: true };
  expect(newRecordOf(flow)).toMatchObject({ extra: true });
  expect(Object.keys(newRecordOf(flow))).not.toEqual(expect.arrayContaining(["id"]));
  expect(newRecordOf(flow)).not.toHaveProperty("status");
  // A connection missing from the list is shown by its number, and an empty list of ids stands for
  // all connections.
  expect(connectionNames({ name: "", whatsappId: 7 }, [])).toBe("#7");
  expect(connectionNames({ name: "", whatsappIds: [] }, [])).toBe("Todas as conexoes");
});

test("the same body keeps its key until its record exists", () => {
  const keys = createIdempotencyKeys();
  const first = keys.headersFor({ a: 1 })["Idempotency-Key"];
  // Each call passes a new object, so bodies are compared by content and a repeated attempt keeps
  // its key.
  expect(keys.headersFor({ a: 1 })["Idempotency-Key"]).toBe(first);
  expect(keys.headersFor({ a: 2 })["Idempotency-Key"]).not.toBe(first);
  const again = keys.headersFor({ a: 2 })["Idempotency-Key"];
  // From here on the same body means another record and needs a new key.
  keys.done();
  expect(keys.headersFor({ a: 2 })["Idempotency-Key"]).not.toBe(again);
});

test("only the first picture changes, and after the message it is no caption", () => {
  const second = { fileId: 2 };
  const media = chooseImage([{ fileId: 1, caption: true, repeat: "first_entry" }, second], { id: 5 });
  // The new picture takes over `caption` and `repeat` of the one it replaces, and gets the missing
  // position and switch filled in.
  expect(media).toEqual([
    { fileId: 5, position: "before", caption: true, enabled: true, repeat: "first_entry" },
    second,
  ]);
  expect(changeImage(media, { position: "after" })[0]).toMatchObject({ position: "after", caption: false });
  expect(refusedImage({ type: "image/gif", size: 1 }, 8_388_608)).toContain("GIF");
  // 8_388_608 is 8 × 1024 × 1024 bytes, which the message gives as 8 MB.
  expect(refusedImage({ type: "image/png", size: 9_000_000 }, 8_388_608)).toBe("Limite de 8 MB por imagem.");
});
