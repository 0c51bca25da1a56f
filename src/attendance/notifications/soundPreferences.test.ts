// @vitest-environment jsdom
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { api } from "../../core/http/api";
import {
  defaultSoundPrefs,
  getSoundPrefs,
  loadSoundPrefs,
  normalizeSoundPrefs,
  type RareSoundPreference,
  setGroupAlertMute,
  setRarePreference,
  shouldPlayTicketSound,
  updateCategory,
} from "./soundPreferences";

/**
 * Handed to the rules as their clock, so that the ends of mutes in the table lie a minute or an
 * hour before or after it, whenever the tests run.
 */
const now = new Date("2026-03-10T12:00:00Z");
const customer = { id: 7 };
const group = { id: 8, isGroup: true, groupJid: "1203@g.us" };

/**
 * The key has to equal what the rules derive from the ticket: the id as a string for the customer,
 * the groupJid for the group.
 */
const choice = (
  soundPreference: RareSoundPreference["soundPreference"],
  of: typeof customer | typeof group,
  mutedUntil: string | null = null,
): RareSoundPreference => ({
  rareType: of === group ? "group" : "individual",
  rareKey: of === group ? "1203@g.us" : "7",
  soundPreference,
  mutedUntil,
});

// The device's group mute is read from storage at each question, so one left behind would silence
// groups in later tests. The module's store isn't reset and carries over.
beforeEach(() => localStorage.clear());
afterEach(() => vi.restoreAllMocks());

describe("which messages sound", () => {
  // Each row lays its preferences over the defaults, under which customers sound and groups don't.
  // "soon" parses to NaN, which is never greater than the present time, so that mute doesn't hold.
  it.each([
    ["a customer by default", customer, {}, true],
    ["a group by default", group, {}, false],
    ["a group when groups are on", group, { groupSoundEnabled: true }, true],
    ["a customer when customers are off", customer, { individualSoundEnabled: false }, false],
    ["nobody while everything is mute", customer, { muteAllUntil: "2026-03-10T12:01:00Z" }, false],
    ["a customer once the mute has ended", customer, { muteAllUntil: "2026-03-10T11:59:00Z" }, true],
    ["a mute that is no time counts as ended", customer, { muteAllUntil: "soon" }, true],
    ["a muted conversation", customer, { chats: [choice("muted", customer)] }, false],
    [
      "a conversation muted for a while",
      customer,
      { chats: [choice("muted", customer, "2026-03-10T13:00:00Z")] },
      false,
    ],
    [
      "a conversation whose mute has ended",
      customer,
      { chats: [choice("muted", customer, "2026-03-10T11:00:00Z")] },
      true,
    ],
    ["a chosen group while groups are off", group, { chats: [choice("enabled", group)] }, true],
    ["the choice for somebody else", { id: 9 }, { chats: [choice("muted", customer)] }, true],
  ])("%s", (_case, ticket, prefs, sounds) => {
    expect(shouldPlayTicketSound(ticket, { ...defaultSoundPrefs, ...prefs }, now)).toBe(sounds);
  });

  it("silences groups on this device, except the chosen ones", () => {
    // The device's mute is asked before groupSoundEnabled, so it wins over it; only an "enabled"
    // choice for the group gets past.
    setGroupAlertMute(true);
    const all = { ...defaultSoundPrefs, groupSoundEnabled: true };
    expect(shouldPlayTicketSound(group, all, now)).toBe(false);
    expect(shouldPlayTicketSound(group, { ...all, chats: [choice("enabled", group)] }, now)).toBe(true);
    expect(shouldPlayTicketSound(customer, all, now)).toBe(true);
  });

  it("reads any record", () => {
    expect(normalizeSoundPrefs("nonsense")).toEqual(defaultSoundPrefs);
    expect(normalizeSoundPrefs({ groupSoundEnabled: "yes", chats: {}, muteAllUntil: "" })).toEqual(
      defaultSoundPrefs,
    );
  });
});

describe("saving a choice", () => {
  it("holds at once, and an answer to an older choice doesn't undo a newer one", async () => {
    // Collects the resolvers, so that the test decides when each request is answered.
    const answers: ((data: unknown) => void)[] = [];
    vi.spyOn(api, "put").mockImplementation(
      () => new Promise((resolve) => answers.push((data) => resolve({ data }))),
    );
    const first = updateCategory({ groupSoundEnabled: true });
    const second = setRarePreference(customer, "muted");
    // Neither request has an answer yet: both changes show because they are published before
    // sending, the second built on top of the first.
    expect(getSoundPrefs()).toMatchObject({ groupSoundEnabled: true, chats: [{ rareKey: "7" }] });
    // By now a second change has been counted, so this answer is dropped. Published, its empty
    // chats would wipe out the customer's mute.
    answers[0]?.({ ...defaultSoundPrefs, groupSoundEnabled: true });
    await first;
    expect(getSoundPrefs().chats).toHaveLength(1);
    answers[1]?.({ ...defaultSoundPrefs, groupSoundEnabled: true, chats: [choice("muted", customer)] });
    await second;
    // The answer to the latest change is published, which writes the same record to storage and to
    // the store.
    expect(JSON.parse(localStorage.getItem("tarvix:notif-sound-prefs") ?? "")).toEqual(getSoundPrefs());
  });

  it("keeps the choice when the back end can't be reached", async () => {
    vi.spyOn(api, "put").mockRejectedValue(new Error("offline"));
    // Loading fails as well, so it has to fall back on the choice that was just made.
    vi.spyOn(api, "get").mockRejectedValue(new Error("offline"));
    await updateCategory({ individualSoundEnabled: false });
    await loadSoundPrefs();
    expect(getSoundPrefs().individualSoundEnabled).toBe(false);
  });
});
