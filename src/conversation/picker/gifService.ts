import { safeLink } from "../../core/http/addresses";
import { api, body } from "../../core/http/api";
import { toastError } from "../../core/http/toastError";
import { fileOf } from "../media/stickerFile";
import type { GifItem, GifSelection } from "./gif";

const service = (import.meta.env.GIF_SERVICE_URL || "https://api.giphy.com").replace(/\/+$/, "");
const builtInKey = import.meta.env.GIF_SERVICE_KEY ?? "";
const missingKeys = ["", "YOUR_GIPHY_API_KEY"];

interface FoundGif {
  id: string;
  title?: string;
  images?: Partial<Record<"fixed_height" | "original", { url?: string }>>;
}

/** The company's key for the GIF service, or the one of this installation. */
async function gifKey(signal: AbortSignal): Promise<string> {
  try {
    const setting = await api.get<{ value?: string } | null>("/settings/giphyApiKey", { signal }).then(body);
    return setting?.value || builtInKey;
  } catch (failure) {
    signal.throwIfAborted();
    console.error("Erro ao buscar chave do Giphy:", String(failure));
    if (builtInKey) return builtInKey;
    throw failure;
  }
}

function readGif({ id, title, images }: FoundGif): GifItem[] {
  const originalUrl = safeLink(images?.original?.url);
  const url = safeLink(images?.fixed_height?.url) ?? originalUrl;
  return url && originalUrl ? [{ id, title: title || "GIF", url, originalUrl }] : [];
}

/** What the GIF service has for a text, or what is popular. Null when nobody has set a key for it. */
export async function searchGifs(term: string, signal: AbortSignal): Promise<GifItem[] | null> {
  const key = await gifKey(signal);
  if (missingKeys.includes(key)) return null;
  const popular = !term || term === "trending";
  const query = new URLSearchParams({ api_key: key, ...(!popular && { q: term }), limit: "25" });
  const answer = await fetch(`${service}/v1/gifs/${popular ? "trending" : "search"}?${query}`, {
    credentials: "omit",
    signal,
  });
  if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
  const { data } = (await answer.json()) as { data?: FoundGif[] };
  return (data ?? []).flatMap(readGif);
}

/** Fetches a chosen GIF. One that can't be fetched is still handed over, by its address. */
export async function fetchGif({ id, originalUrl: url }: GifItem): Promise<GifSelection> {
  try {
    const bytes = await fileOf(await fetch(url, { credentials: "omit" }));
    return { url, file: new File([bytes], `gif_${id}.gif`, { type: "image/gif" }) };
  } catch (failure) {
    toastError(failure);
    return { url, isUrl: true };
  }
}
