// @vitest-environment jsdom
import { expect, test } from "vitest";
import { renderElement } from "../../testing/renderElement";
import { useConfirmation } from "./useConfirmation";

function Question({ step, count }: { step: number; count: number }) {
  // The array and the object in it are new at every render. The hook compares their JSON, so equal
  // contents keep the confirmation.
  const [confirmed, confirm] = useConfirmation([step, { count }]);
  return (
    <button type="button" onClick={() => confirm(!confirmed)}>
      {confirmed ? "confirmado" : "confirmar"}
    </button>
  );
}

test("a confirmation ends with what it was given for, and doesn't come back with it", async () => {
  const page = await renderElement(<Question step={7} count={2} />);
  await page.press("confirmar");
  await page.render(<Question step={7} count={2} />);
  expect(page.text()).toBe("confirmado");
  await page.render(<Question step={7} count={900} />);
  expect(page.text()).toBe("confirmar");

  await page.press("confirmar");
  // Passing through step 6 overwrites the stored key and its confirmation, so the return to step 7
  // with 900 finds nothing left to restore.
  await page.render(<Question step={6} count={900} />);
  await page.render(<Question step={7} count={900} />);
  expect(page.text()).toBe("confirmar");
  await page.unmount();
});
