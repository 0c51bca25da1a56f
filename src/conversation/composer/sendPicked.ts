/*
 * Posts a GIF or a sticker as a message with one file. Both exported senders pass the shared send
 * a key and a function that builds the form fields. It ends the reply, joins the conversation's
 * outgoing sends, and loads the file only inside that queued step, so a failed download fails the
 * send before anything is posted.
 */
import { backendBaseUrl } from "../../core/http/backendUrl";
import { postFiles } from "../messages/messageService";
import type { GifSelection } from "../picker/gif";
import type { Sticker } from "../picker/sticker";
import { send as sendInTurn } from "./outgoing";
import type { Sender } from "./sender";
import { sendOnce } from "./upload";

/** Sends what was chosen in the picker at once; it answers nothing, so the reply ends with it. */
function send(
  sender: Sender,
  picked: string,
  fields: () => Promise<[string, string | File][]>,
): Promise<boolean> {
  const { ticketId, replyingMessage, endReply } = sender;
  endReply();
  return sendInTurn(sender, { text: "", quoted: replyingMessage }, () =>
    sendOnce(`${ticketId} ${picked}`, async () => postFiles(ticketId, await fields())),
  );
}

async function gifFile(gif: GifSelection): Promise<File> {
  // The URL is fetched only when isUrl is set or no file came along.
  if (!gif.isUrl && gif.file) return gif.file;
  if (!gif.url) throw new Error("Dados de GIF inválidos");
  const answer = await fetch(gif.url, { credentials: "omit" });
  if (!answer.ok) throw new Error(`Erro ao carregar GIF: ${answer.statusText}`);
  return new File([await answer.blob()], `gif_${Date.now()}.gif`, { type: "image/gif" });
}

export const sendGif = (sender: Sender, gif: GifSelection): Promise<boolean> =>
  send(sender, gif.url, async () => [
    ["medias", await gifFile(gif)],
    ["body", ""],
    ["fromMe", "true"],
    ["forceMediaType", "gif"],
  ]);

/** Stickers lie in the folder of the saved ones, whatever their records say. */
export function stickerPath(path: string): string {
  if (path.startsWith("stickers/")) {
    // A string pattern replaces the first match only, so stickers/joia.webp becomes
    // stickers/salvos/joia.webp and later folders keep their names.
    return path.includes("/salvos/") ? path : path.replace("stickers/", "stickers/salvos/");
  }
  return path.startsWith("salvos/") ? `stickers/${path}` : `stickers/salvos/${path}`;
}

async function stickerFile({ name, mimetype }: Sticker, path: string, companyId: number): Promise<File> {
  // Segments are encoded one by one so that the slashes stay separators; empty ones drop out, and
  // a//b c.webp becomes a/b%20c.webp.
  const place = path.split("/").filter(Boolean).map(encodeURIComponent).join("/");
  const answer = await fetch(`${backendBaseUrl}/public/company${companyId}/${place}`, {
    credentials: "omit",
  });
  if (!answer.ok) throw new Error(`Erro ao carregar sticker: ${answer.statusText}`);
  // A path that ends in a slash has an empty last segment, which is why || is used here to fall
  // through to the name.
  return new File([await answer.blob()], path.split("/").at(-1) || name || "sticker.webp", {
    type: mimetype || "image/webp",
  });
}

export async function sendSticker(sender: Sender, sticker: Sticker): Promise<boolean> {
  if (!sticker.path) return false;
  const path = stickerPath(sticker.path);
  return send(sender, path, async () => [
    ["medias", await stickerFile(sticker, path, sender.user.companyId)],
    ["body", ""],
    ["fromMe", "true"],
    ["forceMediaType", "sticker"],
    ["stickerPath", path],
  ]);
}
