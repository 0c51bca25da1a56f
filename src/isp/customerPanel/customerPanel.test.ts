/*
 * Checks the panel's logic without drawing anything: which values say something, what makes a
 * customer linked or confirmed, and how the loader shares readings and keeps good data. The facts
 * are tested with small contexts. The loader runs against a fake system that holds each reading
 * open until the test answers or fails it, so the test decides the order of events.
 */
import { expect, test, vi } from "vitest";
import { createContextLoader, erpFailure, type LoaderState } from "./contextLoader";
import { customerFacts, isPresentValue, statusChipColor } from "./customerFacts";
import type { CustomerReading, IspTicketContext } from "./ispContext";

// Text is trimmed and lower-cased before it is compared, so " - " is nothing, while the number 0
// remains a value.
test.each([
  ["Não informado", false],
  [" - ", false],
  [0, true],
  ["529.982.247-25", true],
])("%j says something: %s", (value, says) => {
  expect(isPresentValue(value)).toBe(says);
});

// A document confirms with 11 or 14 digits. The masked one keeps only 6, so it links without
// confirming; a contract's id does the opposite.
test.each<[IspTicketContext, linked: boolean, confirmed: boolean]>([
  [{}, false, false],
  [{ identification: { status: "identified" } }, true, false],
  [{ customer: { document: "529.982.247-25" } }, true, true],
  [{ customer: { document: "***.982.247-**" } }, true, false],
  [{ customer: { document: "Não informado" } }, false, false],
  [{ contract: { id: 7 } }, false, true],
  [{ manualIdentification: { externalContractId: "9" } }, false, true],
])("%j is a linked customer: %s, a confirmed one: %s", (context, linked, confirmed) => {
  expect(customerFacts({ id: 1 }, context)).toMatchObject({ linked, confirmed });
});

test("another contact's data stay out, and words for nothing name no contract", () => {
  const own = { id: 1, name: "Marina" };
  expect(customerFacts(own, { contact: { id: 2, name: "Outra" } }).shownName).toBe("Marina");
  // The plan "-" is chosen before the name because it isn't empty, and is then dropped as a word
  // for nothing, so "Fibra" isn't used.
  expect(customerFacts(own, { contract: { id: "-", plan: "-", name: "Fibra" } }).contract).toBe("");
  expect(customerFacts(own, { contract: { id: 12, plan: "Fibra 500" } }).contract).toBe("12 - Fibra 500");
});

test("only an address that can be opened leads to the provider's system", () => {
  // Neither value passes as a link, so the search goes on to the contract's address, which comes
  // after the customer's.
  const customer = { hubsoftUrl: "javascript:alert(1)", url: "4101" };
  expect(customerFacts({}, { customer }).erpLink).toBe("");
  const contract = { externalUrl: "https://erp.example/contratos/7" };
  expect(customerFacts({}, { customer, contract }).erpLink).toBe(contract.externalUrl);
});

// Alerting words are tested first, which is why "Ativo com bloqueio" is danger although it holds
// "ativo".
test.each([
  ["Ativo", "primary"],
  ["Inativo", "neutral"],
  ["Vencida", "danger"],
  ["Ativo com bloqueio", "danger"],
])("the status %s is %s", (status, tone) => {
  expect(statusChipColor(status)).toBe(tone);
});

/** A provider's system whose answers the test gives. */
function slowSystem() {
  const asked: { answer: (context: IspTicketContext) => void; fail: () => void }[] = [];
  let state: LoaderState | undefined;
  const onGood = vi.fn();
  // A promise runs its executor at once, so a reading is in asked as soon as the loader begins it.
  const read = () =>
    new Promise<CustomerReading>((resolve, reject) => {
      asked.push({
        answer: (context) => resolve({ context, monitor: null }),
        fail: () => reject(new Error()),
      });
    });
  const loader = createContextLoader({
    read,
    onGood,
    onChange: (next) => {
      state = next;
    },
  });
  return { asked, loader, onGood, shown: () => state };
}
/**
 * Waits one timer turn, by which time the promise callbacks already due have run.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test("what asks while a reading runs shares one more, and sees what began after it asked", async () => {
  const { asked, loader, shown } = slowSystem();
  const first = loader.load();
  // All three ask while the first reading is open and share the one queued after it: four loads,
  // two readings.
  const others = [loader.load({ background: true }), loader.load(), loader.load({ background: true })];
  expect(asked).toHaveLength(1);
  asked[0]!.answer({ erpProvider: "velho" });
  await first;
  await settled();
  expect(asked).toHaveLength(2);
  asked[1]!.answer({ erpProvider: "novo" });
  await Promise.all(others);
  expect(shown()).toMatchObject({ reading: { context: { erpProvider: "novo" } }, loading: false });
});

test("good data outlive failures, and nothing arrives after the end", async () => {
  const { asked, loader, onGood, shown } = slowSystem();
  const read = async (work: (one: (typeof asked)[number]) => void) => {
    const done = loader.load();
    // Each load is awaited before the next, so the last entry is the reading just begun.
    work(asked.at(-1)!);
    await done;
  };
  await read((one) => one.answer({ erpProvider: "SGP" }));
  // This failure arrives as an answer, not as a rejection: the former context stays, and onGood
  // isn't called.
  await read((one) => one.answer({ identification: { error: "fora do ar" } }));
  expect(shown()).toMatchObject({ reading: { context: { erpProvider: "SGP" } } });
  expect(shown()?.warning).toContain("desatualizados");
  await read((one) => one.fail());
  expect(shown()).toMatchObject({ reading: { context: { erpProvider: "SGP" } }, warning: erpFailure });
  expect(onGood).toHaveBeenCalledTimes(1);

  const late = loader.load();
  loader.end();
  // The late answer still lets the load finish, but the loader no longer reports it.
  asked.at(-1)!.answer({ erpProvider: "tarde" });
  await late;
  expect(shown()).toMatchObject({ reading: { context: { erpProvider: "SGP" } } });
});
