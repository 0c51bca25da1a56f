// @vitest-environment jsdom
import { readFileSync } from "node:fs";
import { beforeEach, expect, test } from "vitest";

/**
 * Read once as text, so that every test can run the loader afresh instead of importing it as a
 * module that runs a single time.
 */
const loader = readFileSync("public/widget.js", "utf8");
const rare = "https://rare.example";

const element = (part: string) => document.getElementById(`tarvix-widget-${part}`)!;

/** A site's page with the loader in it, as many times as the site has put it there. */
function install(settings: Record<string, string>, times = 1) {
  for (let copy = 0; copy < times; copy++) {
    // A type that isn't JavaScript makes the tag mere data to the DOM, so appending it runs
    // nothing and the loader runs only by the call below.
    const script = document.createElement("script");
    script.type = "text/plain";
    script.src = `${rare}/widget.js`;
    for (const [name, value] of Object.entries(settings)) script.setAttribute(`data-${name}`, value);
    document.body.append(script);
    // Run this way, document.currentScript is null, so the loader has to find its tag and settings
    // in the page.
    new Function(loader)();
  }
}

function tell(data: unknown, from: { origin?: string; source?: Window | null } = {}) {
  const source = (element("frame") as HTMLIFrameElement).contentWindow;
  // The overrides come last: without them a message has the frame's own window and origin, and a
  // test spoils just one of the two.
  window.dispatchEvent(new MessageEvent("message", { data, origin: rare, source, ...from }));
}
const news = (count: unknown) => ({ type: "tarvix:nova-mensagem", count, sound: false });
const name = () => element("button").getAttribute("aria-label");

beforeEach(() => {
  document.body.innerHTML = "";
});

test("any page can hold the file, and one copy of the rare is enough", () => {
  // Line feeds and printable ASCII alone pass, so a page in another encoding can't garble the
  // file. The emoji expected further down must therefore be escaped in it.
  expect(loader).toMatch(/^[\n\x20-\x7e]*$/);
  install({ token: "" });
  expect(document.querySelector("iframe, button")).toBeNull();
  install({ token: "a/b?c", position: "left", open: "TRUE" }, 2);
  expect(document.querySelectorAll("iframe, button")).toHaveLength(2);
  expect((element("frame") as HTMLIFrameElement).src).toBe(`${rare}/webchat/a%2Fb%3Fc`);
  expect([element("frame").style.left, element("badge").style.right]).toEqual(["20px", "-6px"]);
  expect(element("button").textContent).toBe("💬 Fale conosco");
  expect(element("badge").style.display).toBe("none");
  expect(element("frame").style.display).toBe("none");
});

test("a script in the page's head waits for the body, and two of them add one rare", () => {
  const { body } = document;
  const script = document.createElement("script");
  script.type = "text/plain";
  script.src = `${rare}/widget.js`;
  script.setAttribute("data-token", "a");
  document.head.append(script);
  // Without a body in the document, document.body is null during both runs.
  body.remove();
  new Function(loader)();
  new Function(loader)();
  document.documentElement.append(body);
  expect(element("frame")).toBeNull();
  document.dispatchEvent(new Event("DOMContentLoaded"));
  expect(document.querySelectorAll("iframe, button")).toHaveLength(2);
  // The reset before each test empties the body alone, so a tag left in the head would stay for
  // later tests.
  script.remove();
});

// The counts add up, 1 + 5 + 4 = 10, and the badge then says 9+. The sum stops at 99, and a zero,
// a negative number and a word together make 3.
test.each([
  [[1, 5, 4], 10, "9+"],
  [[500], 99, "9+"],
  [[0, -3, "muitas"], 3, "3"],
])("news of %j are %i unread messages", (counts, unread, badge) => {
  install({ token: "a" });
  for (const count of counts) tell(news(count));
  expect(name()).toBe(`Abrir atendimento, ${unread} mensagem(ns) nova(s)`);
  expect(element("badge").textContent).toBe(badge);
  element("button").click();
  expect([name(), element("badge").style.display]).toEqual(["Fechar atendimento", "none"]);
  // News that comes while the frame is open leaves no count behind after closing, and a second
  // request to close must not open it again.
  tell(news(2));
  tell({ type: "tarvix:fechar" });
  tell({ type: "tarvix:fechar" });
  expect([name(), element("frame").style.display]).toEqual(["Abrir atendimento", "none"]);
});

test("only the rare's own frame is listened to", () => {
  install({ token: "a", open: "true" });
  const close = { type: "tarvix:fechar" };
  tell(close, { source: window });
  tell(close, { origin: "https://site.example" });
  tell(null);
  tell("tarvix:fechar");
  expect(name()).toBe("Fechar atendimento");
  tell(close);
  expect(name()).toBe("Abrir atendimento");
});
