// Everything that must hold before a change lands: types, lint, rules, the production build, and the stories
// in a real browser against that build.
import { mkdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { prepareChromium, preparePackages, root, run } from "./prepare.mjs";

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

const steps = [
  ["types", "tsc", ["--noEmit"]],
  ["lint", "biome", ["check", "--error-on-warnings"]],
  ["rules", "vitest", ["run", "--reporter=default", "--reporter=json", `--outputFile.json=${rulesReport}`]],
  ["build", "vite", ["build", "--logLevel", "warn"]],
  ["stories", "playwright", ["test", "--reporter=list,json"]],
];
for (const [name, command, args] of steps) {
  const start = Date.now();
  console.log(`\n== ${name}`);
  // The rules are tested without a deployment's settings.
  if (run(command, args, name === "rules" ? {} : { env }) !== 0) {
    console.error(`\n== ${name} failed`);
    process.exit(1);
  }
  console.log(`== ${name} passed in ${Math.round((Date.now() - start) / 1000)} s`);
}

const read = (file) => JSON.parse(readFileSync(file, "utf8"));
const { numPassedTests } = read(rulesReport);
const { expected, flaky } = read(storiesReport).stats;
console.log(`\n${numPassedTests} rules and ${expected + flaky} stories hold.`);
console.log(`${numPassedTests + expected + flaky} passed, 0 failed`);
