/*
 * Follows two new files through a save whose answer never came. withKeys gives the stored entries
 * the keys the form knows, and the merge then tells them from an entry that a colleague has added.
 */
import { expect, test } from "vitest";
import { createMerge } from "../../core/data/onTop";
import { type FilesList, fileEntry, fileListValues } from "./filesList";
import { withKeys } from "./saveFileList";

test("files that were added without an answer stay one entry each, apart from a colleague's", () => {
  const list: FilesList = {
    id: 1,
    name: "Planos",
    message: "",
    options: [{ id: 1, name: "", path: "a.pdf" }],
  };
  const began = fileListValues(list);
  const merge = createMerge(began, ({ key }) => key);
  const added = ["b.pdf", "c.pdf"].map((name) => ({ ...fileEntry(), file: new File([], name) }));
  const typed = { ...began, options: [...began.options, ...added] };
  merge(typed, began);

  // The added entries go out without an id, so withKeys can find them by name and missing path
  // only.
  const sent = typed.options.map(({ key, name, id }) => ({ key, name, id }));
  const theirs = { id: 2, name: "", path: "d.pdf" };
  // A colleague's entry has a path and so matches neither added one, though its name is empty too.
  const stored = [...list.options, theirs, { id: 3, name: "", path: "" }, { id: 4, name: "", path: "" }];
  const now = withKeys({ ...list, options: stored }, sent);
  const { options } = merge(typed, fileListValues(now));
  expect(options.map(({ path, file }) => (file instanceof File ? file.name : path))).toEqual([
    "a.pdf",
    "d.pdf",
    "b.pdf",
    "c.pdf",
  ]);
  // Entry 3 takes the first added key and sets its id, which leaves the second key for entry 4.
  expect(now.options.slice(2).map(({ key }) => key)).toEqual(added.map(({ key }) => key));

  // One that is taken out again doesn't come back like a colleague's.
  const left = merge({ ...typed, options: typed.options.slice(0, 2) }, fileListValues(now)).options;
  expect(left.map(({ path, file }) => (file instanceof File ? file.name : path))).toEqual([
    "a.pdf",
    "d.pdf",
    "b.pdf",
  ]);
});
