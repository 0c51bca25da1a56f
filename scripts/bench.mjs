// Prints the figures that keep the client quick, measured in Chromium on the production build. With --quick
// the last one, which takes ten minutes, is left out.
import { spawn } from "node:child_process";
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { prepareChromium, preparePackages, root, run } from "./prepare.mjs";

preparePackages();
const executablePath = prepareChromium();
const { chromium } = await import("playwright-core");

const port = Number(process.env.BENCH_PORT) || 4180;
const client = `http://localhost:${port}`;
const backend = `http://localhost:${port + 1}`;
const outDir = join(root, ".cache/bench");
const env = {
  PORT: String(port),
  SANDBOX_PORT: String(port + 1),
  CLIENT_URL: client,
  BACKEND_URL: backend,
  STORIES: "1",
};
if (run("vite", ["build", "--logLevel", "warn", "--outDir", outDir, "--emptyOutDir"], { env }) !== 0)
  process.exit(1);

const bin = (name) => join(root, "node_modules/.bin", name);
const start = (command, args) =>
  spawn(bin(command), args, {
    cwd: root,
    env: { ...process.env, ...env },
    stdio: ["pipe", "ignore", "ignore"],
  });
const servers = [start("tsx", ["sandbox/main.ts"]), start("vite", ["preview", "--outDir", outDir])];

const pause = (ms) => new Promise((resolve) => setTimeout(resolve, ms));
async function untilReady(address) {
  for (let tries = 0; tries < 100; tries++) {
    if (
      await fetch(address).then(
        (answer) => answer.ok,
        () => false,
      )
    )
      return;
    await pause(200);
  }
  throw new Error(`${address} doesn't answer`);
}
async function sandbox(path, body) {
  const answer = await fetch(backend + path, {
    method: "POST",
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify(body),
  });
  if (!answer.ok) throw new Error(`${path}: ${answer.status} ${await answer.text()}`);
  return answer.json();
}

const rows = [];
const print = (figure, value, aim) => {
  rows.push({ figure, value, aim });
  console.log(`${figure.padEnd(66)} ${value.padEnd(42)} aim: ${aim}`);
};
const kB = (bytes) => `${Math.round(bytes / 1000)} kB`;
const ms = (time) => `${time.toFixed(1)} ms`;

/** Opens an address as somebody and adds up the scripts that it needed. */
async function open(browser, email, path, ready) {
  const context = await browser.newContext({
    viewport: { width: 1366, height: 800 },
    locale: "pt-BR",
    serviceWorkers: "block",
  });
  const page = await context.newPage();
  const scripts = new Set();
  page.on("response", (answer) => {
    const { pathname, origin } = new URL(answer.url());
    if (origin === client && pathname.endsWith(".js")) scripts.add(pathname);
  });
  if (email) {
    await context.request.post(`${backend}/sandbox/session`, { data: { email } });
    await page.goto(`${client}/login?central_sso=success&return_path=${encodeURIComponent(path)}`);
  } else {
    await page.goto(client + path);
  }
  await ready(page);
  const size = [...scripts].reduce((sum, name) => sum + gzipSync(readFileSync(join(outDir, name))).length, 0);
  return { page, context, size };
}

/** Counts frames and long tasks in the page while something goes on. */
async function watch(page, work) {
  await page.evaluate(() => {
    const record = { frames: [], tasks: [], on: true };
    window.benchRecord = record;
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) if (record.on) record.tasks.push(entry.duration);
    }).observe({ type: "longtask" });
    let last = performance.now();
    const frame = (now) => {
      record.frames.push(now - last);
      last = now;
      if (record.on) requestAnimationFrame(frame);
    };
    requestAnimationFrame(frame);
  });
  await work();
  const { frames, tasks } = await page.evaluate(() => {
    window.benchRecord.on = false;
    return window.benchRecord;
  });
  const sorted = frames.slice(2).sort((one, other) => one - other);
  return {
    median: sorted[sorted.length >> 1] ?? 0,
    worst: sorted.at(-1) ?? 0,
    longest: Math.max(0, ...tasks),
  };
}

/** Turns the wheel over an element, as a reader does. */
async function scroll(page, target, step, times) {
  const box = await target.boundingBox();
  await page.mouse.move(box.x + box.width / 2, box.y + box.height / 2);
  for (let turn = 0; turn < times; turn++) {
    await page.mouse.wheel(0, step);
    await pause(16);
  }
}

async function heapOf(page) {
  const session = await page.context().newCDPSession(page);
  await session.send("HeapProfiler.collectGarbage");
  const { usedSize } = await session.send("Runtime.getHeapUsage");
  return usedSize;
}

let browser;
try {
  await Promise.all([untilReady(`${backend}/version`), untilReady(`${client}/login`)]);
  browser = await chromium.launch({ executablePath, args: ["--disable-background-networking"] });
  console.log("");

  const signIn = await open(browser, null, "/login", (page) =>
    page.getByRole("button", { name: "Entrar", exact: true }).last().waitFor(),
  );
  print("script needed to show the sign-in screen, compressed", kB(signIn.size), "at most 200 kB");
  await signIn.context.close();

  const company = await sandbox("/sandbox/companies", {});
  const ana = company.people.find(({ name }) => name.startsWith("Ana")).email;
  const daniel = company.people.find(({ name }) => name.startsWith("Daniel")).email;
  const { token } = await sandbox("/sandbox/session", { email: ana });
  const tickets = await fetch(`${backend}/tickets?status=open&pageNumber=1`, {
    headers: { Authorization: `Bearer ${token}` },
  }).then((answer) => answer.json());
  const ticket =
    tickets.tickets.find(({ contact }) => contact.name === "Otávio Brandão") ?? tickets.tickets[0];
  const conversation = await open(
    browser,
    ana,
    `/atendimento/em-atendimento/${ticket.uuid}`,
    async (page) => {
      await page.locator("[id^='message-']").last().waitFor();
      await page.waitForLoadState("networkidle");
    },
  );
  print("script needed to show an open conversation, compressed", kB(conversation.size), "at most 400 kB");
  await conversation.context.close();

  await sandbox("/sandbox/messages/many", { ticketId: ticket.id, count: 2000 });
  const reader = await open(browser, ana, `/atendimento/em-atendimento/${ticket.uuid}`, (page) =>
    page.locator("[id^='message-']").last().waitFor(),
  );
  await pause(1500);
  const message = reader.page.locator("[id^='message-']").last();
  // First all pages are read, then the way through them is measured.
  for (let turn = 0; turn < 150; turn++) {
    await scroll(reader.page, reader.page.locator("main").last(), -4000, 2);
    await pause(60);
  }
  void message;
  const reading = await watch(reader.page, () =>
    scroll(reader.page, reader.page.locator("main").last(), 700, 240),
  );
  print("scrolling 2,000 messages", `worst frame ${ms(reading.worst)}`, "no frame above 33 ms");
  await reader.context.close();

  await sandbox("/sandbox/tickets/many", { companyId: company.id, count: 5000, pageSize: 5000 });
  const list = await open(browser, daniel, "/atendimento/aguardando", (page) =>
    page.getByText("Aguardando").first().waitFor(),
  );
  await pause(4000);
  const storm = await watch(list.page, async () => {
    await sandbox("/sandbox/storm", { companyId: company.id, perSecond: 500, seconds: 10 });
  });
  print(
    "5,000 tickets, 500 events a second for 10 s",
    `longest task ${storm.longest ? ms(storm.longest) : "below 50 ms"}, median frame ${ms(storm.median)}`,
    "no task above 50 ms, median frame 16.7 ms",
  );
  await pause(1000);
  const area = list.page.getByRole("listitem").first();
  const scrolling = await watch(list.page, () => scroll(list.page, area, 500, 240));
  print("scrolling 5,000 tickets", `worst frame ${ms(scrolling.worst)}`, "no frame above 33 ms");

  if (!process.argv.includes("--quick")) {
    const events = (seconds) => sandbox("/sandbox/storm", { companyId: company.id, perSecond: 50, seconds });
    await events(60);
    const after1 = await heapOf(list.page);
    for (let minute = 1; minute < 10; minute++) await events(60);
    const after10 = await heapOf(list.page);
    const change = Math.round((after10 / after1 - 1) * 100);
    print(
      "heap after ten minutes of events against after one",
      `${kB(after10)} against ${kB(after1)}, ${change} %`,
      "within 10 %",
    );
  }
} finally {
  await browser?.close();
  for (const server of servers) server.kill();
}
