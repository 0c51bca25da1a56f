/*
 * Checks the rules of the deal form and its neighbours without rendering anything: how lively a
 * deal is, how stored values are brought into form types, how a contact and an ERP customer are
 * joined or parted, which source is best and when a task is late. The picking test is a chain, in
 * which each step takes the values and picks that the step before it returned, so its order
 * matters.
 */
import { expect, test } from "vitest";
import { dueDay, isOverdue } from "../tasks/task";
import { bestSource } from "./CrmConversionReport";
import { type CrmDeal, dealValues, leadTemperature } from "./crmDeal";
import { type Picked, pickContact, pickErpCustomer } from "./customerPick";

/**
 * Fixed and handed to leadTemperature, so that the results don't depend on the clock. In UTC this
 * is already 01:10 on the 24th.
 */
const now = Date.parse("2026-12-23T22:10:00-03:00");
const at = (days: number) => new Date(now + days * 86_400_000).toISOString();

// A next action that has passed outweighs a fresh stage and a value, hence "Frio" in the fourth
// row. The fifth and sixth fall back to updatedAt and createdAt: 11 days is more than 10, and 5
// lies between the limits of 3 and 10. A deal that isn't open has no temperature, so its label is
// undefined.
test.each<[Partial<CrmDeal>, string | undefined]>([
  [{ stageChangedAt: at(-2), value: 0 }, "Morno"],
  [{ stageChangedAt: at(-2), value: 100 }, "Quente"],
  [{ stageChangedAt: at(-2), nextActionAt: at(1) }, "Quente"],
  [{ stageChangedAt: at(-1), value: 100, nextActionAt: at(-1) }, "Frio"],
  [{ updatedAt: at(-11), value: 100 }, "Frio"],
  [{ createdAt: at(-5), value: 100 }, "Morno"],
  [{ stageChangedAt: at(-1), value: 100, status: "won" }, undefined],
])("a deal with %j is %s", (deal, label) => {
  expect(leadTemperature({ id: 1, status: "open", ...deal }, now)?.label).toBe(label);
});

const blank = dealValues({}, undefined);
const contact = { id: 3, name: "Ana Reis", number: "5511987654321", email: "ana@exemplo.com" };
const customer = { id: 40, name: "Ana R. Reis", phone: "5511987654321", provider: "hubsoft" };
const contract = { id: 88, plan: "Fibra 500" };

test("a deal whose numbers came as texts, or the other way round, can be saved again", () => {
  // The ids are texts here and the ERP and telephone numbers are numbers, the reverse of what
  // CrmDeal declares, hence the cast.
  const stored = {
    id: 1,
    contactId: "3",
    ownerId: "7",
    stageId: "9",
    erpContractId: 88,
    phone: 5511987654321,
  };
  expect(dealValues(stored as unknown as CrmDeal, undefined)).toMatchObject({
    contactId: 3,
    ownerId: 7,
    stageId: 9,
    erpContractId: "88",
    phone: "5511987654321",
  });
});

test("a contact and the same person in the ERP stay together, somebody else's contact doesn't", () => {
  const first = pickContact(blank, {}, contact);
  const both = pickErpCustomer(first.values, first.picked, { customer, contract });
  expect(both.values).toMatchObject({
    contactId: 3,
    email: "ana@exemplo.com",
    erpContractId: "88",
    product: "Fibra 500",
  });

  // Her number differs from the ERP customer's, so the contract goes, and so does "Fibra 500",
  // which came from that contract and wasn't typed.
  const stranger = { ...contact, id: 4, name: "Rui", number: "5511911112222", email: "" };
  const other = pickContact(both.values, both.picked, stranger);
  expect(other.values).toMatchObject({ contactId: 4, contactName: "Rui", erpContractId: "", product: "" });
  expect(other.picked).toEqual({ contact: stranger });

  // Without a former ERP pick no plan can be recognised in the product, so "Ponto extra" counts as
  // typed and stays.
  const erpOnly: Picked = { contact: stranger };
  const back = pickErpCustomer({ ...other.values, product: "Ponto extra" }, erpOnly, { customer });
  expect(back.values).toMatchObject({ contactId: null, contactName: "Ana R. Reis", product: "Ponto extra" });

  // Nobody gets the telephone of whoever was chosen by mistake.
  const silent = { id: 41, name: "Davi" };
  // The telephone in the form is still that of customer 40, and no contact is left to supply
  // another, so it becomes empty.
  expect(pickErpCustomer(back.values, back.picked, { customer: silent }).values).toMatchObject({
    contactName: "Davi",
    phone: "",
  });
});

test("the first of the best sources is named, and one without an end never", () => {
  const row = (source: string, conversion: number | null) => ({
    source,
    conversion,
    total: 1,
    won: 1,
    wonValue: 1,
  });
  // b and c tie at 60, and the earlier one wins.
  expect(bestSource([row("a", 40), row("b", 60), row("c", 60), row("d", null)])?.source).toBe("b");
  expect(bestSource([row("a", null)])).toBeUndefined();
});

// The day of the due date is compared with 2026-12-23: a task due that same day isn't late yet,
// and neither is one that is done or archived, however old.
test.each([
  ["2026-12-22", "in_progress", true],
  ["2026-12-22T00:00:00.000Z", "pending", true],
  ["2026-12-23T00:00:00.000Z", "pending", false],
  ["2026-12-22", "done", false],
  ["2026-12-22", "archived", false],
  [null, "pending", false],
])("a task due %s that is %s is late: %s", (dueDate, status, late) => {
  expect(isOverdue({ id: 1, dueDate, status }, "2026-12-23")).toBe(late);
  expect(dueDay({ dueDate })).toBe(dueDate?.slice(0, 10) ?? "");
});
