/*
 * Lists, stores and deletes the company's saved stickers through the back end's `/stickers`
 * routes.
 */
import { api, body, formOf } from "../../core/http/api";
import type { Sticker } from "./sticker";

/** The stickers that the company has kept. */
export const listStickers = (signal: AbortSignal) => api.get<Sticker[]>("/stickers", { signal }).then(body);

/**
 * Goes out as form data, with the type beside the file.
 */
export const keepSticker = (file: File) =>
  api.post("/stickers", formOf({ sticker: file, typeArch: "stickers" }));

export const deleteSticker = (id: Sticker["id"]) => api.delete(`/stickers/${id}`);
