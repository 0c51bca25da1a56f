/*
 * Checks which templates a company is offered and which flows give way to another, using plain
 * objects and no rendering or network. A shared contract of a company on HubSoft, with one
 * capability it can select and one it can't, is compared with templates built by small helpers.
 * Expected texts are written out in full, so rewording a message in the code under test fails here
 * too.
 */
import { expect, test } from "vitest";
import {
  type FlowTemplate,
  replacedFlows,
  shownTemplates,
  templateGateReason,
  templateOfProfile,
  templateSegments,
} from "./flowTemplate";

/**
 * The two capabilities differ only in selectable, so the same contract serves both the passing and
 * the failing case of required capabilities.
 */
const contract = {
  provider: "hubsoft",
  configured: true,
  capabilities: [
    { id: "customer.lookup", selectable: true },
    { id: "finance.open_invoices", selectable: false },
  ],
};
const provider = (erpProvider: string, ...requiredCapabilities: string[]): FlowTemplate => ({
  key: erpProvider,
  name: erpProvider,
  settings: { providerTemplate: true, erpProvider, requiredCapabilities },
});
const otherErp = "Configure o ERP SGP nesta empresa para usar este modelo.";
const lacking = "Configure a identificação de clientes e a consulta de faturas na integração ERP.";

// The third row leaves out configured, so a matching provider alone isn't enough and the reason is
// the same as for a foreign ERP.
test.each([
  ["needs nothing", { key: "a", name: "a" }, contract, ""],
  ["is made for another ERP", provider("sgp"), contract, otherErp],
  ["needs an ERP that isn't set up", provider("sgp"), { provider: "sgp", capabilities: [] }, otherErp],
  ["needs more than the ERP can do", provider("hubsoft", "finance.open_invoices"), contract, lacking],
  ["needs what the ERP can do", provider("hubsoft", "customer.lookup"), contract, ""],
])("a template that %s", (_what, template, given, reason) =>
  expect(templateGateReason(template, given)).toBe(reason),
);

test("a profile is served by the template for the company's ERP, the basic one by any", () => {
  // Without an ERP the erpProvider key is left out altogether, and the template key ends in
  // "undefined".
  const profile = (key: string, erpProvider?: string): FlowTemplate => ({
    key: `${key}-${erpProvider}`,
    name: key,
    settings: { readyProfile: { key }, ...(erpProvider && { erpProvider }) },
  });
  const templates = [profile("complete", "sgp"), profile("complete", "hubsoft"), profile("basic")];
  // The sgp template comes first in the list, so this proves that the provider decides and not the
  // order.
  expect(templateOfProfile(templates, "complete", contract)?.key).toBe("complete-hubsoft");
  expect(templateOfProfile(templates, "basic", { capabilities: [] })?.name).toBe("basic");
  expect(templateOfProfile(templates, "financial", contract)).toBeUndefined();
  // Both providers are undefined here and would be equal; the template must still not match,
  // because a company without an ERP can't use this profile.
  expect(templateOfProfile([profile("complete")], "complete", { capabilities: [] })).toBeUndefined();
  expect(templateSegments(templates)).toEqual(["Todos"]);
});

test("the gallery is filtered by ERP and segment", () => {
  const templates = [
    { ...provider("sgp"), category: "Comercial" },
    { key: "plain", name: "plain" },
    { ...provider("hubsoft"), category: "Suporte" },
  ];
  // Segments keep the order of first appearance, and a template without a category counts as
  // "Geral".
  expect(templateSegments(templates)).toEqual(["Todos", "Comercial", "Geral", "Suporte"]);
  const keys = (...[segment, erp]: [string, "all" | "sgp" | "generic"]) =>
    shownTemplates(templates, segment, erp).map(({ key }) => key);
  expect(keys("Todos", "all")).toEqual(["sgp", "plain", "hubsoft"]);
  expect(keys("Todos", "generic")).toEqual(["plain"]);
  // The sgp template is in "Comercial" and the one in "Suporte" is for hubsoft, so both conditions
  // must hold at once.
  expect(keys("Suporte", "sgp")).toEqual([]);
});

test("an active flow gives way on its channel, unless it serves others too", () => {
  const flow = { name: "", status: "published" };
  // Flow 1 has null for its list and falls back to whatsappId 7. Flow 2 has an empty list, which
  // counts as an answer, so its whatsappId is ignored. Flow 3 is on the channel but is a draft.
  const flows = [
    { ...flow, id: 1, whatsappId: 7, whatsappIds: null as never },
    { ...flow, id: 2, whatsappIds: [], whatsappId: 7 },
    { ...flow, id: 3, whatsappIds: [7], status: "draft" },
  ];
  expect(replacedFlows(flows, 7)).toMatchObject({ replaced: [{ id: 1 }], shared: false });
  expect(replacedFlows([{ ...flow, whatsappIds: [7, 8] }], 7).shared).toBe(true);
  expect(replacedFlows(flows, null).replaced).toEqual([]);
});
