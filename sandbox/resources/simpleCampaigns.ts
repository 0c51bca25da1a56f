/*
 * Prepares what a simple campaign needs: contact lists with their counts, a list made from pasted
 * text, a test message, a contact search and an estimate of the sending time. Lists and items are
 * held in contactListsOf, settings and test messages in campaignsOf, and the routes change both in
 * place. The validity of a number is stored on its item; countsOf only reads it, so revalidation
 * has to update the items before it counts.
 */
import type { ContactList } from "../../src/administration/contacts/contactList";
import { matches, pageOf } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { campaignsOf, note } from "../world/campaigns";
import type { Company } from "../world/company";
import { contactListsOf, isOnWhatsapp, makeItem, wholeNumber } from "../world/contactLists";
import { nextId } from "../world/ids";

/**
 * The item's contactListId is converted because the comparison is strict; callers must pass listId
 * as a number already.
 */
const countsOf = (company: Company, listId: number) => {
  const items = contactListsOf(company).items.filter((item) => Number(item.contactListId) === listId);
  return { total: items.length, valid: items.filter(({ isWhatsappValid }) => isWhatsappValid).length };
};

/** A stored setting, or what holds without it. */
const setting = (company: Company, key: string, instead: number) =>
  Number(JSON.parse(campaignsOf(company).settings.get(key) ?? String(instead)));

/** What lists and messages need before they become a campaign. */
const simpleCampaigns: Resource = (app) => {
  app.get("/campaigns/simple/lists", async (request) => {
    const { company } = signedIn(request);
    return contactListsOf(company).lists.map(({ id, name }) => ({ id, name, ...countsOf(company, id) }));
  });

  app.post<{ Params: { listId: string } }>("/campaigns/simple/lists/:listId/revalidate", async (request) => {
    const { company } = signedIn(request);
    const listId = Number(request.params.listId);
    // Checks the number of every item in the list afresh and overwrites the stored result. An
    // unknown list changes nothing and gives counts of 0.
    for (const item of contactListsOf(company).items) {
      if (Number(item.contactListId) === listId) item.isWhatsappValid = isOnWhatsapp(item.number);
    }
    return countsOf(company, listId);
  });

  app.post<{ Body: { name: string; text: string } }>("/campaigns/simple/quick-list", async (request) => {
    const { company, user } = signedIn(request);
    const { name, text } = request.body;
    // Blank lines are dropped first, so they do not count as invalid in the answer.
    const lines = text.split(/\r?\n/).filter((line) => line.trim());
    // Keyed by number, so a repeated number becomes one item, with the name from its last line.
    const people = new Map<string, string>();
    for (const line of lines) {
      // The first comma or semicolon ends the number, and the parts after it form the name:
      // "number;Ana,Lima" gives "Ana Lima". Without a name the number takes its place.
      const [typed = "", ...rest] = line.split(/[,;]/);
      const number = wholeNumber(typed);
      if (number.length >= 12) people.set(number, rest.join(" ").trim() || number);
    }
    // Refused before the list is created, so no empty list is left behind.
    if (people.size === 0) refuse(400, "Nenhum número válido foi encontrado.");
    const state = contactListsOf(company);
    const list: ContactList = { id: nextId("contactList"), name: name.trim(), companyId: company.id };
    state.lists.push(list);
    for (const [number, called] of people) {
      state.items.push(makeItem(company, list, { name: called, number }));
    }
    note(company, "list_created", "Lista criada", list.name, user.name);
    const { total, valid } = countsOf(company, list.id);
    // invalid counts the lines that did not become an item, repeated numbers included: 5 lines
    // with one too short and one repeated give added 3 and invalid 2.
    return { id: list.id, added: total, valid, invalid: lines.length - total };
  });

  app.post<{ Body: { whatsappId: number; number: string; message: string } }>(
    "/campaigns/simple/test",
    async (request) => {
      const { company } = signedIn(request);
      const { whatsappId, message } = request.body;
      const number = wholeNumber(request.body.number);
      const connection = company.connections.find(({ id }) => id === Number(whatsappId));
      // An unknown connection gives undefined here and is refused just like one that is offline.
      if (connection?.status !== "CONNECTED") refuse(400, "A conexão de WhatsApp não está online.");
      if (!isOnWhatsapp(number)) refuse(400, "Este número não tem WhatsApp.");
      // The test is only recorded among the received messages; no campaign is created for it.
      campaignsOf(company).received.push({ campaign: "", number, text: message });
      return {};
    },
  );

  app.get<{ Querystring: { searchParam?: string; pageNumber?: string } }>(
    "/campaigns/simple/contacts",
    async (request) => {
      const { searchParam, pageNumber } = request.query;
      const found = signedIn(request).company.contacts.filter(({ name, number }) =>
        matches(searchParam, [name, number]),
      );
      // The page is cut first, and only its contacts are then reduced to these five fields. An
      // undefined picture becomes null and an undefined group flag false.
      const page = pageOf("contacts", found, pageNumber);
      return {
        ...page,
        contacts: page.contacts.map(({ id, name, number, profilePicUrl = null, isGroup = false }) => ({
          id,
          name,
          number,
          profilePicUrl,
          isGroup,
        })),
      };
    },
  );

  app.get<{ Querystring: { count?: string } }>("/campaigns/simple/pacing", async (request) => {
    const { company } = signedIn(request);
    // An absent or unreadable count becomes 0, which leads to an estimate of 0 seconds.
    const count = Number(request.query.count) || 0;
    // The settings are stored as JSON text, which setting parses and turns into a number, so a
    // stored 20 and a stored "20" both give 20.
    const messageInterval = setting(company, "messageInterval", 20);
    const longerIntervalAfter = setting(company, "longerIntervalAfter", 20);
    const greaterInterval = setting(company, "greaterInterval", 60);
    // Waiting happens between messages, so count - 1 gaps matter. For 41 messages with the
    // defaults, 40 gaps hold 40 / 20 = 2 long pauses, and the estimate is 40 * 20 + 2 * 60 = 920
    // seconds. A longerIntervalAfter of 0 means no long pauses and avoids a division by zero.
    const pauses = longerIntervalAfter ? Math.floor(Math.max(0, count - 1) / longerIntervalAfter) : 0;
    const estimateSeconds = Math.max(0, count - 1) * messageInterval + pauses * greaterInterval;
    return { messageInterval, longerIntervalAfter, greaterInterval, estimateSeconds };
  });

  // Gives the values as they are stored, as JSON text, so a string arrives with its quotes.
  app.get("/campaign-settings", async (request) =>
    [...campaignsOf(signedIn(request).company).settings].map(([key, value]) => ({ key, value })),
  );

  app.post<{ Body: { settings: Record<string, unknown> } }>("/campaign-settings", async (request) => {
    const { settings } = campaignsOf(signedIn(request).company);
    for (const [key, value] of Object.entries(request.body.settings)) {
      // Has to be JSON, since setting parses it again. Keys that the body does not name keep their
      // values.
      settings.set(key, JSON.stringify(value));
    }
    return {};
  });
};

export default simpleCampaigns;
