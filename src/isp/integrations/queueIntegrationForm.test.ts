/*
 * Checks the schema of the integration form and what a save hands to the service. The service is
 * replaced by a mock, so the tests look at the record that would be sent and no request is made.
 * Cases start from the values of a new or a stored record and change a few fields.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { QueueIntegration } from "./queueIntegration";
import {
  type QueueIntegrationValues,
  queueIntegrationSchema,
  queueIntegrationValues,
  saveQueueIntegration,
} from "./queueIntegrationForm";

/**
 * Hoisted because vi.mock is moved above the imports, and its factory needs this function to exist
 * by then.
 */
const send = vi.hoisted(() => vi.fn());
vi.mock("./queueIntegrationService", () => ({ sendQueueIntegration: send }));
// The mock is shared by all tests, so calls of one would otherwise show up in the next.
beforeEach(() => send.mockReset());

/**
 * Starts from an empty new record, so a case names just the fields that matter to it.
 */
const typed = (fields: Partial<QueueIntegrationValues>) => ({ ...queueIntegrationValues(), ...fields });

test.each<[string, Partial<QueueIntegrationValues>, string[]]>([
  ["an agent without a language", { type: "dialogflow", name: "Bot" }, ["language"]],
  ["a workflow without an address", { type: "n8n", name: "Fluxo" }, ["urlN8N"]],
  ["a bot without anything", { type: "typebot" }, ["name", "urlN8N", "typebotSlug"]],
  ["a webhook with a blank address", { type: "webhook", name: "Aviso", urlN8N: " " }, ["urlN8N"]],
  ["a complete bot", { type: "typebot", name: "Bot", urlN8N: "https://a.example", typebotSlug: "a" }, []],
])("%s", (_case, fields, wrong) => {
  const { error } = queueIntegrationSchema.safeParse(typed(fields));
  // One field can have several issues, so the names are made unique. The order counts as well: the
  // issue of the name comes before those added for the needed fields.
  expect([...new Set(error?.issues.map(({ path }) => path[0]))]).toEqual(wrong);
});

test("a save carries what the form doesn't know, and the stored credentials unless others were typed", () => {
  // The cast lets in companyId, which the type lacks, to show that unknown fields survive a save.
  const stored = {
    id: 3,
    type: "dialogflow",
    name: "Bot",
    projectName: "projeto",
    jsonContent: "{stored}",
    typebotExpires: null,
    companyId: 9,
  } as QueueIntegration;
  // The form turns the null of typebotExpires into an empty text. The save leaves that out, so the
  // null of the stored record is what gets sent.
  const values = queueIntegrationValues(stored);
  saveQueueIntegration(values, stored);
  expect(send).toHaveBeenLastCalledWith(
    expect.objectContaining({ ...stored, projectName: "projeto", jsonContent: "{stored}" }),
  );
  saveQueueIntegration({ ...values, jsonContent: "{new}" }, stored);
  expect(send).toHaveBeenLastCalledWith(expect.objectContaining({ jsonContent: "{new}" }));
});

test("what is no agent goes by its name, and leaves numbers away that nobody gave", () => {
  saveQueueIntegration(
    typed({ type: "n8n", name: "Fluxo", projectName: "other", urlN8N: "https://a.example" }),
  );
  const [sent] = send.mock.lastCall ?? [];
  // The delay is sent because a new record starts with "1000", and the name replaces the typed
  // project.
  expect(sent).toMatchObject({ projectName: "Fluxo", typebotDelayMessage: "1000" });
  expect(sent).not.toHaveProperty("typebotExpires");
});
