/*
 * Checks the pure steps between server records and the screen: reducing the password, filling
 * forms, building diagnostic rows and judging missed calls. No request is made; small literal
 * records go in and the exact results are compared.
 */
import { describe, expect, it } from "vitest";
import { extensionFormOf, linkFormOf } from "./extensionForms";
import { withoutSecret } from "./extensionService";
import { customerNumber, waitsForReturn } from "./ReturnsPanel";
import { diagnosticRows } from "./telephonyDiagnostic";

describe("extensions", () => {
  it("keeps of a stored password only that there is one", () => {
    // Goes through both steps in the order the screen uses them: the text becomes true, and the
    // form then starts with an empty secret.
    const arrived = { id: 1, extension: "1001", sipSecret: "cifra" };
    expect(withoutSecret(arrived).sipSecret).toBe(true);
    expect(extensionFormOf(withoutSecret(arrived))).toMatchObject({
      sipSecret: "",
      canReceive: true,
      canTransfer: false,
      linkedUserId: "",
    });
  });

  it("edits a link with the rights it has", () => {
    // `isPrimary` and two of the rights are left out on purpose, so the defaults are tested beside
    // the explicit false values.
    const link = {
      id: 1,
      userId: 2,
      telephonyExtensionId: 3,
      active: false,
      permissions: { atender: false },
    };
    expect(linkFormOf(link)).toEqual({
      userId: 2,
      telephonyExtensionId: 3,
      isPrimary: true,
      active: false,
      permissions: { ligar: true, atender: false, transferir: false },
    });
  });

  it("reports of a diagnosis what it speaks of", () => {
    // A fixed time makes the fallback for a missing `checkedAt` predictable.
    const now = new Date("2026-01-02T03:04:05Z");
    const written = (diagnostic: object) =>
      diagnosticRows(diagnostic, now).map(({ label, value }) => `${label} ${value}`);
    // An empty answer still yields the two unconditional rows: the reason as a dash and the time
    // taken from `now`.
    expect(written({})).toEqual(["Motivo: -", "Consultado em: 2026-01-02T03:04:05.000Z"]);
    // The connection is found inside `extensionDiagnostic`, a missing `hasSipSecret` reads as
    // "Não", and a missing SIP domain as "pendente". "ontem" comes back untouched, because the
    // time is shown without being parsed.
    expect(
      written({
        extension: { extension: "1001", status: "offline" },
        extensionDiagnostic: { connection: { name: "Central", status: "online" }, checkedAt: "ontem" },
        webRtc: { enabled: true, hasWebSocketUrl: true },
      }),
    ).toEqual([
      "Motivo: -",
      "Ramal: 1001",
      "Status banco: offline",
      "Senha SIP cadastrada: Não",
      "Integração: Central (online)",
      "WebRTC: Ativo / WSS ok / domínio SIP pendente",
      "Consultado em: ontem",
    ]);
  });
});

describe("missed calls", () => {
  // Each pair is a stored status and whether the call still waits; null, a call without any
  // status, must not count as waiting.
  it.each([
    ["remarcar_retorno", true],
    ["cliente_nao_atendeu", true],
    ["retorno_concluido", false],
    [null, false],
  ])("with %s waits for a return: %s", (returnStatus, waits) => {
    expect(waitsForReturn({ id: 1, returnStatus })).toBe(waits);
  });

  // Inbound calls give the caller and outbound ones the callee. The last case has no caller, so
  // the callee is expected although the call is inbound.
  it.each([
    [{ direction: "inbound", caller: "5511900000000", callee: "4028900" }, "5511900000000"],
    [{ direction: "outbound", caller: "1001", callee: "5511900000000" }, "5511900000000"],
    [{ direction: "inbound", callee: "4028900" }, "4028900"],
  ])("tell the customer's number", (call, number) => expect(customerNumber({ id: 1, ...call })).toBe(number));
});
