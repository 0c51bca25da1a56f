/*
 * Pins down which actions a campaign's menu offers in each view, and how the trend between two
 * periods is worked out.
 */
import { expect, test } from "vitest";
import type { CampaignView } from "../campaign";
import { menuOf } from "./campaignActions";
import { trendOf } from "./campaignTrend";

// The labels are compared as one joined string, so their order counts as well.
test.each<[CampaignView, string]>([
  ["draft", "Renomear, Excluir"],
  ["scheduled", "Executar agora, Cancelar agendamento, Duplicar, Renomear"],
  ["sending", "Cancelar envio, Duplicar, Renomear"],
  ["paused", "Cancelar envio, Duplicar, Renomear"],
  ["partial", "Duplicar, Renomear, Excluir"],
  ["cancelled", "Duplicar, Renomear, Excluir"],
])("the menu of a campaign that is %s offers %s", (view, labels) => {
  expect(
    menuOf(view)
      .map(({ label }) => label)
      .join(", "),
  ).toBe(labels);
});

// The change is measured against the earlier number: (150 - 200) / 200 is -25 per cent. With 0
// before there is nothing to divide by, and the trend is null.
test.each([
  [150, 200, -25],
  [200, 200, 0],
  [5, 0, null],
])("%i messages after %i are a trend of %s per cent", (sent, previousSent, percent) => {
  expect(trendOf({ sent, previousSent })).toBe(percent);
});
