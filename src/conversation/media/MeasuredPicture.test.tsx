// @vitest-environment jsdom

import { expect, test, vi } from "vitest";
import { act, renderElement } from "../../core/testing/renderElement";
import { MeasuredPicture } from "./MeasuredPicture";

// The limit is 250,000,000 pixels: 16,320 × 12,240 gives 199,756,800 and is drawn, 20,000 × 20,000
// gives 400,000,000 and is refused.
test.each([
  ["of the largest camera", 16_320, 12_240, true],
  ["that only freezes the page", 20_000, 20_000, false],
])("a picture %s", async (_, naturalWidth, naturalHeight, isDrawn) => {
  const [onDrawn, onRefused] = [vi.fn(), vi.fn()];
  const { unmount } = await renderElement(
    <MeasuredPicture src="blob:a" alt="Luzes" onDrawn={onDrawn} onRefused={onRefused} />,
  );
  const picture = document.querySelector("img")!;
  // The class that hides an unmeasured picture. It must not be empty, or the last comparison
  // couldn't tell hidden from drawn.
  const hidden = picture.className;
  expect(hidden).not.toBe("");
  // jsdom decodes no pictures, so the size is set by hand before the load event reads it.
  Object.defineProperties(picture, {
    naturalWidth: { value: naturalWidth },
    naturalHeight: { value: naturalHeight },
  });
  await act(async () => picture.dispatchEvent(new Event("load")));
  expect([onDrawn.mock.calls.length, onRefused.mock.calls.length]).toEqual(isDrawn ? [1, 0] : [0, 1]);
  expect(picture.className).toBe(isDrawn ? "" : hidden);
  await unmount();
});
