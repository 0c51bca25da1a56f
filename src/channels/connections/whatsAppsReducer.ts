/*
 * Keeps the list of connections in step with a full load and with single events. Each action gives
 * back a list without changing the old one, and an event that concerns no known record may return
 * the very same list.
 */
import { dropRecord, sameId } from "../../core/data/records";
import type { SessionUpdate, Whatsapp } from "./whatsapp";

export type WhatsAppsAction =
  | { type: "LOAD_WHATSAPPS"; payload: Whatsapp[] }
  | { type: "UPDATE_WHATSAPPS"; payload: Partial<Whatsapp> }
  | { type: "UPDATE_SESSION"; payload: Partial<SessionUpdate> }
  | { type: "DELETE_WHATSAPPS"; payload: number | string }
  | { type: "RESET" };

/**
 * Only these fields are taken from a session update; others in the payload are ignored.
 */
const sessionFields = ["status", "updatedAt", "qrcode", "retries"] as const;

export function whatsAppsReducer(list: Whatsapp[], action: WhatsAppsAction): Whatsapp[] {
  switch (action.type) {
    case "LOAD_WHATSAPPS":
      return [...action.payload];
    case "UPDATE_WHATSAPPS": {
      const { payload } = action;
      if (!payload.id) return list;
      const place = list.findIndex(({ id }) => sameId(id, payload.id));
      // For an unknown id the place is -1 and the spread adds nothing, so the payload alone makes
      // the record. An id that arrives as "1" is stored as 1.
      const connection = { ...list[place], ...payload, id: Number(payload.id) } as Whatsapp;
      // There is one default, and no event tells of the connection that was it before.
      const others = payload.isDefault
        ? list.map((one) => (one.isDefault ? { ...one, isDefault: false } : one))
        : list;
      // The place is checked first because with(-1) would replace the last connection.
      return place < 0 ? [connection, ...others] : others.with(place, connection);
    }
    case "UPDATE_SESSION": {
      const { payload } = action;
      const place = list.findIndex(({ id }) => sameId(id, payload.id));
      if (place < 0) return list;
      // Undefined fields are left out so that they do not wipe stored values, while "" passes and
      // clears an old qrcode.
      const brought = sessionFields.filter((field) => payload[field] !== undefined);
      const changes = Object.fromEntries(brought.map((field) => [field, payload[field]]));
      return list.with(place, { ...list[place]!, ...changes });
    }
    case "DELETE_WHATSAPPS":
      return dropRecord(list, action.payload);
    case "RESET":
      return [];
  }
}
