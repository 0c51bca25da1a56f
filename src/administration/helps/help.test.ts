/*
 * Checks the rules that read a help content: finding a video's id in a text, telling the type,
 * filtering, and filling the form's values. The tables of cases run as one test per row.
 */
import { expect, test } from "vitest";
import { type Help, type HelpFilters, helpTypeOf, matchesHelp, youtubeVideoId } from "./help";
import { helpValues } from "./helpValues";

// The second address is trimmed first, and its id ends at the "&", which the pattern does not
// accept. The address on another host is neither a bare id, because of its colon and slashes, nor
// one of the known places.
test.each([
  ["dQw4w9WgXcQ", "dQw4w9WgXcQ"],
  [" https://www.youtube.com/watch?v=dQw4w9WgXcQ&t=10 ", "dQw4w9WgXcQ"],
  ["https://youtu.be/dQw4w9WgXcQ?si=1", "dQw4w9WgXcQ"],
  ["https://www.youtube.com/embed/dQw4w9WgXcQ", "dQw4w9WgXcQ"],
  ["https://youtube.com/shorts/dQw4w9WgXcQ", "dQw4w9WgXcQ"],
  ["https://videos.example/aula-1", ""],
  ["", ""],
])("the video of %j is %j", (text, id) => {
  expect(youtubeVideoId(text)).toBe(id);
});

test.each<[Partial<Help>, string]>([
  [{ video: "dQw4w9WgXcQ" }, "video"],
  [{ link: "https://a.example" }, "link"],
  [{ type: "article", link: "https://a.example" }, "article"],
  [{}, "article"],
])("%j is of the type %s", (help, type) => {
  expect(helpTypeOf(help)).toBe(type);
});

test.each<[Partial<HelpFilters>, boolean]>([
  [{}, true],
  [{ search: " FATURA " }, true],
  [{ search: "fatura", category: "Rede" }, false],
  [{ category: "Geral", type: "video" }, true],
  [{ type: "article" }, false],
  [{ search: "COBRANCA" }, true],
  [{ search: "roteador" }, false],
])("the filters %j let a video on invoices through: %s", (filters, passes) => {
  // It has neither category nor type on purpose: the filters must see it as "Geral" and as a
  // video.
  const help: Help = {
    id: 1,
    title: "Segunda via",
    description: "Cobrança",
    tags: "fatura,boleto",
    video: "dQw4w9WgXcQ",
  };
  expect(matchesHelp(help, { search: "", category: "", type: "", ...filters })).toBe(passes);
});

test("whoever edits a content without a type leaves it what it counts as", () => {
  expect(helpValues({ id: 1, title: "Segunda via", type: null, video: "dQw4w9WgXcQ" }).type).toBe("video");
});
