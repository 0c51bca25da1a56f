// Prints the figures that keep the client quick, measured in Chromium on the production build. With --quick
// the last one, which takes ten minutes, is left out.
import { spawn } from "node:child_process";
import { readFileSync } from "node:fs";
import { cpus } from "node:os";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import { addressSizes } from "./addressSizes.mjs";
import { prepareChromium, preparePackages, root, run } from "./prepare.mjs";

// The packages must be installed before Playwright is loaded, which is why that import is a
// dynamic one below: a static one would be resolved before this line runs.
preparePackages();
const executablePath = prepareChromium();
const { chromium } = await import("@playwright/test");

/**
 * A BENCH_PORT that is missing, zero or not a number gives 4180. The back end takes the next port,
 * so both must be free.
 */
const port = Number(process.env.BENCH_PORT) || 4180;
const client = `http://localhost:${port}`;
const backend = `http://localhost:${port + 1}`;
/**
 * The folder carries the port, so runs on different ports don't overwrite each other's build.
 */
const outDir = join(root, `.cache/bench-${port}`);
const env = {
  PORT: String(port),
  SANDBOX_PORT: String(port + 1),
  CLIENT_URL: client,
  BACKEND_URL: backend,
  STORIES: "1",
};
/**
 * The manifest is what addressSizes reads later.
 */
const build = ["build", "--logLevel", "warn", "--manifest", "--outDir", outDir, "--emptyOutDir"];
// Stops before any server has been started, so there is nothing to clean up.
if (run("vite", build, { env }) !== 0) process.exit(1);

const bin = (name) => join(root, "node_modules/.bin", name);
/**
 * The servers' output is dropped; they run until the `finally` at the end kills them.
 */
const start = (command, args) =>
  spawn(bin(command), args, {
    cwd: root,
    env: { ...process.env, ...env },
    stdio: ["pipe", "ignore", "ignore"],
  });
const servers = [start("tsx", ["sandbox/main.ts"]), start("vite", ["preview", "--outDir", outDir])];

const pause = (ms) => new Promise((resolve) => setTimeout(resolve, ms));
async function untilReady(address) {
  // 150 tries with pauses of 200 ms give a server about 30 seconds, besides the time of the
  // requests. A refused connection counts as not ready yet.
  for (let tries = 0; tries < 150; tries++) {
    const answer = await fetch(address).catch(() => undefined);
    if (answer?.ok) return;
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
  // A failed request ends the whole run, as later figures build on what the sandbox has made.
  if (!answer.ok) throw new Error(`${path}: ${answer.status} ${await answer.text()}`);
  return answer.json();
}

const print = (...cells) => {
  // A cell longer than its column isn't cut, and the fourth has no width, so it isn't padded.
  const widths = [52, 58, 42];
  console.log(cells.map((cell, place) => cell.padEnd(widths[place] ?? 0)).join(" "));
};
const kB = (bytes) => `${Math.round(bytes / 1000)} kB`;
const ms = (time) => `${Math.round(time)} ms`;

/** How many processors are busy while this script and its browser rest. */
async function busyProcessors() {
  // The system's counters only add up, so the load is the difference between two readings a second
  // apart. With 8 processors, a quarter of the time spent busy gives 2.
  const read = () =>
    cpus().reduce(
      ({ busy, all }, { times: { idle, ...work } }) => {
        const worked = Object.values(work).reduce((sum, time) => sum + time, 0);
        return { busy: busy + worked, all: all + worked + idle };
      },
      { busy: 0, all: 0 },
    );
  const before = read();
  await pause(1000);
  const after = read();
  return ((after.busy - before.busy) / (after.all - before.all)) * cpus().length;
}

/** A browser of somebody's own; with an e-mail address, that person is signed in. */
async function browserOf(browser, email) {
  const context = await browser.newContext({
    viewport: { width: 1366, height: 800 },
    locale: "pt-BR",
    serviceWorkers: "block",
    // Hundreds of desktop notices a second measure the browser, not the client.
    permissions: [],
  });
  if (email) {
    // Requests made through the context share its cookies with its pages, so the session made here
    // holds for the pages opened later.
    await context.request.post(`${backend}/sandbox/session`, { data: { email } });
    const page = await context.newPage();
    await page.goto(`${client}/login?central_sso=success&return_path=/chats`);
    // The sign-in is complete once the client has moved on to this address; closing the page
    // sooner could cut it short.
    await page.waitForURL(`${client}/chats`);
    await page.close();
  }
  return context;
}

/** The compressed size of the scripts that an address needs, without those that a resting browser fetches. */
async function scriptsOf(context, path, ready) {
  const page = await context.newPage();
  const scripts = new Set();
  // Listens before the page is opened, or the first scripts would be missed. The Set counts a
  // script once, however often it is asked for.
  page.on("request", (request) => {
    const { pathname, origin } = new URL(request.url());
    if (origin === client && pathname.endsWith(".js")) scripts.add(pathname);
  });
  // The replacement never calls back, so scripts that the client fetches in idle time stay out of
  // the sum.
  await page.addInitScript(() => {
    window.requestIdleCallback = () => 0;
  });
  await page.goto(client + path);
  await ready(page);
  // Scripts still under way when the screen is ready are counted too.
  await page.waitForLoadState("networkidle");
  // The files are compressed here from the build folder, so the figure doesn't depend on how the
  // preview server sends them.
  const size = [...scripts].reduce((sum, name) => sum + gzipSync(readFileSync(join(outDir, name))).length, 0);
  return `${kB(size)} in ${scripts.size} files`;
}

/** Counts, in the page, what the realtime connection brings for the lists. */
function countEvents() {
  window.benchEvents = 0;
  // The parent class is looked up before the name is given away, so this extends the browser's own
  // WebSocket. It must run before the client connects, hence as an init script.
  window.WebSocket = class extends WebSocket {
    constructor(...how) {
      super(...how);
      this.addEventListener("message", ({ data }) => {
        // Counts messages for a company's tickets and messages, such as "company-7-ticket"; other
        // traffic, such as pings, is left out.
        if (/^42\["company-\d+-(appMessage|ticket)"/.test(data)) window.benchEvents++;
      });
    }
  };
}

/** Frames as the clock saw them, and the work of single tasks, while something goes on. */
async function watch(browser, page, work) {
  // Measured before the tracing and the work begin, so that it shows the load from other programs.
  const others = await busyProcessors();
  await browser.startTracing(page, { categories: ["disabled-by-default-devtools.timeline"] });
  await page.evaluate(() => {
    const record = { frames: [], on: true };
    window.benchRecord = record;
    let last = performance.now();
    const frame = (now) => {
      // Each entry is the time since the frame before, in milliseconds; a blocked page shows as
      // one long entry.
      record.frames.push(now - last);
      last = now;
      if (record.on) requestAnimationFrame(frame);
    };
    requestAnimationFrame(frame);
  });
  await work();
  const frames = await page.evaluate(() => {
    window.benchRecord.on = false;
    // The first two entries belong to the start of the recording. They must be cut before sorting,
    // which puts the worst frame last.
    return window.benchRecord.frames.slice(2).sort((one, other) => one - other);
  });
  const { traceEvents } = JSON.parse(await browser.stopTracing());
  // A trace covers several processes. The main threads of pages are known by this name, and a
  // thread is told apart by its process and thread ids together.
  const pages = new Set(
    traceEvents.filter(({ args }) => args?.name === "CrRendererMain").map(({ pid, tid }) => `${pid} ${tid}`),
  );
  const tasks = traceEvents.filter(({ name, pid, tid }) => name === "RunTask" && pages.has(`${pid} ${tid}`));
  // Trace times are in microseconds: a tdur of 12,500 becomes 12.5 ms.
  return {
    median: frames[frames.length >> 1],
    worst: frames.at(-1),
    // Processor time: what other programs take from the page doesn't count.
    longest: Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000,
    others: `${others.toFixed(1)} of ${cpus().length} processors busy`,
  };
}

/** Turns the wheel over an area from its top to its end, as a reader does, and tells whether it got there. */
async function scroll(page, area, step, times) {
  const { x, y, width, height } = await area.boundingBox();
  // The wheel turns whatever is under the pointer, so it goes to the middle of the area first.
  await page.mouse.move(x + width / 2, y + height / 2);
  const before = await area.evaluate(({ scrollTop }) => scrollTop);
  for (let turn = 0; turn < times; turn++) {
    await page.mouse.wheel(0, step);
    await pause(16);
  }
  const after = await area.evaluate(({ scrollTop }) => scrollTop);
  // At least half the way must have been covered: 240 turns of 500 pixels ask for 60,000 of
  // 120,000. Otherwise smooth frames of a list at rest would pass for a good figure.
  if (Math.abs(after - before) < (Math.abs(step) * times) / 2) throw new Error("The list didn't scroll");
}

async function until(what, condition) {
  // Gives up after 1,200 pauses of 100 ms, two minutes besides the time that the condition itself
  // takes.
  for (let tries = 0; tries < 1200; tries++) {
    if (await condition()) return;
    await pause(100);
  }
  throw new Error(`${what} never came`);
}

async function heapOf(page) {
  const session = await page.context().newCDPSession(page);
  // Garbage is collected first, so that the figure tells what the page still holds.
  await session.send("HeapProfiler.collectGarbage");
  const { usedSize } = await session.send("Runtime.getHeapUsage");
  await session.detach();
  return usedSize;
}

const waiting = 20_000;
const amount = waiting.toLocaleString("en");

let browser;
try {
  await Promise.all([untilReady(`${backend}/version`), untilReady(`${client}/login`)]);
  browser = await chromium.launch({ executablePath, args: ["--disable-background-networking"] });
  console.log("\nscript with which each address begins, compressed");
  for (const [address, size] of addressSizes(outDir)) print(address, kB(size));
  console.log("");
  print("figure", "measured", "aim", "before it began");

  // Without an e-mail address nobody is signed in, so the sign-in screen is what appears.
  const visitor = await browserOf(browser);
  const signIn = await scriptsOf(visitor, "/login", (page) =>
    page.getByRole("button", { name: "Entrar", exact: true }).last().waitFor(),
  );
  print("script for the sign-in screen, compressed", signIn, "at most 200 kB");
  await visitor.close();

  const company = await sandbox("/sandbox/companies", {});
  // Finds the first person whose name begins so; the run fails if there is none.
  const emailOf = (name) => company.people.find((person) => person.name.startsWith(name)).email;
  const { token } = await sandbox("/sandbox/session", { email: emailOf("Ana") });
  const { tickets } = await fetch(`${backend}/tickets?status=open&pageNumber=1`, {
    headers: { Authorization: `Bearer ${token}` },
  }).then((answer) => answer.json());
  // This conversation holds a message of every kind.
  const ticket = tickets.find(({ contact }) => contact.name === "Otávio Brandão");
  const address = `/atendimento/em-atendimento/${ticket.uuid}`;
  const messages = (page) => page.locator("#messagesList [id^='message-']");

  const agent = await browserOf(browser, emailOf("Ana"));
  const open = await scriptsOf(agent, address, async (page) => {
    await messages(page).last().waitFor();
    await page.getByRole("textbox", { name: "Mensagem" }).waitFor();
  });
  print("script for an open conversation, compressed", open, "at most 400 kB");

  // Added after the scripts were measured, so the long conversation doesn't weigh on that figure.
  await sandbox("/sandbox/messages/many", { ticketId: ticket.id, count: 2000 });
  const reader = await agent.newPage();
  await reader.goto(client + address);
  await messages(reader).last().waitFor();
  const conversation = reader.locator("#messagesList");
  const toTop = () => conversation.evaluate((area) => area.scrollTo(0, 0));
  // Going to the top again and again makes the client load older messages, until 2,000 are in the
  // page.
  await until("2,000 messages", async () => {
    await toTop();
    return (await messages(reader).count()) >= 2000;
  });
  // Lets the last loading settle, then returns to the top, from where the measured scrolling goes
  // down.
  await pause(1500);
  await toTop();
  const reading = await watch(browser, reader, () => scroll(reader, conversation, 500, 240));
  print(
    "scrolling 2,000 messages",
    `worst frame ${ms(reading.worst)}, longest task ${ms(reading.longest)} of work`,
    "no frame above 33 ms",
    reading.others,
  );
  await agent.close();

  // Large pages, so that all can be loaded in a while.
  await sandbox("/sandbox/tickets/many", { companyId: company.id, count: waiting, pageSize: 1000 });
  const supervisor = await browserOf(browser, emailOf("Daniel"));
  // Must be set before the page opens, as it replaces the WebSocket that the client will use.
  await supervisor.addInitScript(countEvents);
  const desk = await supervisor.newPage();
  await desk.goto(`${client}/atendimento/aguardando`);
  const rows = desk
    .getByRole("list")
    .filter({ has: desk.getByRole("button", { name: "ações do atendimento" }) });
  await rows.first().waitFor();
  const list = rows.first().locator("xpath=../..");
  const toEnd = (area) => area.scrollTo(0, area.scrollHeight);
  // Going to the end brings the next page of tickets, and 20,000 at 1,000 a page take 20 of them.
  // All count as loaded when the list is 20,000 times 104 pixels high, 2,080,000.
  await until(`${amount} tickets`, async () => {
    await list.evaluate(toEnd);
    return list.evaluate((area, rows) => area.scrollHeight >= rows * 104, waiting);
  });
  await list.evaluate((area) => area.scrollTo(0, 0));
  await pause(1500);
  const scrolling = await watch(browser, desk, () => scroll(desk, list, 500, 240));
  print(
    `scrolling ${amount} tickets`,
    `worst frame ${ms(scrolling.worst)}, longest task ${ms(scrolling.longest)} of work`,
    "no frame above 33 ms",
    scrolling.others,
  );

  await list.evaluate((area) => area.scrollTo(0, 0));
  // Under the pointer the list would stand still.
  await desk.mouse.move(1300, 700);
  await pause(1500);
  const arrived = () => desk.evaluate(() => window.benchEvents);
  // Events from before the storm are taken as the base for the count below.
  const before = await arrived();
  let events = 0;
  const storm = await watch(browser, desk, async () => {
    ({ events } = await sandbox("/sandbox/storm", { companyId: company.id, perSecond: 500, seconds: 10 }));
  });
  const text = "A última mensagem da medição";
  await sandbox("/sandbox/customers/write", { companyId: company.id, name: "Zuleica Braga", text });
  // A timeout becomes false instead of an error, so the line is still printed, as a failure.
  const isShown = await rows
    .first()
    .getByText(text)
    .waitFor({ timeout: 10_000 })
    .then(() => true)
    .catch(() => false);
  let missing = 1;
  for (let tries = 0; tries < 50 && missing; tries++) {
    // One more than the storm's events is expected, for the customer's message: a base of 3 and
    // 5,000 events make 5,004. Late ones get up to 50 pauses of 200 ms.
    missing = before + events + 1 - (await arrived());
    if (missing) await pause(200);
  }
  // Sets the exit code without leaving, so the remaining figures are still measured and the
  // servers stopped.
  if (missing || !isShown) process.exitCode = 1;
  print(
    `${amount} tickets, 500 events a second for 10 s`,
    missing > 0
      ? `FAILED: ${missing} of ${events} events didn't arrive`
      : isShown
        ? `worst frame ${ms(storm.worst)}, longest task ${ms(storm.longest)} of work`
        : "FAILED: the list doesn't show the last message",
    "no frame above 33 ms",
    storm.others,
  );

  if (!process.argv.includes("--quick")) {
    // One call sends 50 events a second for 60 seconds, 3,000 in all.
    const minute = () => sandbox("/sandbox/storm", { companyId: company.id, perSecond: 50, seconds: 60 });
    // The list is compared with the back end's once more when the events have ebbed away.
    const calm = () => pause(10_000);
    await minute();
    await calm();
    const after1 = await heapOf(desk);
    // Nine more minutes follow the first, so the second reading comes after ten.
    for (let passed = 1; passed < 10; passed++) await minute();
    await calm();
    const after10 = await heapOf(desk);
    // Growth in per cent: 44 MB after 40 MB gives 10. It is printed beside the aim and doesn't
    // change the exit code.
    const change = Math.round((after10 / after1 - 1) * 100);
    print(
      "heap after ten minutes of events against after one",
      `${kB(after10)} against ${kB(after1)}, ${change} %`,
      "within 10 %",
    );
  }
  console.log(
    "\nFrames are as the clock saw them, and suffer from a busy machine. Work is processor time, and doesn't.",
  );
} finally {
  // The browser is still undefined when a server never became ready; the servers are killed even
  // so.
  await browser?.close();
  for (const server of servers) server.kill();
}
