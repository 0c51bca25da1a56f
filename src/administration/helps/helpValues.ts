import { z } from "zod";
import { numericId } from "../../core/data/records";
import { type Help, helpTypeOf } from "./help";

export const helpSchema = z.object({
  title: z.string().trim().min(1, "Obrigatório"),
  category: z.string(),
  type: z.enum(["article", "video", "link"]),
  sortOrder: z.number().nullable(),
  companyId: z.number().nullable(),
  description: z.string(),
  content: z.string(),
  video: z.string(),
  link: z.string(),
  tags: z.string(),
  isActive: z.boolean(),
});

export type HelpValues = z.infer<typeof helpSchema>;

/** What the form begins with: a stored content, or a new one. */
export function helpValues(help?: Help): HelpValues {
  return {
    title: help?.title ?? "",
    category: help?.category ?? "Geral",
    type: help ? helpTypeOf(help) : "article",
    sortOrder: Number(help?.sortOrder ?? 0),
    companyId: numericId(help?.companyId) ?? null,
    description: help?.description ?? "",
    content: help?.content ?? "",
    video: help?.video ?? "",
    link: help?.link ?? "",
    tags: help?.tags ?? "",
    isActive: help?.isActive !== false,
  };
}

/** What is saved: the record as it is now, with what was typed over it. */
export const helpBody = (values: HelpValues, help?: Help): Partial<Help> => ({
  ...help,
  ...values,
  sortOrder: values.sortOrder ?? 0,
});
