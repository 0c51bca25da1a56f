/*
 * Checks the pure helpers behind the list of titles: how filters become a query or an audience,
 * how clicks change the choice, which telephones are kept and how a share is written. No rendering
 * or request is involved.
 */
import { expect, test } from "vitest";
import { phonesOf } from "../operations/portfolio";
import { audienceFilter, portfolioFilterDefaults, portfolioShare, titlesQuery } from "./collectionTitle";
import { noTitles, type TitleChoice, togglePage, toggleTitle } from "./titleChoice";

/**
 * "61-" has a lower bound only, and the spaces around the name are to be trimmed.
 */
const asked = { ...portfolioFilterDefaults, overdue: "61-", minAmount: 1500.5, search: " Ana " };

test("the list asks for all filters, a campaign only for those that say something", () => {
  expect(titlesQuery(asked, "never")).toEqual({
    minDays: "61",
    maxDays: "",
    minAmount: "1500.5",
    maxAmount: "",
    notContactedDays: "",
    search: "Ana",
    segment: "never",
  });
  // Paid titles are asked for by status, not by segment.
  expect(titlesQuery(portfolioFilterDefaults, "paid")).toMatchObject({ minDays: "", status: "pago" });
  expect(audienceFilter(asked, "never")).toEqual({
    minDays: "61",
    minAmount: "1500.5",
    search: "Ana",
    segment: "never",
  });
  // The paid segment is blanked and the default filters are empty, so no entry is left.
  expect(audienceFilter(portfolioFilterDefaults, "paid")).toEqual({});
});

/**
 * The ids beside all: true are earlier single ticks, which come back into force when "all" ends.
 */
const all: TitleChoice = { ids: [1, 2, 9], all: true };

// For the page [1, 5] under "all", 1 is removed from the ids, 5 was never among them, and [2, 9]
// remains.
test.each<[string, TitleChoice, TitleChoice]>([
  ["a title", toggleTitle(noTitles, 3), { ids: [3], all: false }],
  ["a ticked title again", toggleTitle({ ids: [3, 4], all: false }, 3), { ids: [4], all: false }],
  ["one of all", toggleTitle(all, 2), { ids: [1, 9], all: false }],
  ["one of all that was never ticked itself", toggleTitle(all, 5), { ids: [1, 2, 9], all: false }],
  ["the rest of a page", togglePage({ ids: [1, 9], all: false }, [1, 2]), { ids: [9, 1, 2], all: false }],
  ["a whole page", togglePage({ ids: [1, 2, 9], all: false }, [1, 2]), { ids: [9], all: false }],
  ["the page while all are marked", togglePage(all, [1, 5]), { ids: [2, 9], all: false }],
])("a click on %s", (_what, after, expected) => {
  expect(after).toEqual(expected);
});

// The same number as text and as a number counts once, null is dropped, and a single text becomes
// a list.
test.each([
  [["5511987654321", 5511987654321, null], ["5511987654321"]],
  ["1132145566", ["1132145566"]],
  [undefined, []],
])("of the telephones %j there are %j", (kept, phones) => expect(phonesOf(kept)).toEqual(phones));

test("a share of nothing is none", () => {
  expect(portfolioShare(3, 0)).toBe("—");
  // The count is unknown here, but the portfolio isn't empty, so only the number is replaced by a
  // dash.
  expect(portfolioShare(undefined, 50)).toBe("— da carteira");
  expect(portfolioShare(1, 3)).toBe("33,3% da carteira");
});
