import { mediaUrl } from "../../core/http/addresses";
import { storedCompanyId } from "../../core/session/storedSession";
import { loadSticker } from "../media/stickerFile";
import type { Message } from "../messages/message";
import { keepSticker } from "../picker/stickerService";

/** Stickers are kept with transparency, which JPEG lacks. */
async function convertJpegToPng(picture: Blob): Promise<Blob> {
  const bitmap = await createImageBitmap(picture);
  const canvas = document.createElement("canvas");
  canvas.width = bitmap.width;
  canvas.height = bitmap.height;
  canvas.getContext("2d")?.drawImage(bitmap, 0, 0);
  bitmap.close();
  return new Promise((resolve, reject) => {
    canvas.toBlob(
      (png) => (png ? resolve(png) : reject(new Error("Erro ao converter sticker"))),
      "image/png",
      1,
    );
  });
}

/** Some channels tell no more than a sticker's name; then it lies where its message has found it. */
async function fetchSticker(address: string): Promise<Blob> {
  const answer = await fetch(mediaUrl(address)).catch(() => undefined);
  if (answer?.ok) return answer.blob();
  return loadSticker(address, storedCompanyId(), new AbortController().signal).catch(() => {
    throw new Error("Erro ao buscar sticker");
  });
}

/** Keeps a sticker that was received among the company's own. */
export async function saveSticker(address: NonNullable<Message["mediaUrl"]>): Promise<void> {
  const received = await fetchSticker(address);
  const type = received.type || "image/png";
  const name = address.split("/").at(-1) || `sticker_${Date.now()}.png`;
  const isJpeg = /^image\/jpe?g$/.test(type);
  const file = isJpeg
    ? new File([await convertJpegToPng(received)], name.replace(/\.jpe?g$/i, ".png"), { type: "image/png" })
    : new File([received], name, { type });
  await keepSticker(file);
}
