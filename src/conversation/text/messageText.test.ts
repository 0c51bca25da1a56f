/*
 * Pins down how the texts of messages are read: formatting and links, menus of options and the
 * answers to them, Pix codes, and the initials and colours of people. Most cases are tables of an
 * input and what it should become, run against plain functions without drawing anything. The parts
 * of a formatted text are first flattened into one string, either with tags and link targets or
 * with just the words on the screen. Small builders supply messages with only the fields that a
 * case needs.
 */
import { describe, expect, it } from "vitest";
import type { Message } from "../messages/message";
import { avatarColorFromString, getInitials } from "./initials";
import {
  parseSentOptions,
  plainTexts,
  selectedOptionTitle,
  unwrapMessageContent,
} from "./interactiveOptions";
import { isPixCopyPaste, sanitizePixCode } from "./pixCode";
import { readTextMarks, type TextPart } from "./textMarks";

/** The parts as a reader would describe them: marks as tags, addresses as [shown](target). */
const described = (parts: TextPart[]): string =>
  parts
    .map((part) => {
      if (typeof part === "string") return part;
      // Code carries a plain text instead of parts, so nothing inside it is marked any further.
      if (part.mark === "code") return `<code>${part.text}</code>`;
      // A link comes out in the form in which it may have been typed, so this can't tell a link
      // from text left alone.
      if (part.mark === "a") return `[${described(part.parts)}](${part.href})`;
      return `<${part.mark}>${described(part.parts)}</${part.mark}>`;
    })
    .join("");

describe("formatting of texts", () => {
  // Equal texts in a pair mean that nothing was marked. So a mark doesn't reach over a line break,
  // and asterisks between digits, as in 10*20*30, open none.
  it.each([
    [
      "Vence *hoje*, _sem falta_, ~R$ 120~",
      "Vence <strong>hoje</strong>, <em>sem falta</em>, <del>R$ 120</del>",
    ],
    ["*_tudo_ junto*", "<strong><em>tudo</em> junto</strong>"],
    ["use `ping *x*` e ```a\nb```", "use <code>ping *x*</code> e <code>a\nb</code>"],
    // Stays as it was typed.
    ["só um * aqui", "só um * aqui"],
    ["*duas\nlinhas*", "*duas\nlinhas*"],
    [
      "CPF ***.456.789-**, caixa 10*20*30, flow_option_x",
      "CPF ***.456.789-**, caixa 10*20*30, flow_option_x",
    ],
    [
      "1. Financeiro\n# Aviso\n- item\n\n  <b>não</b> &amp;",
      "1. Financeiro\n# Aviso\n- item\n\n  <b>não</b> &amp;",
    ],
    // Addresses.
    [
      "Veja *https://a.example/x_y_z*. (https://b.example/c_(d))",
      "Veja <strong>[https://a.example/x_y_z](https://a.example/x_y_z)</strong>. ([https://b.example/c_(d)](https://b.example/c_(d)))",
    ],
    ["Em www.loja.example/a, awww.x", "Em [www.loja.example/a](http://www.loja.example/a), awww.x"],
    ["[site](https://a.example/) <tel:+5511>", "[site](https://a.example/) [tel:+5511](tel:+5511)"],
    ["[x](javascript:alert(1)) [y](data:text/html,z)", "[x](javascript:alert(1)) [y](data:text/html,z)"],
  ])("%j", (text, shown) => {
    expect(described(readTextMarks(text))).toBe(shown);
  });

  it("never makes an address of anything but pages, letters and calls", () => {
    const parts = readTextMarks(
      "[x](javascript:alert) [y](data:text/html,z) <file:///etc/passwd> ftp://a.example",
    );
    // Looks at the types, because a described text would read the same whether or not a link had
    // been made.
    expect(parts.every((part) => typeof part === "string")).toBe(true);
  });

  /** What stands on the screen, links without their targets. */
  const words = (parts: TextPart[]): string =>
    parts
      .map((part) => (typeof part === "string" ? part : part.mark === "code" ? part.text : words(part.parts)))
      .join("");

  // Each name can be read as a host other than golpe.example, and naming the real one beside it
  // doesn't help. Some do so only after normalising: spaces around the dot, a zero-width space
  // inside the word, full-width letters, or another character that looks like a dot.
  it.each([
    "https://banco.example",
    "HTTPS://BANCO.EXAMPLE/entrar",
    "banco.example",
    "www.banco.example",
    "Acesse banco.example agora",
    "golpe.example ou banco.example",
    "*banco*.example",
    "banco .example",
    "www. banco . example",
    "https: //banco.example",
    "ban\u200bco\u2024example",
    "banco\u3002example",
    "ｂａｎｃｏ．ｅｘａｍｐｌｅ",
    "https://banco.example@golpe.example",
    "suporte@banco.example",
    "200.10.20.30",
    "xn--bnco-5na.example",
  ])("shows where a link leads whose name reads as another address: %s", (name) => {
    // The whole name gives way to the target, while the text around it stays.
    expect(words(readTextMarks(`Veja [${name}](https://golpe.example/a)`))).toBe(
      "Veja https://golpe.example/a",
    );
  });

  // The words leave out a link's target, so an expected text that still has its brackets means
  // that no link was made. That happens where a name and its surroundings would join into an
  // address on the screen: banco followed by a link named .example/entrar would read
  // banco.example/entrar. What stands before an @ is not the host, so such an address is shown by
  // the host it really leads to.
  it.each([
    ["[banco.example](https://banco.example@golpe.example)", "https://golpe.example/"],
    ["https://banco.example@golpe.example", "https://golpe.example/"],
    ["[banco.example](https://bаnco.example)", "https://xn--bnco-53d.example/"],
    ["banco[.example/entrar](https://golpe.example)", "banco[.example/entrar](https://golpe.example)"],
    [
      "[banco](https://golpe.example)[.example](https://a.example)",
      "[banco](https://golpe.example)[.example](https://a.example)",
    ],
    ["banco.example/[pix](https://golpe.example)", "banco.example/[pix](https://golpe.example)"],
    ["banco.example/?id=[12](https://golpe.example)", "banco.example/?id=[12](https://golpe.example)"],
    ["banco.example/*[pix](https://golpe.example)*", "banco.example/[pix](https://golpe.example)"],
    ["_[banco](https://golpe.example)_.example", "[banco](https://golpe.example).example"],
    ["[https:](https://golpe.example)//banco.example", "[https:](https://golpe.example)//banco.example"],
    [
      "[banco.example](https://banco.example)/[pix](https://golpe.example)",
      "banco.example/[pix](https://golpe.example)",
    ],
    ["[contato@banco.example](mailto:contato@golpe.example)", "mailto:contato@golpe.example"],
    // Names that say nothing else stay.
    ["[Clique aqui.](https://a.example) Obrigado", "Clique aqui. Obrigado"],
    ["e/ou [um](https://a.example/1),[dois](https://a.example/2)", "e/ou um,dois"],
    ["[aqui](https://a.example)/[ali](https://b.example)", "aqui/ali"],
    ["Veja: *[aqui](https://a.example)*/_[ali](https://b.example)_.", "Veja: aqui/ali."],
    ["[www.Loja.example/ofertas.html](https://loja.example/o?de=b.example)", "www.Loja.example/ofertas.html"],
    ["[ação.example](https://ação.example)", "ação.example"],
    ["[R$ 1.500,00 em Fatura.pdf](https://a.example)", "R$ 1.500,00 em Fatura.pdf"],
    ["([lia.reis@a.example](mailto:lia.reis@a.example)).", "(lia.reis@a.example)."],
  ])("%s reads %s", (text, shown) => {
    expect(words(readTextMarks(text))).toBe(shown);
  });

  // A text that does keep it busy runs into the time-out.
  it("reads texts made to keep it busy", () => {
    // Names of up to 60,000 characters, made of the dots, blanks and invisible characters that the
    // check of a name has to look at.
    const names = ["a.", "a ", " .", ".", "a", "\u200b"].map(
      (name) => `[${name.repeat(30_000)}](https://a.example)`,
    );
    // Nothing is expected of the results; only the time counts.
    for (const text of names) readTextMarks(text);
    readTextMarks("[a](https://a.example)".repeat(3000));
    // Marks that open and never close. Searching the rest of the text anew from each of the 20,000
    // openings would take time that grows with the square of the length.
    for (const text of ["_a ", "*a ", "[", "`", "~", "<https://"]) readTextMarks(text.repeat(20_000));
    readTextMarks(`https://a.example/${")".repeat(60_000)}`);
  });
});

/**
 * The given fields come last and win. Without fromMe a message doesn't count as the company's own,
 * so written options in it are not read as a menu.
 */
const message = (fields: Partial<Message>): Message => ({
  id: 1,
  ticketId: 1,
  createdAt: "2024-03-05T12:00:00Z",
  ...fields,
});
/**
 * The channel's data as JSON text, with the content under message, where the reader looks first.
 */
const raw = (content: object) => JSON.stringify({ message: content });
/**
 * The parameters may be a JSON text or an object already, as the parser accepts both.
 */
const quickReply = (params: unknown) => ({ name: "quick_reply", buttonParamsJson: params });

describe("options sent to a customer", () => {
  const two = [
    { id: "flow_option:1", title: "Segunda via" },
    { id: "flow_option:2", title: "Falar com atendente" },
  ];

  // The last column holds the expected options, just their number, or undefined where the text is
  // no menu. Blank lines between options are skipped, but one other line after the first option
  // makes the whole body ordinary text.
  it.each([
    [
      "question and options",
      "O que deseja?\nflow_option:1. Segunda via\r\n\nflow_option:2.  Falar com atendente ",
      two,
    ],
    ["a plain line after them", "O que deseja?\nflow_option:1. Segunda via\nObrigado", undefined],
    ["every form of id", "identity_cpf:3. A\nflow_menu:a:b. B\nreentry_yes. C\nsession_end. D", 4],
    ["ids that only look so", "Flow_option:1. A", undefined],
    ["an id with a space", "flow_option:a b. A", undefined],
    ["an id without a key", "flow_option:. A", undefined],
  ])("reads %s", (_, body, options) => {
    const sent = parseSentOptions(message({ fromMe: true, body }));
    // The row that gives a number has no question before its options, so its body would not match
    // the one expected below.
    if (typeof options === "number") expect(sent?.options).toHaveLength(options);
    else expect(sent).toEqual(options && { body: "O que deseja?", options });
    // The same words from a customer are never a menu, since written options count only in own
    // messages.
    expect(parseSentOptions(message({ fromMe: false, body }))).toBeUndefined();
  });

  it("prefers the channel's own buttons and drops broken ones", () => {
    // Only the first is left, with its id trimmed to "a". The second has a number for an id, which
    // counts as none; "{" can't be parsed; cta_url is not a quick reply; and null must be passed
    // over without an error.
    const buttons = [
      quickReply(JSON.stringify({ id: " a ", display_text: "Sim" })),
      quickReply({ id: 7, display_text: "Número" }),
      quickReply("{"),
      { name: "cta_url", buttonParamsJson: { id: "b", display_text: "Site" } },
      null,
    ];
    const interactiveMessage = { body: { text: " Confirma? " }, nativeFlowMessage: { buttons } };
    // No fromMe is set: the channel's own buttons count whoever sent the message.
    expect(parseSentOptions(message({ dataJson: raw({ interactiveMessage }) }))).toEqual({
      body: "Confirma?",
      options: [{ id: "a", title: "Sim" }],
    });
  });

  const question = message({ fromMe: true, body: "O que deseja?\nflow_option:2. Falar com atendente" });
  // Written out, since the module doesn't export its text.
  const lost = "Opção selecionada (nome indisponível no histórico)";
  // A title from the quoted menu comes first, then the text shown in the reply, then the lost
  // title. In the native reply the shown text equals the id session_yes, so it is passed over, and
  // as that has the form of an option id, the lost title is used. Ordinary text gives undefined,
  // which lets the block show the body itself.
  it.each<[string, Partial<Message>, string | undefined]>([
    ["id of a quoted option", { body: "flow_option:2", quotedMsg: question }, "Falar com atendente"],
    ["id without the question", { body: "flow_option:2" }, lost],
    [
      "text of a button",
      {
        body: "x1",
        dataJson: raw({ buttonsResponseMessage: { selectedButtonId: "x1", selectedDisplayText: "Sim" } }),
      },
      "Sim",
    ],
    [
      "row of a list",
      {
        dataJson: raw({
          listResponseMessage: { title: "Boleto", singleSelectReply: { selectedRowId: "r" } },
        }),
      },
      "Boleto",
    ],
    [
      "native reply whose text is its id",
      {
        dataJson: raw({
          interactiveResponseMessage: {
            body: { text: "session_yes" },
            nativeFlowResponseMessage: { paramsJson: '{"id":"session_yes"}' },
          },
        }),
      },
      lost,
    ],
    ["ordinary text", { body: "Bom dia" }, undefined],
    ["the company's own message", { body: "flow_option:2", fromMe: true, quotedMsg: question }, undefined],
  ])("names the choice: %s", (_, fields, title) => {
    expect(selectedOptionTitle(message(fields))).toBe(title);
  });

  it("reads menus and the answers to them as plain texts", () => {
    // Only the first option's title varies, so two menus offer the same id under different names.
    const menu = (title: string) => `O que deseja?\nflow_option:1. ${title}\nflow_option:2. Outro assunto`;
    // The order matters: an answer before any menu has no title, the next finds Boleto, and the
    // last finds Planos, because a later menu overwrites the title of the same id. The blank
    // before the last id is trimmed, and null becomes an empty text.
    expect(
      plainTexts(["flow_option:1", menu("Boleto"), "flow_option:1", null, menu("Planos"), " flow_option:1"]),
    ).toEqual([
      lost,
      "O que deseja?\nBoleto\nOutro assunto",
      "Boleto",
      "",
      "O que deseja?\nPlanos\nOutro assunto",
      "Planos",
    ]);
  });

  it("opens five envelopes at most, and survives texts that are no JSON", () => {
    // Nests the content as many envelopes deep as asked; wrap(0) is the bare content.
    const wrap = (depth: number): object =>
      depth ? { viewOnceMessageV2: { message: wrap(depth - 1) } } : { conversation: "oi" };
    expect(unwrapMessageContent(message({ dataJson: raw(wrap(5)) }))).toEqual({ conversation: "oi" });
    // Of six envelopes five are opened, so one remains around the content. The outer message key
    // is not counted among them.
    expect(unwrapMessageContent(message({ dataJson: raw(wrap(6)) }))).toEqual(wrap(1));
    // Broken JSON, JSON that holds no object and no data at all end alike in an empty content, so
    // callers can read its fields without a check.
    for (const dataJson of ["{", "null", "7", null])
      expect(unwrapMessageContent(message({ dataJson }))).toEqual({});
  });
});

it("recognises Pix codes, also broken over lines", () => {
  // 46 characters and the 14 of the name make 60.
  const code = `${"000201".padEnd(46, "1")}BR.GOV.BCB.PIX`;
  // Taking out one 1 leaves the beginning as it was, since another follows, but the code then has
  // 59 characters and is refused. One with a letter before it is refused too, while blanks around
  // it and a line break inside do no harm.
  const cases = [
    code,
    ` ${code.slice(0, 20)}\r\n${code.slice(20)}\t`,
    code.replace("1", ""),
    `x${code}`,
    null,
  ];
  expect(cases.map(isPixCopyPaste)).toEqual([true, true, false, false, false]);
  expect(sanitizePixCode(cases[1])).toBe(code);
});

it("labels and colours people without a picture", () => {
  // A blank at either end makes an empty first or last word, which adds no letter. The emoji takes
  // two UTF-16 units and still has to come out whole.
  const names = ["Maria da Silva", "maria", "Ana ", " Ana", "😀 Bia", "", null];
  expect(names.map(getInitials)).toEqual(["MS", "M", "A", "A", "😀B", "", ""]);
  const texts = ["", "abc", "5511955501201"];
  // No text falls back to 0x7f7f7f, three times 127. The hash of "abc" is 96354, which is 1 *
  // 65536 + 120 * 256 + 98, and its brightness of about 82 needs no shift. The long text overflows
  // 32 bits on the way, and here it only has to give some colour.
  expect(texts.map(avatarColorFromString)).toEqual([
    "rgb(127, 127, 127)",
    "rgb(1, 120, 98)",
    expect.any(String),
  ]);
});
