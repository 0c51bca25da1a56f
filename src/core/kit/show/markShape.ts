/** The product's mark on a canvas of 32 by 32 units: a speech bubble that a V opens. One filled path. */
export const markShape =
  "M20.71 3.35A13.5 13.5 0 0 0 2.5 16V26.5A3 3 0 0 0 5.5 29.5H16A13.5 13.5 0 0 0 24.56 5.56L17.75 22.81A2.2 2.2 0 0 1 13.77 23.06L8.07 12.66A2.2 2.2 0 0 1 11.93 10.54L15.38 16.83Z";

/** Its gradient runs from the upper left to the lower right corner. */
export const markGradient = {
  from: { x: 4, y: 3 },
  to: { x: 28, y: 29 },
  stops: [
    { offset: 0, color: "#1fc8e3" },
    { offset: 0.5, color: "#1677ff" },
    { offset: 1, color: "#2343d6" },
  ],
} as const;
