import AxeBuilder from "@axe-core/playwright";
import type { Page } from "@playwright/test";
import { screensOf } from "../scripts/routeFiles.mjs";
import { paths } from "../src/core/routes/paths";
import {
  expect,
  type Member,
  openAs,
  openCompany,
  readAs,
  type StoryCompany,
  test,
  ticketOf,
} from "./support/story";

/*
 * Opens every screen that has a route, as an agent and as an administrator, wide and on a phone. A new screen is
 * covered by its route alone.
 */

/** What stands for a parameter in an address: a word, or the first record of a list of the back end. */
const parameters: Record<string, string> = {
  view: "aguardando",
  contactListId: "/contact-lists",
  campaignId: "/campaigns",
  flowId: "/automation-flows",
};

async function firstOf(list: string, member: Member): Promise<string> {
  const answer = await readAs<object>(member, list).catch(() => ({}));
  const records = [answer, ...Object.values(answer)].find(Array.isArray) as { id: number }[] | undefined;
  return String(records?.[0]?.id ?? 1);
}

async function addressOf(pattern: string, company: StoryCompany, member: Member): Promise<string> {
  const segments = pattern.split("/").map(async (segment) => {
    const [, name, optional] = /^:(\w+)(\??)$/.exec(segment) ?? [];
    if (!name) return segment;
    if (name === "ticketId") return (await ticketOf(company, "Mariana")).uuid;
    const value = parameters[name] ?? (optional ? "" : "1");
    return value.startsWith("/") ? firstOf(value, member) : value;
  });
  return (await Promise.all(segments)).join("/").replace(/(.)\/+$/, "$1");
}

/** Goes to an address as a link does, without loading the page again. */
const turnTo = (page: Page, address: string) =>
  page.evaluate((path) => {
    history.pushState(null, "", path);
    dispatchEvent(new PopStateEvent("popstate"));
  }, address);

/** The calls of the page that have no answer yet. */
function callsOf(page: Page): Set<unknown> {
  const running = new Set<unknown>();
  page.on("request", (request) => {
    if (["xhr", "fetch", "script"].includes(request.resourceType())) running.add(request);
  });
  page.on("requestfinished", (request) => running.delete(request));
  page.on("requestfailed", (request) => running.delete(request));
  return running;
}

type Violation = Awaited<ReturnType<AxeBuilder["analyze"]>>["violations"][number];

/** Brings the accessibility checker into the page, where it stays while the page isn't loaded again. */
async function bringChecker(page: Page) {
  await new AxeBuilder({ page }).setLegacyMode().withRules("document-title").analyze();
  return () =>
    page.evaluate(async () => {
      const options = {
        runOnly: ["wcag2a", "wcag2aa", "wcag22aa"],
        resultTypes: ["violations"],
        preload: false,
      };
      type Checker = { run: (options: object) => Promise<{ violations: Violation[] }> };
      const { violations } = await (window as unknown as { axe: Checker }).axe.run(options);
      return violations
        .filter(({ impact }) => impact === "serious" || impact === "critical")
        .map(({ id, nodes }) => ({
          rule: id,
          places: nodes.map(({ target }) => target.join(" ")).join(", "),
        }));
    });
}

/** Who looks at the screens. What only the platform's operator sees is looked at once more as theirs. */
const visits = [
  { name: "Ana", role: "an agent", parts: 2 },
  { name: "Daniel", role: "an administrator", parts: 2 },
  { name: "Olívia", role: "the platform's operator", parts: 1, only: /^\/(platform-|clientes|backups)/ },
];
const sizes = { "a wide screen": [1366, 800], "a phone": [390, 780] } as const;

for (const { name, role, parts, only } of visits) {
  for (const [size, [width, height]] of Object.entries(sizes)) {
    for (let part = 0; part < parts; part++) {
      test(`every screen opens for ${role} on ${size}, ${part + 1} of ${parts}`, async ({ page }) => {
        const company = await openCompany({ master: name === "Olívia" });
        const member = company.person(name);
        const patterns = screensOf(paths)
          .map(({ pattern }) => pattern)
          .filter((pattern) => !only || only.test(pattern));
        const found: string[] = [];
        let address = "/helps";
        page.on("pageerror", ({ message }) => found.push(`${address}: ${message}`));
        page.on("response", (answer) => {
          if (answer.headers()["x-no-resource"]) {
            found.push(`${address}: the sandbox doesn't answer ${answer.request().method()} ${answer.url()}`);
          }
        });
        const running = callsOf(page);
        await page.setViewportSize({ width, height });
        await openAs(page, member, address);
        const main = page.locator("main");
        const loading = main.locator("[role=progressbar]:not([aria-valuenow]), .MuiSkeleton-root");
        await expect(main).toHaveText(/\w/);
        const check = await bringChecker(page);
        // Colours on their way to others would be judged as they are for a moment.
        await page.addStyleTag({ content: "*, ::before, ::after { transition: none !important }" });

        for (const pattern of patterns.filter((_, place) => place % parts === part)) {
          address = await addressOf(pattern, company, member);
          await turnTo(page, address);
          await expect(main, address).toHaveText(/\w/);
          await expect(loading, address).toHaveCount(0);
          await expect.poll(() => running.size, { intervals: [20], message: address }).toBe(0);

          if (!/. — VeloraRare$/.test(await page.title())) found.push(`${address}: the tab has no title`);
          const beyond = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
          if (beyond > 1) found.push(`${address}: ${beyond} px wider than the window`);
          const failure = page.getByRole("heading", { name: "Esta tela não abriu" });
          if (await failure.isVisible()) found.push(`${address}: the screen failed`);
          for (const { rule, places } of await check()) found.push(`${address}: ${rule} at ${places}`);
        }
        expect(found).toEqual([]);
      });
    }
  }
}
