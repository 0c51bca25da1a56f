import { readdirSync, readFileSync } from "node:fs";
import { resolve } from "node:path";
import type { Rolldown } from "vite";

type Modules = Pick<Rolldown.PluginContext, "getModuleInfo">;

/** The shared pieces of a folder, without their tests. */
const pieces = (folder: string) =>
  readdirSync(`src/core/kit/${folder}`)
    .filter((file) => /^[^.]+\.tsx?$/.test(file))
    .map((file) => `core/kit/${folder}/${file}`);

/** The screens behind the sign-in, as the route files name them. */
const screens = readdirSync("src/app/routes/screens").flatMap((file) => {
  const names = readFileSync(`src/app/routes/screens/${file}`, "utf8").matchAll(/import\("(.+?)"\)/g);
  return [...names].map(([, name]) => `app/routes/screens/${name}.tsx`);
});
const attendance = "workspaces/AttendanceRoute.tsx";

const signIn = ["LoginPage", "SignUpPage", "ForgotPasswordPage", "ConfirmEmailPage"];
const from = {
  start: ["app/main.tsx"],
  visitor: ["app/visitor.tsx"],
  login: ["app/signin/LoginPage.tsx"],
  signIn: signIn.map((page) => `app/signin/${page}.tsx`),
  frame: ["app/routes/PrivateRoutes.tsx", "app/routes/routeTable.ts"],
  menu: ["app/frame/MainMenu.tsx"],
  dashboard: ["analytics/dashboard/DashboardRoute.tsx"],
  attendance: [attendance],
  workspaces: ["velora/VeloraLayoutPage", "whatsapp/WhatsappLayoutPage"].map(
    (page) => `workspaces/${page}.tsx`,
  ),
  panel: ["isp/customerPanel/CustomerPanel.tsx"],
  others: screens.filter((file) => !file.endsWith(attendance)),
  question: ["core/kit/dialog/ConfirmationModal.tsx"],
  lists: ["page", "table"].flatMap(pieces),
  kit: ["page", "table", "dialog", "form"].flatMap(pieces),
};
type Place = keyof typeof from;

/** The theme's index names them. Nobody uses them, and they would bring the text fields along. */
const isUnused = (id: string) => /styles.enhance(HighContrast|Density)/.test(id);

/** Tells whether a module is loaded with a place of the application. */
function loadedWith() {
  const known = new Map<Place, Set<string>>();
  const read = (place: Place, modules: Modules) => {
    const found = new Set(from[place].map((file) => resolve("src", file)));
    for (const id of found) {
      const imported = isUnused(id) ? [] : (modules.getModuleInfo(id)?.importedIds ?? []);
      for (const next of imported) found.add(next);
    }
    known.set(place, found);
    return found;
  };
  return (place: Place, id: string, modules: Modules) => (known.get(place) ?? read(place, modules)).has(id);
}

/** A module goes into the first of these files whose places all need it, if its path is one of those meant. */
const files: { name: string; needed: Place[]; paths?: RegExp }[] = [
  // All that the visitors of other sites load beside their own page.
  { name: "base", needed: ["visitor"], paths: /^(?!.*src.(app|channels).visitor)/ },
  // Libraries stay in the browser's cache when a new version of the application comes.
  { name: "libraries", needed: ["start"], paths: /node_modules/ },
  { name: "start", needed: ["start"] },
  { name: "forms", needed: ["signIn", "frame"] },
  { name: "forms", needed: ["login", "kit"] },
  { name: "frame", needed: ["frame"] },
  // Every screen but the attendance stands beside the menu; the two share some icons.
  { name: "icons", needed: ["menu", "attendance"] },
  { name: "menu", needed: ["menu"] },
  // The first screen after signing in needn't wait for all that the attendance has, nor need the others, only
  // because they share a service with it.
  { name: "screens", needed: ["dashboard", "attendance"] },
  { name: "common", needed: ["others", "attendance"] },
  { name: "controls", needed: ["attendance"], paths: /node_modules|src.core/ },
  { name: "attendance", needed: ["attendance"] },
  // The customer's panel follows the open conversation, without the forms and lists of the other pages.
  { name: "pieces", needed: ["panel", "kit"] },
  // What pages and dialogs of every kind are made of. The first screens take what they need of it.
  { name: "login", needed: ["login"] },
  // Every screen fetches the question beforehand, as the line may be gone when something has to be asked.
  { name: "question", needed: ["question"] },
  { name: "pages", needed: ["dashboard", "kit"] },
  { name: "schemas", needed: ["signIn", "kit"] },
  { name: "lists", needed: ["lists"] },
  { name: "records", needed: ["kit"] },
  { name: "customer", needed: ["panel", "workspaces"] },
  // The other looks of the attendance, which most computers never show.
  { name: "workspaces", needed: ["workspaces"] },
];

/**
 * Files that hold what is wanted together. Left alone, a build makes a file of its own for each set of screens
 * that share something: an open conversation takes more than a hundred of them, and any other page forty.
 */
export function chunks() {
  const within = loadedWith();
  return {
    groups: files.map(({ name, needed, paths = /./ }, place) => ({
      name: (id: string, modules: Modules) =>
        paths.test(id) && needed.every((one) => within(one, id, modules)) ? name : null,
      priority: files.length - place,
    })),
  };
}
