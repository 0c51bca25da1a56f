// @vitest-environment jsdom
import { MemoryRouter, useLocation } from "react-router";
import { expect, test } from "vitest";
import { act, renderElement } from "../../testing/renderElement";
import { TabBar } from "./TabBar";
import { TabPanel } from "./TabPanel";
import { useAddressTab } from "./useAddressTab";

const keys = ["board", "list", "report"] as const;

function Page() {
  const [tab, setTab] = useAddressTab("aba", keys);
  return (
    <>
      <TabBar tabs={keys.map((key) => ({ key, label: key }))} value={tab} onChange={setTab} />
      <TabPanel value={tab} name="board" keep>
        <input aria-label="kept" />
      </TabPanel>
      <TabPanel value={tab} name="list">
        <input aria-label="fresh" />
      </TabPanel>
      <output>{useLocation().search}</output>
    </>
  );
}

const field = (name: string) => document.querySelector<HTMLInputElement>(`[aria-label="${name}"]`);
/**
 * A kept panel stays in the page while hidden, so the role alone could find the wrong one.
 */
const shownPanel = () => document.querySelector('[role="tabpanel"]:not([hidden])')?.id;
const address = () => document.querySelector("output")?.textContent;

test("the address chooses the tab and follows it; only a kept panel remembers what was typed", async () => {
  const page = await renderElement(
    <MemoryRouter initialEntries={["/crm?aba=list&x=1"]}>
      <Page />
    </MemoryRouter>,
  );
  expect(shownPanel()).toBe("simple-tabpanel-list");
  // Keeping begins with the first showing: board hasn't been chosen yet, so its panel draws
  // nothing.
  expect(field("kept")).toBeNull();
  field("fresh")!.value = "typed";
  await page.press("board");
  // Choosing the first key sets an empty query, which drops x=1 along with the tab's own
  // parameter.
  expect([shownPanel(), address()]).toEqual(["simple-tabpanel-board", ""]);
  field("kept")!.value = "typed";
  // The arrow keys choose.
  const tab = document.querySelector<HTMLElement>("#simple-tab-board")!;
  // The arrow key only moves the focus; selectionFollowsFocus on the bar turns that into a choice.
  // Waiting in act lets the address and the panels settle before they are read.
  await act(async () => {
    tab.focus();
    tab.dispatchEvent(new KeyboardEvent("keydown", { key: "ArrowRight", bubbles: true }));
  });
  expect([shownPanel(), address()]).toEqual(["simple-tabpanel-list", "?aba=list"]);
  // The board input was merely hidden and is the same element as before. The list input was taken
  // down when board was chosen, so this is a new, empty one.
  expect([field("kept")?.value, field("fresh")?.value]).toEqual(["typed", ""]);
  await page.unmount();
});

test("a value that names no tab opens the first; a panel tells the number 1 from the text", async () => {
  const page = await renderElement(
    <MemoryRouter initialEntries={["/crm?aba=other"]}>
      <Page />
      <TabPanel value={1} name="1">
        never
      </TabPanel>
    </MemoryRouter>,
  );
  // No key equals "other", so useAddressTab falls back to keys[0].
  expect(shownPanel()).toBe("simple-tabpanel-board");
  // TabPanel compares with ===, and 1 === "1" is false.
  expect(page.text()).not.toContain("never");
  await page.unmount();
});
