/*
 * Checks stickerPath alone, from a path that is already complete down to a bare file name; nothing
 * is fetched or posted.
 */
import { expect, test } from "vitest";
import { stickerPath } from "./sendPicked";

test.each([
  ["stickers/salvos/joia.webp", "stickers/salvos/joia.webp"],
  ["stickers/2024/salvos/joia.webp", "stickers/2024/salvos/joia.webp"],
  ["stickers/joia.webp", "stickers/salvos/joia.webp"],
  ["salvos/joia.webp", "stickers/salvos/joia.webp"],
  ["joia.webp", "stickers/salvos/joia.webp"],
])("the sticker %s lies at %s", (path, expected) => {
  expect(stickerPath(path)).toBe(expected);
});
