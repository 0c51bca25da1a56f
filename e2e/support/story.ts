import {
  type Browser,
  type BrowserContext,
  test as base,
  expect,
  type Locator,
  type Page,
  type WebSocketRoute,
} from "@playwright/test";
import type { AttendancePreferences } from "../../src/attendance/interface/attendanceInterface";
import type { Ticket } from "../../src/attendance/tickets/ticket";

const backend = `http://localhost:${(Number(process.env.STORIES_PORT) || 4170) + 1}`;

export interface Member {
  id: number;
  name: string;
  email: string;
  password: string;
  profile: string;
}

export interface StoryCompany {
  id: number;
  name: string;
  people: Member[];
  /** Somebody by the first name: "Ana" (agent), "Bruno" (agent), "Carla" (supervisor), "Daniel" (admin). */
  person: (firstName: string) => Member;
}

/** Calls the sandbox: its controls, or the back end's own paths as one of its people or with a key for other systems. */
export async function sandbox<T = unknown>(
  method: "GET" | "POST" | "PUT" | "DELETE",
  path: string,
  body?: unknown,
  as?: Member | string,
): Promise<T> {
  // A real sign-in would end the session that this person has in the browser.
  const token =
    typeof as === "object"
      ? (await sandbox<{ token: string }>("POST", "/sandbox/session", { email: as.email })).token
      : as;
  const answer = await fetch(`${backend}${path}`, {
    method,
    headers: {
      ...(body === undefined || body instanceof FormData ? {} : { "Content-Type": "application/json" }),
      ...(token ? { Authorization: `Bearer ${token}` } : {}),
    },
    ...(body === undefined ? {} : { body: body instanceof FormData ? body : JSON.stringify(body) }),
  });
  if (!answer.ok) throw new Error(`${method} ${path}: ${answer.status} ${await answer.text()}`);
  return (await answer.json()) as T;
}

/** What the back end answers this person at a path. */
export const readAs = <T>(member: Member, path: string) => sandbox<T>("GET", path, undefined, member);

/** Gives somebody another look of the attendance. */
export async function prefer(member: Member, layout: AttendancePreferences["layout"]): Promise<void> {
  const own = "/api/v1/me/attendance-interface";
  const { preferences } = await readAs<{ preferences: object }>(member, own);
  await sandbox("PUT", own, { ...preferences, layout }, member);
}

/** A conversation as the back end has it, by the customer's name: the running one, or else the latest. */
export async function ticketOf(company: StoryCompany, name: string, status = "all"): Promise<Ticket> {
  const query = `pageNumber=1&showAll=true&status=${status}&searchParam=${encodeURIComponent(name)}`;
  const { tickets } = await readAs<{ tickets: Ticket[] }>(company.person("Daniel"), `/tickets?${query}`);
  const found = tickets.filter(({ contact }) => `${contact.name} `.startsWith(`${name} `));
  const ticket = found.find((one) => one.status !== "closed") ?? found[0];
  if (!ticket) throw new Error(`no conversation with ${name}`);
  return ticket;
}

/** What a customer's telephone got. */
interface Received {
  id: number;
  type: string;
  text: string;
  file: { type: string; size: number; address: string } | null;
  /** The id of the message that it answers. */
  answers: number | null;
  forwarded: boolean;
  edited: boolean;
  deleted: boolean;
}

export const received = ({ id }: { id: number }) =>
  sandbox<Received[]>("GET", `/sandbox/customers/received?ticketId=${id}`);

interface Customer {
  ticketId?: number;
  name?: string;
  text?: string;
  /** One of `sandbox/media`. */
  file?: string;
  [more: string]: unknown;
}

/** A customer writes; `sandbox/controls.ts` lists what else they can do. */
export const customerWrites = ({ id: companyId }: StoryCompany, fields: Customer) =>
  sandbox<{ ticket: Ticket; message: { id: number } }>("POST", "/sandbox/customers/write", {
    companyId,
    ...fields,
  });

interface Failure {
  method?: "GET" | "POST" | "PUT" | "DELETE";
  /** 0 cuts the line. */
  status?: number;
  body?: unknown;
  times?: number;
}

/** The company's next call to a path that begins so is refused, with "ERR_STORY" unless a body says more. */
export const failNext = ({ id: companyId }: StoryCompany, path: string, failure: Failure = {}) =>
  sandbox("POST", "/sandbox/next", { companyId, path, status: 400, ...failure });

/** The company's next call to a path that begins so takes its time. */
export const slowNext = ({ id: companyId }: StoryCompany, path: string, delay: number, more: Failure = {}) =>
  sandbox("POST", "/sandbox/next", { companyId, path, delay, ...more });

/** What the company's next call to such a path asks for is done, and the answer never arrives. */
export const loseNext = ({ id: companyId }: StoryCompany, path: string, method: Failure["method"]) =>
  sandbox("POST", "/sandbox/next", { companyId, path, method, lost: true });

/** Holds the page's calls to an address until the story lets them go on. */
export async function holdBack(
  page: Page,
  address: string | RegExp,
  method?: Failure["method"],
): Promise<() => void> {
  let goOn = () => {};
  const free = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  await page.route(address, async (route) => {
    if (!method || route.request().method() === method) await free;
    await route.continue();
  });
  return goOn;
}

/**
 * A proxy stands before this page that can keep the realtime connection from lasting, while calls go through; it does
 * so once what this gives is called. To be called before the page opens.
 */
export async function standBehindProxy(page: Page): Promise<(how: "cut" | "deaf") => Promise<void>> {
  const lines: WebSocketRoute[] = [];
  let state: "open" | "cut" | "deaf" = "open";
  await page.routeWebSocket(/socket\.io/, (line) => {
    if (state === "cut") return void line.close();
    const server = line.connectToServer();
    server.onMessage((message) => {
      // It goes on being a connection, which nothing comes through any more.
      if (state !== "deaf") line.send(message);
    });
    lines.push(line);
  });
  return async (how) => {
    state = how;
    if (how === "cut") await Promise.all(lines.map((line) => line.close()));
  };
}

/** A toast by its text alone: while a dialog stands open, everything else is hidden from roles. */
export const toast = (page: Page, text: string | RegExp) =>
  page.locator(".Toastify__toast", { hasText: text });

/** Chooses an option in the select of this name. */
export async function choose(within: Page | Locator, field: string | RegExp, option: string | RegExp) {
  const page = "page" in within ? within.page() : within;
  await within.getByRole("combobox", { name: field }).click();
  await page.getByRole("option", { name: option, exact: true }).click();
}

/** Gives the browser the cookie of this person's session. */
export async function signIn(page: Page, { email }: Member): Promise<void> {
  const answer = await page.request.post(`${backend}/sandbox/session`, { data: { email } });
  expect(answer.ok()).toBe(true);
}

/** Opens an address as this person, without the way through the sign-in screen. */
export async function openAs(page: Page, member: Member, path = "/dashboard"): Promise<void> {
  await signIn(page, member);
  // The cookie is enough: this is how a return from the central sign-on arrives.
  await page.goto(`/login?central_sso=success&return_path=${encodeURIComponent(path)}`);
  await page.waitForURL((url) => !url.pathname.startsWith("/login"));
}

/** Somebody at another computer, with a browser of their own. */
export async function another(browser: Browser, member: Member, path?: string): Promise<Page> {
  const context: BrowserContext = await browser.newContext();
  const page = await context.newPage();
  await openAs(page, member, path);
  return page;
}

/** A further company, such as `{ size: "large" }`; `sandbox/controls.ts` lists what there is. */
export async function openCompany(options: object = {}): Promise<StoryCompany> {
  const company = await sandbox<StoryCompany>("POST", "/sandbox/companies", options);
  const person = (firstName: string) => {
    const found = company.people.find(({ name }) => name.startsWith(firstName));
    if (!found) throw new Error(`nobody is called ${firstName}`);
    return found;
  };
  return { ...company, person };
}

/** Every story has a company of its own, so that stories run side by side. */
export const test = base.extend<{ company: StoryCompany }>({
  // What the page's security policy refuses may show nowhere on the screen.
  context: async ({ context }, use) => {
    const refused: string[] = [];
    context.on("console", (message) => {
      if (message.text().includes("Content Security Policy")) refused.push(message.text());
    });
    await use(context);
    expect(refused).toEqual([]);
  },
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the fixtures from this pattern
  company: async ({}, use) => {
    await use(await openCompany());
  },
});

export { expect };
