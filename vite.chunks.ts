import { readdirSync, readFileSync } from "node:fs";
import { resolve } from "node:path";
import type { Rolldown } from "vite";

type Modules = Pick<Rolldown.PluginContext, "getModuleInfo">;

/** The shared pieces of a folder, without their tests. */
const pieces = (folder: string) =>
  readdirSync(`src/core/kit/${folder}`)
    .filter((file) => /^[^.]+\.tsx?$/.test(file))
    .map((file) => `core/kit/${folder}/${file}`);

/** Every screen but the attendance, as the route files name them. */
const pages = readdirSync("src/app/routes/screens").flatMap((file) => {
  const names = readFileSync(`src/app/routes/screens/${file}`, "utf8").matchAll(/import\("(.+?)"\)/g);
  return [...names].map(([, name]) => `app/routes/screens/${name}.tsx`);
});

const frame = ["app/routes/PrivateRoutes.tsx", "app/routes/routeTable.ts"];
const classic = ["attendance/shell/AttendanceShell.tsx"];
const customer = ["isp/customerPanel/CustomerPanel.tsx"];
const phone = ["workspaces/velora/VeloraLayoutPage.tsx"];
const messenger = ["workspaces/whatsapp/WhatsappLayoutPage.tsx"];
const attendance = [...classic, ...customer, ...phone, ...messenger];

/** The places of the application, each by the modules with which it begins. */
const from = {
  visitor: ["app/visitor.tsx"],
  start: ["app/main.tsx"],
  login: ["app/signin/LoginPage.tsx"],
  signIn: ["LoginPage", "SignUpPage", "ForgotPasswordPage", "ConfirmEmailPage"].map(
    (page) => `app/signin/${page}.tsx`,
  ),
  frame,
  question: ["core/kit/dialog/ConfirmationModal.tsx"],
  menu: ["app/frame/AppBar.tsx", "app/frame/MainMenu.tsx"],
  classic,
  customer,
  conversation: [...classic, ...customer],
  phone,
  messenger,
  otherLooks: [...phone, ...messenger],
  attendance,
  work: [...frame, ...attendance],
  dashboard: ["analytics/dashboard/DashboardRoute.tsx"],
  pages,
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

/**
 * A module goes into the first of these files whose places all need it, if its path is one of those meant. So what
 * two places share stands before what is only for one of them, and neither loads the other for an icon.
 */
const files: { name: string; needed: Place[]; paths?: RegExp }[] = [
  // All that the visitors of other sites load beside their own page.
  { name: "base", needed: ["visitor"], paths: /^(?!.*src.((app|channels).visitor|conversation))/ },
  // Libraries stay in the browser's cache when a new version of the application comes.
  { name: "libraries", needed: ["start"], paths: /node_modules/ },
  { name: "start", needed: ["start"] },
  // Visitors read what is written in bold as agents do.
  { name: "texts", needed: ["visitor", "attendance"] },

  // Whoever signs in waits only for that: what it shares with the work behind it and with the forms stands apart.
  { name: "basics", needed: ["signIn", "work"] },
  { name: "icons", needed: ["login", "kit"] },
  { name: "login", needed: ["login"] },

  // Everybody who is signed in has the frame, and the question beforehand, as the line may be gone when something has
  // to be asked. In the frame stand the menu and a page, or the attendance alone.
  { name: "frame", needed: ["frame"] },
  { name: "question", needed: ["question"] },
  { name: "inside", needed: ["menu", "attendance"] },
  { name: "menu", needed: ["menu"] },

  // What the attendance shares with the first page after signing in, and with any other.
  { name: "first", needed: ["dashboard", "attendance"] },
  { name: "common", needed: ["pages", "attendance"] },
  // Each agent has one of its three looks: what they share, the classic one, and what only the other two share.
  { name: "attendance", needed: ["conversation", "otherLooks"] },
  { name: "classic", needed: ["classic"] },
  { name: "looks", needed: ["phone", "messenger"] },
  // It follows the open conversation.
  { name: "customer", needed: ["customer"] },

  // What pages are made of. Not all of them have lists, and fewer have forms.
  { name: "pages", needed: ["dashboard", "kit"] },
  { name: "schemas", needed: ["signIn", "kit"] },
  { name: "lists", needed: ["lists"] },
  { name: "forms", needed: ["kit"] },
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
