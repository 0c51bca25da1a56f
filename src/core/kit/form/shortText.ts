import { z } from "zod";

/** A text that has to be there, with at least and at most so many characters. Blanks alone are none. */
export const shortText = (least: number, most: number) =>
  z.string().regex(/\S/, "Required").min(least, "Too Short!").max(most, "Too Long!");
