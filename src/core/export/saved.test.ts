// @vitest-environment jsdom
import readSheet from "read-excel-file/node";
import { beforeEach, expect, test, vi } from "vitest";
import { csvOf } from "./saveCsv";
import { saveSheet } from "./saveSheet";

/**
 * Vitest moves `vi.mock` above the imports, so what its factory uses has to be hoisted too.
 */
const saved = vi.hoisted(() => ({ file: undefined as Blob | undefined, name: "" }));
vi.mock("../http/saveFile", () => ({
  saveFile: (file: Blob, name: string) => Object.assign(saved, { file, name }),
}));
// Empties the object in place, because the mock writes into this same one.
beforeEach(() => Object.assign(saved, { file: undefined, name: "" }));

/**
 * Needs a finished `saveSheet`; before it there is no file to read.
 */
const stored = async () => readSheet(Buffer.from(await saved.file!.arrayBuffer()));

// The header row is the union of all keys: `rated` occurs only in the second record, so the first
// gets an empty cell there.
test("a spreadsheet holds every field of every record, and texts stay texts", async () => {
  await saveSheet("relatorio.xlsx", "Atendimentos", [
    { id: 7, contactName: "=1+1", queueName: null },
    { id: 8, contactName: "João \u0001 😀", rated: true },
  ]);
  expect(saved.name).toBe("relatorio.xlsx");
  expect(await stored()).toEqual([
    {
      sheet: "Atendimentos",
      data: [
        ["id", "contactName", "queueName", "rated"],
        [7, "=1+1", null, null],
        [8, "João  😀", null, true],
      ],
    },
  ]);
});

test("a spreadsheet without records can be opened", async () => {
  // No records means no fields, so the only row written is an empty header, which reads back as no
  // data.
  await saveSheet("vazio.xlsx", "Atendimentos", []);
  expect(await stored()).toEqual([{ sheet: "Atendimentos", data: [] }]);
});

// A leading `=`, `@` or `-` gets an apostrophe unless the whole text looks like a number:
// "+5511998887766" and -3 stay as they are. The empty last entry stands for the line break that
// ends the last row too.
test("every field of a CSV stands in quotes, and no text is taken for a formula", () => {
  expect(
    csvOf([
      ["name", "number"],
      ['Ana "Bia"; Lima', 5511998887766],
      ["=HYPERLINK(1)", "+5511998887766"],
      ["@ana", null],
      ["-ana", -3],
    ]),
  ).toBe(
    [
      '"name";"number"',
      '"Ana ""Bia""; Lima";"5511998887766"',
      '"\'=HYPERLINK(1)";"+5511998887766"',
      '"\'@ana";""',
      '"\'-ana";"-3"',
      "",
    ].join("\r\n"),
  );
});
