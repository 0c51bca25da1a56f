/*
 * Checks the way of a user record through the form: userValues turns it into form values, the
 * schema judges them, and userBody lays them over the record for saving. The cases cover fields
 * the form lacks, ids that arrive as texts, and the first message for each bad input.
 */
import { expect, it } from "vitest";
import type { User } from "../../core/session/user";
import { userBody, userModalDefaults, userModalSchema, userValues } from "./userForm";

it("sends back unchanged what the form doesn't show", () => {
  // A null super flag becomes "0" in the form and the number 0 in the body, and the queue objects
  // shrink to their ids, here [7].
  const stored = {
    id: 4,
    name: "Júlia Matos",
    email: "julia@conectafibra.example",
    profile: "company_manager",
    super: null as unknown as boolean,
    allTicket: "enabled",
    whatsappId: 2,
    queues: [{ id: 7, name: "Suporte" }],
    language: "pt",
  } as User;
  const values = { ...userValues(stored), name: "Júlia M." };
  expect(userBody(stored, values)).toMatchObject({
    id: 4,
    name: "Júlia M.",
    profile: "company_manager",
    super: 0,
    allTicket: "enabled",
    whatsappId: 2,
    queueIds: [7],
    language: "pt",
    password: "",
  });
});

it("takes a record whose ids come as texts", () => {
  // The schema takes numbers for ids, so "2" and "7" have to be converted before parsing.
  const stored = {
    name: "Júlia Matos",
    email: "julia@conectafibra.example",
    whatsappId: "2",
    queues: [{ id: "7" }],
  };
  const values = userModalSchema.parse(userValues(stored as unknown as User));
  expect(values).toMatchObject({ whatsappId: 2, queueIds: [7] });
});

it.each([
  [{ name: "" }, "Required"],
  [{ name: "   " }, "Required"],
  [{ name: "J" }, "Too Short!"],
  [{ publicName: "x".repeat(81) }, "Too Long!"],
  [{ password: "1234" }, "Too Short!"],
  [{ email: "julia" }, "Invalid email"],
  [{ email: "" }, "Required"],
  [{}, undefined],
])("judges %o", (change, message) => {
  // Each row spoils at most one field of an otherwise valid form, so the first issue belongs to
  // that field. The empty change must pass, which leaves no error and thus undefined.
  const good = { ...userModalDefaults, name: "Júlia Matos", email: "julia@conectafibra.example" };
  expect(userModalSchema.safeParse({ ...good, ...change }).error?.issues[0]?.message).toBe(message);
});
