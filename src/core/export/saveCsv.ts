import { saveFile } from "../http/saveFile";

type Value = string | number | null | undefined;

/** With these an office program takes a text for a formula. */
const formula = /^[=+\-@\t\r]/;
const numeric = /^[+-]?\d[\d.,]*$/;

function fieldOf(value: Value): string {
  const text = String(value ?? "");
  const safe = formula.test(text) && !numeric.test(text) ? `'${text}` : text;
  return `"${safe.replaceAll('"', '""')}"`;
}

export const csvOf = (rows: Value[][]): string =>
  rows.map((row) => `${row.map(fieldOf).join(";")}\r\n`).join("");

/** Saves rows, the first of them with the columns' names, as a text that office programs open as a table. */
export function saveCsv(fileName: string, rows: Value[][]): void {
  // The mark at the beginning tells office programs how letters with accents are written.
  saveFile(new Blob([`\uFEFF${csvOf(rows)}`], { type: "text/csv;charset=utf-8" }), fileName);
}
