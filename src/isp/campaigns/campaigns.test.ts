/*
 * Checks the campaign rules that need no back end, then how a collection campaign is saved after
 * an answer got lost. The service is mocked while saveCollectionCampaign runs for real. The saving
 * tests press twice: what the first press left goes into the second, whose commands tell whether
 * the campaign was resumed, replaced or ended.
 */
import { beforeEach, expect, test, vi } from "vitest";
import {
  asVoice,
  type CollectionCampaignForm,
  collectionCampaignBody,
  estimateCampaignMinutes,
  collectionWizardDefaults as form,
  isStepDone,
} from "./collectionCampaign";
import { campaignProgress, campaignStatus, readTestNumbers } from "./opsCampaign";
import { type MadeCampaign, saveCollectionCampaign } from "./saveCollectionCampaign";

/**
 * Vitest lifts vi.mock above the imports, so the object that its factory returns has to be lifted
 * as well.
 */
const service = vi.hoisted(() => ({
  createOpsCampaign: vi.fn(),
  commandOpsCampaign: vi.fn(),
  listOpsCampaigns: vi.fn(),
}));
vi.mock("./opsCampaignService", () => service);
beforeEach(() => vi.resetAllMocks());

test("states that we don't know count in the whole, unknown statuses belong to the history", () => {
  // 5 queued and 1 sending are still to come, so 20 − 6 = 14 are processed, the unknown state
  // among them, and 14 of 20 is 70%.
  expect(campaignProgress({ queued: 5, sending: 1, sent: 10, skipped_paid: 3, odd: 1 })).toMatchObject({
    total: 20,
    processed: 14,
    percent: 70,
  });
  expect(campaignProgress(null)).toMatchObject({ total: 0, percent: 0 });
  expect(campaignStatus("archived")).toEqual({
    label: "archived",
    tone: "neutral",
    active: false,
    commands: [],
  });
  // Commas, semicolons and line breaks part the numbers; a space within one stays, and empty
  // pieces fall out.
  expect(readTestNumbers("11 9, ;11 8\n\n11 7")).toEqual(["11 9", "11 8", "11 7"]);
});

/**
 * Despite the name, the pause is turned off in this form.
 */
const paced = { ...form, paced: false };

// The default pause is (20 + 40) / 2 = 30 s. A call adds 90 s, so 100 × 120 / 60 = 200 minutes,
// while messages take 100 × 30 / 60 = 50. Without a pause, 6 a minute means 10 s each, and 16.7 is
// rounded up to 17.
test.each<[number, Partial<CollectionCampaignForm>, number]>([
  [100, { channel: "voice" }, 200],
  [100, {}, 50],
  [100, { paced: false }, 17],
  [1, { paced: false, ratePerMinute: 20 }, 1],
  [3, { channel: "voice", intervalMinSeconds: "5", intervalMaxSeconds: "5" }, 5],
  [0, {}, 0],
])("%d contracts with %j take %d minutes", (count, changes, minutes) => {
  expect(estimateCampaignMinutes(count, { ...form, ...changes })).toBe(minutes);
});

const known = {
  preview: { count: 1, sample: { text: "Oi" } },
  voice: { tts: { ok: true }, trunks: [] },
  onlineIds: [2],
  confirmed: false,
};

// Connection 2 is online and 1 isn't: one online is enough in step 3, and calls don't ask for it.
// In step 4 a shortest pause of 50 fails because the default longest is 40. Empty hours aren't
// taken for 0, which would pass.
test.each<[step: number, Partial<CollectionCampaignForm>, boolean]>([
  [1, {}, true],
  [1, { channel: "voice" }, false],
  [2, { message: "  " }, false],
  [3, { whatsappIds: [1] }, false],
  [3, { whatsappIds: [1, 2] }, true],
  [3, { whatsappIds: [1], channel: "voice" }, true],
  [4, { intervalMinSeconds: "4" }, false],
  [4, { intervalMaxSeconds: "601" }, false],
  [4, { intervalMinSeconds: "50" }, false],
  [4, { intervalMinSeconds: "4", paced: false }, true],
  [5, { windowStart: "18:00", windowEnd: "08:00" }, false],
  [5, { windowStart: "" }, false],
  [6, { minHoursBetweenContacts: "" }, false],
  [7, { name: "Cobrança" }, false],
])("step %d with %j can be left: %s", (step, changes, done) => {
  expect(isStepDone(step, { ...form, ...changes }, known)).toBe(done);
});

test("a campaign whose connections were removed meanwhile can't begin", () => {
  // Name and confirmation are given, so the connections alone decide.
  const begins = (whatsappIds: number[]) =>
    isStepDone(7, { ...form, name: "Cobrança", whatsappIds }, { ...known, confirmed: true });
  expect([begins([1]), begins([])]).toEqual([true, false]);
});

test("calls keep their longer pause, and only a paced campaign tells one", () => {
  expect(asVoice({ ...form, intervalMinSeconds: "5" }).intervalMinSeconds).toBe("10");
  expect(collectionCampaignBody(paced, {})).not.toHaveProperty("intervalMinSeconds");
  // Voice wins over the pause being turned off, so the interval is sent after all, as a number.
  expect(collectionCampaignBody({ ...paced, channel: "voice" }, {})).toMatchObject({
    intervalMinSeconds: 20,
    distribution: "fixed",
    message: "Ligação automática (URA)",
  });
});

/** Presses "Iniciar campanha" with what the former press left, and tells what the back end was asked. */
async function press(campaign: object, held: MadeCampaign | null, start = true) {
  // Handed back even when the press fails, because the next press needs it to find the campaign
  // that was already created.
  let made = held;
  const keep = (next: MadeCampaign | null) => {
    made = next;
  };
  const done = await saveCollectionCampaign(campaign, start, made, keep).then(
    () => true,
    () => false,
  );
  return { done, made };
}
const commands = () => service.commandOpsCampaign.mock.calls.map(([id, action]) => `${action} ${id}`);

test.each([
  ["draft", ["approve 7", "start 7"]],
  ["approved", ["start 7"]],
  ["running", []],
])("a campaign whose answer was lost, and that is %s, starts once", async (status, expected) => {
  service.createOpsCampaign.mockResolvedValue({ id: 7 });
  // Hits the first command. The status in each row tells how far the back end got all the same,
  // and the second press sends just what remains.
  service.commandOpsCampaign.mockRejectedValueOnce(new Error("lost"));
  const first = await press({ name: "A" }, null);
  expect(first.done).toBe(false);

  service.commandOpsCampaign.mockClear();
  service.listOpsCampaigns.mockResolvedValue([{ id: 7, status }]);
  expect(await press({ name: "A" }, first.made)).toMatchObject({ done: true });
  // This mock isn't cleared between the presses, so the count covers both.
  expect(service.createOpsCampaign).toHaveBeenCalledOnce();
  expect(commands()).toEqual(expected);
});

test("a campaign that was changed after a failure replaces the former one", async () => {
  service.createOpsCampaign.mockResolvedValueOnce({ id: 7 }).mockResolvedValueOnce({ id: 8 });
  service.commandOpsCampaign.mockRejectedValueOnce(new Error("lost"));
  const { made } = await press({ name: "A" }, null);
  service.commandOpsCampaign.mockClear();
  service.listOpsCampaigns.mockResolvedValue([{ id: 7, status: "approved" }]);
  await press({ name: "B" }, made);
  // The order matters: the former campaign is ended before the new one starts.
  expect(commands()).toEqual(["cancel 7", "approve 8", "start 8"]);
});

test("a campaign that runs after all is ended when somebody asks for a draft instead", async () => {
  service.createOpsCampaign.mockResolvedValueOnce({ id: 7 }).mockResolvedValueOnce({ id: 8 });
  service.commandOpsCampaign.mockRejectedValueOnce(new Error("lost"));
  const { made } = await press({ name: "A" }, null);
  service.commandOpsCampaign.mockClear();
  // A running campaign can't serve as the draft, so 7 is cancelled and 8 is created without a
  // command.
  service.listOpsCampaigns.mockResolvedValue([{ id: 7, status: "running" }]);
  expect(await press({ name: "A" }, made, false)).toMatchObject({ done: true, made: { id: 8 } });
  expect(commands()).toEqual(["cancel 7"]);
});
