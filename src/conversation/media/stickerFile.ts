import { mediaUrl } from "../../core/http/addresses";

const success = (answer: Response | undefined) => answer?.ok === true;
const unanswered = () => undefined;

/** Where a sticker that is known only by its name may lie, the likeliest place first. */
const places = (folder: string, name: string) =>
  ["stickers/", "stickers/salvos/", ""].map((place) => mediaUrl(`${folder}/${place}${name}`));

async function addressOf(sticker: string, folder: string, signal: AbortSignal): Promise<string> {
  if (/^(?:http|\/public\/)/.test(sticker)) return mediaUrl(sticker);
  if (sticker.startsWith("stickers/")) return mediaUrl(`${folder}/${sticker}`);
  const candidates = places(folder, sticker);
  for (const address of candidates) {
    const answer = await fetch(address, { method: "HEAD", signal }).catch(unanswered);
    signal.throwIfAborted();
    if (success(answer)) return address;
  }
  return candidates[0] ?? "";
}

/** Asks the other places when the first one cannot be reached at all. */
async function fetchAnywhere(
  address: string,
  sticker: string,
  folder: string,
  signal: AbortSignal,
): Promise<Response> {
  try {
    return await fetch(address, { signal });
  } catch (failure) {
    signal.throwIfAborted();
    console.debug("Erro no fetch, tentando URLs alternativas:", failure);
    const name = address.split("/").at(-1) || sticker.split("/").at(-1) || sticker;
    for (const other of places(folder, name)) {
      if (other === address) continue;
      const answer = await fetch(other, { signal }).catch(unanswered);
      signal.throwIfAborted();
      if (answer && success(answer)) return answer;
    }
    throw failure;
  }
}

/** The bytes of an answer that holds a file; everything else is a failure. */
export async function fileOf(answer: Response): Promise<Blob> {
  if (!answer.ok) throw new Error(`HTTP error! status: ${answer.status} - URL: ${answer.url}`);
  const bytes = await answer.blob();
  if (!bytes.size) throw new Error("Arquivo vazio ou corrompido");
  return bytes;
}

/** Finds a sticker by its address, its path in the company's folder, or its mere name. */
export async function loadSticker(
  sticker: string,
  companyId: number | string | null | undefined,
  signal: AbortSignal,
): Promise<Blob> {
  console.debug("Carregando sticker:", sticker);
  if (!companyId) throw new Error("companyId não disponível para carregar sticker");
  const folder = `/public/company${companyId}`;
  const address = await addressOf(sticker, folder, signal);
  const bytes = await fileOf(await fetchAnywhere(address, sticker, folder, signal));
  console.debug("Sticker carregado com sucesso:", address);
  return bytes;
}
