/*
 * Checks readOverview with api.get replaced by a fake, then holds callDuration and callStateText
 * to fixed texts.
 */
import { afterEach, describe, expect, it, vi } from "vitest";
import { api } from "../../core/http/api";
import { callDuration, callStateText } from "../calls/telephonyCall";
import { readOverview } from "./overviewData";

afterEach(() => vi.restoreAllMocks());

describe("the telephony overview", () => {
  it("shows what arrived and says that something is missing", async () => {
    // The fake answers by address, so the order of the requests doesn't matter: health fails, the
    // trunks hold one legacy line, and the rest get an empty list.
    vi.spyOn(api, "get").mockImplementation(async (address) => {
      if (address === "/telephony/health") throw new Error("timeout");
      if (address === "/telephony/trunks") return { data: [{ id: 1, name: "Antigo", liveStatus: "legacy" }] };
      return { data: [] };
    });
    // The time of reading differs on each run, so it is left out of the comparison.
    const { updatedAt: _at, ...data } = await readOverview(new AbortController().signal);
    // Only the failed health sets incomplete. The calls are undefined because a bare list has no
    // records property.
    expect(data).toEqual({
      health: undefined,
      trunks: [],
      dashboard: [],
      calls: undefined,
      extensions: [],
      incomplete: true,
    });
  });

  it.each([
    [0, "0:00"],
    [59, "0:59"],
    [125, "2:05"],
    [3600, "60:00"],
    [null, "—"],
    ["12", "—"],
  ])("writes %j seconds as %s", (seconds, written) => expect(callDuration(seconds)).toBe(written));

  it("names the states of calls, and leaves the others as they are", () => {
    expect(["cliente_nao_atendeu", "transferred"].map(callStateText)).toEqual([
      "Não atendida",
      "transferred",
    ]);
  });
});
