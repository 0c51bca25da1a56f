import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { root } from "./prepare.mjs";

const folder = "src/app/routes/screens";

/**
 * The pattern of every screen behind the sign-in, with the module of its page. They are read from the text of the route
 * files, as the table itself holds screens, which only a browser can load. `paths` are the client's addresses.
 */
export function screensOf(paths) {
  return readdirSync(join(root, folder)).flatMap((file) => {
    const text = readFileSync(join(root, folder, file), "utf8");
    const modules = new Map();
    for (const [, name, path] of text.matchAll(/const (\w+) = lazyScreen\(\s*\(\) => import\("(.+?)"\)/g))
      modules.set(name, `${join(folder, path)}.tsx`);
    for (const [, name, page] of text.matchAll(/const (\w+) = <(\w+) \/>/g))
      modules.set(name, modules.get(page));
    const routes = [...text.matchAll(/\bpath: (paths\..+?),\s*screen:([^}]+)/g)];
    if (routes.length !== [...text.matchAll(/\bscreen:/g)].length) {
      throw new Error(`${file}: write each route as { path: paths.…, screen: … }`);
    }
    return routes.map(([, address, screen]) => ({
      pattern: decodeURIComponent(new Function("paths", `return ${address}`)(paths)),
      module: modules.get(screen.match(/\w+/g).find((word) => modules.has(word))),
    }));
  });
}
