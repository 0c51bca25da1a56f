// @vitest-environment jsdom
import { expect, test } from "vitest";
import { api } from "../../core/http/api";
import { type AxiosAdapter, AxiosError } from "../../core/http/axios";
import type { Campaign, CampaignCenterRow } from "../campaign";
import { campaignActions } from "./campaignActions";
import { type SimpleCampaign, saveDraft, sendSimpleCampaign, simpleCampaignDefaults } from "./simpleCampaign";

/**
 * Both counters belong to the fake back end alone. They go up with each upload and each start, so
 * that a test can tell a repeated call from a single one.
 */
interface Held extends Pick<Campaign, "id" | "status" | "scheduledAt"> {
  files: number;
  starts: number;
}

/**
 * Shared by all tests in the file, so that no id comes twice. `campaignActions` remembers by id
 * whom it has told of a new number of people, and a reused id would inherit that from an earlier
 * test.
 */
let lastId = 0;

/** A back end of which one call fails: before it does its work, or after, when only the answer is lost; or is refused. */
function backEnd(failing: number, lost: boolean, refusal?: string) {
  const campaigns: Held[] = [];
  // An object, so that a test can change the count after the back end was built and the next list
  // answer shows it.
  const audience = { count: 2 };
  const planned: string[] = [];
  let calls = 0;
  const work: AxiosAdapter = async (config) => {
    // Counts every request, reads included, starting from 0. With -1 for `failing` no call fails
    // until `failNext` picks one.
    const fails = calls++ === failing;
    const answer = { data: { error: refusal }, status: 400, statusText: "", headers: {}, config };
    const failure = refusal
      ? new AxiosError(refusal, "ERR_BAD_REQUEST", config, null, answer)
      : new AxiosError("Network Error", "ERR_NETWORK", config);
    if (fails && !lost) throw failure;
    if (config.url === "/campaigns/central/list") {
      const rows = campaigns.map((campaign) => ({ ...campaign, audience: audience.count }));
      return { ...answer, data: { rows, total: rows.length, page: 1, pageSize: 10 }, status: 200 };
    }
    // A path such as "/campaigns/7/send-now" splits into "", "campaigns", "7" and "send-now",
    // hence the two skipped parts.
    const [, , id, command] = (config.url ?? "").split("/");
    let campaign = campaigns.find((one) => one.id === Number(id));
    // A path without an id gives NaN, which equals no id, so a request to create ends up here and
    // its body is merged in below.
    if (!campaign) {
      campaign = { id: ++lastId, status: "INATIVA", scheduledAt: null, files: 0, starts: 0 };
      campaigns.push(campaign);
    }
    if (config.method === "delete") campaigns.splice(campaigns.indexOf(campaign), 1);
    else if (command === "media-upload") campaign.files++;
    else if (command === "send-now") {
      campaign.starts++;
      campaign.status = "EM_ANDAMENTO";
    } else if (config.method !== "get") {
      // Uploads and starts were dealt with above, so what arrives here has a JSON body. The number
      // of files is noted at the moment of planning, because a later upload would hide that the
      // time was stored too early.
      Object.assign(campaign, JSON.parse(config.data as string));
      if (campaign.status === "PROGRAMADA") planned.push(`${campaign.id} with ${campaign.files} file(s)`);
    }
    if (fails) throw failure;
    // A copy, so that what a test changes in the held campaign later doesn't alter an answer
    // already given.
    return { data: { ...campaign }, status: 200, statusText: "", headers: {}, config };
  };
  api.defaults.adapter = work;
  /** One of the calls from here on fails; 0 is the next. */
  const failNext = (call: number) => {
    // Counted from the calls made so far: `failNext(1)` lets one call through and fails the one
    // after it.
    failing = calls + call;
  };
  return { campaigns, planned, audience, failNext };
}

const written: SimpleCampaign = {
  ...simpleCampaignDefaults,
  name: "Promoção",
  contactListId: 1,
  whatsappId: 1,
  message1: "Oi",
  file: new File(["x"], "oferta.png"),
};

/** Presses until it works, as people do; no campaign needs more than two presses. */
async function press(form: SimpleCampaign, send = sendSimpleCampaign) {
  // Plays the part of the editor: whatever `keep` reports, such as the new id, is merged in here,
  // and the second press goes on from it. The caller's form stays untouched.
  const held = { ...form };
  const keep = (stored: Partial<SimpleCampaign>) => void Object.assign(held, stored);
  for (let presses = 1; presses <= 2; presses++) {
    try {
      await send({ ...held }, keep);
      return { held, presses };
    } catch (failure) {
      // Only a failed request is worth another press. A refusal by the code under test is a plain
      // Error and goes straight to the test.
      if (!(failure instanceof AxiosError)) throw failure;
    }
  }
  throw new Error("two presses were not enough");
}

/**
 * Makes eight cases: each of the first four calls fails once before its work and once after it.
 */
const steps = [0, 1, 2, 3].flatMap((step) => [
  { step, lost: false },
  { step, lost: true },
]);

test.each(steps)("a campaign goes out once when call $step fails (only its answer: $lost)", async (fault) => {
  const { campaigns } = backEnd(fault.step, fault.lost);
  await press(written);
  // A draft may be left over, so campaigns without a start are ignored. If the answer to the
  // creation is lost, the form never learns the id, and the second press creates another campaign:
  // starts of 0 and 1 become [1].
  expect(campaigns.map(({ starts }) => starts).filter(Boolean)).toEqual([1]);
  // Not exactly 1: when only the answer to the upload is lost, the form still holds the file and
  // the second press uploads it again.
  expect(campaigns.find(({ starts }) => starts)?.files).toBeGreaterThan(0);
});

test.each(steps)(
  "it is planned once, after its file, when call $step fails (only its answer: $lost)",
  async (fault) => {
    const { campaigns, planned } = backEnd(fault.step, fault.lost);
    await press({ ...written, when: "later", scheduledAt: "2199-05-07T21:05" });
    expect(campaigns.filter(({ status }) => status === "PROGRAMADA")).toHaveLength(1);
    expect(campaigns.every(({ starts }) => starts === 0)).toBe(true);
    expect(planned.filter((plan) => plan.endsWith("with 0 file(s)"))).toEqual([]);
  },
);

/** A row of the list, as its question has named it. */
const asked = (campaign: object) => campaignActions.sendNow.look({ ...campaign } as CampaignCenterRow);

const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();

// `starts` is what the press in the list has to add. After a refusal nothing is on its way, so it
// starts. After a lost answer the first start may have been taken, so a campaign without a time,
// or with one about a minute away, must be left alone; one planned 10,000 minutes ahead, nearly
// seven days, may start.
test.each<[stored: string, lost: boolean, scheduledAt: string | null, starts: number]>([
  ["refused, and planned without a time", false, null, 1],
  ["refused, and planned for next week", false, inMinutes(10_000), 1],
  ["left without an answer, and waits without a time", true, null, 0],
  ["left without an answer, and waits since a minute", true, inMinutes(-1), 0],
  ["left without an answer, and waits for a minute", true, inMinutes(1), 0],
  ["left without an answer, and planned for next week", true, inMinutes(10_000), 1],
])("a campaign whose start was %s is started as that says", async (_case, lost, scheduledAt, starts) => {
  // Call 0 creates the campaign and call 1 starts it; the form has no file, as an upload would
  // come between them.
  const { campaigns } = backEnd(1, lost, lost ? undefined : "Sem conexão");
  const form = { ...written, file: null };
  const held = { ...form };
  const keep = (stored: Partial<SimpleCampaign>) => void Object.assign(held, stored);
  await expect(sendSimpleCampaign(form, keep)).rejects.toThrow();
  const [campaign] = campaigns;
  // With a lost answer the fake has already counted a start. Setting it back to 0 leaves only what
  // the list's action does.
  Object.assign(campaign!, { status: "PROGRAMADA", scheduledAt, starts: 0 });
  await campaignActions.sendNow.run(await asked(campaign!));
  expect(campaign).toMatchObject({ starts });
});

test.each([
  ["is being written again", { status: "INATIVA" }, /rascunho/],
  ["goes to other people by now", { contactListId: 2 }, /mudou a lista/],
])("a planned campaign that %s isn't started from the list", async (_case, change, refusal) => {
  const { campaigns } = backEnd(-1, false);
  await press({ ...written, when: "later", scheduledAt: "2199-05-07T21:05" });
  // Read before the change, so that the action runs with a row that is out of date.
  const seen = await asked(campaigns[0]!);
  Object.assign(campaigns[0]!, change);
  await expect(campaignActions.sendNow.run(seen)).rejects.toThrow(refusal);
  expect(campaigns).toMatchObject([{ starts: 0 }]);
});

test("a planned campaign goes to as many people as its question has named, unless that keeps changing", async () => {
  const { campaigns, audience } = backEnd(-1, false);
  await press({ ...written, when: "later", scheduledAt: "2199-05-07T21:05" });
  const [campaign] = campaigns;
  const seen = await asked(campaign!);
  expect(seen.audience).toBe(2);
  audience.count = 22;
  await expect(campaignActions.sendNow.run(seen)).rejects.toThrow(/22 contato/);
  expect(campaign).toMatchObject({ starts: 0 });
  const seenAgain = await asked(campaign!);
  audience.count = 0;
  await expect(campaignActions.sendNow.run(seenAgain)).rejects.toThrow(/não tem contatos/);
  expect(campaign).toMatchObject({ starts: 0 });
  // The first refusal, for 22 instead of 2, has put the campaign among those told. So 23 instead
  // of 22 no longer stops it, whereas 0 did, because an empty list is checked before that.
  audience.count = 23;
  await campaignActions.sendNow.run(seenAgain);
  expect(campaign).toMatchObject({ starts: 1 });
});

test.each([
  ["draft", {}, undefined, 0],
  ["draft", { status: "PROGRAMADA", scheduledAt: "2199-05-07T21:05:00.000Z" }, /agendou/, 1],
  ["draft", { status: "EM_ANDAMENTO" }, /já começou/, 1],
  ["completed", { status: "FINALIZADA" }, undefined, 0],
])("what was seen as a %s and is %o by now is deleted as that says", async (view, now, refusal, left) => {
  const { campaigns } = backEnd(-1, false);
  await press(written, saveDraft);
  Object.assign(campaigns[0]!, now);
  // The row keeps the view that the page had shown, and `remove` chooses by it between deleting an
  // ended campaign and deleting a draft.
  const removal = campaignActions.remove.run({ ...campaigns[0], view } as CampaignCenterRow);
  if (refusal) await expect(removal).rejects.toThrow(refusal);
  else await removal;
  expect(campaigns).toHaveLength(left);
});

test("a message that was changed after its campaign had begun isn't said to have gone out", async () => {
  const { campaigns } = backEnd(1, true);
  const held = { ...written, file: null };
  const keep = (stored: Partial<SimpleCampaign>) => void Object.assign(held, stored);
  await expect(sendSimpleCampaign({ ...held }, keep)).rejects.toThrow("Network Error");
  // The campaign has begun with "Oi", so a form that says "Outra" must be refused. The next press,
  // with the original text, ends quietly without a second start.
  await expect(sendSimpleCampaign({ ...held, message1: "Outra" }, keep)).rejects.toThrow(/já começou/);
  await sendSimpleCampaign({ ...held }, keep);
  expect(campaigns).toMatchObject([{ starts: 1, message1: "Oi" }]);
});

test("what has begun is neither stored nor started by somebody who opened it before", async () => {
  const { campaigns } = backEnd(-1, false);
  const { held } = await press(written, saveDraft);
  Object.assign(campaigns[0]!, { status: "EM_ANDAMENTO", starts: 1 });
  const late = /já começou/;
  await expect(press({ ...held, message1: "Outra" }, saveDraft)).rejects.toThrow(late);
  await expect(press({ ...held, message1: "Outra" })).rejects.toThrow(late);
  expect(campaigns).toMatchObject([{ starts: 1, message1: "Oi" }]);
});

test("a colleague's changes stay in the draft, and are seen before they go out", async () => {
  const { campaigns } = backEnd(-1, false);
  const { held } = await press(written, saveDraft);
  const [campaign] = campaigns;
  Object.assign(campaign!, { contactListId: 2 });
  const late = { ...held, message1: "Olá" };
  const keep = (stored: Partial<SimpleCampaign>) => void Object.assign(late, stored);
  await expect(sendSimpleCampaign({ ...late }, keep)).rejects.toThrow(/alterou/);
  // The refusal has merged both sides into the form: the list from the colleague, the text from
  // here. The back end still holds "Oi".
  expect(late).toMatchObject({ contactListId: 2, message1: "Olá" });
  expect(campaign).toMatchObject({ starts: 0, message1: "Oi" });

  Object.assign(campaign!, { status: "PROGRAMADA", scheduledAt: "2199-05-07T21:05:00.000Z", whatsappId: 3 });
  await expect(saveDraft({ ...late }, keep)).rejects.toThrow(/agendou/);
  expect(campaign).toMatchObject({ status: "PROGRAMADA", message1: "Oi" });
  // The refusal made the new time known to the form, so this save goes through and cancels the
  // planning. It still takes over connection 3, which the form hadn't seen.
  await saveDraft({ ...late }, keep);
  expect(campaign).toMatchObject({ status: "INATIVA", contactListId: 2, whatsappId: 3, message1: "Olá" });
});

test.each([false, true])(
  "a colleague's changes stay after a save that failed (only its answer: %s)",
  async (lost) => {
    const { campaigns, failNext } = backEnd(-1, lost);
    const { held } = await press(written, saveDraft);
    const late = { ...held, message1: "Olá" };
    const keep = (stored: Partial<SimpleCampaign>) => void Object.assign(late, stored);
    // Saving a stored draft first reads its stage and then writes, so it is the write that fails.
    failNext(1);
    await expect(saveDraft({ ...late }, keep)).rejects.toThrow("Network Error");
    expect(campaigns).toMatchObject([{ message1: lost ? "Olá" : "Oi" }]);
    Object.assign(campaigns[0]!, { name: "Do colega" });
    await saveDraft({ ...late }, keep);
    expect(campaigns).toMatchObject([{ name: "Do colega", message1: "Olá" }]);
  },
);

test("a file that a colleague has attached is seen before it goes out, and one's own surprises nobody", async () => {
  const { campaigns } = backEnd(-1, false);
  const { held } = await press({ ...written, file: null }, saveDraft);
  Object.assign(campaigns[0]!, { mediaName: "outra.png" });
  const keep = (stored: Partial<SimpleCampaign>) => void Object.assign(held, stored);
  await expect(sendSimpleCampaign({ ...held }, keep)).rejects.toThrow(/alterou/);
  expect(held.mediaName).toBe("outra.png");
  await saveDraft({ ...held, file: new File(["x"], "promoção.png") }, keep);
  // The same name with its UTF-8 bytes read as Latin-1. Since the form knows the file as its own,
  // the different spelling doesn't count as a colleague's change.
  Object.assign(campaigns[0]!, { mediaName: "promoÃ§Ã£o.png" });
  await sendSimpleCampaign({ ...held }, keep);
  expect(campaigns).toMatchObject([{ starts: 1 }]);
});

test("a time that has passed stores nothing", async () => {
  const { campaigns } = backEnd(-1, false);
  // The time is checked before the first request, so not even a draft is left behind.
  await expect(press({ ...written, when: "later", scheduledAt: "2020-01-01T10:00" })).rejects.toThrow(
    "Escolha uma data futura.",
  );
  expect(campaigns).toEqual([]);
});
