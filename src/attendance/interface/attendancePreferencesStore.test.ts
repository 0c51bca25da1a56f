/*
 * Checks how the preferences store orders its reads and saves when answers come late, fail or
 * cross each other. The service is mocked, so each test queues the answers first and then drives
 * the store through enter, reload and setPreferences. Answers that have to arrive at a certain
 * moment come from waiting, which lets the test settle them by hand. The revision numbers show on
 * which answer a save was built.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { AttendancePreferences } from "./attendanceInterface";
import { type AttendanceInterfaceState, defaultAttendanceInterfaceState } from "./attendanceInterface";
import { readInterface, saveInterface } from "./attendanceInterfaceService";
import { createPreferencesStore } from "./attendancePreferencesStore";

vi.mock("./attendanceInterfaceService");
// A text is the second part of its key: "attendanceInterface.conflict" reads "conflict" in the
// expectations.
vi.mock("../../core/i18n/t", () => ({ t: (key: string) => key.split(".")[1] }));

const read = vi.mocked(readInterface);
const save = vi.mocked(saveInterface);

const answer = (change: Partial<AttendancePreferences>): AttendanceInterfaceState => ({
  ...defaultAttendanceInterfaceState,
  preferences: { ...defaultAttendanceInterfaceState.preferences, ...change },
});

/**
 * A promise that the test settles itself. The executor runs at once, so settle is filled before it
 * is spread into the result.
 */
function waiting<T>() {
  let settle!: { resolve: (value: T) => void; reject: (failure: unknown) => void };
  const promise = new Promise<T>((resolve, reject) => {
    settle = { resolve, reject };
  });
  return { promise, ...settle };
}

/**
 * A timer fires only after the promise callbacks already due, so the store has dealt with a
 * settled answer by then.
 */
const flush = () => new Promise((resolve) => setTimeout(resolve));

/**
 * A store whose first read has succeeded. The answer must be queued before enter, which reads at
 * once.
 */
async function entered(revision = 1) {
  const store = createPreferencesStore("1:1");
  read.mockResolvedValueOnce(answer({ revision }));
  const leave = store.enter();
  await flush();
  return { store, leave };
}

beforeEach(() => {
  read.mockReset();
  save.mockReset();
});

test("changes made while a save runs go out together in the next one, with its revision", async () => {
  const { store } = await entered(4);
  const first = waiting<AttendanceInterfaceState>();
  save.mockReturnValueOnce(first.promise);
  save.mockImplementationOnce(async (sent) => answer({ ...sent, revision: 6 }));

  // Starts the first save straight away, with revision 4; the two calls below find it running and
  // only add to the pending change.
  const saved = store.getState().setPreferences({ navigation: "sidebar" });
  const joined = store.getState().setPreferences({ conversationList: "hidden" });
  // Merged over the call before, so "shown" replaces "hidden" and the value between is never sent.
  void store.getState().setPreferences({ conversationList: "shown", customerPanel: "hidden" });
  first.resolve(answer({ navigation: "sidebar", revision: 5 }));

  // Undefined, neither true nor false: this call started no save of its own and leaves the outcome
  // to the one that runs.
  expect(await joined).toBeUndefined();
  expect(await saved).toBe(true);
  expect(save.mock.calls.map(([sent]) => sent)).toMatchObject([
    { navigation: "sidebar", conversationList: "auto", revision: 4 },
    { navigation: "sidebar", conversationList: "shown", customerPanel: "hidden", revision: 5 },
  ]);
  expect(store.getState()).toMatchObject({ saving: false, state: { preferences: { revision: 6 } } });
});

test("a read that was asked before a save doesn't undo the choice", async () => {
  const { store } = await entered();
  // This read is number 2 after the one of enter, and the save raises the count to 3. The late
  // answer still belongs to 2 and is dropped, so revision 1 can't replace revision 2.
  const late = waiting<AttendanceInterfaceState>();
  read.mockReturnValueOnce(late.promise);
  void store.getState().reload();
  save.mockResolvedValueOnce(answer({ navigation: "sidebar", revision: 2 }));
  await store.getState().setPreferences({ navigation: "sidebar" });
  late.resolve(answer({ navigation: "top", revision: 1 }));
  await flush();
  expect(store.getState()).toMatchObject({
    loading: false,
    state: { preferences: { navigation: "sidebar", revision: 2 } },
  });
});

// Only 409 is told apart; another status such as 500 gets the general text. The store shows a
// choice once the save is answered, so after a refusal the layout is still null without any
// undoing.
test.each([
  [409, "conflict"],
  [500, "saveError"],
])("a save answered with %d keeps the former choice and says why", async (status, text) => {
  const { store } = await entered();
  save.mockRejectedValueOnce({ response: { status } });
  expect(await store.getState().setPreferences({ layout: "kanban" })).toBe(false);
  expect(store.getState()).toMatchObject({
    error: text,
    saving: false,
    state: { preferences: { layout: null } },
  });

  // Reading again brings revision 9, on which the repeated save is built; it also clears the
  // error.
  read.mockResolvedValueOnce(answer({ revision: 9 }));
  await store.getState().reload();
  save.mockResolvedValueOnce(answer({ layout: "kanban", revision: 10 }));
  expect(await store.getState().setPreferences({ layout: "kanban" })).toBe(true);
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ layout: "kanban", revision: 9 }));
  expect(store.getState().error).toBe("");
});

test("while the composer records, the screen's shape stays and nothing is read", async () => {
  const { store } = await entered();
  const late = waiting<AttendanceInterfaceState>();
  read.mockReturnValueOnce(late.promise);
  void store.getState().reload();
  // The block comes after the read was asked. Its answer is then not taken over, though it still
  // ends the loading.
  store.getState().setLayoutSwitchBlocked(true);
  late.resolve(answer({ navigation: "sidebar" }));
  // Returns without reading, which leaves two reads: that of enter and the one above. Awaiting it
  // also gives the late answer its turn.
  await store.getState().reload();
  expect(read).toHaveBeenCalledTimes(2);
  expect(store.getState()).toMatchObject({ loading: false, state: { preferences: { navigation: "top" } } });

  // Navigation would change the shape of the screen and is refused before anything is sent; the
  // customer panel below is saved in spite of the block.
  expect(await store.getState().setPreferences({ navigation: "sidebar" })).toBe(false);
  expect(store.getState().error).toBe("mediaBusy");
  save.mockImplementationOnce(async (sent) => answer(sent));
  expect(await store.getState().setPreferences({ customerPanel: "hidden" })).toBe(true);
});

test("a reading that nobody pressed for fails without a word, and is remembered", async () => {
  const { store } = await entered();
  read.mockRejectedValueOnce(new Error("offline"));
  // With a record already loaded, a failed background read only marks it as outdated. The next
  // successful read takes the mark away.
  await store.getState().reload("background");
  expect(store.getState()).toMatchObject({ error: "", outdated: true });
  read.mockResolvedValueOnce(answer({ navigation: "sidebar" }));
  await store.getState().reload("background");
  expect(store.getState()).toMatchObject({
    outdated: false,
    state: { preferences: { navigation: "sidebar" } },
  });
});

test("nothing is saved before the record was read, nor for somebody who has left", async () => {
  const store = createPreferencesStore("1:1");
  read.mockRejectedValueOnce(new Error("offline"));
  store.enter();
  await flush();
  expect(store.getState()).toMatchObject({ error: "loadError", loading: false });
  // Without a loaded record setPreferences reads first. This second failure ends it there, since a
  // save needs the other preferences and their revision.
  read.mockRejectedValueOnce(new Error("offline"));
  expect(await store.getState().setPreferences({ layout: "kanban" })).toBe(false);
  expect(store.getState().error).toBe("loadError");
  expect(save).not.toHaveBeenCalled();

  read.mockResolvedValueOnce(answer({ navigation: "sidebar", revision: 3 }));
  save.mockImplementationOnce(async (sent) => answer(sent));
  expect(await store.getState().setPreferences({ layout: "kanban" })).toBe(true);
  expect(save.mock.lastCall).toMatchObject([{ layout: "kanban", navigation: "sidebar", revision: 3 }]);
  // Forgets the save above, so that the count at the end covers only the store that is left.
  save.mockClear();

  const gone = await entered();
  const answered = waiting<AttendanceInterfaceState>();
  save.mockReturnValueOnce(answered.promise);
  const saved = gone.store.getState().setPreferences({ layout: "kanban" });
  // Waits in the pending change and is never sent: after leave, the answer to the first save ends
  // the loop.
  void gone.store.getState().setPreferences({ customerPanel: "hidden" });
  gone.leave();
  answered.resolve(answer({ layout: "kanban" }));
  expect(await saved).toBe(false);
  expect(save).toHaveBeenCalledTimes(1);
});
