/*
 * Pins down how one connection is picked from a list, and what is filled in or blanked on the way.
 * The cases build records with a small helper and pass them to the pure functions directly, so no
 * request is made.
 */
import { describe, expect, it } from "vitest";
import {
  activeConnection,
  defaultConnection,
  sipDomainOf,
  type TelephonyConnection,
  workingConnection,
} from "./telephonyConnection";
import { withoutCredentials } from "./telephonyConnectionService";

/**
 * Settings are dropped, so a case sees just those it passes in itself. The given fields are spread
 * last and win over the id of 1.
 */
const connection = (fields: Partial<TelephonyConnection>): TelephonyConnection => {
  const { settings: _none, ...rest } = defaultConnection("freepbx");
  return { ...rest, id: 1, ...fields };
};

describe("which connection counts", () => {
  const old = connection({
    id: 1,
    isDefault: true,
    active: false,
    settings: { sipDomain: "antigo.example" },
  });
  // An active of undefined counts as active, since just false switches a connection off. The
  // spaces around the domain are there to be trimmed.
  const now = connection({ id: 2, active: undefined, settings: { sipDomain: " voz.example " } });

  it("works on the default one, while telephones reach the active one", () => {
    expect(workingConnection([now, old]).id).toBe(1);
    expect(activeConnection([old, now])?.id).toBe(2);
    expect(sipDomainOf([old, now])).toBe("voz.example");
  });

  it("has none to work on where there is none", () => {
    expect(workingConnection([])).toMatchObject({ provider: "freepbx" });
    expect(workingConnection([])).not.toHaveProperty("id");
    // The single connection is inactive, so its own domain isn't used.
    expect(sipDomainOf([old])).toBe("");
  });

  it("fills only what a record without a provider leaves open", () => {
    // A null provider falls back to "issabel", hence "sip" below. The empty template survives
    // because the record's settings are spread over the defaults, and "" is a value like any
    // other.
    const kept = connection({ provider: null, settings: { agentChannelTemplate: "", callTimeoutMs: 9 } });
    expect(workingConnection([kept]).settings).toMatchObject({
      agentChannelTemplate: "",
      extensionTech: "sip",
      callTimeoutMs: 9,
      timeoutMs: 5000,
    });
  });

  it("takes an unknown kind of exchange for a plain one", () => {
    expect(defaultConnection("outra")).toMatchObject({ provider: "asterisk_ami", name: "Asterisk AMI" });
  });

  it("leaves the credentials of the exchange behind", () => {
    const sent = connection({ username: "admin", password: "segredo" });
    expect(JSON.stringify(withoutCredentials(sent))).not.toMatch(/admin|segredo/);
  });
});
