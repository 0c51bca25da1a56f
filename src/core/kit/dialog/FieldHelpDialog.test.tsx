// @vitest-environment jsdom
import Box from "@mui/material/Box";
import { expect, test, vi } from "vitest";
import { act, renderElement } from "../../testing/renderElement";
import { FieldHelpDialog } from "./FieldHelpDialog";

/**
 * Null once the dialog has left the document, which is how the test sees that it closed.
 */
const help = () => document.querySelector('[role="dialog"]');

test("the help opens and closes without pressing the row around it", async () => {
  const onRow = vi.fn();
  // The dialog is drawn elsewhere in the document, but React passes its clicks up to this box as
  // its parent component.
  const page = await renderElement(
    <Box onClick={onRow}>
      <FieldHelpDialog title="Prazo" items={[["Curto", "até um dia"]]} note="Vale para todos." />
    </Box>,
  );
  await page.press("Ajuda: Prazo");
  // `textContent` joins heading, term, note and button without spaces between them.
  expect(help()?.textContent).toBe("PrazoCurto: até um diaObservação importante: Vale para todos.OK");
  const button = [...document.querySelectorAll("button")].find(({ textContent }) => textContent === "OK");
  await act(async () => button?.click());
  await vi.waitFor(() => expect(help()).toBeNull());
  expect(onRow).not.toHaveBeenCalled();
  await page.unmount();
});
