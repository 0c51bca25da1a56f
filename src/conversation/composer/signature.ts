import type { User } from "../../core/session/user";

const collapseWhitespace = (text: string | null | undefined): string =>
  (text ?? "").replace(/\s+/g, " ").trim();

/** The name under which customers know this agent. */
export const agentDisplayName = (user: Pick<User, "name" | "publicName">): string =>
  collapseWhitespace(user.publicName) || collapseWhitespace(user.name);

/** The text with its author's name above it. */
export function formatSignedMessage(
  user: Pick<User, "name" | "publicName">,
  text: string | null | undefined,
): string {
  const name = agentDisplayName(user);
  return name ? `*${name}:*\n${text ?? ""}` : (text ?? "");
}
