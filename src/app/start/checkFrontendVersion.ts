import { mayReload } from "../../core/browser/reloadGuard";
import { backendBaseUrl } from "../../core/http/backendUrl";

const storageKey = "tarvix:server-build";

/** The first build that this tab has heard of. Another tab may notice a newer one and store it. */
let firstBuild = "";

/** A reload would throw away what somebody is writing just now. */
function isWriting(): boolean {
  const field = document.activeElement as (HTMLElement & { value?: string }) | null;
  return Boolean(field?.matches(":read-write") && (field.value ?? field.textContent));
}

async function readBuild(): Promise<string> {
  const address = `${backendBaseUrl}/version`.replace(/([^:]\/)\/+/g, "$1");
  const answer = await fetch(`${address}?t=${Date.now()}`, { cache: "no-store", credentials: "include" });
  if (!answer.ok) return "";
  const { build, version } = (await answer.json()) as { build?: string; version?: string };
  return String(build || version || "");
}

/** Takes a new build of the client when the server has one. A tab in which somebody is busy waits its turn. */
export async function checkFrontendVersion(): Promise<void> {
  try {
    const build = await readBuild();
    if (!build) return;
    firstBuild ||= build;
    const stored = localStorage.getItem(storageKey);
    if (!stored) localStorage.setItem(storageKey, build);
    if (build === firstBuild && (!stored || stored === build)) return;
    if (isWriting() || !mayReload()) return;
    localStorage.setItem(storageKey, build);
    const caches = window.caches;
    if (caches) await Promise.all((await caches.keys()).map((name) => caches.delete(name)));
    location.reload();
  } catch (failure) {
    if (localStorage.getItem("tarvixDebugVersion") !== "1") return;
    console.debug("[Tarvix] Falha ao validar versão do frontend", failure);
  }
}
