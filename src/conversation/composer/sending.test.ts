// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";
import { mayReload } from "../../core/browser/reloadGuard";
import { api } from "../../core/http/api";
import { AxiosError, type InternalAxiosRequestConfig } from "../../core/http/axios";
import { isCancelled } from "../../core/http/failure";
import { useQuestion } from "../../core/kit/page/questions";
import { noUser, sessionStore } from "../../core/session/sessionStore";
import type { User } from "../../core/session/user";
import type { Message } from "../messages/message";
import { showMessages } from "../messages/openMessages";
import { composerOf, keepRecording, setInputMessage, showComposer } from "./composer";
import { allSent } from "./outgoing";
import { sendRecording } from "./recording";
import { sendAudioFiles } from "./sendAudioFiles";
import type { Sender } from "./sender";
import { sendMedias } from "./sendMedias";
import { sendQuickReply } from "./sendQuickReply";
import { sendWritten } from "./sendText";
import { unsentTextGuard } from "./unsentTextGuard";
import { changeMedias, removeMedias } from "./waitingFiles";

// Pauses end at once here, so no test has to sit through them.
vi.mock("./wait", () => ({ wait: async () => undefined }));
vi.mock("./recorder", () => ({ recorder: { stop: async () => new File(["x".repeat(10_000)], "r.mp3") } }));
/**
 * vi.mock is lifted above the imports, so the function its factory returns must be created by
 * vi.hoisted to exist by then.
 */
const toastError = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/toastError", () => ({ toastError }));

/**
 * A request that stays open until the test ends it with answer or fail; this lets each test choose
 * what happens while something is on its way.
 */
interface Call {
  what: string;
  signal: AbortSignal | undefined;
  answer: () => Promise<void>;
  fail: (failure?: Error) => Promise<void>;
}
let calls: Call[] = [];
/**
 * Resolves in a later macrotask, when the promise callbacks queued so far have run. Under fake
 * timers it would hang until they are advanced.
 */
const settle = () => new Promise<void>((done) => setTimeout(done));
let ticketId = 0;

beforeEach(() => {
  calls = [];
  // Composers and draft keys go by this number, so a new one keeps a test from finding what an
  // earlier one left.
  ticketId++;
  toastError.mockClear();
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  vi.spyOn(api, "post").mockImplementation(
    (address, data, config) =>
      new Promise((answer, fail) => {
        // A post with files is known by its file's name and not by its caption; any other post is
        // known by its body.
        const content =
          data instanceof FormData ? (data.get("medias") as File).name : (data as { body: string }).body;
        // An abort rejects the open request, as a real one would, and so reaches the catch of
        // whoever sends.
        config?.signal?.addEventListener?.("abort", () => fail(new DOMException("", "AbortError")));
        calls.push({
          what: `${address} ${content}`,
          signal: config?.signal as AbortSignal | undefined,
          // Settling first lets the sender get as far as awaiting the request; settling afterwards
          // lets its follow-up run, so that a test can check the next post right away.
          answer: () =>
            settle()
              .then(() => answer({} as never))
              .then(settle),
          fail: (failure = new Error("Sem rede")) =>
            settle()
              .then(() => fail(failure))
              .then(settle),
        });
      }),
  );
});

/**
 * Without a signature the posted body equals the typed text, which the expectations rely on.
 */
function sender(more: Partial<Sender> = {}): Sender {
  return {
    composer: composerOf(ticketId),
    ticketId,
    ticketStatus: "open",
    ticket: {},
    contact: { name: "Mariana" },
    user: { id: 1, name: "Ana" } as User,
    signMessage: false,
    replyingMessage: null,
    endReply: () => undefined,
    ...more,
  };
}

const draft = () => localStorage.getItem(`tarvix:draft:${ticketId}`);
const file = (name: string, type = "application/pdf") => new File(["x"], name, { type });

const field = () => composerOf(ticketId).getState().inputMessage;
/**
 * Types and presses Enter without waiting for the outcome, so that several sends can pile up
 * behind the first.
 */
const write = (text: string, more: Partial<Sender> = {}) => {
  setInputMessage(composerOf(ticketId), text);
  void sendWritten(sender(more), { captions: true });
};
/**
 * Cuts off the address, which ends at the first space, and leaves the file name or the body.
 */
const texts = () => calls.map(({ what }) => what.slice(what.indexOf(" ") + 1));
/** What another page would find of it. */
const keptTexts = () =>
  Object.keys(localStorage)
    .filter((key) => key.startsWith(`tarvix:draft:${ticketId}:sent`))
    .flatMap((key) => JSON.parse(localStorage.getItem(key)!).texts.map(({ text }: { text: string }) => text));

// One request is open at a time; whatever is pressed meanwhile is kept in storage until its turn
// comes.
test("texts leave the field at once and go out one after the other, behind files and ready messages", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => undefined);
  const composer = composerOf(ticketId);
  const leave = showComposer(composer);
  // Blank text is trimmed to nothing: no request, no draft, and no text to guard.
  write("  ");
  expect([calls.length, draft(), unsentTextGuard.hasText]).toEqual([0, null, false]);

  changeMedias(composer, [file("a.pdf")]);
  // This becomes the caption of a.pdf, so below it shows up among the kept texts, while the post
  // itself is listed as a.pdf.
  write("Contrato");
  write(" Um ");
  const press = (id: number, message: string) => sendQuickReply(sender(), { id, shortcode: "", message });
  setInputMessage(composer, "/ol");
  void press(1, "Olá");
  // The second press finds the same reply id among the outgoing ones and returns, so "Olá" is
  // expected only once.
  void press(1, "Olá");
  write("Dois");
  // Leaving the conversation doesn't stop the queue, and what is typed afterwards stays a draft.
  leave();
  setInputMessage(composer, "Três");
  await settle();
  expect([texts(), keptTexts(), draft()]).toEqual([["a.pdf"], ["Contrato", "Um", "Olá", "Dois"], "Três"]);
  expect(mayReload()).toBe(false);
  // Each round first checks that the newest post is the expected one, then answers it. The
  // following text can therefore only appear after the answer to the one before.
  for (const text of ["a.pdf", "Um", "Olá", "Dois"]) {
    expect(texts().at(-1)).toBe(text);
    await calls.at(-1)!.answer();
    // The use of the ready message is counted meanwhile.
    await calls.find(({ what }) => what.includes("usage"))?.answer();
    // The usage count is taken out so that the last call is a message again in the next round.
    calls = calls.filter(({ what }) => !what.includes("usage"));
  }
  expect([texts().length, keptTexts(), field()]).toEqual([4, [], "Três"]);
  expect(mayReload()).toBe(true);
});

test("what stands behind a refused text stays too, and all comes back above what was typed since", async () => {
  const composer = composerOf(ticketId);
  const leave = showComposer(composer);
  const quoted = { id: 7 } as Message;
  const endReply = vi.fn();
  write("Um");
  // Only this text answers a message, so the reply handed back at the end must come from it.
  write("Dois", { replyingMessage: quoted, endReply });
  write("Três");
  setInputMessage(composer, "Qua");
  await calls[0]!.answer();
  // The refusal of "Dois" also holds back "Três", which is never posted.
  await calls[1]!.fail();
  expect(texts()).toEqual(["Um", "Dois"]);
  // Both return in their old order, one per line, above the "Qua" typed since; the kept copies are
  // gone, as the draft now holds them.
  expect([field(), draft(), keptTexts()]).toEqual(["Dois\nTrês\nQua", "Dois\nTrês\nQua", []]);
  // The reply ended once, at the press, and is offered again because its text came back.
  expect([endReply.mock.calls.length, composer.getState().returnedReply]).toEqual([1, quoted]);
  leave();
});

test.each([
  { case: "the second is told as missing", stored: 1, left: "ok" },
  { case: "both have arrived", stored: 2, left: "" },
])("the same text twice, seen late and with a lost answer: $case", async ({ stored, left }) => {
  showMessages(ticketId, []);
  const messages = [1, 2].map((id) => ({
    id,
    fromMe: true,
    body: "ok",
    createdAt: new Date().toISOString(),
  }));
  // Both messages have the same body, so only their number can tell whether the second arrived:
  // with one stored, "ok" returns to the field; with two, the field stays empty.
  vi.spyOn(api, "get").mockResolvedValue({ data: { messages: messages.slice(0, stored) } });
  write("ok");
  write("ok");
  await calls[0]!.answer();
  // A network error leaves open whether the server got the text, unlike the plain refusal that
  // fail gives by default.
  await calls[1]!.fail(new AxiosError("Network Error", "ERR_NETWORK"));
  expect([texts(), field()]).toEqual([["ok", "ok"], left]);
});

test("a channel that hangs keeps nobody from the next customer, nor a full storage what was typed", async () => {
  const composer = composerOf(ticketId);
  write("Um");
  vi.useFakeTimers();
  // The expectation is attached before the clock moves, so that the rejection is already handled
  // when it comes.
  const told = expect(allSent(ticketId)).rejects.toThrow("ainda não chegou");
  // The first post is still open; allSent has to give up within these ten seconds instead of
  // waiting for it.
  await vi.advanceTimersByTimeAsync(10_000);
  await told;
  // The fail further down settles through setTimeout and needs the real clock.
  vi.useRealTimers();

  const leave = showComposer(composer);
  setInputMessage(composer, "Dois");
  // From here on every write to storage throws, so "Dois e três" can only survive in memory.
  const full = vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new DOMException("", "QuotaExceededError");
  });
  setInputMessage(composer, "Dois e três");
  leave();
  await calls[0]!.fail();
  // Shows the conversation and leaves it again at once, while storage still refuses.
  showComposer(composer)();
  full.mockRestore();
  expect(field()).toBe("Um\nDois e três");
});

// With nobody signed in, the loss is told with the contact's name; when Bruno has signed in, he
// isn't told of Ana's message.
test.each([
  { next: "nobody", user: noUser, told: [expect.stringContaining("Mariana")] },
  { next: "Bruno", user: { id: 2, name: "Bruno" } as User, told: [] },
])("what waits when its author's session ends isn't sent, and $next is signed in by then", async (after) => {
  sessionStore.setState({ isAuth: true, user: { id: 1, name: "Ana" } as User });
  const leave = showComposer(composerOf(ticketId));
  write("Um");
  write("Dois");
  leave();
  // The session changes while "Um" is open. Its answer would normally release "Dois", which must
  // not go out under another session.
  sessionStore.setState({ isAuth: after.user !== noUser, user: after.user });
  await calls[0]!.answer();
  expect(texts()).toEqual(["Um"]);
  // Cancelled failures may reach toastError too; they are left out, and only the rest is compared.
  const told = toastError.mock.calls.map(([failure]) => failure).filter((failure) => !isCancelled(failure));
  expect(told).toEqual(after.told);
  sessionStore.setState({ isAuth: false, user: noUser });
});

test("files that wait are dropped with the conversation, unless they are on their way", async () => {
  const composer = composerOf(ticketId);
  const names = () => composer.getState().selectedMedias.map(({ name }) => name);
  const leave = showComposer(composer);
  changeMedias(composer, [file("a.pdf"), file("b.pdf"), file("c.pdf"), file("d.pdf")]);
  setInputMessage(composer, "Contrato");
  const done = sendMedias(sender());
  // They are on their way already.
  expect(await sendMedias(sender())).toBe(false);
  // The answered a.pdf leaves the grid, so the first file taken out below is b.pdf, the one now on
  // its way.
  await calls[0]!.answer();
  // What is taken out while it is being sent stops, and the next one follows.
  removeMedias(composer, composer.getState().selectedMedias.slice(0, 1));
  await settle();
  expect(calls.map(({ what }) => what.split(" ")[1])).toEqual(["a.pdf", "b.pdf", "c.pdf"]);
  // Taking b.pdf out aborts its request. Since it no longer waits, sendMedias skips the failure
  // and goes on with c.pdf.
  expect(calls[1]!.signal?.aborted).toBe(true);
  leave();
  // A file that still waits ends the run when it fails: d.pdf is never posted, and the result is
  // false although a.pdf went out.
  await calls[2]!.fail();
  expect(await done).toBe(false);
  expect(toastError).toHaveBeenCalledWith(expect.stringContaining("Mariana"));
  // Both files outlive the leaving because their send was still running, and the caption returns
  // as the draft.
  expect([names(), draft()]).toEqual([["c.pdf", "d.pdf"], "Contrato"]);

  const leaveAgain = showComposer(composer);
  expect(names()).toEqual(["c.pdf", "d.pdf"]);
  // This time nothing is on its way, so leaving empties the grid.
  leaveAgain();
  expect(names()).toEqual([]);
});

test.each([true, false])(
  "what is written behind a voice message follows it, if it arrives: %s",
  async (arrives) => {
    const composer = composerOf(ticketId);
    composer.setState({ recording: "running" });
    void sendRecording(sender());
    // The state is off right after the press, before the recorder has handed over its file, so a
    // new recording can begin.
    expect(composer.getState().recording).toBe("off");
    write("Um");
    changeMedias(composer, [file("b.mp3", "audio/mpeg")]);
    await settle();
    // The next one isn't ended by the answer.
    composer.setState({ recording: "running" });
    await (arrives ? calls[0]!.answer() : calls[0]!.fail());
    const { recording, selectedMedias, pendingAudioFiles } = composer.getState();
    const voice = expect.stringMatching(/^audio-record-site-\d+\.mp3$/);
    expect(recording).toBe("running");
    // A sound file is kept apart from the grid, in its own list, and isn't touched by the outcome
    // of the voice message.
    expect(pendingAudioFiles.map(({ name }) => name)).toEqual(["b.mp3"]);
    // If the voice message fails, "Um" is never posted: the recording lands in the grid and the
    // text back in the field.
    expect([texts(), field(), selectedMedias.map(({ name }) => name)]).toEqual(
      arrives ? [[voice, "Um"], "", []] : [[voice], "Um", [voice]],
    );
    composer.setState({ recording: "off" });
    // The rest retries the failed recording. As it takes no caption, the text and its reply follow
    // as a send of their own.
    if (arrives) return;
    // Taken out on its way, it leaves the reply with the text.
    await sendWritten(sender({ replyingMessage: { id: 7 } as Message }), { captions: true });
    await settle();
    removeMedias(composer, composer.getState().selectedMedias);
    await settle();
    // The recording was posted twice, the second time aborted by its removal; that abort doesn't
    // hold back "Um" as a refusal would.
    expect([texts(), field()]).toEqual([[voice, voice, "Um"], ""]);
    expect(composer.getState().returnedReply).toBeNull();
  },
);

test("a recording that waits takes along no text that it hides", async () => {
  const composer = composerOf(ticketId);
  keepRecording(composer, file("r.mp3", "audio/mpeg"));
  setInputMessage(composer, "Um");
  // Only the recording goes out; "Um" is neither its caption nor a message after it, and stays in
  // the field.
  await sendAudioFiles(sender());
  await settle();
  await calls[0]!.answer();
  expect([texts(), field(), composer.getState().pendingAudioFiles]).toEqual([["r.mp3"], "Um", []]);
});

test("more files than may wait are refused with the sounds beside them", () => {
  const composer = composerOf(ticketId);
  changeMedias(
    composer,
    Array.from({ length: 99 }, () => file("a.pdf")),
  );
  // 99 and 2 make 101, so the whole choice is refused, including the sound that would have gone to
  // the other list.
  changeMedias(composer, [file("b.pdf"), file("c.pdf"), file("d.mp3", "audio/mpeg")]);
  expect(toastError).toHaveBeenCalledWith("Máximo de 100 arquivos permitido");
  expect(composer.getState()).toMatchObject({ selectedMedias: { length: 99 }, pendingAudioFiles: [] });
  // 99 and 1 reach exactly 100, which is allowed; the sound isn't counted among them.
  changeMedias(composer, [file("b.pdf"), file("d.mp3", "audio/mpeg")]);
  expect(composer.getState()).toMatchObject({
    selectedMedias: { length: 100 },
    pendingAudioFiles: { length: 1 },
  });
});

test("a file that may have arrived goes out again only when the agent says so", async () => {
  useQuestion.setState({ canAsk: true });
  const composer = composerOf(ticketId);
  composer.setState({ selectedMedias: [file("fatura.pdf")] });
  const press = () => void sendMedias(sender());
  press();
  await settle();
  // The lost answer marks the file as one that may have arrived, so the next press has to ask
  // first.
  await calls[0]!.fail(
    new AxiosError("Network Error", "ERR_NETWORK", { method: "post" } as InternalAxiosRequestConfig),
  );
  // The count is checked before each answer: still 1 in the second round, it shows that the first
  // "no" posted nothing. Only the "yes" leads to a second post.
  for (const agreed of [false, true]) {
    press();
    await settle();
    expect(calls).toHaveLength(1);
    expect(useQuestion.getState().question?.text).toContain("fatura.pdf");
    useQuestion.getState().question?.answer(agreed);
    await settle();
  }
  expect(calls).toHaveLength(2);
  await calls[1]!.answer();
  expect(composer.getState().selectedMedias).toEqual([]);
});

test("what may have arrived as a file's caption isn't sent alone without a question", async () => {
  useQuestion.setState({ canAsk: true });
  const composer = composerOf(ticketId);
  composer.setState({ selectedMedias: [file("fatura.pdf")] });
  write("Veja");
  await settle();
  await calls[0]!.fail(
    new AxiosError("Network Error", "ERR_NETWORK", { method: "post" } as InternalAxiosRequestConfig),
  );
  // With the file still in the grid the question names the file; without it the text would go
  // alone, and the question names the text.
  for (const [selectedMedias, about] of [
    [composer.getState().selectedMedias, "“fatura.pdf”"],
    [[], "“Veja”"],
  ] as const) {
    composer.setState({ selectedMedias: [...selectedMedias] });
    void sendWritten(sender(), { captions: true });
    await settle();
    expect(useQuestion.getState().question?.text).toContain(about);
    // Declining must leave "Veja" in the field, or the second round would have nothing to ask
    // about.
    useQuestion.getState().question?.answer(false);
    await settle();
  }
  expect([texts(), field()]).toEqual([["fatura.pdf"], "Veja"]);
});
