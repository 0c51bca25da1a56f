// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { latestMeta } from "../attendance/tickets/lastMessageMeta";
import type { Ticket } from "../attendance/tickets/ticket";
import { readEvent } from "../attendance/tickets/ticketEvents";
import { type ListCriteria, takesLoaded } from "../attendance/tickets/ticketMembership";
import { api } from "../core/http/api";
import { AxiosError } from "../core/http/axios";
import type { User } from "../core/session/user";
import { type BroadcastProgress, listText, pacingText, sendQuickBroadcast } from "./broadcast/quickBroadcast";
import { lastMessageWords } from "./list/lastMessagePreview";
import {
  financialFacts,
  financialText,
  isLineOnline,
  lastAccessLabel,
  parseErpDate,
} from "./pane/clientFacts";
import { contactInitials, rareDayLabel, rareListTime } from "./rareLabels";
import { sectionFromSlug } from "./sections";
import { conversationRowTags, phoneRowTags } from "./velora/conversationRowTags";
import { isConnectionOnline, timeAgoLabel } from "./velora/homeRules";

/**
 * Local time on a Wednesday evening; months count from 0, so 11 is December. The late hour lets
 * the tables tell calendar days from spans of 24 hours.
 */
const now = new Date(2026, 11, 23, 22, 0);
// The functions under test read the clock themselves, so it has to stand still at this moment for
// the expected words to hold.
beforeEach(() => void vi.useFakeTimers({ now }));
afterEach(() => vi.useRealTimers());

// Days are counted by the calendar: 23:50 the evening before is "Ontem" after barely 22 hours. A
// weekday's name reaches back six days, to the 17th; the 16th at 23:59 is less than seven full
// days ago but seven dates back, and gets its date. What can't be read as a time gives empty text.
test.each([
  ["2026-12-23T00:30", "00:30", "Hoje"],
  ["2026-12-22T23:50", "Ontem", "Ontem"],
  ["2026-12-17T01:00", "quinta-feira", "Quinta-feira"],
  ["2026-12-16T23:59", "16/12/2026", "16/12/2026"],
  // The other clock is ahead of this one.
  ["2026-12-24T08:00", "quinta-feira", "Quinta-feira"],
  ["ontem", "", ""],
  [null, "", ""],
])("%s is said as messengers do", (time, inList, above) => {
  expect([rareListTime(time), rareDayLabel(time)]).toEqual([inList, above]);
});

test("names, sections, times and connections are read as people mean them", () => {
  // The first two words count, so "maria da silva" is MD and not MS. A blank or missing name gives
  // a question mark.
  expect(["maria da silva", " ana ", "", undefined].map(contactInitials)).toEqual(["MD", "A", "?", "?"]);
  // "finalizados" leads to "chats", just as no slug does.
  expect(["transmissao", "finalizados", undefined].map(sectionFromSlug)).toEqual([
    "broadcast",
    "chats",
    "chats",
  ]);
  // The steps round to the nearest: 90 minutes are 1.5 hours and become 2, 1500 minutes are 1.04
  // days and become "1 dia", and 2160 are 1.5 days and become 2.
  const ago = (minutes: number) => timeAgoLabel(new Date(now.getTime() - minutes * 60_000).toISOString());
  expect([0, 59, 90, 1200, 1500, 2160].map(ago)).toEqual([
    "há 0 min",
    "há 59 min",
    "há 2 h",
    "há 20 h",
    "há 1 dia",
    "há 2 dias",
  ]);
  // "DISCONNECTED" holds the word "connected", which is why the rule needs its second check.
  // "OPENING" passes because it holds "open".
  const states = ["CONNECTED", "OPENING", "DISCONNECTED", "qrcode"];
  expect(states.map((status) => isConnectionOnline({ status }))).toEqual([true, true, false, false]);
});

// An author is a bold first line that ends in a colon; bold text inside a message stays as it is.
// Line breaks become spaces, and the options of a flow lose their prefix and number.
test.each([
  ["*Ana Souza:*\nBom dia!\n Tudo bem?", "Bom dia! Tudo bem?"],
  ["*importante* leia", "*importante* leia"],
  ["Como ajudo?\nflow_option:1. Boleto\nflow_option:2. Outro assunto", "Como ajudo? Boleto Outro assunto"],
  [null, ""],
])("%j is previewed in one line, without its author", (lastMessage, shown) => {
  expect(lastMessageWords({ lastMessage })).toBe(shown);
});

test("a row tells what its conversation needs first; a phone has room for less", () => {
  // It has something for four labels, one more than a row shows.
  const ticket = {
    status: "pending",
    userId: null,
    queue: { id: 1, name: "Suporte", color: "#00f" },
    tags: [
      { id: 4, name: "VIP" },
      { id: 5, name: "Novo" },
    ],
    whatsapp: { name: "Matriz" },
  } as unknown as Ticket;
  const labels = (tags: { label: string }[]) => tags.map(({ label }) => label);
  // "Matriz" is the fourth and is cut off; "Novo" isn't considered, as just the first tag is
  // taken.
  expect(labels(conversationRowTags(ticket))).toEqual(["Aguardando", "Suporte", "VIP"]);
  // The phone starts from those three labels. In the pending list "Aguardando" goes, and two are
  // left.
  expect(labels(phoneRowTags(ticket, true))).toEqual(["Suporte", "VIP"]);
  // The chatbot turns "Aguardando" into "Automação", and the call for a human goes before it, so
  // "VIP" no longer fits.
  const automated = { ...ticket, chatbot: true, operational: { needsHuman: true } };
  expect(labels(conversationRowTags(automated))).toEqual(["Precisa de humano", "Automação", "Suporte"]);
});

// There are three answers: true, false, and undefined for words that say nothing. "Inativo" holds
// "ativo" and must still be false, and the "up" in "setup" must not count.
test.each([
  ["Inativo", false],
  ["desconectado", false],
  ["Desabilitado", false],
  ["link down", false],
  ["up", true],
  ["Ativo", true],
  // Words that only hold these letters.
  ["setup em andamento", undefined],
  ["", undefined],
])("a line that is %j works: %s", (serviceStatus, online) => {
  expect(isLineOnline({ serviceStatus })).toBe(online);
});

test("what a customer owes is added up by days as the provider writes them", () => {
  // Both ways of writing a date appear, day first and year first. The second invoice is due on the
  // very day of the frozen clock: it is the next one to pay and not overdue.
  const openInvoices = [
    { dueDate: "05/12/2026", amount: 89.9, daysPastDue: 18 },
    { dueDate: "2026-12-23", amount: 50 },
    { dueDate: "03/01/2027", amount: 50 },
  ];
  const facts = financialFacts({ financial: { openInvoices } });
  expect(facts).toMatchObject({ open: 3, overdue: 1, dueText: "23/12/2026" });
  // Currency formatting puts a no-break space after "R$", so all white space is made plain before
  // comparing.
  expect(financialText(facts).text.replace(/\s/g, " ")).toBe("1 boleto em atraso · R$ 89,90");
  // Without the first invoice nothing is late, and the text turns to the next due date.
  expect(financialText(financialFacts({ financial: { openInvoices: openInvoices.slice(1) } }))).toEqual({
    late: false,
    text: "Em dia · próximo vencimento 23/12",
  });
  // Months count from 0, so 2 is March: the text is read as 5 March and not as 3 May.
  expect(parseErpDate("05/03/2026")?.getMonth()).toBe(2);
  // Today's date becomes "hoje"; another day, or text that is no date, comes back as it was.
  expect(["23/12/2026 08:15", "20/12/2026 08:15", "há pouco"].map((text) => lastAccessLabel(text))).toEqual([
    "hoje 08:15",
    "20/12/2026 08:15",
    "há pouco",
  ]);
});

test("a broadcast's list keeps one line and one semicolon a person, and its pace is told", () => {
  const person = { id: 1, number: "5511955500001", isGroup: false };
  // Semicolons, commas and line breaks in a name each become a space, since they would break the
  // line apart; hence the double spaces. An empty name keeps its semicolon.
  expect(
    listText([
      { ...person, name: " Ana; Rosa,\nSP" },
      { ...person, name: "" },
    ]),
  ).toBe("5511955500001;Ana  Rosa  SP\n5511955500001;");
  // Takes just what follows "estimado: ". Less than a second is told as 1 s., and 7200 seconds as
  // 2,0 h.
  const pace = (estimateSeconds: number) =>
    pacingText({ messageInterval: 20, longerIntervalAfter: 0, estimateSeconds }).split("estimado: ")[1];
  expect([0.2, 45, 600, 7200].map(pace)).toEqual(["1 s.", "45 s.", "10 min.", "2,0 h."]);
  expect(pacingText({ messageInterval: 20 })).toBe("");
});

test("a broadcast that is corrected after a lost answer says once that it may have gone out, and then goes", async () => {
  const starts: string[] = [];
  // Stands in for the network. The first start is noted in starts before it fails, as a request
  // does that arrived but whose answer was lost.
  api.defaults.adapter = async (config) => {
    const { url = "", method } = config;
    if (url.endsWith("/send-now") && starts.push(url) === 1) throw new AxiosError("Network Error");
    // A colleague has deleted them.
    if (method === "get") {
      const gone = {
        data: { error: "ERR_NO_CAMPAIGN_FOUND" },
        status: 404,
        statusText: "",
        headers: {},
        config,
      };
      // This error carries a response, the 404, while the lost answer above has none.
      throw new AxiosError("Request failed", "", config, null, gone);
    }
    // New campaigns are numbered by the starts so far: 70 before the first, then 71 and 72.
    const id = url === "/campaigns" ? 70 + starts.length : 1;
    return { data: { id, valid: 2 }, status: 200, statusText: "", headers: {}, config };
  };
  // Handed from one send to the next; without it each call would begin anew and know nothing of
  // the start that failed.
  let progress: BroadcastProgress | null = null;
  const send = (message: string) =>
    sendQuickBroadcast({ name: "Obras", contacts: [], whatsappId: 1, message }, progress, (next) => {
      progress = next;
    });
  await expect(send("Ola")).rejects.toThrow("Network Error");
  // The corrected text is held back once with a warning and starts nothing; sending again goes out
  // as campaign 71.
  await expect(send("Olá")).rejects.toThrow(/pode já ter saído/);
  expect(await send("Olá!")).toBe(2);
  // The same text once more finds its campaign deleted and says so; the try after that makes
  // campaign 72.
  await expect(send("Olá!")).rejects.toThrow(/excluiu esta transmissão/);
  expect(await send("Olá!")).toBe(2);
  expect(starts).toEqual([70, 71, 72].map((id) => `/campaigns/${id}/send-now`));
});

test("ticks of older messages leave the last one as it is", () => {
  const meta = (messageId: number, ack: number, isLast = false) => ({
    messageId,
    ack,
    isLast,
    fromMe: true,
    mediaType: null,
    isDeleted: false,
  });
  const held = meta(8, 1);
  // toBe asks for the very same object, so a tick for message 7 doesn't even make a copy of what
  // is held for 8.
  expect(latestMeta(held, meta(7, 4))).toBe(held);
  expect(latestMeta(held, meta(8, 4))?.ack).toBe(4);
  // With nothing held, a message is taken just if it is marked as the last.
  expect(latestMeta(undefined, meta(7, 4))).toBeUndefined();
  expect(latestMeta(undefined, meta(7, 4, true))?.ack).toBe(4);
});

test("a messenger's list changes single rows, and keeps what was read until something happens in it", () => {
  const user = { id: 3, companyId: 1, profile: "admin" } as User;
  const list: ListCriteria = { status: "active", isGroup: false, queueIds: [], filtered: false, user };
  const ticket = {
    id: 9,
    companyId: 1,
    status: "open",
    contactId: 5,
    userId: 3,
    unreadMessages: 0,
  } as Ticket;
  // Gives the kinds of action an event leads to; the event may replace the "update" action, and
  // more changes the list's criteria.
  const kinds = (event: object, more: Partial<ListCriteria> = {}) =>
    readEvent("ticket", { action: "update", ...event }, { ...list, ...more }).actions.map(({ type }) => type);
  expect(kinds({ ticket })).toEqual(["UPDATE_TICKET"]);
  expect(kinds({ ticket: { ...ticket, status: "closed" } })).toEqual(["DELETE_TICKET"]);
  expect(kinds({ ticket }, { contactIds: new Set([6]) })).toEqual(["DELETE_TICKET"]);
  // An update with nothing unread takes the row out of the unread list, but the mere reading below
  // resets its count and leaves it there.
  expect(kinds({ ticket }, { onlyUnread: true })).toEqual(["DELETE_TICKET"]);
  expect(kinds({ action: "updateUnread", ticketId: 9 }, { onlyUnread: true })).toEqual(["RESET_UNREAD"]);

  // The back end counts finished groups among all groups.
  const groups = { ...list, messenger: true, status: "all", isGroup: true };
  const finished = { ...ticket, isGroup: true, status: "closed" } as Ticket;
  // Status "all" doesn't let a closed group in here, neither through an event nor when it is
  // loaded.
  expect(kinds({ ticket: finished }, groups)).toEqual(["DELETE_TICKET"]);
  expect(takesLoaded(finished, groups)).toBe(false);
  expect(takesLoaded({ ...finished, status: "open" }, groups)).toBe(true);
});
