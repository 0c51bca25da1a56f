import { backendBaseUrl } from "../../core/http/backendUrl";
import type { Sticker } from "./sticker";

const folder = "stickers/salvos/";

/** Where a saved sticker lies; older records hold another folder, or the bare name. */
export function savedStickerUrl({ path }: Pick<Sticker, "path">, companyId: number | undefined): string {
  if (!path || !companyId) return "";
  const place = path.startsWith(folder) ? path : folder + path.split("/").at(-1);
  return `${backendBaseUrl}/public/company${companyId}/${place.split("/").map(encodeURIComponent).join("/")}`;
}
