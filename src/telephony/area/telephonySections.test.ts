/*
 * Pins down how an address becomes a place, which sections land among tabs and settings for each
 * role, and what a search finds. It works on the real table of sections, so adding, moving or
 * rewording an entry there can change the expected lists here.
 */
import { describe, expect, it } from "vitest";
import { findSections, groupSections, placeOf, sectionLists } from "./telephonySections";

const labels = (sections: { label: string }[]) => sections.map(({ label }) => label);

describe("the sections of the telephony area", () => {
  it.each([
    // secao, config, administrator, place, among the settings
    [undefined, null, true, "visao-geral", false],
    [undefined, null, false, "chamadas", false],
    ["uras", "1", true, "uras", true],
    ["uras", null, true, "uras", false],
    ["uras", "1", false, "chamadas", false],
    ["configuracoes", null, true, "configuracoes", true],
    ["configuracoes", "1", false, "chamadas", false],
    ["nada", null, true, "visao-geral", false],
  ])("%s with config=%s for an administrator: %s", (secao, config, administrator, place, settingsMode) => {
    expect(placeOf(secao, config, administrator)).toEqual({ place, settingsMode });
  });

  it("gives the daily work five tabs and the settings fifteen sections", () => {
    const { operation, settings } = sectionLists(true);
    expect(labels(operation)).toEqual(["Visão Geral", "Linhas / Troncos", "Ramais", "Chamadas", "Retornos"]);
    // Of the eighteen entries, "chamadas" is left out because it isn't for administrators alone,
    // "visao-geral" and "retornos" because they are excluded by key.
    expect(settings).toHaveLength(15);
    expect(groupSections(settings).map(({ group }) => group)).toEqual([
      "Configuração",
      "Infraestrutura",
      "Atendimento",
      "Operação",
      "Monitoramento",
      "Legacy",
    ]);
    // Without administration one entry remains visible, and as it isn't an administrator's section
    // the settings end up empty.
    expect(labels(sectionLists(false).operation)).toEqual(["Chamadas"]);
    expect(sectionLists(false).settings).toEqual([]);
  });

  it.each([
    ["extensao", ["Ramais"]],
    [" MÚSICA ", ["Música de espera"]],
    ["entrada", ["URAs", "Áudios", "Horários", "Feriados", "Música de espera", "Rotas"]],
    ["callback", []],
    ["dashboard", []],
  ])("finds by %s", (search, found) => {
    // " MÚSICA " covers spaces, case and accents together. "callback" and "dashboard" are keywords
    // of entries that the settings leave out, hence the empty results.
    expect(labels(findSections(sectionLists(true).settings, search))).toEqual(found);
  });
});
