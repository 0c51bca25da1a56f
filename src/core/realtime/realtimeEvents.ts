import type { User } from "../session/user";

/** What a list of records hears: one is new or has changed, or one is gone. */
export type RecordEvent<T, Name extends string = "record", Id extends string = "id"> =
  | ({ action: "create" | "update" } & { [key in Name]: T })
  | ({ action: "delete" } & { [key in Id]: number | string });

/**
 * What each topic of the realtime connection brings. The file of a record adds the topics that tell of it:
 *
 *     declare module "../../core/realtime/realtimeEvents" {
 *       interface RealtimeEvents {
 *         tag: RecordEvent<Tag, "tag", "tagId">;
 *       }
 *     }
 */
export interface RealtimeEvents {
  /** The connection stands, also after each reconnection. */
  ready: undefined;
  /** Somebody signed in at another computer. */
  auth: { user?: { id?: number } };
  user: RecordEvent<User, "user", "userId">;
  "user-presence": { userId: number; online: boolean };
}
