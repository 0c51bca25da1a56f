/*
 * Keeps each person's sound preferences in memory. Every route goes through prefsOf, which creates
 * the defaults on first use, and the writes alter that same object.
 */
import type {
  NotificationSoundPrefs,
  RareSoundPreference,
} from "../../src/attendance/notifications/soundPreferences";
import type { Resource } from "../server";
import { signedIn } from "../session";
import type { Person } from "../world/company";

/**
 * Keyed by the person object itself, so an entry doesn't keep a person alive and a different
 * object starts from the defaults.
 */
const held = new WeakMap<Person, NotificationSoundPrefs>();

function prefsOf(user: Person): NotificationSoundPrefs {
  let prefs = held.get(user);
  if (!prefs) {
    prefs = { individualSoundEnabled: true, groupSoundEnabled: false, muteAllUntil: null, chats: [] };
    held.set(user, prefs);
  }
  return prefs;
}

const notificationPreferences: Resource = (app) => {
  app.get("/notification-preferences", async (request) => prefsOf(signedIn(request).user));

  app.put<{ Body: Partial<NotificationSoundPrefs> }>("/notification-preferences", async (request) =>
    Object.assign(prefsOf(signedIn(request).user), request.body),
  );

  app.put<{ Body: RareSoundPreference }>("/notification-preferences/rare", async (request) => {
    const prefs = prefsOf(signedIn(request).user);
    const { rareType, rareKey } = request.body;
    // The former entry with the same type and key goes before the new one is added, so a
    // conversation never has two.
    prefs.chats = prefs.chats.filter((one) => one.rareType !== rareType || one.rareKey !== rareKey);
    prefs.chats.push(request.body);
    return prefs;
  });
};

export default notificationPreferences;
