import { z } from "zod";
import { asList, numericId } from "../../core/data/records";
import { shortText } from "../../core/kit/form/shortText";
import type { User } from "../../core/session/user";

export const userModalSchema = z.object({
  name: shortText(2, 50),
  publicName: z.string().max(80, "Too Long!"),
  email: z.string().min(1, "Required").pipe(z.email("Invalid email")),
  /** Typed only to set or change it. */
  password: z.literal("").or(shortText(5, 50)),
  profile: z.string(),
  /** The super flag as the picker holds it. */
  SuperIs: z.string(),
  allTicket: z.string(),
  whatsappId: z.number().or(z.literal("")),
  queueIds: z.array(z.number()),
});

export type UserValues = z.infer<typeof userModalSchema>;

export const userModalDefaults: UserValues = {
  name: "",
  publicName: "",
  email: "",
  password: "",
  profile: "user",
  SuperIs: "0",
  // The back end's own spelling.
  allTicket: "desabled",
  whatsappId: "",
  queueIds: [],
};

export function userValues(user: User | undefined): UserValues {
  if (!user) return userModalDefaults;
  return {
    name: user.name ?? "",
    publicName: user.publicName ?? "",
    email: user.email ?? "",
    password: "",
    profile: user.profile ?? "",
    SuperIs: Number(user.super) === 1 ? "1" : "0",
    allTicket: String(user.allTicket ?? userModalDefaults.allTicket),
    // Ids may come as texts, which the form would refuse without a word.
    whatsappId: numericId(user.whatsappId) ?? "",
    queueIds: asList(user.queues).map(({ id }) => Number(id)),
  };
}

/** What is saved: the record as it was read, with the form's fields over it. */
export function userBody(user: User | undefined, values: UserValues) {
  return { ...user, ...values, super: Number(values.SuperIs) || 0 };
}
