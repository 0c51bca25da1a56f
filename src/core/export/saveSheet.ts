import { saveFile } from "../http/saveFile";

type Row = Record<string, unknown>;

/** More than this a cell can't hold. */
const longest = 32_767;

function cellOf(value: unknown) {
  if (value === null || value === undefined) return null;
  if (typeof value === "number" || typeof value === "boolean") return value;
  const text = typeof value === "string" ? value : JSON.stringify(value);
  // Said to be text, so that what people typed never becomes a formula.
  return { value: text.slice(0, longest), type: String };
}

/** A first row with the names of all fields, in the order in which they first occur, then a row for each record. */
function sheetOf(records: Row[]) {
  const fields = [...new Set(records.flatMap((record) => Object.keys(record)))];
  return [fields.map(cellOf), ...records.map((record) => fields.map((field) => cellOf(record[field])))];
}

/** Saves records as a spreadsheet (.xlsx) with one sheet. What writes it is fetched when it is first used. */
export async function saveSheet(fileName: string, sheet: string, records: Row[]): Promise<void> {
  const { default: write } = await import("write-excel-file/browser");
  saveFile(await write(sheetOf(records), { sheet }).toBlob(), fileName);
}
