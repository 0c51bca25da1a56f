import { api, body } from "../../core/http/api";
import type { Sticker } from "./sticker";

/** The stickers that the company has kept. */
export const listStickers = (signal: AbortSignal) => api.get<Sticker[]>("/stickers", { signal }).then(body);

export function keepSticker(file: File) {
  const form = new FormData();
  form.append("sticker", file);
  form.append("typeArch", "stickers");
  return api.post("/stickers", form);
}

export const deleteSticker = (id: Sticker["id"]) => api.delete(`/stickers/${id}`);
