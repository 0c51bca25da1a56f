// @vitest-environment jsdom
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { act, renderElement } from "../../testing/renderElement";
import { DayField } from "./DayField";
import { PeriodFields } from "./PeriodFields";
import { QuickPeriods } from "./QuickPeriods";

/**
 * Chips and fields share this one period, so a change in either shows in the other and in the
 * output. Today is fixed, which keeps the ranges of the chips the same on any date.
 */
function Filters({ live = false }) {
  const [period, setPeriod] = useState({ from: "2024-03-01", to: "2024-03-15" });
  return (
    <>
      <output>{`${period.from} ${period.to}`}</output>
      <QuickPeriods period={period} onChange={setPeriod} today="2024-03-15" />
      <PeriodFields live={live} period={period} onChange={setPeriod} />
    </>
  );
}

/**
 * React remembers the value last assigned through the element itself and ignores an input event
 * that brings no change. The prototype's setter goes around that memory, so onChange fires.
 */
const setValue = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value")?.set;

const type = (input: HTMLInputElement, text: string) =>
  act(async () => {
    setValue?.call(input, text);
    input.dispatchEvent(new Event("input", { bubbles: true }));
  });

test("a day counts once it is whole, and one left half typed comes back", async () => {
  const page = await renderElement(<Filters />);
  const from = document.querySelector("input")!;
  const chosen = () => [
    document.querySelector("output")?.textContent,
    document.querySelector("[aria-pressed=true]")?.textContent,
  ];
  expect(chosen()).toEqual(["2024-03-01 2024-03-15", "Este mês"]);
  await type(from, "0002-03-09");
  // As text "0002-03-09" sorts before "1900", so DayField shows it but keeps it from the period.
  expect([from.value, ...chosen()]).toEqual(["0002-03-09", "2024-03-01 2024-03-15", "Este mês"]);
  await type(from, "2024-03-09");
  // From the 9th to the 15th is seven days with both ends counted.
  expect(chosen()).toEqual(["2024-03-09 2024-03-15", "7 dias"]);
  await type(from, "");
  // React's onBlur listens for focusout, which bubbles. The emptied field is neither whole nor
  // optional, so the last chosen day returns.
  await act(async () => void from.dispatchEvent(new FocusEvent("focusout", { bubbles: true })));
  expect(from.value).toBe("2024-03-09");
  await page.press("Mês passado");
  // 2024 is a leap year, hence the 29th.
  expect([from.value, ...chosen()]).toEqual(["2024-02-01", "2024-02-01 2024-02-29", "Mês passado"]);
  await page.unmount();
});

test("where no button follows, a day counts when typing rests; a form waits for a period in order", async () => {
  const page = await renderElement(<Filters live />);
  vi.useFakeTimers();
  const [from, to] = document.querySelectorAll("input");
  const chosen = () => document.querySelector("output")?.textContent;
  const wait = (time: number) => act(async () => void vi.advanceTimersByTime(time));
  await type(from!, "2024-01-01");
  await wait(500);
  // Typed 500 ms into a rest of 800, this clears the pending timer for January and, not being
  // whole, starts none. That is why the period stays unchanged even after 5000 ms.
  await type(from!, "0002-01-01");
  await wait(5000);
  expect(chosen()).toBe("2024-03-01 2024-03-15");
  await type(from!, "2024-04-01");
  await wait(5000);
  // The period is passed on although it ends before it begins; only the validity of the end field
  // holds a form back.
  expect([chosen(), to?.checkValidity()]).toEqual(["2024-04-01 2024-03-15", false]);
  await type(to!, "2024-04-01");
  // Leaving the field counts the day at once, without waiting for the rest.
  await act(async () => void to?.dispatchEvent(new FocusEvent("focusout", { bubbles: true })));
  expect([chosen(), to?.checkValidity()]).toEqual(["2024-04-01 2024-04-01", true]);
  vi.useRealTimers();
  await page.unmount();
});

test("a day that nobody has to choose can be taken back", async () => {
  const onChange = vi.fn();
  await renderElement(<DayField live optional value="2024-03-01" onChange={onChange} />);
  const field = document.querySelector("input")!;
  await type(field, "");
  // An empty text starts no timer, so only leaving the field or Enter reports it.
  expect(onChange).not.toHaveBeenCalled();
  await act(async () => void field.dispatchEvent(new FocusEvent("focusout", { bubbles: true })));
  expect(onChange).toHaveBeenCalledExactlyOnceWith("");
});
