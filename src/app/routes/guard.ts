import { paths } from "../../core/routes/paths";
import type { AuthValue } from "../../core/session/AuthContext";
import { isOperatorAway } from "../../core/session/roles";

/** What an operator may open while signed in to a customer's company, by the route's own pattern. */
const operatorPatterns: string[] = [
  paths.home,
  paths.dashboard,
  paths.users,
  paths.settings,
  paths.backups,
  paths.platformUpdates,
  paths.platformSuggestions,
  paths.helps,
  paths.documentation,
];

/** Where the guard sends somebody instead of the screen they asked for; nothing when they may see it. */
export function redirectOf(
  { isAuth, user }: Pick<AuthValue, "isAuth" | "user">,
  pattern: string,
  isPrivate: boolean,
): string | undefined {
  if (!isAuth) return isPrivate ? paths.login : undefined;
  if (!isPrivate) return paths.home;
  // Whoever owes a first access finishes it before anything else, operators included.
  if (user.mustChangePassword || user.mustSetupTwoFactor) {
    return pattern === paths.firstAccess ? undefined : paths.firstAccess;
  }
  if (isOperatorAway(user) && !operatorPatterns.includes(pattern)) return paths.dashboard;
  return undefined;
}
