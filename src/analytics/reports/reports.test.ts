/*
 * Checks the plain functions behind the reports: how values and changes read, what the query
 * holds, how filters pass from one report to the next, which change is good news and how a chart's
 * total is named. Nothing is rendered or fetched here. Tables of cases cover the formatting and
 * the direction of a change, and the other tests build small objects of their own.
 */
import { expect, test } from "vitest";
import { isBetter } from "./KpiDelta";
import { chartUnitWord, hasFigures } from "./reportChart";
import { buildReportQuery, countFilters, emptyReportFilters, filtersFor } from "./reportFilters";
import { formatDelta, formatReportValue, type ValueKind } from "./reportValue";

// The minutes sit on the edges of the format: 9.96 is below 10 and keeps its decimal, 59.4 loses
// it, and 60 starts the hours. The last kind, "stars", isn't one that the switch knows, so the
// value comes back as text.
test.each<[value: unknown, kind: ValueKind, text: string]>([
  [null, "int", "0"],
  ["", "money", "—"],
  [0, "money", "R$ 0,00"],
  [1234.5, "decimal", "1.234,50"],
  [12.34, "percent", "12,3%"],
  ["1500", "int", "1.500"],
  [0, "minutes", "0,0 min"],
  [9.96, "minutes", "10,0 min"],
  [59.4, "minutes", "59 min"],
  [60, "minutes", "1 h 00 min"],
  [119.6, "minutes", "2 h 00 min"],
  ["abc", "minutes", "—"],
  [0, "bool", "Não"],
  ["", "bool", "—"],
  ["2024-05-01", "date", "01/05/2024"],
  [new Date(2024, 4, 1, 21, 5).valueOf(), "datetime", "01/05/2024, 21:05"],
  ["abc", "date", "abc"],
  [7, "stars", "7"],
])("%j as %s reads %s", (value, kind, text) => {
  expect(formatReportValue(value, kind)).toBe(text);
});

test("the query leaves out what is empty, but no group that is called 0", () => {
  const period = { from: "2024-05-01", to: "2024-05-07" };
  // The other lists and the search stay empty, so an empty text left in the query would make the
  // comparison fail.
  const filters = { ...emptyReportFilters, ...period, queueIds: [3, 5] };
  expect(buildReportQuery(filters, { page: 1, groupValue: 0, series: undefined })).toEqual({
    ...period,
    page: 1,
    groupValue: 0,
    queueIds: "3,5",
  });
});

test("another report keeps what was chosen and has a period of its own", () => {
  const report = { key: "a.b", title: "", subtitle: "", dateField: "created", filters: [] } as const;
  // Under "as const" the list of filters is a read-only tuple, which a ReportDefinition doesn't
  // accept; a fresh array takes its place.
  const definition = { ...report, filters: [] };
  const former = {
    ...filtersFor({ ...definition, defaultDays: 30 }, "2024-03-15"),
    queueIds: [3],
    search: "ana",
  };
  // Thirty days with both ends counted go back 29 days, across the 29th of February of a leap
  // year.
  expect(former).toMatchObject({ from: "2024-02-15", to: "2024-03-15" });
  // The former filters bring a period of their own, so the new start proves that the report's
  // period is laid over them last.
  const next = filtersFor(definition, "2024-03-15", former);
  expect(next).toMatchObject({ from: "2024-03-09", queueIds: [3], search: "ana" });
  // The queue list and the search count one each; the period counts for nothing.
  expect(countFilters(next)).toBe(2);
});

test.each([
  [12.34, "12,3%"],
  [-7, "7%"],
  [150.6, "151%"],
  [999, "999%"],
  [-999.4, "> 999%"],
])("a change of %d per cent reads %s", (delta, text) => {
  expect(formatDelta(delta)).toBe(text);
});

test.each([
  ["down", -5, true],
  ["up", -5, false],
  ["up", 0, undefined],
  [undefined, 5, undefined],
] as const)("where %s is better, %d is good news: %s", (better, delta, good) => {
  // A missing direction leaves the key out altogether instead of passing it as undefined.
  expect(isBetter({ delta, ...(better && { better }) })).toBe(good);
});

test("a chart's total is named by its last series, and a chart of zeros has no figures", () => {
  const series = (label: string) => ({
    series: [
      { key: "a", label: "Total" },
      { key: "b", label },
    ],
  });
  // "Negocios" stands without its accent on purpose, as the pattern takes both spellings;
  // "Finalizados" matches no pattern and gets the default word.
  expect(
    ["Ligações perdidas", "Respostas", "Negocios ganhos", "Finalizados"].map((label) =>
      chartUnitWord(series(label)),
    ),
  ).toEqual(["ligações", "respostas", "negócios", "atendimentos"]);
  // This point has no figure for series b, which must count as zero and not as a figure.
  const points = [{ value: 1, label: "Ana", a: 0 }];
  expect(hasFigures({ ...series("b"), points })).toBe(false);
  expect(hasFigures({ ...series("b"), points: [...points, { value: 2, label: "Bia", b: 1 }] })).toBe(true);
});
