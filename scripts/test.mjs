// Everything that must hold before a change lands: types, lint, rules, the production build, and the stories
// in a real browser against that build.
import { spawn } from "node:child_process";
import { mkdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { prepareChromium, preparePackages, root } from "./prepare.mjs";

preparePackages();
const chromium = prepareChromium();
const port = Number(process.env.STORIES_PORT) || 4170;
const reports = join(root, ".cache/reports");
const rulesReport = join(reports, "rules.json");
const storiesReport = join(reports, "stories.json");
mkdirSync(reports, { recursive: true });
const env = {
  CHROMIUM_PATH: chromium,
  STORIES_PORT: String(port),
  STORIES_BUILT: "1",
  PLAYWRIGHT_JSON_OUTPUT_NAME: storiesReport,
  BACKEND_URL: `http://localhost:${port + 1}`,
  GIF_SERVICE_URL: `http://localhost:${port + 1}/sandbox/gifs`,
};

/** Runs a step and tells how it went; what runs beside others shows its output when it is over. */
function step(name, command, args, { alone = false } = {}) {
  const start = Date.now();
  // The rules are tested without a deployment's settings.
  const settings = name === "rules" ? {} : env;
  if (alone) console.log(`\n== ${name}`);
  return new Promise((resolve) => {
    const child = spawn(join(root, "node_modules/.bin", command), args, {
      cwd: root,
      env: { ...process.env, ...settings },
      stdio: alone ? "inherit" : "pipe",
    });
    const output = [];
    for (const stream of [child.stdout, child.stderr]) stream?.on("data", (text) => output.push(text));
    child.on("close", (code) => {
      if (!alone) process.stdout.write(`\n== ${name}\n${Buffer.concat(output)}`);
      const seconds = Math.round((Date.now() - start) / 1000);
      console.log(`== ${name} ${code === 0 ? `passed in ${seconds} s` : "failed"}`);
      resolve(code === 0);
    });
  });
}

const rules = ["run", "--reporter=default", "--reporter=json", `--outputFile.json=${rulesReport}`];
const passed = await Promise.all([
  step("types", "tsc", ["--noEmit"]),
  step("lint", "biome", ["check", "--error-on-warnings"]),
  step("rules", "vitest", rules),
  step("build", "vite", ["build", "--logLevel", "warn"]),
]);
if (passed.includes(false)) process.exit(1);
if (!(await step("stories", "playwright", ["test", "--reporter=list,json"], { alone: true })))
  process.exit(1);

const read = (file) => JSON.parse(readFileSync(file, "utf8"));
const { numPassedTests } = read(rulesReport);
const { expected, flaky } = read(storiesReport).stats;
console.log(`\n${numPassedTests} rules and ${expected + flaky} stories hold.`);
console.log(`${numPassedTests + expected + flaky} passed, 0 failed`);
