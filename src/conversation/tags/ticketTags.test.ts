/*
 * Plays sequences of events against the tag state and checks what the agent sees at the end. Each
 * step is a function from one state to the next.
 */
import { expect, test } from "vitest";
import type { Tag } from "../../administration/tags/tag";
import { beginChange, endChange, followRecord, startTags, type TicketTags } from "./ticketTags";

const tag = (id: number): Tag => ({ id, name: `Tag ${id}`, color: "" });
const [a, b, c] = [tag(1), tag(2), tag(3)];

type Step = (held: TicketTags) => TicketTags;
const record =
  (tags?: Tag[]): Step =>
  (held) =>
    followRecord(held, tags);
const begin =
  (...tags: Tag[]): Step =>
  (held) =>
    beginChange(held, tags);
/**
 * Called without tags, it stands for a refused change.
 */
const end =
  (tags?: Tag[]): Step =>
  (held) =>
    endChange(held, tags);

// In the last row both changes are under way when the first is stored, so [b] still shows. The
// second is then refused, nothing is left under way, and the stored [a, b] shows.
test.each<[string, Step[], Tag[]]>([
  ["a colleague's change shows", [record([a, b])], [a, b]],
  ["a record without tags leaves them", [record(undefined)], [a]],
  ["a record without any tag empties them", [record([])], []],
  ["a change shows before it is stored", [begin(a, b)], [a, b]],
  ["an older record on its way doesn't undo it", [begin(a, b), record([a]), end([a, b])], [a, b]],
  ["a refused change goes", [begin(a, b), end()], [a]],
  ["a refused change goes only with the last one", [begin(a, b), begin(a, b, c), end()], [a, b, c]],
  ["the last answer decides", [begin(a, b), begin(b), end([a, b]), end()], [a, b]],
])("%s", (_case, steps, shown) => {
  expect(steps.reduce((held, step) => step(held), startTags([a])).shown).toEqual(shown);
});
