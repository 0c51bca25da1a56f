/*
 * Fails when module paths in lower case and without extension coincide.
 */
import { readdirSync } from "node:fs";
import { expect, test } from "vitest";

test("no import means two files where capitals don't count, as on Windows and macOS", () => {
  const modules = ["src", "sandbox", "e2e"].flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: "utf8" })
      .filter((file) => /\.tsx?$/.test(file))
      .map((file) => `${folder}/${file.replace(/\.tsx?$/, "")}`.toLowerCase()),
  );
  // Only repeats differ from their first place: `src/Tag.ts` beside `src/tag.tsx` leaves
  // `src/tag`.
  expect(modules.filter((name, place) => modules.indexOf(name) !== place)).toEqual([]);
});
