/*
 * Checks how GIF searches are addressed and read, when they are skipped for want of a key, and how
 * a sticker's stored path becomes an address. The settings request and `fetch` are replaced by
 * spies, so no test here reaches the network.
 */
import { expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { searchGifs } from "./gifService";
import { savedStickerUrl } from "./savedStickerUrl";

const signal = new AbortController().signal;
/**
 * Stands in for the settings request, so `searchGifs` takes `value` as the company's key.
 */
const keyIs = (value: string | undefined) => vi.spyOn(api, "get").mockResolvedValue({ data: { value } });

test.each([
  ["", "/trending?api_key=abc&limit=25"],
  ["trending", "/trending?api_key=abc&limit=25"],
  ["até já & volte", "/search?api_key=abc&q=at%C3%A9+j%C3%A1+%26+volte&limit=25"],
])("a search for %j asks for %s, without the session", async (term, path) => {
  keyIs("abc");
  const images = {
    fixed_height: { url: "javascript:alert(1)" },
    original: { url: "https://g.example/1.gif" },
  };
  const ask = vi
    .spyOn(globalThis, "fetch")
    .mockResolvedValue(Response.json({ data: [{ id: "1", title: "", images }, { id: "2" }] }));
  const url = "https://g.example/1.gif";
  // One result from two records: the second has no images and is dropped. The first has a script
  // address as its small picture, which is refused, so the original's address serves for both.
  expect(await searchGifs(term, signal)).toEqual([{ id: "1", title: "GIF", url, originalUrl: url }]);
  // `?` and `+` are escaped because the path becomes a pattern. It is anchored at the end only,
  // which leaves the service's host open.
  expect(ask).toHaveBeenCalledWith(expect.stringMatching(new RegExp(`${path.replace(/[?+]/g, "\\$&")}$`)), {
    credentials: "omit",
    signal,
  });
});

// With undefined or "" the search falls back on the installation's key, so these two cases hold
// only where none is configured.
test.each([undefined, "", "YOUR_GIPHY_API_KEY"])("the key %j searches nothing", async (key) => {
  keyIs(key);
  const ask = vi.spyOn(globalThis, "fetch");
  expect(await searchGifs("amor", signal)).toBeNull();
  expect(ask).not.toHaveBeenCalled();
});

// Whatever folder a record names, the sticker is looked for in the company's saved folder. The
// host is cut off, as it depends on the environment.
test.each([
  ["stickers/salvos/oi gente.webp", 7, "/public/company7/stickers/salvos/oi%20gente.webp"],
  ["joia.webp", 7, "/public/company7/stickers/salvos/joia.webp"],
  ["stickers/joia.webp", 7, "/public/company7/stickers/salvos/joia.webp"],
  ["joia.webp", undefined, ""],
  ["", 7, ""],
])("the sticker %j of company %s lies at %j", (path, companyId, address) => {
  expect(savedStickerUrl({ path }, companyId).replace(/^https?:\/\/[^/]+/, "")).toBe(address);
});
