// @vitest-environment jsdom

import { beforeEach, expect, test, vi } from "vitest";
import { useQuestion } from "../kit/page/questions";
import { type ToastOptions, toast } from "../notify/toast";
import { repeatable, traceless } from "./api";
import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from "./axios";
import { toastError } from "./toastError";

/**
 * These texts are repeated here because `toastError.ts` keeps its own to itself; a change of
 * wording there has to be made here too.
 */
const network = "Falha de comunicação com o servidor. Verifique a conexão e tente novamente.";
const generic = "Não foi possível concluir a operação. Tente novamente ou atualize a página.";

/**
 * Has the shape of a failed request that got an answer. `more` is applied last, so a `config`
 * given there replaces the empty one.
 */
function answer(status: number, data?: unknown, more: object = {}) {
  return Object.assign(new Error(`Request failed with status code ${status}`), {
    response: { status, data },
    config: {},
    ...more,
  });
}

let shown: { text: unknown; options?: ToastOptions }[] = [];
let written: string[] = [];
// The spies push into whatever arrays the variables hold at the time, so fresh arrays are enough
// to separate one case from the next.
beforeEach(() => {
  shown = [];
  written = [];
  vi.spyOn(toast, "error").mockImplementation((text, options) => {
    shown.push({ text, options });
    return 1;
  });
  // Keeps only the first argument. For a TypeError `toastError` passes the error itself as a
  // second one, which the expectations leave aside.
  vi.spyOn(console, "error").mockImplementation((line) => void written.push(line));
});

// A text of the back end that has no entry under `backendErrors` is shown as it came, so its
// colons, dots and braces must survive the lookup. The generic key is recognised whatever its case
// and outer blanks, and before the rule that keeps a 500 quiet while something is read; that is
// why it still gets a toast, under an id of its own.
test.each<[what: string, failure: unknown, text: string, toastId: string]>([
  [
    "a known key",
    answer(400, { error: "ERR_NO_PERMISSION" }),
    "Você não tem permissão para acessar este recurso.",
    "ERR_NO_PERMISSION",
  ],
  ["what the program trips over", new TypeError("Cannot read properties of null"), generic, generic],
  [
    "a text of the back end, with signs that keys use",
    answer(422, { error: "Horário inválido: use 08:00. {{name}}" }),
    "Horário inválido: use 08:00. {{name}}",
    "Horário inválido: use 08:00. {{name}}",
  ],
  ["a plain body", answer(400, "Arquivo grande demais"), "Arquivo grande demais", "Arquivo grande demais"],
  [
    "a fault of the server that kept a message from going out",
    answer(500, { error: "ERR_SENDING_WAPP_MSG" }, { config: { method: "post" } }),
    "Erro ao enviar mensagem do WhatsApp. Verifique a página de conexões.",
    "ERR_SENDING_WAPP_MSG",
  ],
  [
    "a nameless fault that kept something from being deleted",
    answer(500, { error: "Internal Server Error" }, { config: { method: "delete" } }),
    generic,
    generic,
  ],
  ["a generic key, even with 500", answer(500, { error: " ERR_GENERIC " }), generic, "generic-backend-error"],
  ["a web server that knows no such address", answer(404, "404 page not found"), generic, generic],
  ["a web server's own page", answer(413, "<html><h1>413</h1></html>"), generic, generic],
  ["an error that is no text", answer(400, { error: { code: 7 } }), generic, generic],
  ["an answer without a body", answer(404), generic, generic],
  ["nobody answering", new AxiosError("Network Error", "ERR_NETWORK"), network, network],
  [
    "an answer that took too long",
    new AxiosError("timeout of 8000ms exceeded", "ECONNABORTED"),
    network,
    network,
  ],
  [
    "a text of a screen",
    "A chamada foi aborted pelo ramal.",
    "A chamada foi aborted pelo ramal.",
    "A chamada foi aborted pelo ramal.",
  ],
  ["a generic text", "An error occurred!", generic, generic],
  ["an error of the client", new Error("Arquivo vazio"), "Arquivo vazio", "Arquivo vazio"],
  ["nothing at all", undefined, generic, generic],
])("%s is told", (_, failure, text, toastId) => {
  toastError(failure);
  // An `autoClose` of 2000 also shows that none of these is a lasting report, which would stand
  // for 10 seconds.
  expect(shown).toEqual([{ text, options: expect.objectContaining({ toastId, autoClose: 2000 }) }]);
  expect(written).toEqual([`Error: ${text}`]);
});

const lost = "Não houve resposta. Confira se já foi feito antes de repetir.";

// A PUT may be sent again without harm, so `isAnswerLost` is false for it and the rest decides: a
// 504 brings a response and ECONNABORTED means too late, so both are unsure, whereas ERR_NETWORK
// has neither and is told as a plain network failure. An error text from the back end itself
// proves that somebody answered, so it is shown instead.
test.each<[what: string, request: object, answer: Partial<AxiosResponse> | string, text: string]>([
  ["a change that a gateway gave up", { method: "put" }, { status: 504 }, lost],
  ["a gateway that says so in words", { method: "put" }, { status: 502, data: "Bad Gateway" }, lost],
  ["what may be sent twice", { method: "post", ...repeatable }, { status: 503 }, lost],
  ["an answer that took too long", { method: "put" }, "ECONNABORTED", lost],
  ["a line that was cut", { method: "put" }, "ERR_NETWORK", network],
  ["a test", { method: "post", ...traceless }, { status: 504 }, generic],
  ["a reading", { method: "get" }, { status: 504, data: "Gateway Timeout" }, generic],
  [
    "a back end that says no itself",
    { method: "post" },
    { status: 503, data: { error: "Em manutenção" } },
    "Em manutenção",
  ],
])("among signed-in people, %s is told truly", (_, request, answer, text) => {
  // Without this `mayBeDone` is false for every failure, and no row could end in the text about a
  // lost answer.
  useQuestion.setState({ canAsk: true });
  const config = request as InternalAxiosRequestConfig;
  // A string stands for the code of a failure without a response; an object is the response that
  // came.
  const failure =
    typeof answer === "string"
      ? new AxiosError("Network Error", answer, config)
      : new AxiosError(
          "Request failed with status code 50x",
          "ERR_BAD_RESPONSE",
          config,
          null,
          answer as AxiosResponse,
        );
  // The screen offers words of its own just where the lost answer is expected. They must not win
  // there, as `isUnsure` is asked before `text`; in the other rows the screen stays silent and the
  // later rules decide.
  toastError(failure, false, { text: () => (text === lost ? "Não foi possível salvar." : undefined) });
  expect(shown.map((one) => one.text)).toEqual([text]);
  // The store is shared by all tests of the file, so the signed-in state must not reach the next
  // ones.
  useQuestion.setState({ canAsk: false });
});

// `lines` tells two kinds of silence apart: with 0 there is no report at all and `toastError`
// returns before it writes, with 1 the report is quiet and goes to the console alone. The 500
// without a word has an empty `config`, so a request that names no method has to count as reading.
test.each<[what: string, failure: unknown, lines: number]>([
  ["an ended session", answer(401, { error: "ERR_SESSION_EXPIRED" }), 0],
  ["a silenced failure", answer(400, { error: "X" }, { __skipToast: true }), 0],
  ["a silenced request", answer(400, { error: "X" }, { config: { __skipToast: true } }), 0],
  ["a request that its screen gave up", new AxiosError("canceled", "ERR_CANCELED"), 0],
  ["an aborted read", new DOMException("The operation was aborted", "AbortError"), 0],
  [
    "a fault of the server while something is read",
    answer(500, { error: "ERR_ANYTHING" }, { config: { method: "get" } }),
    1,
  ],
  ["a fault without a word", answer(500), 1],
])("%s shows nothing", (_, failure, lines) => {
  toastError(failure);
  expect(shown).toEqual([]);
  expect(written).toHaveLength(lines);
});

// The theme is read from storage for each toast, so a switch shows in the very next one without a
// reload.
test("toasts follow the colour mode", () => {
  localStorage.setItem("preferredTheme", "dark");
  toastError("Um");
  localStorage.setItem("preferredTheme", "light");
  toastError("Dois");
  expect(shown.map(({ options }) => options?.theme)).toEqual(["dark", "light"]);
});
