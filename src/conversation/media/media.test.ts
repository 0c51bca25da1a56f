/*
 * Checks the plain functions behind sounds, stickers and page addresses, without drawing a
 * component. The sticker tests replace fetch by a small back end that writes down each request, so
 * that the order of the search can be compared as well as its result.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { shownBytes } from "./files";
import { barCount, clock, soundSource } from "./soundWave";
import { loadSticker } from "./stickerFile";

it("draws as many bars as a sound is long, up to a limit", () => {
  // 0.3 seconds would give floor(0.6) = 0 bars and falls back to 10. 40 gives 20 + floor(30 / 3) =
  // 30, and 60 gives 20 + floor(50 / 3) = 36. Infinity, NaN and 0 count as 10 seconds, hence 20.
  const seconds = [4, 0.3, 10, 40, 60, 300, Number.POSITIVE_INFINITY, Number.NaN, 0];
  expect(seconds.map(barCount)).toEqual([8, 10, 20, 30, 36, 37, 20, 20, 20]);
  expect([0, 9.9, 75, Number.NaN].map(clock)).toEqual(["0:00", "0:09", "1:15", "0:00"]);
});

it("asks for the MP3 on an iPhone", () => {
  const address = "http://b/public/company1/recado.ogg";
  expect(soundSource(address, "Mozilla/5.0 (iPhone; CPU iPhone OS 17_0)").src).toMatch(/recado\.mp3$/);
  expect(soundSource(address, "Mozilla/5.0 (X11; Linux x86_64)").src).toBe(address);
});

it("gives no page of a customer's an address within the application", () => {
  // An SVG is refused like a page, since it can carry scripts; a type that isn't known becomes
  // image/jpeg.
  const types = ["image/png", "video/mp4", "text/html", "image/svg+xml", ""];
  expect(types.map((type) => shownBytes(new Blob(["x"], { type })).type)).toEqual([
    "image/png",
    "video/mp4",
    "image/jpeg",
    "image/jpeg",
    "image/jpeg",
  ]);
});

describe("finding a sticker", () => {
  beforeEach(() => void vi.spyOn(console, "debug").mockImplementation(() => undefined));

  /** A back end that holds these files (an empty one among them) and can't be reached under some addresses. */
  function serve(files: Record<string, string>, unreachable: string[] = []) {
    const asked: string[] = [];
    vi.stubGlobal("fetch", async (address: string, { method = "GET" }: RequestInit) => {
      const { pathname } = new URL(address);
      asked.push(`${method} ${pathname.replace("/public/company7/", "")}`);
      // A rejected fetch means that no answer came at all, unlike a 404, which is an answer. Only
      // the former makes loadSticker try other places.
      if (unreachable.includes(pathname)) throw new TypeError("Failed to fetch");
      const file = files[pathname];
      // Compared with undefined because an empty file is still found and must answer 200.
      return new Response(method === "HEAD" ? null : file, { status: file === undefined ? 404 : 200 });
    });
    return asked;
  }
  const load = (sticker: string, company: number | undefined = 7) =>
    loadSticker(sticker, company, new AbortController().signal).then((bytes) => bytes.text());

  it("by its name alone, in the first folder that has it", async () => {
    const asked = serve({ "/public/company7/stickers/salvos/a.webp": "a" });
    expect(await load("a.webp")).toBe("a");
    expect(asked).toEqual([
      "HEAD stickers/a.webp",
      "HEAD stickers/salvos/a.webp",
      "GET stickers/salvos/a.webp",
    ]);
  });

  it("elsewhere when its address can't be reached", async () => {
    const asked = serve({ "/public/company7/a.webp": "a" }, ["/public/company7/stickers/a.webp"]);
    expect(await load("stickers/a.webp")).toBe("a");
    // The first place is the address that just failed, so it isn't asked twice. The saved folder
    // answers 404, and the company's own folder has the file.
    expect(asked).toEqual(["GET stickers/a.webp", "GET stickers/salvos/a.webp", "GET a.webp"]);
  });

  it("or fails: missing, empty, without a company", async () => {
    serve({ "/public/company7/stickers/empty.webp": "" });
    await expect(load("/public/company7/none.webp")).rejects.toThrow("HTTP error! status: 404");
    await expect(load("stickers/empty.webp")).rejects.toThrow("Arquivo vazio ou corrompido");
    // Calls loadSticker directly, because an undefined company would become 7 through the default
    // of load.
    await expect(loadSticker("a.webp", undefined, new AbortController().signal)).rejects.toThrow("companyId");
  });
});
