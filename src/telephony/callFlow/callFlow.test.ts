/*
 * Checks the pure helpers behind the call flow forms: choosing a free key, turning destinations
 * into text and back, filling a form from a stored record, and wording the publication notice.
 * Each test feeds literal data and compares the result, without rendering or network.
 */
import { expect, test } from "vitest";
import { destinationOf, destinationText, freeKey, publicationText, toCallFlowForm } from "./callFlow";

/**
 * Only the digit matters to freeKey; the destination is there to make a complete option.
 */
const option = (digit: string) => ({ digit, destination: { type: "hangup" } });

test("a new option takes the first key that is free", () => {
  expect(freeKey([])).toBe("1");
  expect(freeKey(["1", "3"].map(option))).toBe("2");
  // Keys are tried in the order of a phone keypad, so 0 comes after 9, not before 1.
  expect(freeKey([..."123456789"].map(option))).toBe("0");
  // With all twelve keys taken the answer is an empty string, not undefined.
  expect(freeKey([..."1234567890*#"].map(option))).toBe("");
});

test("a destination is told from its id at the first colon", () => {
  // Only the first colon splits, and the id comes back as text.
  expect(destinationOf("queue:7:b")).toEqual({ type: "queue", id: "7:b" });
  // The colon stays even without an id, so destinationOf can still split the text.
  expect(destinationText({ type: "hangup" })).toBe("hangup:");
  expect(destinationText({ type: "ivr", id: 4 })).toBe("ivr:4");
});

test("a stored record fills the form, and what it leaves open is the default", () => {
  // Mixes null, missing and set values: null and missing ones must both give way to the default.
  const form = toCallFlowForm({
    id: 3,
    name: "Menu",
    timeoutSeconds: null,
    destinationType: "queue",
    destinationId: 9,
    startDate: "2026-12-25T00:00:00.000Z",
    settings: { repeatMenu: null, welcomeAudioId: 2 },
    nodes: [{ digit: "1", actionType: "extension", actionPayload: { id: "1001" } }],
  });
  // Fields not named here are ignored by toMatchObject. The stored destinationType must survive
  // beside the destination built from it, and the date is the first ten characters of startDate,
  // with no shift of time zone.
  expect(form).toMatchObject({
    timeoutSeconds: 8,
    maxRetries: 3,
    destination: { type: "queue", id: 9 },
    timeoutDestination: { type: "hangup" },
    date: "2026-12-25",
    destinationType: "queue",
    settings: { repeatMenu: true, welcomeAudioId: 2 },
    nodes: [{ digit: "1", destination: { type: "extension", id: "1001" } }],
  });
  expect(toCallFlowForm().id).toBeUndefined();
});

test("the notice tells what the engine has, and only a real failure as one", () => {
  const applied = { id: 1, version: 4, status: "applied" };
  const failed = { id: 2, version: 5, status: "error", result: { error: "Sem áudio" } };
  // The list runs from newest to oldest: the failure is read from the first entry, the applied
  // version from the first one with that status.
  expect(publicationText([failed, applied])).toEqual({
    failed: true,
    text: "Falha na versão 5: Sem áudio. Versão 4 aplicada no motor. Alterações salvas permanecem em rascunho até a publicação.",
  });
  expect(publicationText([{ id: 3, version: 6, status: "pending" }])).toMatchObject({ failed: false });
  expect(publicationText([]).text).toContain("Nenhuma versão deste módulo publicada.");
});
