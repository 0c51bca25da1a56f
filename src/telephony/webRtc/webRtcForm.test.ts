/*
 * Pins down how stored settings become a form and how a form is accepted or refused. Each table
 * starts from the same base form and changes a single field, with null as the expected value where
 * a problem must come back.
 */
import { describe, expect, it } from "vitest";
import { checkedWebRtcForm, webRtcFormOf } from "./webRtcForm";

/**
 * Every setting but the switch is absent and becomes "", which the check accepts, so only the
 * field under test can cause a refusal.
 */
const form = webRtcFormOf({ settings: { webRtcEnabled: "true" } });

describe("the settings of telephones in the browser", () => {
  it("stores a switch that was kept as a text as what it is", () => {
    expect(form.webRtcEnabled).toBe(true);
  });

  // Blanks alone are refused although an empty address is accepted, and the letter case of an
  // address is kept.
  it.each([
    ["", ""],
    [" WSS://Voz.example/ws ", "WSS://Voz.example/ws"],
    ["ws://voz.example", null],
    ["  ", null],
  ])("takes the address %j as %j", (webRtcWebSocketUrl, stored) => {
    const checked = checkedWebRtcForm({ ...form, webRtcWebSocketUrl });
    if (stored === null) expect(checked).toMatchObject({ problem: expect.stringContaining("wss://") });
    else expect(checked).toMatchObject({ settings: { webRtcWebSocketUrl: stored } });
  });

  // The two long rows stand on either side of the limit: a label of 63 characters passes, one of
  // 64 does not.
  it.each([
    ["", ""],
    [" Empresa.VOZ.example ", "empresa.voz.example"],
    [`${"a".repeat(63)}.example`, `${"a".repeat(63)}.example`],
    [`${"a".repeat(64)}.example`, null],
    ["empresa", null],
    ["-voz.example", null],
    ["voz-.example", null],
    ["a_b.example", null],
    ["voz.example.", null],
  ])("takes the domain %j as %j", (sipDomain, stored) => {
    const checked = checkedWebRtcForm({ ...form, sipDomain });
    if (stored === null) expect(checked).toMatchObject({ problem: expect.stringContaining("domínio") });
    else expect(checked).toMatchObject({ settings: { sipDomain: stored } });
  });
});
