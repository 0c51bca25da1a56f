/*
 * Checks how answers of different shapes end up in the one form of the dashboard. The first two
 * tests feed the older form, with counters and ratings, and the last two the current form with
 * texts for numbers or with parts missing or malformed.
 */
import { expect, test } from "vitest";
import { normalizeDashboard } from "./dashboardData";

const user = { company: { name: "Conecta Fibra" } };

test("an older back end's counters become the headline numbers", () => {
  const { kpis, series, scope } = normalizeDashboard(
    { counters: { supportHappening: 3, supportPending: 2, supportFinished: 5 } },
    user,
  );
  // The period is the sum 3 + 2 + 5 = 10. Figures that the counters don't carry stay null instead
  // of turning into 0, and a missing number of companies becomes 1.
  expect(kpis).toMatchObject({
    periodTickets: 10,
    messagesIn: null,
    activeConnections: null,
    totalCompanies: 1,
  });
  expect([series, scope]).toEqual([[], { mode: "company", companies: [] }]);
  // Zero sessions is a known figure and stays 0, unlike the absent one above. Zero companies still
  // becomes 1.
  const counters = { totalWhatsappSessions: 0, totalCompanies: 0 };
  expect(normalizeDashboard({ counters }, user).kpis).toMatchObject({
    activeConnections: 0,
    totalCompanies: 1,
  });
});

test("its agents keep their names and ratings", () => {
  const { kpis, attendants } = normalizeDashboard(
    {
      attendants: [
        { id: 1, name: "Ana", tickets: 7, rating: 5 },
        { id: 2, userName: "Bruno", rating: 0 },
        { id: 3, rating: 4 },
      ],
    },
    user,
  );
  // The average runs over all three rows, (5 + 0 + 4) / 3 = 3, while the count takes only the two
  // ratings above zero.
  expect(kpis).toMatchObject({ satisfactionAvg: 3, satisfactionCount: 2 });
  expect(attendants.map(({ name }) => name)).toEqual(["Ana", "Bruno", "Sem nome"]);
  // The single number of tickets fills both the total and the finished ones; how many are open
  // isn't told.
  expect(attendants[0]).toMatchObject({ companyName: "Conecta Fibra", total: 7, closed: 7, open: null });
});

test("figures that a database wrote as texts are figures", () => {
  // `JSON.parse` returns `any`, which lets texts stand where the types ask for numbers.
  const texts = JSON.parse('{"kpis": {"openTickets": "12", "satisfactionAvg": "4.50", "avgWaitTime": null}}');
  const { kpis } = normalizeDashboard(texts, user);
  // An exact match: the figures that didn't come are not added as null.
  expect(kpis).toEqual({ openTickets: 12, satisfactionAvg: 4.5, avgWaitTime: null });
});

test("parts that didn't come are empty", () => {
  const broken = JSON.parse('{"kpis": {"openTickets": 1}, "series": {}, "queues": null}');
  expect(normalizeDashboard(broken, user)).toMatchObject({
    kpis: { openTickets: 1 },
    series: [],
    queues: [],
    aiAttendance: { total: 0, chart: [] },
    scope: { mode: "company" },
  });
});
