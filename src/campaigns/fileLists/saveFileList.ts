import type { FileListValues, FilesList } from "./filesList";
import { createFileList, type ListedFile, updateFileList, uploadListedFiles } from "./filesListService";

type Held = Omit<FilesList, "options"> & { options: (FilesList["options"][number] & { key?: string })[] };

interface Steps {
  userId: number;
  /** Keeps the stored list, so that a retry changes it instead of adding another. */
  keep: (list: Held) => unknown;
  /** The list is stored; its files are on their way. */
  onStored: () => void;
}

/** Stores the list, and then the files that were chosen for its entries. */
export async function saveFileList(
  { name, message, options }: FileListValues,
  list: Held | undefined,
  { userId, keep, onStored }: Steps,
): Promise<void> {
  const known = new Map(list?.options.map(({ key, id }) => [key, id]));
  const sent = {
    name,
    message,
    userId,
    options: options.map(({ key, file, id = known.get(key), ...option }) => ({
      ...option,
      ...(file instanceof File && { mediaType: file.type }),
      ...(id !== undefined && { id }),
    })),
  };
  const stored = await (list ? updateFileList(list.id, sent) : createFileList(sent));
  keep({
    ...stored,
    options: stored.options.map((one, place) => ({ ...one, key: options[place]?.key ?? "" })),
  });
  onStored();
  if (stored.options.length === 0) return;
  // The entries come back in the order in which they went.
  const files = options.flatMap(({ file }, place): ListedFile[] => {
    const entry = stored.options[place];
    return file instanceof File && entry?.id ? [{ id: entry.id, name: entry.name, file }] : [];
  });
  await uploadListedFiles(stored.id, files);
}
