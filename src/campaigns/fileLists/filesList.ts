import { z } from "zod";
import { randomId } from "../../core/browser/randomId";
import { asList } from "../../core/data/records";
import type { FileValue } from "../../core/kit/form/FormFile";
import type { RecordEvent } from "../../core/realtime/realtimeEvents";

/** One file of a list, with the message that goes with it. */
interface FilesListOption {
  id?: number;
  name: string;
  /** Where it is stored, once there is one. */
  path?: string | null;
  mediaType?: string | null;
  /** What the form calls it that has written it; the back end doesn't know it. */
  key?: string;
}

/** Files under a name, which campaigns send along. */
export interface FilesList {
  id: number;
  name: string;
  message: string;
  options: FilesListOption[];
  userId?: number;
}

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    file: RecordEvent<FilesList, "files", "fileId">;
  }
}

export const fileListSchema = z.object({
  name: z.string().min(1, "Obrigatório").min(3, "nome muito curto"),
  message: z.string().min(1, "Obrigatório"),
  options: z.array(
    z.object({
      /** Tells the entries apart while some have no id yet, and stays when they get one. */
      key: z.string(),
      id: z.number().optional(),
      name: z.string(),
      path: z.string(),
      mediaType: z.string(),
      file: z.custom<FileValue>(),
    }),
  ),
});

export type FileListValues = z.infer<typeof fileListSchema>;
type FileEntry = FileListValues["options"][number];

export const fileEntry = (option?: FilesListOption): FileEntry => ({
  key: option?.key ?? String(option?.id ?? randomId()),
  ...(option?.id !== undefined && { id: option.id }),
  name: option?.name ?? "",
  path: option?.path ?? "",
  mediaType: option?.mediaType ?? "",
  file: null,
});

export const fileListValues = (list: FilesList | undefined): FileListValues => ({
  name: list?.name ?? "",
  message: list?.message ?? "",
  options: list ? asList(list.options).map(fileEntry) : [fileEntry()],
});
