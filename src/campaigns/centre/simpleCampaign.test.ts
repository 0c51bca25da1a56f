// @vitest-environment jsdom
import { expect, test } from "vitest";
import { api } from "../../core/http/api";
import { type AxiosAdapter, AxiosError } from "../../core/http/axios";
import type { Campaign } from "../campaign";
import { type SimpleCampaign, saveDraft, sendSimpleCampaign, simpleCampaignDefaults } from "./simpleCampaign";

interface Held extends Pick<Campaign, "id" | "status" | "scheduledAt"> {
  files: number;
  starts: number;
}

let lastId = 0;

/** A back end of which one call fails: before it does its work, or after, when only the answer is lost. */
function backEnd(failing: number, lost: boolean) {
  const campaigns: Held[] = [];
  const planned: string[] = [];
  let calls = 0;
  const work: AxiosAdapter = async (config) => {
    const fails = calls++ === failing;
    const failure = new AxiosError("Network Error", "ERR_NETWORK", config);
    if (fails && !lost) throw failure;
    const [, , id, command] = (config.url ?? "").split("/");
    let campaign = campaigns.find((one) => one.id === Number(id));
    if (!campaign) {
      campaign = { id: ++lastId, status: "INATIVA", scheduledAt: null, files: 0, starts: 0 };
      campaigns.push(campaign);
    }
    if (command === "media-upload") campaign.files++;
    else if (command === "send-now") {
      campaign.starts++;
      campaign.status = "EM_ANDAMENTO";
    } else if (config.method !== "get") {
      Object.assign(campaign, JSON.parse(config.data as string));
      if (campaign.status === "PROGRAMADA") planned.push(`${campaign.id} with ${campaign.files} file(s)`);
    }
    if (fails) throw failure;
    return { data: { ...campaign }, status: 200, statusText: "", headers: {}, config };
  };
  api.defaults.adapter = work;
  return { campaigns, planned };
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
  const held = { ...form };
  const keep = (stored: Partial<SimpleCampaign>) => void Object.assign(held, stored);
  for (let presses = 1; presses <= 2; presses++) {
    try {
      await send({ ...held }, keep);
      return { held, presses };
    } catch (failure) {
      if (!(failure instanceof AxiosError)) throw failure;
    }
  }
  throw new Error("two presses were not enough");
}

const steps = [0, 1, 2, 3].flatMap((step) => [
  { step, lost: false },
  { step, lost: true },
]);

test.each(steps)("a campaign goes out once when call $step fails (only its answer: $lost)", async (fault) => {
  const { campaigns } = backEnd(fault.step, fault.lost);
  await press(written);
  expect(campaigns.map(({ starts }) => starts).filter(Boolean)).toEqual([1]);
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
  expect(late).toMatchObject({ contactListId: 2, message1: "Olá" });
  expect(campaign).toMatchObject({ starts: 0, message1: "Oi" });

  Object.assign(campaign!, { status: "PROGRAMADA", scheduledAt: "2199-05-07T21:05:00.000Z", whatsappId: 3 });
  await expect(saveDraft({ ...late }, keep)).rejects.toThrow(/agendou/);
  expect(campaign).toMatchObject({ status: "PROGRAMADA", message1: "Oi" });
  await saveDraft({ ...late }, keep);
  expect(campaign).toMatchObject({ status: "INATIVA", contactListId: 2, whatsappId: 3, message1: "Olá" });
});

test("a time that has passed stores nothing", async () => {
  const { campaigns } = backEnd(-1, false);
  await expect(press({ ...written, when: "later", scheduledAt: "2020-01-01T10:00" })).rejects.toThrow(
    "Escolha uma data futura.",
  );
  expect(campaigns).toEqual([]);
});
