// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { finishYears, withWholeYear } from "./finishYears";

// Years below 69 become 20xx and the others 19xx: 26 gives 2026, 85 gives 1985. A year of four
// digits and an empty value don't match the two leading zeros and come back as they were.
test.each([
  ["0026-12-01", "2026-12-01"],
  ["0085-03-09", "1985-03-09"],
  ["0026-12-01T10:30", "2026-12-01T10:30"],
  ["2026-12-01", "2026-12-01"],
  ["", ""],
])("the browser's day %j is %j", (text, day) => expect(withWholeYear(text)).toBe(day));

test("a field is finished when it is left or sends its form, and its own handlers hear of it", () => {
  finishYears();
  const left = () => new FocusEvent("focusout", { bubbles: true });
  const press = (key: string) => () => new KeyboardEvent("keydown", { key, bubbles: true });
  const afterwards = (type: string, event: () => Event) => {
    const field = Object.assign(document.createElement("input"), { type, value: "0026-12-01" });
    const heard = vi.fn();
    field.addEventListener("input", heard);
    document.body.append(field);
    field.dispatchEvent(event());
    // The number counts the input events that the field heard: 1 when its year was finished, 0
    // when finish returned early or never ran.
    return `${field.value} ${heard.mock.calls.length}`;
  };
  expect(afterwards("date", left)).toBe("2026-12-01 1");
  expect(afterwards("date", press("Enter"))).toBe("2026-12-01 1");
  // An ordinary key leaves the year alone, since somebody may still be typing it.
  expect(afterwards("date", press("1"))).toBe("0026-12-01 0");
  expect(afterwards("text", left)).toBe("0026-12-01 0");
});
