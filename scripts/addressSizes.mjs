import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { root } from "./prepare.mjs";

const frame = [
  "src/app/routes/PrivateRoutes.tsx",
  "src/app/routes/routeTable.ts",
  "src/core/kit/dialog/ConfirmationModal.tsx",
];
const aroundPages = ["src/app/frame/AppBar.tsx", "src/app/frame/MainMenu.tsx"];
const attendance = "src/workspaces/AttendanceRoute.tsx";
const looks = {
  "/atendimento": "src/attendance/shell/AttendanceShell.tsx",
  "/atendimento, on a phone": "src/workspaces/velora/VeloraLayoutPage.tsx",
  "/atendimento, as a messenger": "src/workspaces/whatsapp/WhatsappLayoutPage.tsx",
};

/** The addresses that a route file names, each with the module of its page. */
function pagesIn(file) {
  const text = readFileSync(join(root, "src/app/routes/screens", file), "utf8");
  const modules = new Map();
  for (const [, name, path] of text.matchAll(/const (\w+) = lazyScreen\(\s*\(\) => import\("(.+?)"\)/g))
    modules.set(name, `${join("src/app/routes/screens", path)}.tsx`);
  for (const [, name, page] of text.matchAll(/const (\w+) = <(\w+) \/>/g))
    modules.set(name, modules.get(page));
  return text
    .split('path: "')
    .slice(1)
    .map((route) => [
      route.slice(0, route.indexOf('"')),
      modules.get(route.match(/\w+/g).find((word) => modules.has(word))),
    ])
    .filter(([, module]) => module);
}

/** The compressed size of the scripts that an address needs before it shows anything, as the build's manifest tells. */
export function addressSizes(outDir) {
  const read = (file) => readFileSync(join(outDir, file), "utf8");
  const manifest = JSON.parse(read(".vite/manifest.json"));
  const start = [...read("index.html").matchAll(/src="\/(.+?\.js)"/g)].map(([, file]) => file);
  const sizeOf = (modules) => {
    const parts = new Set(modules);
    for (const part of parts) for (const next of manifest[part].imports ?? []) parts.add(next);
    const files = new Set([...start, ...[...parts].map((part) => manifest[part].file)]);
    return [...files].reduce((sum, file) => sum + gzipSync(read(file)).length, 0);
  };
  const pages = readdirSync(join(root, "src/app/routes/screens")).flatMap(pagesIn);
  return [
    ...Object.entries(looks).map(([address, look]) => [address, sizeOf([...frame, attendance, look])]),
    ...pages.map(([address, page]) => [address, sizeOf([...frame, ...aroundPages, page])]),
  ].sort(([, one], [, other]) => other - one);
}
