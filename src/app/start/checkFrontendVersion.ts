import { untilTypingRests } from "../../core/browser/cursor";
import { loadPage, mayReload } from "../../core/browser/reloadGuard";
import { backendBaseUrl } from "../../core/http/backendUrl";

const storageKey = "tarvix:server-build";

/** The first build that this tab has heard of. Another tab may notice a newer one and store it. */
let firstBuild = "";

/** A build that came while somebody was busy. */
let waitingBuild = "";

interface ServerVersion {
  build?: string;
  version?: string;
}

async function askVersion(): Promise<ServerVersion> {
  const address = `${backendBaseUrl}/version`.replace(/([^:]\/)\/+/g, "$1");
  const answer = await fetch(`${address}?t=${Date.now()}`, { cache: "no-store", credentials: "include" });
  return answer.ok ? ((await answer.json()) as ServerVersion) : {};
}

let lastAnswer: Promise<ServerVersion> = Promise.resolve({});

/** What the server said when this page began, or since, so that whoever shows the version needn't ask again. */
export const getVersion = () => lastAnswer;

/** Who types goes on typing, and what the next page has no field for yet would be lost or go astray. */
const typingPause = 10_000;

/** Takes the build that had to wait, unless somebody is still busy; to be called when the page has changed. */
export async function takeWaitingBuild(): Promise<void> {
  if (!waitingBuild || !mayReload()) return;
  await untilTypingRests(typingPause);
  if (!mayReload()) return;
  localStorage.setItem(storageKey, waitingBuild);
  const caches = window.caches;
  if (caches) await Promise.all((await caches.keys()).map((name) => caches.delete(name)));
  loadPage(() => location.reload());
}

/** Takes a new build of the client when the server has one. A tab in which somebody is busy waits its turn. */
export async function checkFrontendVersion(): Promise<void> {
  try {
    lastAnswer = askVersion();
    const answer = await lastAnswer;
    const build = String(answer.build || answer.version || "");
    if (!build) return;
    firstBuild ||= build;
    const stored = localStorage.getItem(storageKey);
    if (!stored) localStorage.setItem(storageKey, build);
    if (build === firstBuild && (!stored || stored === build)) return;
    waitingBuild = build;
    await takeWaitingBuild();
  } catch (failure) {
    if (localStorage.getItem("tarvixDebugVersion") !== "1") return;
    console.debug("[Tarvix] Falha ao validar versão do frontend", failure);
  }
}
