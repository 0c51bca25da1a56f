/*
 * Pins down how drafts are derived from a message and how recipients are written as one line, by
 * calling the helpers directly with plain objects and no request.
 */
import { expect, test } from "vitest";
import { emptyDraft, forward, recipientsOf, replyTo } from "./email";

const own = "loja@a.example";
const message = { id: 1, from: "cliente@a.example", subject: "Re: Fatura", textBody: "Não chegou." };

test("an answer and a forwarded message go to nobody else than meant", () => {
  // This draft already has a recipient, so its text and its cc must not reach the answer to
  // someone else.
  const held = { ...emptyDraft("9"), to: "outro@a.example", cc: "chefe@a.example", text: "Prezado outro" };
  expect(replyTo(message, held, { ticketId: "42", own })).toEqual({
    ...emptyDraft("42"),
    to: "cliente@a.example",
    subject: "Re: Re: Fatura",
  });
  expect(replyTo(message, { ...emptyDraft(""), text: "Bom dia" }, { ticketId: "", own }).text).toBe(
    "Bom dia",
  );
  const sent = { ...message, from: "Loja <Loja@a.example>", to: ["cliente@a.example"] };
  // Sender and `own` differ only in display name and capitals, so the message counts as sent by
  // the company and its recipient is answered.
  expect(replyTo(sent, held, { ticketId: "", own }).to).toBe("cliente@a.example");
  expect(replyTo(sent, held, { ticketId: "", own: "a@a.example" }).to).toBe(sent.from);
  expect(forward(message, "42")).toEqual({
    ...emptyDraft("42"),
    subject: "Enc: Re: Fatura",
    text: "\n\n---- Mensagem encaminhada ----\nNão chegou.",
  });
});

test("recipients come as records or as texts", () => {
  expect(recipientsOf({ id: 1, to: [{ address: "a@a.example" }, "b@a.example", {}] })).toBe(
    "a@a.example, b@a.example",
  );
  expect(recipientsOf({ id: 1, to: "a@a.example" })).toBe("a@a.example");
});
