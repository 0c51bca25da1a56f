import { defineConfig } from "@playwright/test";
import { findChromium } from "./scripts/prepare.mjs";

/** The client's port; the sandbox has the next one. Runs on different ports don't disturb each other. */
const port = Number(process.env.STORIES_PORT) || 4170;
const client = `http://localhost:${port}`;
const backend = `http://localhost:${port + 1}`;
/** Against the production build, or, while a story is being written, against the sources. */
const built = process.env.STORIES_BUILT === "1";
const env = {
  PORT: String(port),
  SANDBOX_PORT: String(port + 1),
  CLIENT_URL: client,
  BACKEND_URL: backend,
  GIF_SERVICE_URL: `${backend}/sandbox/gifs`,
  STORIES: "1",
};

export default defineConfig({
  testDir: "e2e",
  testMatch: "**/*.story.ts",
  fullyParallel: true,
  // A whole run has the machine to itself.
  workers: built ? "100%" : 4,
  // Long enough for a machine that has other work as well; what passes doesn't wait for them.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  forbidOnly: Boolean(process.env.CI),
  retries: built ? 1 : 0,
  reporter: [["list"]],
  outputDir: `test-results/${port}`,
  use: {
    baseURL: client,
    locale: "pt-BR",
    timezoneId: "America/Sao_Paulo",
    viewport: { width: 1366, height: 800 },
    serviceWorkers: "block",
    permissions: ["clipboard-read", "clipboard-write"],
    // Charts stand at once, so that a story can press what they draw.
    contextOptions: { reducedMotion: "reduce" },
    // Recording costs a third of the time: a whole run records only what failed once.
    trace: built ? "on-first-retry" : "retain-on-failure",
    launchOptions: {
      executablePath: findChromium(),
      args: [
        "--disable-background-networking",
        "--disable-component-update",
        "--disable-sync",
        "--use-fake-device-for-media-stream",
        "--use-fake-ui-for-media-stream",
        "--autoplay-policy=no-user-gesture-required",
      ],
    },
  },
  webServer: [
    {
      command: "npx tsx sandbox/main.ts",
      url: `${backend}/version`,
      env,
      reuseExistingServer: !built,
      stdout: "ignore",
    },
    {
      command: built ? "npx vite preview --logLevel warn" : "npx vite --logLevel warn",
      url: `${client}/login`,
      env,
      reuseExistingServer: !built,
    },
  ],
});
