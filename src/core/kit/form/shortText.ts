import { z } from "zod";

/** A text that has to be there, with at least and at most so many characters. */
export const shortText = (least: number, most: number) =>
  z.string().min(1, "Required").min(least, "Too Short!").max(most, "Too Long!");
