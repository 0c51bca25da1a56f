/*
 * Lets a signed-in user swap a provisional password for one of their own. Three checks come first,
 * each ending in a refusal, and success clears the flag that the first of them reads.
 */
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { publicUser } from "../signin/publicUser";

const firstAccess: Resource = (app) => {
  app.post<{ Body: { password?: string } }>("/auth/first-access/password", async (request) => {
    const { user } = signedIn(request);
    const { password = "" } = request.body;
    if (!user.mustChangePassword) refuse(400, "A senha provisoria ja foi trocada.");
    if (password.length < 8) refuse(400, "Use uma senha com pelo menos 8 caracteres.");
    if (password === user.password) refuse(400, "A nova senha precisa ser diferente da provisoria.");
    // Both fields change together, after the checks have passed.
    Object.assign(user, { password, mustChangePassword: false });
    return { user: publicUser(user) };
  });
};

export default firstAccess;
