/*
 * Works out how much script each address loads at the start, from a finished build. It follows the
 * static imports in the manifest from the modules that an address needs, adds the scripts named in
 * index.html, and sums the gzipped files. The build must have been made with a manifest.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { tsImport } from "tsx/esm/api";
import { screensOf } from "./routeFiles.mjs";

const { paths } = await tsImport("../src/core/routes/paths.ts", import.meta.url);

const frame = [
  "src/app/routes/PrivateRoutes.tsx",
  "src/app/routes/routeTable.ts",
  "src/core/kit/dialog/ConfirmationModal.tsx",
];
const aroundPages = ["src/app/frame/AppBar.tsx", "src/app/frame/MainMenu.tsx"];
const attendance = "src/workspaces/AttendanceRoute.tsx";
/**
 * The keys are labels for the printed table; the three looks share the attendance route.
 */
const looks = {
  "/atendimento": "src/attendance/shell/AttendanceShell.tsx",
  "/atendimento, on a phone": "src/workspaces/velora/VeloraLayoutPage.tsx",
  "/atendimento, as a messenger": "src/workspaces/whatsapp/WhatsappLayoutPage.tsx",
};

/** The compressed size of the scripts that an address needs before it shows anything, as the build's manifest tells. */
export function addressSizes(outDir) {
  const read = (file) => readFileSync(join(outDir, file), "utf8");
  const manifest = JSON.parse(read(".vite/manifest.json"));
  // The leading slash is dropped, so that these names match the manifest's and a shared file
  // counts once.
  const start = [...read("index.html").matchAll(/src="\/(.+?\.js)"/g)].map(([, file]) => file);
  const sizeOf = (modules) => {
    const parts = new Set(modules);
    // A Set that grows while it is walked also visits what was added, so this reaches indirect
    // imports, and circular ones still end.
    for (const part of parts) for (const next of manifest[part].imports ?? []) parts.add(next);
    const files = new Set([...start, ...[...parts].map((part) => manifest[part].file)]);
    return [...files].reduce((sum, file) => sum + gzipSync(read(file)).length, 0);
  };
  return [
    ...Object.entries(looks).map(([address, look]) => [address, sizeOf([...frame, attendance, look])]),
    ...screensOf(paths)
      .filter(({ module }) => module)
      .map(({ pattern, module }) => [pattern, sizeOf([...frame, ...aroundPages, module])]),
  ].sort(([, one], [, other]) => other - one);
}
