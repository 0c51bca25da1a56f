import { createHash } from "node:crypto";
import { availableParallelism } from "node:os";
import { relative } from "node:path";
import { fileURLToPath } from "node:url";
import react from "@vitejs/plugin-react";
import type { Plugin } from "vite";
import { defineConfig } from "vitest/config";
import { chunks } from "./vite.chunks.ts";
import { reactCompiler } from "./vite.compiler.ts";
import { headers } from "./vite.headers.ts";
import { pages } from "./vite.pages.ts";

const port = Number(process.env.PORT) || 5173;
const quiet = process.env.STORIES === "1";

/** Settings of a deployment, read at build time. README lists them. */
const buildSettings = [
  "BACKEND_URL",
  "BACKEND_API_LABEL",
  "PRODUCT_DOMAIN",
  "GIF_SERVICE_URL",
  "GIF_SERVICE_KEY",
  "MAP_SERVICE_URL",
  "DEEPSEEK_SERVICE_URL",
  "TELEPHONY_ENGINE_HOST",
  "TELEPHONY_WEBSOCKET_URL",
  "BUILD_VERSION",
  "VERSION",
];

const backendNotice: Plugin = {
  name: "backend-notice",
  apply: (_, { command }) => command === "build" && !process.env.BACKEND_URL,
  configResolved: ({ logger }) =>
    logger.warn("BACKEND_URL isn't set: this client will call localhost:3000, the visitor's own computer."),
};

const ownProcess = [
  "*.test.ts",
  "sandbox/**/*.test.ts",
  "src/app/start/*.test.ts",
  "src/channels/visitor/*.test.ts",
  "src/core/session/*.test.ts",
  "src/**/timeZones.test.ts",
];

/** The class's name, and a few signs for its file: each stands in a script and in a style sheet. */
function className(name: string, file: string): string {
  const place = relative(import.meta.dirname, file);
  return `${name}_${createHash("sha256").update(place).digest("base64url").slice(0, 5)}`;
}

export default defineConfig({
  // The headers go by the file that the pages choose for an address.
  plugins: [reactCompiler(), react(), pages(), headers(), backendNotice],
  define: Object.fromEntries(
    buildSettings.map((name) => [`import.meta.env.${name}`, JSON.stringify(process.env[name] ?? "")]),
  ),
  css: { modules: { generateScopedName: className } },
  // Servers on different ports run side by side without rewriting each other's prepared packages.
  cacheDir: fileURLToPath(new URL(`.cache/vite-${port}`, import.meta.url)),
  // The compiler asks for its runtime only after the packages have been prepared. Stories have them prepared anew: a
  // package that is found midway would load the page again.
  optimizeDeps: { include: ["react/compiler-runtime"], force: quiet },
  server: { port, strictPort: true, host: "localhost", ...(quiet ? { hmr: false, watch: null } : {}) },
  preview: { port, strictPort: true, host: "localhost" },
  build: {
    target: "es2022",
    chunkSizeWarningLimit: 900,
    // The compiler takes most of a build, as it has to.
    rolldownOptions: {
      input: { index: "index.html", webchat: "webchat.html" },
      checks: { pluginTimings: false },
      output: { codeSplitting: chunks() },
    },
  },
  test: {
    environment: "node",
    // Time-outs end what hangs; a busy machine alone must not fail a rule.
    testTimeout: 20_000,
    hookTimeout: 60_000,
    restoreMocks: true,
    unstubGlobals: true,
    // A single worker would run all rules in one context, where they disturb each other.
    maxWorkers: Math.max(2, availableParallelism() - 1),
    // A file for itself, without a process for itself: a quarter of the time. Only where a test puts something in
    // the place of the page's address, lives in another time zone or needs the sandbox's server, it takes a process.
    projects: [
      {
        extends: true,
        test: {
          name: "rules",
          include: ["src/**/*.test.{ts,tsx}"],
          exclude: ownProcess,
          pool: "vmThreads",
          alias: { axios: fileURLToPath(new URL("node_modules/axios/dist/esm/axios.js", import.meta.url)) },
          server: { deps: { inline: ["axios"] } },
        },
      },
      { extends: true, test: { name: "own process", include: ownProcess } },
    ],
  },
});
