/*
 * Turns an uploaded spreadsheet into contacts, finding each column by its heading, whatever the
 * order or letter case.
 */
import { readSheet } from "read-excel-file/node";
import type { SentFile } from "../forms";
import { refuse } from "../refusal";

const columns = ["name", "number", "email"] as const;

/** The people in a spreadsheet, whose first row names the columns "name", "number" and "email". */
export async function readContactSheet({ bytes }: Pick<SentFile, "bytes">) {
  const rows = await readSheet(bytes).catch(() => refuse(400, "Não foi possível ler a planilha."));
  const head =
    rows[0]?.map((cell) =>
      String(cell ?? "")
        .trim()
        .toLowerCase(),
    ) ?? [];
  // A heading that isn't there gives -1. Without "email" the addresses just stay blank, while
  // "name" and "number" are required.
  const [name, number, email] = columns.map((column) => head.indexOf(column)) as [number, number, number];
  if (name < 0 || number < 0) refuse(400, "A planilha precisa das colunas name, number e email.");
  // Rows without a digit in the number are dropped, and a nameless person is called by the number.
  return rows
    .slice(1)
    .map((row) => ({
      name: String(row[name] ?? "").trim(),
      number: String(row[number] ?? "").replace(/\D/g, ""),
      email: String(row[email] ?? "").trim(),
    }))
    .filter((person) => person.number)
    .map((person) => ({ ...person, name: person.name || person.number }));
}
