/*
 * Checks the rules between a stored schedule and its form. Most cases send a record through
 * `scheduleValues` and back through `scheduleData`, to see what an edit keeps and what it
 * normalises. The rest cover the text's length, hours that are over, and titles.
 */
import { expect, test } from "vitest";
import type { Schedule } from "./schedule";
import {
  isOver,
  scheduleData,
  scheduleTitle,
  scheduleValidationSchema,
  scheduleValues,
} from "./scheduleForm";

/**
 * The null fields matter: the form shows them as "", and saving must give null back, not "".
 */
const record: Schedule = {
  id: 8,
  body: "Sua visita é amanhã",
  contactId: 4,
  contact: { id: 4, name: "Lia Matos" },
  sendAt: "2026-05-04T09:30",
  sentAt: null,
  status: "PENDENTE",
  geral: null,
  userId: null,
  queueId: 3,
  whatsappId: 2,
  repeatEvery: null,
  selectDaysRecorrenci: "Monday, Tuesday",
  mediaPath: "/public/company1/mapa.png",
  mediaName: "mapa.png",
};

test("a schedule that is saved unchanged stays as it was", () => {
  expect(scheduleData(record, scheduleValues(1, record), 1)).toEqual(record);
});

// Each row lays stored fields over the record and names what must be sent after an untouched edit.
// The number 9999999 becomes the text the choices use, and the text "7" becomes the number 7.
test.each<[string, Partial<Schedule>, Partial<Schedule>]>([
  ["every day, held as a number", { repeatEvery: 9999999 }, { repeatEvery: "9999999" }],
  ["days, held as a text", { repeatEvery: "7" as never }, { repeatEvery: 7 }],
  ["for whoever plans it, though no conversation opens", { atribuirUser: true, geral: false }, { userId: 1 }],
  ["no weekdays", { selectDaysRecorrenci: null }, { selectDaysRecorrenci: "" }],
])("%s", (_case, stored, sent) => {
  const schedule = { ...record, ...stored };
  expect(scheduleData(schedule, scheduleValues(1, schedule), 1)).toMatchObject(sent);
});

// User 1 edits a schedule of user 7, so the question starts unanswered. Left at "", it keeps user
// 7; true gives it to user 1, and false to nobody.
test.each([
  ["" as const, { atribuirUser: true, userId: 7 }],
  [true, { atribuirUser: true, userId: 1 }],
  [false, { atribuirUser: false, userId: null }],
])("a colleague's schedule, corrected with the answer %j, is given to %j", (atribuirUser, sent) => {
  const schedule = { ...record, atribuirUser: true, userId: 7 };
  const values = scheduleValues(1, schedule);
  expect(values.atribuirUser).toBe("");
  expect(scheduleData(schedule, { ...values, atribuirUser }, 1)).toMatchObject(sent);
});

// "Oi! " has four characters, its blank included, and the least is five. An empty text breaks both
// length rules, and the first message is the one that counts.
test.each([
  ["", "Obrigatório"],
  ["Oi! ", "Mensagem muito curta"],
  ["Olá, Lia", undefined],
])("the text %j gets the answer %s", (body, message) => {
  const checked = scheduleValidationSchema.safeParse({ ...scheduleValues(1, record), body });
  expect(checked.error?.issues[0]?.message).toBe(message);
});

test("an hour that is over can't be chosen for one message; it may stay, and begin a repetition", () => {
  const over = { ...record, sendAt: "2020-05-04T09:30" };
  const values = scheduleValues(1, over);
  // The past hour is refused for a new schedule and for one stored with another time, but accepted
  // where it equals the stored time.
  expect([isOver(values), isOver(values, record), isOver(values, over)]).toEqual([true, true, false]);
  expect(isOver({ ...values, repeatEvery: 7 })).toBe(false);
  expect(isOver({ ...values, sendAt: "2099-05-04T09:30" })).toBe(false);
});

// A missing status leaves a blank after "Mensagem", which is trimmed.
test.each([
  [undefined, "Mensagem"],
  ["PENDENTE", "Mensagem Pendente"],
  ["ERRO", "Erro de Envio"],
])("status %s is titled %s", (status, title) => expect(scheduleTitle(status)).toBe(title));
