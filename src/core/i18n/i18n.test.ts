/*
 * Plays page loads against a stubbed storage and looks at the language in use, the stored one and
 * the texts that come out. The active language is module state, so modules are reset before each
 * test and wherever a reload is played. The last test leaves the loading aside and compares the
 * tables themselves.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { en } from "./en";
import { es } from "./es";
import { pt } from "./pt";

let stored: string | null;

beforeEach(() => {
  vi.resetModules();
  // A mock set by `doMock` outlives a reset of the modules, so the Spanish table that fails in one
  // test has to be given back here.
  vi.doUnmock("./es");
  stored = null;
  vi.stubGlobal("localStorage", {
    getItem: () => stored,
    setItem: (_key: string, value: string) => {
      stored = value;
    },
  });
});

/** What a page load does in a browser that holds this language. */
async function loadPage(language: string | null) {
  stored = language;
  // Imported only now, so that it runs after the reset and shares its `i18n` with the import
  // below.
  const { startTranslations } = await import("./startTranslations");
  await startTranslations();
  return (await import("./i18n")).i18n;
}

test.each([
  [null, "pt", "Nada aqui!"],
  ["pt-BR", "pt", "Nada aqui!"],
  ["fr", "pt", "Nada aqui!"],
  ["EN", "pt", "Nada aqui!"],
  ["en", "en", "Nothing here!"],
  ["es", "es", "¡Nada por aquí!"],
])("a browser that holds %s starts in %s", async (before, language, text) => {
  const i18n = await loadPage(before);
  expect([i18n.language, stored, i18n.t("ticketsList.noTicketsTitle")]).toEqual([language, language, text]);
});

test("without storage the interface is Portuguese", async () => {
  // Reading then throws, and Portuguese is returned without an attempt to store it.
  vi.stubGlobal("localStorage", undefined);
  expect((await loadPage(null)).t("login.buttons.submit")).toBe("Entrar");
});

test("a chosen language survives a reload", async () => {
  await (await loadPage("pt")).changeLanguage("en");
  vi.resetModules();
  expect((await loadPage(stored)).t("login.buttons.submit")).toBe("Sign in");
});

test("a language that can't be fetched leaves the one in use", async () => {
  vi.doMock("./es", () => {
    throw new Error("offline");
  });
  const warn = vi.spyOn(console, "warn").mockReturnValue();
  const i18n = await loadPage("es");
  // `changeLanguage` stores a language only once its texts have arrived. The wish for Spanish
  // therefore stays in storage, and the next page load tries again.
  expect([i18n.language, stored]).toEqual(["pt", "es"]);
  expect(warn).toHaveBeenCalledWith("Não foi possível aplicar o idioma salvo:", "es");

  await i18n.changeLanguage("en");
  await expect(i18n.changeLanguage("es")).rejects.toThrow("Não foi possível carregar o idioma.");
  expect([i18n.language, stored]).toEqual(["en", "en"]);
});

// A group is no text, so its name comes back as the key does. Names are filled in as they are,
// without escaping.
test.each([
  ["a text of Portuguese alone", "attendanceInterface.transfer", {}, "Transferir"],
  ["a blank at the end", "ticketOptionsMenu.confirmationModal.titleFrom", {}, "del contacto "],
  ["a sentence", "Atribuir a mim?", {}, "Atribuir a mim?"],
  ["a text of the back end", "Erro: {{x}} às 10:30. Tente", {}, "Erro: {{x}} às 10:30. Tente"],
  ["the name of a group", "queues", {}, "queues"],
  ["an unknown state", "telephonyOverview.callStates.parked", { defaultValue: "parked" }, "parked"],
  ["a name to fill in", "attendanceInterface.savedAsDefault", { name: "<Tê & Cê>" }, /^Modelo "<Tê & Cê>" /],
])("looks up %s", async (_case, key, options, text) => {
  const i18n = await loadPage("es");
  expect(i18n.t(key, options)).toEqual(typeof text === "string" ? text : expect.stringMatching(text));
});

test("knows which error codes have a text", async () => {
  const i18n = await loadPage("en");
  // The last code is a name that plain objects inherit; only a table's own entries may count.
  const codes = ["ERR_NO_PERMISSION", "ERR_EMAIL_ALREADY_EXISTS", "ERR_UNHEARD_OF", "constructor"];
  expect(codes.filter((code) => i18n.exists(`backendErrors.${code}`))).toEqual(codes.slice(0, 2));
});

function texts(group: object, path = ""): [string, string][] {
  return Object.entries(group).flatMap(([key, value]) =>
    typeof value === "string" ? [[path + key, value]] : texts(value, `${path}${key}.`),
  );
}

test.each([
  ["English", en],
  ["Spanish", es],
])("every %s text is translated and keeps its placeholders", (_language, table) => {
  const portuguese = new Map(texts(pt));
  // The placeholders are compared as one string, so their order counts too; a text without any
  // gives "null" on both sides.
  const placeholders = (text = "") => String(text.match(/{{\w+}}/g));
  // Leaves out letters such as á, é and í, which Spanish needs as well.
  const onlyInPortuguese = /[ãõâêôç]/i;
  // A key that a table lacks is not reported, as Portuguese answers for it.
  const faulty = texts(table).filter(
    ([key, text]) =>
      !text.trim() || onlyInPortuguese.test(text) || placeholders(text) !== placeholders(portuguese.get(key)),
  );
  expect(faulty).toEqual([]);
});
