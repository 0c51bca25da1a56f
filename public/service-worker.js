// The client needs the network: this worker only makes it installable, keeps nothing, and clears what former
// versions kept.
const STATIC_PUBLIC_PATHS = ["/", "/index.html", "/manifest.webmanifest", "/favicon.svg", "/icons/"];

function isPublicStaticRequest(request) {
  const { origin, pathname } = new URL(request.url);
  return (
    request.method === "GET" &&
    origin === self.location.origin &&
    STATIC_PUBLIC_PATHS.some((path) => pathname === path || pathname.startsWith(path))
  );
}

async function takeOver() {
  const names = await caches.keys();
  await Promise.all(names.map((name) => caches.delete(name)));
  await self.clients.claim();
}

self.addEventListener("install", () => self.skipWaiting());
self.addEventListener("activate", (event) => event.waitUntil(takeOver()));
self.addEventListener("fetch", (event) => {
  const { request } = event;
  if (!isPublicStaticRequest(request)) return;
  event.respondWith(fetch(request, { cache: "no-store", credentials: request.credentials }));
});
