// @vitest-environment jsdom
import { useState } from "react";
import { expect, test, vi } from "vitest";
import type { Tag } from "../../administration/tags/tag";
import { api } from "../../core/http/api";
import { act, renderElement } from "../../core/testing/renderElement";
import { TagBox } from "./TagBox";

/**
 * VIP gets the id 1 and Urgente the id 2.
 */
const tags = ["VIP", "Urgente"].map((name, place) => ({ id: place + 1, name, color: "" }) as Tag);

/**
 * `TagBox` hands over an edit function rather than a list, which a state setter accepts as it is.
 */
function Box() {
  const [held, setHeld] = useState(tags);
  return <TagBox tags={held} onChange={setHeld} />;
}

test("a held Backspace ends with what was typed; each new press takes one tag", async () => {
  vi.spyOn(api, "get").mockResolvedValue({ data: tags });
  const { text } = await renderElement(<Box />);
  const field = document.querySelector("input");
  const press = (repeat: boolean) =>
    act(async () => {
      field?.dispatchEvent(new KeyboardEvent("keydown", { key: "Backspace", repeat, bubbles: true }));
    });
  // Five repeats in an empty field must leave both tags. Chips show capitals side by side, hence
  // "VIPURGENTE".
  for (let times = 0; times < 5; times++) await press(true);
  expect(text()).toContain("VIPURGENTE");
  // A new press takes the last tag, Urgente; the repeat after it must not take VIP as well.
  await press(false);
  await press(true);
  expect(text()).toContain("VIP");
  expect(text()).not.toContain("URGENTE");
});
