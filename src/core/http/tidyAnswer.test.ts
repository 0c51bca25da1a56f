// @vitest-environment jsdom

import { expect, test } from "vitest";
import { mediaUrl } from "./addresses";
import { api, shownBody } from "./api";
import { tidyAnswer } from "./tidyAnswer";

test("what is read holds no empty entries, at any depth; figures keep their gaps", async () => {
  // `files` holds nothing but null and ends up empty, while `series` has figures in it, so the
  // place of its null counts.
  const sent = [
    { id: 1, users: [null, { userId: 7 }], files: [null] },
    null,
    { id: 2, series: [3, null, 5] },
  ];
  const adapter = async (config: object) =>
    ({ data: JSON.stringify(sent), status: 200, statusText: "", headers: {}, config }) as never;
  const { data } = await api.get("/chats", { adapter });
  expect(data).toEqual([
    { id: 1, users: [{ userId: 7 }], files: [] },
    { id: 2, series: [3, null, 5] },
  ]);
});

test("a letter with thousands of accents keeps some, in every text that is read", () => {
  const accents = (count: number) => `Jose${"\u0301".repeat(count)}`;
  // The accented letters in `body` are single Latin signs without separate accents, so neither
  // pattern touches them, although the text is longer than 1000.
  const answer = { name: accents(60_000), tags: [accents(60_000)], body: "é".repeat(2000) };
  expect(tidyAnswer(answer)).toEqual({ name: accents(30), tags: [accents(30)], body: "é".repeat(2000) });
});

test.each(["ل", "ل\u200d", "ក"])("an endless word of %j can be broken, once in every 500 signs", (letter) => {
  const text = `${letter.repeat(1200 / letter.length)} ${"A".repeat(1200)} ${"é".repeat(1200)}`;
  const tidied = tidyAnswer([text])[0]!;
  // The first 1200 signs are cut after 500 and 1000. The last part is the 200 left over, two
  // blanks and both Latin words: 200 + 1 + 1200 + 1 + 1200 = 2602.
  expect(tidied.split("\u200b\u200c").map((part) => part.length)).toEqual([500, 500, 2602]);
  // A break that already stands after 500 signs stops the pattern from matching there again, so
  // saving and reading don't pile breaks up.
  expect(tidyAnswer([tidied])).toEqual([tidied]);
});

test("what is only shown has no empty fields either, so that a screen's own words stand there", async () => {
  // Only null counts as empty: the 0 stays, and so does the null in a list.
  const sent = { logs: null, providers: [{ settings: { prompt: null, maxTokens: 0 } }], series: [3, null] };
  const answer = { data: structuredClone(sent) } as Parameters<typeof shownBody<typeof sent>>[0];
  expect(shownBody(answer)).toEqual({ providers: [{ settings: { maxTokens: 0 } }], series: [3, null] });
});

test.each([[7], [{}], [null], [["a"]], [true]])("%j is no file's address", (path) => {
  expect(mediaUrl(path as never)).toBe("");
});
