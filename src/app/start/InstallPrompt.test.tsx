// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { InstallPrompt } from "./InstallPrompt";

/**
 * In milliseconds, equal to the resting time in installRules; the two rows on either side of the
 * limit depend on that.
 */
const week = 604_800_000;
const phone = ["(max-width: 1024px)", "(pointer: coarse)"];
const iphone = "Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X)";
/**
 * Does nothing until a visit replaces it, so the clean-up can call it in any case.
 */
let unmount = () => undefined as unknown;

beforeEach(() => {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = true;
  // The clock stands still unless a test moves it, which makes the limits exact to the
  // millisecond.
  vi.useFakeTimers();
  localStorage.clear();
});
afterEach(() => {
  act(() => void unmount());
  vi.useRealTimers();
});

interface Visit {
  /** The media queries that hold. */
  media?: string[];
  path?: string;
  userAgent?: string;
  /**
   * Milliseconds since the card was declined; left out, nothing is stored and nobody has declined.
   */
  dismissedAgo?: number;
}

/**
 * Prepares address, browser and storage before rendering, because the component asks whether it
 * may offer only once, when it is mounted.
 */
function visit({ media = phone, path = "/login", userAgent = "", dismissedAgo }: Visit = {}) {
  history.replaceState(null, "", path);
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(userAgent);
  // A query holds only when its text is listed exactly, so the lists must spell the queries as
  // installRules does.
  vi.stubGlobal("matchMedia", (query: string) => ({ matches: media.includes(query) }));
  if (dismissedAgo) {
    localStorage.setItem("tarvix:pwa-install-dismissed-at", String(Date.now() - dismissedAgo));
  }
  const root = createRoot(document.body.appendChild(document.createElement("div")));
  unmount = () => root.unmount();
  act(() => root.render(<InstallPrompt />));
}

/** The card is fetched when it is wanted. */
const cardFetched = () => act(() => vi.dynamicImportSettled());

async function offerInstall(outcome = "accepted") {
  // It must be cancelable, or preventDefault would leave defaultPrevented false and the table
  // couldn't see it.
  const event = Object.assign(new Event("beforeinstallprompt", { cancelable: true }), {
    prompt: vi.fn(async () => undefined),
    userChoice: Promise.resolve({ outcome }),
  });
  act(() => void window.dispatchEvent(event));
  await cardFetched();
  return event;
}

const card = () => document.querySelector('section[aria-label="Instalar VeloraRare"]');
/**
 * Finds a button by its label or else its text. The act is asynchronous because installing waits
 * for the prompt and then for the choice.
 */
const press = (name: string) =>
  act(async () =>
    [...document.querySelectorAll("button")]
      .find((button) => (button.ariaLabel ?? button.textContent) === name)!
      .click(),
  );

// The week counts from the stored moment: 604,799,999 ms ago still rests, 604,800,000 ms ago is
// asked again. The large tablet shows that a coarse pointer is enough without a narrow screen.
test.each<[who: string, visit: Visit, offered: boolean]>([
  ["a telephone", {}, true],
  ["a large tablet", { media: ["(pointer: coarse)"] }, true],
  ["a desktop computer", { media: [] }, false],
  ["the installed application", { media: [...phone, "(display-mode: standalone)"] }, false],
  ["the widget of another site", { path: "/webchat/abc" }, false],
  ["somebody who declined a moment less than a week ago", { dismissedAgo: week - 1 }, false],
  ["somebody who declined a week ago", { dismissedAgo: week }, true],
])("%s is offered the installation: %s", async (_, where, offered) => {
  visit(where);
  const event = await offerInstall();
  expect(Boolean(card())).toBe(offered);
  // Where nothing may be offered there is no listener, so the browser's own behaviour is left
  // alone.
  expect(event.defaultPrevented).toBe(offered);
});

test("an accepted installation is never offered again; a declined one rests", async () => {
  visit();
  const declined = await offerInstall("dismissed");
  await press("Instalar agora");
  expect(declined.prompt).toHaveBeenCalledOnce();
  expect(card()).toBeNull();
  expect(localStorage.getItem("tarvix:pwa-install-dismissed-at")).toBe(String(Date.now()));

  // The listeners outlive the closed card, and the dismissal is read only at mounting. What stops
  // the next offer is therefore the stored mark of the installation.
  act(() => void window.dispatchEvent(new Event("appinstalled")));
  await offerInstall();
  expect(card()).toBeNull();
});

test("an iPhone, which makes no offers, is told how", async () => {
  visit({ userAgent: iphone });
  // The card is due at 1400 ms: at 1399 it is still missing, and one more millisecond starts
  // fetching it.
  act(() => vi.advanceTimersByTime(1399));
  expect(card()).toBeNull();
  act(() => vi.advanceTimersByTime(1));
  await cardFetched();
  expect(card()?.textContent).toContain("Adicionar à Tela de Início");
  await press("Entendi");
  expect(card()).toBeNull();
});
