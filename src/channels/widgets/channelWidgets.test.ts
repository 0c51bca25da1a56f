/*
 * Checks the pure helpers behind the widget and channel forms: link status, typed numbers, site
 * names, logo cropping and the lines that report a channel test. None of them needs a browser, as
 * pictures are built from strings of letters instead of being decoded.
 */
import { expect, test } from "vitest";
import { checksOf, type OfficialChannelType } from "../official/officialChannelForm";
import type { ChannelTest } from "../official/officialChannelService";
import { findContentBox, placeInSquare } from "./logoSquare";
import { shortLinkStatusLabel, typedHours, typedUses } from "./shortLinkStatus";
import { siteNames } from "./webchatService";

/**
 * Both dates lie so far from today that the expected status doesn't depend on when the test runs.
 */
const past = "2020-01-01T00:00:00Z";
const future = "2999-01-01T00:00:00Z";

// The rows also fix the order of precedence: a link that is both expired and revoked reads as
// revoked. Counts may arrive as text, where "10" would sort before "9", so they must be compared
// as numbers. A maximum of 0 means no limit, like null.
test.each([
  [{ uses: 3, maxUses: 3 }, "Esgotado"],
  [{ uses: "10" as never, maxUses: "9" as never }, "Esgotado"],
  [{ uses: 3, maxUses: null }, "Ativo"],
  [{ uses: 3, maxUses: 0, expiresAt: future }, "Ativo"],
  [{ uses: 0, expiresAt: past }, "Expirado"],
  [{ uses: 0, expiresAt: past, revokedAt: past }, "Revogado"],
])("a short link with %j is %s", (link, label) => {
  expect(shortLinkStatusLabel(link)).toBe(label);
});

// Uses are the typed hours cut to a whole number, so "0.5" gives 0, which turns into null for no
// limit, and "1,5" gives 1.
test.each([
  ["", 0, null],
  ["abc", 0, null],
  ["0", 0, null],
  ["5", 5, 5],
  ["0.5", 0.5, null],
  ["1,5", 1.5, 1],
  ["-2", 0, null],
])("%j is sent as %f hours or %s uses", (text, hours, uses) => {
  expect([typedHours(text), typedUses(text)]).toEqual([hours, uses]);
});

test("sites copied from a browser are sent as their names", () => {
  expect(siteNames("https://www.loja.example/produtos?a=1, HTTP://loja.example:8080/, loja.example")).toBe(
    "www.loja.example, loja.example:8080, loja.example",
  );
});

/** A picture from letters: "." clear, "w" white, "x" black. */
function picture(...rows: string[]) {
  const colours: Record<string, number[]> = { ".": [0, 0, 0, 0], w: [255, 255, 255, 255], x: [0, 0, 0, 255] };
  // Each letter becomes four bytes (red, green, blue, alpha), row after row, the layout that
  // canvas image data has.
  const data = new Uint8ClampedArray(rows.flatMap((row) => [...row].flatMap((letter) => colours[letter]!)));
  return { data, width: rows[0]!.length, height: rows.length };
}

test("a logo's content is found on white, on nothing, and where only the first corner is clear", () => {
  const box = { left: 1, top: 1, width: 2, height: 1 };
  // The black letters stand at x 1 to 2 in row 1, hence left 1, top 1, width 2 and height 1.
  expect(findContentBox(picture("wwww", "wxxw", "wwww"))).toEqual({ box, ground: [255, 255, 255] });
  expect(findContentBox(picture("....", ".xx.", "...."))).toEqual({ box });
  // One clear corner is enough when it is the first, since the ground colour is read there; the
  // result then carries no ground.
  expect(findContentBox(picture(".xxx", "xxxx", "xxxx"))).toEqual({
    box: { left: 0, top: 0, width: 4, height: 3 },
  });
  // A picture that is all background keeps its full size instead of shrinking to an empty box.
  expect(findContentBox(picture("ww", "ww")).box).toEqual({ left: 0, top: 0, width: 2, height: 2 });
  // The room is 256 * 0.8 = 204.8, so the scale is 204.8 / 400 = 0.512 and the logo is drawn 204.8
  // by 102.4, at left 25.6 and top 76.8.
  const place = placeInSquare({ left: 0, top: 0, width: 400, height: 200 }, 256, 0.1);
  expect([place.left, place.top, place.width, place.height].map(Math.round)).toEqual([26, 77, 205, 102]);
});

test.each<[OfficialChannelType, ChannelTest, string | undefined, string[]]>([
  [
    "telegram",
    { webhook: {} },
    undefined,
    ["⚠ Bot encontrado", "✓ Token válido", "⚠ Webhook ainda não configurado"],
  ],
  [
    "telegram",
    { bot: { username: "loja_bot" }, webhook: { url: "https://a.example", lastError: "tempo esgotado" } },
    undefined,
    [
      "✓ Bot encontrado: @loja_bot",
      "✓ Token válido",
      "✓ Webhook configurado",
      "⚠ Último erro do Telegram: tempo esgotado",
    ],
  ],
  [
    "instagram",
    { username: "loja" },
    "https://a.example",
    ["✓ Conta encontrada: @loja", "✓ Token válido", "✓ Webhook gerado"],
  ],
])("a test of %s that answers %j says what it found", (type, result, url, lines) => {
  // Folding the flag into the text lets one comparison cover wording, result and order.
  expect(checksOf(type, result, url).map(({ text, passes }) => `${passes ? "✓" : "⚠"} ${text}`)).toEqual(
    lines,
  );
});
