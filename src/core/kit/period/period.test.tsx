// @vitest-environment jsdom
import { useState } from "react";
import { expect, test } from "vitest";
import { act, renderElement } from "../../testing/renderElement";
import { PeriodFields } from "./PeriodFields";
import { QuickPeriods } from "./QuickPeriods";

function Filters() {
  const [period, setPeriod] = useState({ from: "2024-03-01", to: "2024-03-15" });
  return (
    <>
      <output>{`${period.from} ${period.to}`}</output>
      <QuickPeriods period={period} onChange={setPeriod} today="2024-03-15" />
      <PeriodFields period={period} onChange={setPeriod} />
    </>
  );
}

const setValue = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value")?.set;

test("a day counts once it is whole, and one left half typed comes back", async () => {
  const page = await renderElement(<Filters />);
  const from = document.querySelector("input")!;
  const type = (text: string) =>
    act(async () => {
      setValue?.call(from, text);
      from.dispatchEvent(new Event("input", { bubbles: true }));
    });
  const chosen = () => [
    document.querySelector("output")?.textContent,
    document.querySelector("[aria-pressed=true]")?.textContent,
  ];
  expect(chosen()).toEqual(["2024-03-01 2024-03-15", "Este mês"]);
  await type("0002-03-09");
  expect([from.value, ...chosen()]).toEqual(["0002-03-09", "2024-03-01 2024-03-15", "Este mês"]);
  await type("2024-03-09");
  expect(chosen()).toEqual(["2024-03-09 2024-03-15", "7 dias"]);
  await type("");
  await act(async () => void from.dispatchEvent(new FocusEvent("focusout", { bubbles: true })));
  expect(from.value).toBe("2024-03-09");
  await page.press("Mês passado");
  expect([from.value, ...chosen()]).toEqual(["2024-02-01", "2024-02-01 2024-02-29", "Mês passado"]);
});
