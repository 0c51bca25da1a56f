// Everything that must hold before a change lands: types, lint, rules, the production build, and the stories
// in a real browser against that build.
import { prepareChromium, preparePackages, run } from "./prepare.mjs";

preparePackages();
const chromium = prepareChromium();
const port = Number(process.env.STORIES_PORT) || 4170;
const env = {
  CHROMIUM_PATH: chromium,
  STORIES_PORT: String(port),
  STORIES_BUILT: "1",
  BACKEND_URL: `http://localhost:${port + 1}`,
  GIF_SERVICE_URL: `http://localhost:${port + 1}/sandbox/gifs`,
};

const steps = [
  ["types", "tsc", ["--noEmit"]],
  ["lint", "biome", ["check", "--error-on-warnings"]],
  ["rules", "vitest", ["run"]],
  ["build", "vite", ["build", "--logLevel", "warn"]],
  ["stories", "playwright", ["test"]],
];
for (const [name, command, args] of steps) {
  const start = Date.now();
  console.log(`\n== ${name}`);
  if (run(command, args, { env }) !== 0) {
    console.error(`\n== ${name} failed`);
    process.exit(1);
  }
  console.log(`== ${name} passed in ${Math.round((Date.now() - start) / 1000)} s`);
}
