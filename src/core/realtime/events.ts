/** What an event says happened to its record. */
export type RealtimeAction = "create" | "update" | "delete" | "updateUnread";
