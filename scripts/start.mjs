// The client and its sandbox, ready to use.
import { spawn } from "node:child_process";
import { createServer } from "node:net";
import { join } from "node:path";
import { preparePackages, root } from "./prepare.mjs";

preparePackages();

const isFree = (port, host) =>
  new Promise((resolve) => {
    const server = createServer();
    server.once("error", () => resolve(false));
    server.listen({ port, host }, () => server.close(() => resolve(true)));
  });

/** The wanted port, or the next one that nobody uses. */
async function freePort(wanted, taken) {
  let port = wanted;
  while (port === taken || !(await isFree(port, "localhost")) || !(await isFree(port))) port++;
  if (port !== wanted) console.log(`Port ${wanted} is in use; ${port} is free.`);
  return port;
}

const port = await freePort(Number(process.env.PORT) || 5173);
const sandboxPort = await freePort(Number(process.env.SANDBOX_PORT) || 3000, port);
const backend = `http://localhost:${sandboxPort}`;
const bin = (name) => join(root, "node_modules/.bin", name);
const env = {
  ...process.env,
  PORT: String(port),
  SANDBOX_PORT: String(sandboxPort),
  CLIENT_URL: `http://localhost:${port}`,
  BACKEND_URL: process.env.BACKEND_URL || backend,
  GIF_SERVICE_URL: process.env.GIF_SERVICE_URL || `${backend}/sandbox/gifs`,
};

const running = [
  spawn(bin("vite"), ["--logLevel", "warn"], { cwd: root, stdio: "inherit", env }),
  spawn(bin("tsx"), ["sandbox/main.ts"], { cwd: root, stdio: "inherit", env }),
];
const stop = (code) => {
  for (const child of running) child.kill();
  process.exit(code);
};
for (const child of running) child.on("exit", (code) => stop(code ?? 0));
process.on("SIGINT", () => stop(0));
process.on("SIGTERM", () => stop(0));

// Whoever ends npm by its process id means these too; a signal doesn't always get through to here.
const parent = process.ppid;
setInterval(() => process.ppid === parent || stop(0), 500);
