/*
 * Pins down what is shown for a message: its kind, document name and size, caption, shared contact
 * and author, then the rows and blocks a conversation is split into. Tables of partial messages
 * run through one small builder, so each case names only the fields that matter to it. The last
 * group builds lists with explicit ids and times, because there the result depends on a message's
 * neighbours.
 */
import { describe, expect, it } from "vitest";
import { messageAuthor } from "./bubble/messageAuthor";
import { conversationBlocks, conversationRows } from "./conversationRows";
import type { Message } from "./message";
import {
  captionOf,
  documentDisplayName,
  documentSize,
  formatDocumentSize,
  mediaKind,
  readSharedContact,
} from "./messageMedia";

/**
 * Fields are spread last and override the defaults. The time has no zone, so it is read as local
 * time and the expected days hold in any time zone.
 */
const message = (fields: Partial<Message> = {}): Message => ({
  id: 1,
  ticketId: 1,
  createdAt: "2024-03-05T12:00:00",
  ...fields,
});
const documentJson = (fields: object) => JSON.stringify({ message: { documentMessage: fields } });

// The kind doesn't simply follow mediaType: a location without a link in its body is a plain file,
// and a document becomes an image by its extension, in capitals and before a query too, or by its
// MIME type alone. Broken JSON must not throw.
it.each<[string, Partial<Message>]>([
  ["location", { mediaType: "locationMessage", body: "data:image/png;base64,x|https://mapa.example" }],
  ["file", { mediaType: "locationMessage", body: "sem mapa" }],
  ["contact", { mediaType: "vcard" }],
  ["image", { mediaType: "document", mediaUrl: "/public/a/FOTO.JPG?size=2" }],
  ["image", { mediaType: "document", dataJson: documentJson({ mimetype: "image/png" }) }],
  ["document", { mediaType: "documentWithCaptionMessage", dataJson: "{" }],
  ["sticker", { mediaType: "sticker", mediaUrl: "a.webp" }],
  ["file", { mediaType: "ptt", mediaUrl: "a.ogg" }],
])("draws as %s: %j", (kind, fields) => {
  expect(mediaKind(message(fields))).toBe(kind);
});

describe("a document", () => {
  // The name in the JSON wins over the body. In a body of several lines, the size and the link are
  // passed over and the name is trimmed. The number and underscore before a stored name go, but
  // the 10 of "10 Boletos.zip" stays. A sentence, a domain or an e-mail address in the body
  // doesn't replace the file's name.
  it.each<[string, Partial<Message>]>([
    ["Fatura.pdf", { dataJson: documentJson({ fileName: "Fatura.pdf" }), body: "outro.pdf" }],
    ["ordem.pdf", { body: "1.5 MB\nhttps://a.example\n ordem.pdf " }],
    ["10 Boletos.zip", { body: "10 Boletos.zip" }],
    ["relatorio_final.pdf", { mediaUrl: "/public/company1/1700000000000_relatorio_final.pdf" }],
    ["Documento", { mediaUrl: "/public/arquivo", body: "120 KB" }],
    ["contrato.pdf", { mediaUrl: "/a/1_contrato.pdf", body: "Segue o contrato. Qualquer dúvida me avise" }],
    ["conta.pdf", { mediaUrl: "/a/1_conta.pdf", body: "Pague também em loja.com" }],
    ["conta.pdf", { mediaUrl: "/a/1_conta.pdf", body: "maria@provedor.com.br" }],
    // Its own name would read "faturaexe.pdf".
    ["faturafdp.exe", { dataJson: documentJson({ fileName: "fatura\u202efdp.exe" }) }],
  ])("is called %s", (name, fields) => {
    expect(documentDisplayName(message(fields))).toBe(name);
  });

  it("tells its size", () => {
    // 1,048,575 is one byte short of 1 MB and rounds to 1024 KB; 1,572,864 / 1,048,576 gives 1.5
    // MB. Zero and undefined give an empty text.
    const bytes = [512, "2048", 1_048_575, 1_572_864, 0, undefined];
    expect(bytes.map(formatDocumentSize)).toEqual(["512 B", "2 KB", "1024 KB", "1.5 MB", "", ""]);
    expect(documentSize(message({ body: "fatura, 1,5 MB" }))).toBe("1,5 MB");
    // Reading it from each of its digits would take minutes.
    expect(documentSize(message({ body: "9".repeat(200_000) }))).toBe("");
  });
});

it.each<[string, Partial<Message>]>([
  ["As luzes estão assim", { mediaType: "image", mediaUrl: "/a/1_foto.jpg" }],
  ["Veja em loja.com", { mediaType: "video", mediaUrl: "/a/v.mp4" }],
  ["maria@provedor.com.br", { mediaType: "image", mediaUrl: "/a/1_foto.jpg" }],
  ["https://loja.example/foto.jpg", { mediaType: "image", mediaUrl: "/a/1_foto.jpg" }],
  ["Ouça até o fim.", { mediaType: "audio", mediaUrl: "/a/1_recado.ogg" }],
  ["", { mediaType: "audio", mediaUrl: "/a/1_recado.ogg", body: "Recado de hoje.mp3" }],
  ["", { mediaType: "image", mediaUrl: "/a/1_foto.jpg", body: "minha foto.jpg" }],
  ["", { mediaType: "document", mediaUrl: "/a/1_conta.pdf", body: "17 KB" }],
  ["", { mediaType: "image", mediaUrl: null, body: "Sem arquivo" }],
  // Drawn as the message's own text already.
  ["", { mediaType: "imageMessage", mediaUrl: "/a/foto.jpg", body: "Olha" }],
])("shows the caption %j and no file names", (caption, fields) => {
  // The expected caption is also the body, unless the case brings its own; those that expect
  // nothing do.
  expect(captionOf(message({ body: caption, ...fields }))).toBe(caption);
});

it("reads a shared contact, also with a plus in the name", () => {
  // Line ends are mixed and there are two numbers: the first is expected, as written after the
  // colon and not as in waid.
  const card =
    "BEGIN:VCARD\r\nFN:Loja Mais+\r\nTEL;waid=5511955500177:+55 11 95550-0177\nTEL:+55 11 95550-0188";
  expect(readSharedContact(card)).toEqual({ name: "Loja Mais+", number: "+55 11 95550-0177" });
  expect(readSharedContact("FN:Ana")).toEqual({ name: "Ana", number: "" });
});

it.each<[string, Partial<Message>]>([
  ["Automação · Fluxo automático", { authorType: "AUTOMACAO", automationFlowName: "" }],
  ["Operador", { authorType: "OPERADOR", authorName: null }],
  ["Ana", { body: "*Ana:*\nBom dia" }],
  ["Mensagem enviada", { body: "*A:*\nBom dia" }],
])("names the author %s", (author, fields) => {
  expect(messageAuthor(message({ fromMe: true, ...fields }))).toBe(author);
});

describe("between the messages", () => {
  const at = (id: number, createdAt: string, fields: Partial<Message> = {}) =>
    message({ id, createdAt, ...fields });

  it("stand days, former conversations and turns", () => {
    // Message 1 belongs to ticket 7 and the others to ticket 1, so the second row tells when the
    // former conversation ended and the next began.
    const rows = conversationRows([
      at(1, "2024-03-04T23:50:00", { ticketId: 7 }),
      at(2, "2024-03-05T14:07:09", { fromMe: true }),
      at(3, "2024-03-05T14:08:00", { mediaType: "system" }),
      at(4, "2024-03-06T08:00:00"),
    ]);
    // toEqual passes over keys that are undefined, so a row may carry an undefined day or closedAt
    // here.
    expect(rows.map(({ message: _, begins: __, ...between }) => between)).toEqual([
      { day: "04/03/2024", turns: false },
      { day: "05/03/2024", turns: true, closedAt: "04/03/2024, 23:50:00", openedAt: "05/03/2024, 14:07:09" },
      { turns: false },
      // The newest message doesn't begin a day.
      { turns: false },
    ]);
    // A lone message does get its day, although it is the newest.
    expect(conversationRows([at(1, "2024-03-04T10:00:00")])[0]?.day).toBe("04/03/2024");
  });

  it("somebody else begins to speak, also on the same side", () => {
    // None is marked fromMe, so only the contact's name can tell the speakers apart.
    const said = (id: number, name: string) => at(id, "2024-03-04T10:00:00", { contact: { name } });
    const rows = conversationRows([said(1, "Ana"), said(2, "Ana"), said(3, "Rui")]);
    expect(rows.map(({ begins }) => begins)).toEqual([true, false, true]);
  });

  it("each row stays in its block while others come in at both ends", () => {
    const rows = (from: number, to: number) =>
      conversationRows(
        Array.from({ length: to - from }, (_, place) => at(from + place, "2024-03-05T12:00:00")),
      );
    const blockOf = (list: ReturnType<typeof rows>, id: number) =>
      conversationBlocks(list, 100).find((block) => block.rows.some((row) => row.message.id === id))?.key;
    // Counted from message 100, a block of 40 ends at 139, so both its edges are checked. In the
    // longer list, 67 messages come before 100 and 120 after 139.
    for (const id of [100, 139]) expect(blockOf(rows(100, 140), id)).toBe(blockOf(rows(33, 260), id));
    // 260 - 33 = 227: no row is lost or doubled on the way into the blocks.
    expect(conversationBlocks(rows(33, 260), 100).flatMap((block) => block.rows)).toHaveLength(227);
  });
});
