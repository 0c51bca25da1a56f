import { straightText } from "../../core/format/straightText";
import { plainText, safeJsonParse } from "../text/interactiveOptions";
import type { Message } from "./message";

const documentTypes = ["document", "application", "documentMessage", "documentWithCaptionMessage"];
const contactTypes = ["contactMessage", "vcard"];
const alwaysMedia = ["locationMessage", ...contactTypes, ...documentTypes];
const filmsAndPictures = ["sticker", "gif", "image", "video", "audio"];
const withoutText = ["reactionMessage", ...alwaysMedia, ...filmsAndPictures];

const isOneOf = (types: string[], { mediaType }: Message) => types.includes(mediaType ?? "");

/** Whether a file, a place or a contact stands above the text. */
export function hasMedia(message: Message): boolean {
  if (message.mediaUrl || isOneOf(alwaysMedia, message)) return true;
  return !!message.fromMe && isOneOf(filmsAndPictures, message);
}

/** Whether the body is what somebody wrote, and not a file's name or the data of something shared. */
export const hasText = (message: Message): boolean => !isOneOf(withoutText, message);

interface ChannelDocument {
  fileName?: unknown;
  fileLength?: unknown;
  mimetype?: unknown;
}

function channelFile({ dataJson }: Message): { document?: ChannelDocument; picture?: ChannelDocument } {
  const content = safeJsonParse(dataJson)?.message;
  return {
    document:
      content?.documentMessage ?? content?.documentWithCaptionMessage?.message?.documentMessage ?? undefined,
    picture: content?.imageMessage ?? undefined,
  };
}

export function isImageMessage(message: Message): boolean {
  if (message.mediaType === "image" || message.mediaType === "imageMessage") return true;
  const [address = ""] = (message.mediaUrl ?? "").toLowerCase().split("?");
  if (/\.(?:jpe?g|png|webp|bmp|heic|heif)$/.test(address)) return true;
  const { document, picture } = channelFile(message);
  return String(picture?.mimetype ?? document?.mimetype ?? "").startsWith("image/");
}

export type MediaKind =
  "location" | "contact" | "sticker" | "gif" | "image" | "audio" | "video" | "document" | "file";

export function mediaKind(message: Message): MediaKind {
  const { mediaType, body } = message;
  if (mediaType === "locationMessage" && body?.includes("|")) return "location";
  if (isOneOf(contactTypes, message)) return "contact";
  if (mediaType === "sticker") return "sticker";
  if (mediaType === "gif") return "gif";
  if (isImageMessage(message)) return "image";
  if (mediaType === "audio") return "audio";
  if (mediaType === "video") return "video";
  return isOneOf(documentTypes, message) ? "document" : "file";
}

/** The map's picture, the address that opens it, and what the sender calls the place. */
export function readLocation(body: string): { image: string; link: string; description?: string } {
  const [image = "", link = "", description] = body.split("|");
  return { image, link, ...(description !== undefined && { description }) };
}

/** The name and the first number of a shared contact's card. */
export function readSharedContact(card: string): { name: string; number: string } {
  let name = "";
  let number = "";
  for (const line of card.split(/\r?\n/)) {
    const pieces = line.split(":");
    const label = pieces.findIndex((piece) => piece.includes("FN"));
    // A name may hold a "+" as well.
    if (label >= 0) name = pieces[label + 1]?.trim() || name;
    else number ||= pieces.find((piece) => piece.includes("+"))?.trim() ?? "";
  }
  return { name, number };
}

/** A number is read from its beginning only: from within, a long one would be read again for each of its digits. */
const size = /(?<!\d)\d+(?:[.,]\d+)?\s*[KMG]?B\b/i;
const beginsWithSize = new RegExp(`^${size.source}`, "i");

/** What a file is called by its address. */
export function nameInAddress(address: string): string | undefined {
  const [path = ""] = address.split("?");
  const file = path.split("/").at(-1) ?? "";
  if (!file.includes(".")) return undefined;
  // The back end puts the time of the upload before the name.
  return file.replace(/^\d+_(?=.)/, "");
}

const endingOf = (name: string) => /\.(?=\d*[a-z])(\w{2,5})$/i.exec(name)?.[1]?.toLowerCase();
const extensionInAddress = (address: string) => endingOf(address.split("?")[0] ?? "");
/** Customers write these under what they send; they end like a file's name and are none. */
const siteOrEmail = /:\/\/|\.(?:com|net|org|br)$/i;
const extensionOf = (text: string) => (siteOrEmail.test(text) ? undefined : endingOf(text));

export const documentDisplayName = (message: Message): string => straightText(givenName(message));

function givenName(message: Message): string {
  const { fileName } = channelFile(message).document ?? {};
  if (typeof fileName === "string" && fileName.trim()) return fileName;
  const address = message.mediaUrl ?? "";
  const stored = extensionInAddress(address);
  // A sentence may end like a name too.
  const isName = (text: string) =>
    text.includes(" ") && stored ? extensionOf(text) === stored : extensionOf(text) !== undefined;
  const line = (message.body ?? "")
    .split(/\r?\n/)
    .map((text) => text.trim())
    .find((text) => isName(text) && !beginsWithSize.test(text));
  return line || nameInAddress(address) || "Documento";
}

export function formatDocumentSize(bytes: unknown): string {
  const length = Number(bytes) || 0;
  if (length <= 0) return "";
  if (length < 1024) return `${length} B`;
  if (length < 1_048_576) return `${(length / 1024).toFixed(0)} KB`;
  return `${(length / 1_048_576).toFixed(1)} MB`;
}

export function documentSize(message: Message): string {
  const told = formatDocumentSize(channelFile(message).document?.fileLength);
  return told || (size.exec(message.body ?? "")?.[0] ?? "");
}

const captioned: MediaKind[] = ["image", "video", "gif", "audio", "document"];
/** Sounds are often kept in another form than they were sent in. */
const soundName = /\.(?:aac|amr|flac|m4a|mp3|mp4|og[ag]|opus|wav|webm)$/i;

/**
 * What the sender wrote under a picture, film, sound or file. The same field holds the file's name or size when there
 * is no such text.
 */
export function captionOf(message: Message): string {
  const text = message.body?.trim() ?? "";
  const kind = mediaKind(message);
  if (!text || !message.mediaUrl || hasText(message) || !captioned.includes(kind)) return "";
  const fileName = !text.includes("\n") && extensionOf(text);
  const isStored = fileName === extensionInAddress(message.mediaUrl);
  if (fileName && (isStored || !text.includes(" ") || (kind === "audio" && soundName.test(text)))) return "";
  if (size.exec(text)?.[0] === text) return "";
  return kind === "document" && text === givenName(message) ? "" : text;
}

/** What was shared is data for machines; a quotation in words only names it. */
export function wordsOf(message: Message): string {
  const { body = "" } = message;
  const kind = mediaKind(message);
  if (kind === "location") return "📍 Localização";
  if (kind === "contact") return readSharedContact(body).name || "Contato compartilhado";
  if (kind === "document") return documentDisplayName(message);
  return plainText(body);
}
