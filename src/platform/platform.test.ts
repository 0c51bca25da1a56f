// @vitest-environment jsdom
import { expect, test } from "vitest";
import type { User } from "../core/session/user";
import { auditTitle } from "./audit/auditLog";
import { formatBytes } from "./backups/formatBytes";
import { diskTone, formatCapacityBytes, loadTone, mayManageStorage, memoryTone } from "./capacity/capacity";
import {
  type Company,
  companyErrorText,
  companyFormDefaults,
  companyValues,
  isCustomer,
  prepareCompanySubmit,
} from "./customers/company";
import { auditDetailText, auditTone, formatBahiaDateTime, formatCpfCnpj } from "./customers/overview";
import { optionLabel, suggestionStatuses } from "./suggestions/suggestions";
import { formatUpdateDate, updateChannelLabel } from "./updates/platformUpdates";

/**
 * A customer unless a test says otherwise: its id isn't 1 and nothing marks it as the platform's
 * own.
 */
const company = (fields: Partial<Company>): Company => ({ id: 8, name: "Rede Sol", ...fields });

test("the platform's own companies are nobody's customers, whichever way their records say it", () => {
  // One record for each way of saying it. "Master" with a capital shows that case doesn't count,
  // and the last one has only the older field.
  const own = [{ id: 1 }, { isPlatformMaster: true }, { companyType: "Master" }, { type: "platform" }];
  expect(own.map((fields) => isCustomer(company(fields)))).toEqual([false, false, false, false]);
  expect(isCustomer(company({}))).toBe(true);
  // Saving an older record must not turn it into a customer.
  expect(companyValues(company({ type: "master" })).companyType).toBe("master");
});

test.each([
  [
    { adminName: " Rui Sá ", adminEmail: " Rui@Sol.com.BR " },
    { adminName: "Rui Sá", adminEmail: "rui@sol.com.br" },
  ],
  [
    { adminName: "", adminEmail: "rui@sol.com" },
    { adminName: "Rede Sol", adminEmail: "rui@sol.com" },
  ],
  [{ adminName: " ", adminEmail: "rui@sol.com" }, "Informe o nome do administrador do cliente."],
  [{ adminName: "Rui", adminEmail: "rui@sol" }, "Informe um e-mail valido para o login do administrador."],
  [
    { adminName: "Rui", adminEmail: "r ui@sol.com" },
    "Informe um e-mail valido para o login do administrador.",
  ],
])("a new company's administrator %o is sent as %o", (typed, sent) => {
  // The name and e-mail of the company are filled in because they are checked first; left empty,
  // they would be refused before the administrator is looked at.
  const rede = { ...companyFormDefaults, name: "Rede Sol", email: "contato@sol.com" };
  const answer = prepareCompanySubmit({ ...rede, ...typed });
  if (typeof sent === "string") expect(answer).toBe(sent);
  else expect(answer).toMatchObject(sent);
  // The defaults hold an empty id, which must not go out with a new company.
  expect(answer).not.toHaveProperty("id");
});

test.each([
  [{ name: "  " }, "Informe um nome comercial valido para o cliente."],
  [{ email: " " }, "Informe o e-mail principal do cliente."],
])("a stored company keeps its name and address when %o is typed over them", (typed, refusal) => {
  // This company has id 8. The blank name and e-mail are still refused, because those two checks
  // come before the step that returns early for a stored company.
  const stored = companyValues(company({ email: "contato@sol.com" }));
  expect(prepareCompanySubmit({ ...stored, ...typed })).toBe(refusal);
  // The administrator's fields are empty here and don't matter, as a company with an id is
  // returned before they are checked.
  expect(prepareCompanySubmit(stored)).toMatchObject({ id: 8, name: "Rede Sol" });
});

test("refusals, documents and times are told as people read them", () => {
  expect(companyErrorText("ERR_COMPANY_NAME_ALREADY_EXISTS")).toBe("Ja existe uma empresa com esse nome.");
  // A key without a text of its own gets the general one.
  expect(companyErrorText("500")).toMatch(/^Nao foi possivel cadastrar/);
  // The count of digits decides, whatever stands between them: 14 are written as a CNPJ and 11 as
  // a CPF. Twelve fit neither and come back as stored.
  expect(["12 345 678 0001 95", "529.982.247-25", "123456789012", null].map(formatCpfCnpj)).toEqual([
    "12.345.678/0001-95",
    "529.982.247-25",
    "123456789012",
    "",
  ]);
  // Wherever the browser stands, the operators' clock counts.
  expect(formatBahiaDateTime("2026-12-24T01:30:05Z")).toBe("23/12/2026, 22:30:05");
  expect([updateChannelLabel("dev"), updateChannelLabel("canary"), updateChannelLabel("")]).toEqual([
    "LAB (dev)",
    "canary",
    "—",
  ]);
  // An empty text and one that is no date end alike, rather than as "Invalid Date".
  expect(["", "ontem"].map(formatUpdateDate)).toEqual(["-", "-"]);
  // A value that no option has is shown as it is, so a status the list doesn't know stays
  // readable.
  expect([optionLabel(suggestionStatuses, "done"), optionLabel([], "x"), optionLabel([], "")]).toEqual([
    "Concluída",
    "x",
    "-",
  ]);
});

test("an entry of the history says what happened, why, and by whom", () => {
  const entry = { id: 1, createdAt: "", action: "platform.company.suspended", result: "denied" };
  expect(auditTitle(entry)).toBe("Empresa suspensa (negado)");
  // The result is looked at before the action: a suspension that was denied is "danger", and the
  // same one with success is "warning".
  expect(auditTone(entry)).toBe("danger");
  expect(auditTone({ ...entry, result: "success" })).toBe("warning");
  // There is no error in this entry, so that part is filtered out and leaves no empty place
  // between the dots.
  expect(auditDetailText({ metadata: { reason: "Atraso", origin: "automation" } })).toBe(
    "Atraso · automático",
  );
  expect(auditDetailText({})).toBe("—");
});

test("sizes and bounds of the server", () => {
  expect([undefined, 1000, 1024, 1_048_576, 1024 ** 3].map(formatBytes)).toEqual([
    "0 B",
    "1000 B",
    "1.0 KB",
    "1.0 MB",
    "1.0 GB",
  ]);
  // Null gives a dash here, while formatBytes turns a missing size into "0 B". There is no unit
  // above TB, so 1024 ** 5 stays at 1024 TB.
  expect([null, 0, 1536, 102_400, 1024 ** 4, 1024 ** 5].map(formatCapacityBytes)).toEqual([
    "—",
    "0 B",
    "1.5 KB",
    "100 KB",
    "1.0 TB",
    "1024 TB",
  ]);
  // The bounds themselves belong to the milder tone: 70 is still "success" and 85 still "warning".
  expect([70, 71, 85, 86].map(memoryTone)).toEqual(["success", "warning", "warning", "danger"]);
  // The load is weighed against the second number: 4 of 8 is 0.5, 5 is 0.625 and 7 is 0.875.
  expect([4, 5, 7].map((load) => loadTone(load, 8))).toEqual(["success", "warning", "danger"]);
  const alerts = { warning: 70, critical: 85 };
  // Unlike with memory, a disk that reaches a bound already has the graver tone, so 70 warns and
  // 85 is "danger". An unknown use is "info", not "success".
  expect([69, 70, 85, undefined].map((used) => diskTone(used, alerts))).toEqual([
    "success",
    "warning",
    "danger",
    "info",
  ]);
  // Ownership or the permission is enough by itself; the profile "admin" alone is not.
  const people = [
    { platformOwner: true },
    { permissions: ["platform.manage_updates"] },
    { profile: "admin" },
  ];
  expect(people.map((user) => mayManageStorage(user as User))).toEqual([true, true, false]);
});
