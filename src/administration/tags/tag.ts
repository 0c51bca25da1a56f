import { z } from "zod";
import type { RecordEvent } from "../../core/realtime/realtimeEvents";

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    tag: RecordEvent<Tag, "tags", "tagId">;
  }
}

/** A coloured mark that agents put on conversations. */
export interface Tag {
  id: number;
  name: string;
  /** "#rrggbb", or empty. */
  color: string;
  /** Kept as it is; nothing here changes it. */
  kanban?: number;
  /** How many conversations carry it, in the list of tags. */
  ticketsCount?: number;
}

export const tagModalSchema = z.object({
  name: z.string().regex(/\S/, "Obrigatório").min(3, "Mensagem muito curta"),
  color: z.string(),
});

type TagValues = z.infer<typeof tagModalSchema>;

export const tagValues = (tag: Tag | undefined): TagValues => ({
  name: tag?.name ?? "",
  color: tag?.color ?? "",
});
