// Brings what the other scripts need. It uses only what Node has built in, because on a fresh clone nothing
// else is there yet.
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { delimiter, join } from "node:path";
import { fileURLToPath } from "node:url";

export const root = fileURLToPath(new URL("..", import.meta.url));

export function fail(text) {
  console.error(`\n${text}\n`);
  process.exit(1);
}

/** Runs a command in the project's folder, with the project's own tools on the path. */
export function run(command, args, { env = {}, quiet = false } = {}) {
  const result = spawnSync(command, args, {
    cwd: root,
    stdio: quiet ? "pipe" : "inherit",
    env: {
      ...process.env,
      PATH: `${join(root, "node_modules/.bin")}${delimiter}${process.env.PATH}`,
      ...env,
    },
  });
  return result.status ?? 1;
}

/** Installs the packages when the lock file asks for others than those that are there. */
export function preparePackages() {
  const [major, minor] = process.versions.node.split(".").map(Number);
  // As in package.json, whose range npm only warns of.
  if (!(major >= 24 || (major === 22 && minor >= 13) || (major === 20 && minor >= 19))) {
    fail(`Node 20.19, 22.13, or 24 and newer is needed; this is ${process.versions.node}.`);
  }
  const wanted = createHash("sha256")
    .update(readFileSync(join(root, "package-lock.json")))
    .digest("hex");
  const mark = join(root, "node_modules/.prepared");
  if (existsSync(mark) && readFileSync(mark, "utf8") === wanted) return;
  console.log("Installing the packages ...");
  if (run("npm", ["ci", "--no-audit", "--no-fund", "--loglevel=error"]) !== 0) {
    fail("The packages could not be installed; npm says above why.");
  }
  mkdirSync(join(root, "node_modules"), { recursive: true });
  writeFileSync(mark, wanted);
}

/** The browser that is there: the program named in CHROMIUM_PATH, or the first on the path. */
export function findChromium() {
  const named = process.env.CHROMIUM_PATH;
  if (named && !existsSync(named)) fail(`CHROMIUM_PATH names ${named}, which doesn't exist.`);
  if (named) return named;
  // The one without windows does the same work in two thirds of the time.
  const names = [
    "chromium-headless-shell",
    "chromium",
    "chromium-browser",
    "google-chrome-stable",
    "google-chrome",
  ];
  for (const folder of (process.env.PATH ?? "").split(delimiter)) {
    for (const name of names) if (existsSync(join(folder, name))) return join(folder, name);
  }
  return undefined;
}

/** The same, or else Debian's own package. */
export function prepareChromium() {
  let chromium = findChromium();
  if (!chromium && process.getuid?.() === 0 && existsSync("/usr/bin/apt-get")) {
    console.log("Installing Chromium ...");
    const env = { DEBIAN_FRONTEND: "noninteractive" };
    run("apt-get", ["update", "-qq"], { env });
    const install = ["install", "-y", "-qq", "--no-install-recommends", "fonts-noto-color-emoji"];
    // Older systems have no package for the one without windows.
    for (const name of ["chromium-headless-shell", "chromium"]) {
      if (run("apt-get", [...install, name], { env, quiet: true }) === 0) break;
    }
    chromium = findChromium();
  }
  if (!chromium) {
    fail(
      "The stories need Chromium. Install it with your system's packages, or name its program in CHROMIUM_PATH.",
    );
  }
  return chromium;
}
