import { asList, sameId } from "../../core/data/records";
import type { FileListValues, FilesList } from "./filesList";
import { createFileList, type ListedFile, updateFileList, uploadListedFiles } from "./filesListService";

/** The entries as a form has sent them last. New ones get their ids from the answer, or else from the next reading. */
export type SentEntries = { key: string; name: string; id: number | undefined }[];

/** A list whose entries the form knows again. What was stored without an answer has its text, and no file yet. */
export const withKeys = (list: FilesList, sent: SentEntries): FilesList => ({
  ...list,
  options: asList(list.options).map((option) => {
    const own =
      sent.find(({ id }) => sameId(id, option.id)) ??
      sent.find(({ id, name }) => id === undefined && name === option.name && !option.path);
    if (!own) return option;
    own.id = option.id;
    return { ...option, key: own.key };
  }),
});

interface Steps {
  userId: number;
  /** What goes out now, so that a later reading is understood. */
  onSend: (entries: SentEntries) => void;
  /** Keeps the stored list, so that a retry changes it instead of adding another. */
  keep: (list: FilesList) => unknown;
  /** The list is stored; its files are on their way. */
  onStored: () => void;
}

/** Stores the list, and then the files that were chosen for its entries. */
export async function saveFileList(
  { name, message, options }: FileListValues,
  list: FilesList | undefined,
  { userId, onSend, keep, onStored }: Steps,
): Promise<void> {
  const known = new Map(list?.options.map(({ key, id }) => [key, id]));
  const entries = options.map((entry) => ({ ...entry, id: entry.id ?? known.get(entry.key) }));
  onSend(entries);
  const sent = {
    name,
    message,
    userId,
    options: entries.map(({ key: _key, file, id, ...option }) => ({
      ...option,
      ...(file instanceof File && { mediaType: file.type }),
      ...(id !== undefined && { id }),
    })),
  };
  const stored = await (list ? updateFileList(list.id, sent) : createFileList(sent));
  // The entries come back in the order in which they went.
  for (const [place, entry] of entries.entries()) entry.id = stored.options[place]?.id;
  keep(withKeys(stored, entries));
  onStored();
  if (stored.options.length === 0) return;
  const files = options.flatMap(({ file }, place): ListedFile[] => {
    const entry = stored.options[place];
    return file instanceof File && entry?.id ? [{ id: entry.id, name: entry.name, file }] : [];
  });
  await uploadListedFiles(stored.id, files);
}
