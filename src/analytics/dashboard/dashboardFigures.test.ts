/*
 * Pins down the arithmetic and the wording of the dashboard's figures: rounding, what stands in
 * for missing values, and the ranking of queues and agents. The tables feed plain numbers to the
 * functions and compare the resulting texts letter for letter. The chart cases go through
 * completeDashboard first, since emptyChartTitle reads both the kpis and the series.
 */
import { expect, test } from "vitest";
import { completeDashboard } from "./dashboardData";
import {
  emptyChartTitle,
  formatDashboardMinutes,
  presenceOf,
  queueFooter,
  resolutionRate,
  ticketsPerHour,
  topAgents,
  topQueues,
} from "./dashboardFigures";

// The unit is chosen before rounding: 59.6 is below 60 and stays in minutes, though it is written
// as 60. From an hour on the rounded value is split, so 119.6 becomes 120 and reads 2h 0m, not 1h
// 60m.
test.each([
  [null, "0 min"],
  [59.4, "59 min"],
  [59.6, "60 min"],
  [60, "1h 0m"],
  [119.6, "2h 0m"],
  [135, "2h 15m"],
])("%s minutes are %s", (minutes, text) => {
  expect(formatDashboardMinutes(minutes)).toBe(text);
});

test.each([
  [0, 0, "Fila vazia"],
  [1, 3, "75% da fila ativa"],
  [1, null, "Fila não disponível"],
])("with %s in service and %s waiting the queue reads %s", (openTickets, pendingTickets, text) => {
  expect(queueFooter({ openTickets, pendingTickets })).toBe(text);
});

// Both end days count: 48 conversations over one day are 48 / 24, over two days 48 / 48. A
// reversed period leaves no positive number of hours, so the divisor falls back to 1.
test.each([
  ["2024-05-01", "2024-05-01", 48, "2.0"],
  ["2024-05-01", "2024-05-02", 48, "1.0"],
  ["2024-05-03", "2024-05-01", 48, "48.0"],
  ["2024-05-01", "2024-05-02", 0, "Não disponível"],
])("from %s to %s, %s conversations are %s an hour", (from, to, periodTickets, text) => {
  expect(ticketsPerHour({ periodTickets }, { from, to })).toBe(text);
});

test("a rate needs conversations", () => {
  expect(resolutionRate({ closedTickets: 1, periodTickets: 3 })).toBe("33%");
  expect(resolutionRate({ closedTickets: 1, periodTickets: 0 })).toBe("Não disponível");
});

test("the four busiest queues share what they have together", () => {
  // Ids are the positions in the list. Queue 0 has nothing and queue 4 comes fifth, so neither
  // counts in the sum of 30 + 30 + 20 + 10. Shares are parts of that 90, widths are measured
  // against the highest 30; the equal queues 2 and 3 keep their order.
  const queues = [0, 10, 30, 30, 5, 20].map((total, id) => ({ id, name: `Fila ${id}`, total }));
  const { rows, sum } = topQueues(queues);
  expect(sum).toBe(90);
  expect(rows.map(({ id, share, width }) => [id, share, Math.round(width)])).toEqual([
    [2, 33, 100],
    [3, 33, 100],
    [5, 22, 67],
    [1, 11, 33],
  ]);
  // One against a hundred would be a bar 1 wide; it is raised to the minimum of 6.
  const [, small] = topQueues([
    { id: 1, total: 100 },
    { id: 2, total: 1 },
  ]).rows;
  expect(small).toMatchObject({ name: "Sem fila", color: "#1677ff", width: 6 });
});

test("who is online is said only when it is known of everybody", () => {
  // Carla has no online field at all, which is different from being offline, and one such person
  // is enough to withhold the count.
  const [ana, bruno, carla] = [
    { id: 1, online: true },
    { id: 2, online: false, total: 3 },
    { id: 3, total: 0 },
  ];
  expect(presenceOf([ana!, bruno!])).toEqual({ online: 1, all: 2 });
  expect(presenceOf([ana!, carla!])).toBeUndefined();
  expect(presenceOf([])).toBeUndefined();
  // Ana has no total and Carla has zero, so both drop out of the ranking.
  expect(topAgents([ana!, bruno!, carla!])).toMatchObject([{ id: 2, name: "Sem nome" }]);
});

// Only exact zeros prove that nothing happened; null figures leave it open and get the other text.
// A single message on one day is enough for no title at all.
test.each([
  [{ periodTickets: 0, messagesIn: 0, messagesOut: 0 }, 0, "Nenhum atendimento no período selecionado"],
  [
    { periodTickets: 0, messagesIn: null, messagesOut: null },
    0,
    "Sem dados do gráfico no período selecionado",
  ],
  [{ periodTickets: 0, messagesIn: 0, messagesOut: 0 }, 1, undefined],
])("with %o and %s messages on a day, the chart says %s", (kpis, messages, title) => {
  expect(emptyChartTitle(completeDashboard({ kpis, series: [{ label: "01/05", messages }] }))).toBe(title);
});
