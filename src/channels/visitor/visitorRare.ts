import { createStore } from "zustand/vanilla";
import { onePress } from "../../core/browser/onePress";
import { identified } from "../../core/data/records";
import { backendKey, failureStatus, isNotFound, isUnreachable } from "../../core/http/failure";
import { playChime } from "./chime";
import { isFramed, tellNewMessages } from "./frame";
import {
  type Visitor,
  visitorService,
  type WebchatButton,
  type WebchatPublicConfig,
  type WebchatPublicMessage,
} from "./visitorService";
import type { WebchatAddress } from "./webchatAddress";

const pollEvery = 3000;
const pollAfterSending = 800;
const largestFile = 10 * 1024 * 1024;
const notStarted = "Não foi possível iniciar o atendimento.";
const notSent = "Não foi possível enviar.";
const leavings = ["visibilitychange", "pagehide"] as const;

interface State {
  config?: WebchatPublicConfig;
  /** Empty while there is no session. */
  sessionToken: string;
  messages: WebchatPublicMessage[];
  visitor: Visitor;
  draft: string;
  error: string;
  starting: boolean;
  uploading: boolean;
  sound: boolean;
  confirmingEnd: boolean;
  /** Once what is still on its way has arrived, the conversation ends. */
  ending: boolean;
  ended: boolean;
  /** A keyboard is putting a word together in the field, and would write it twice if the field changed meanwhile. */
  composing: boolean;
}

/** A text that may have arrived, and the ids of the messages that there were before it. */
interface Trace {
  text: string;
  before: string[];
}

/** One session, as long as the page talks in it. Whatever is answered to another one is dropped. */
interface Talk {
  sessionToken: string;
  timer: ReturnType<typeof setInterval>;
  /** The ids of all messages that have come. */
  seen: Set<string>;
  /** The options whose choice is being sent. */
  underway: Set<string>;
  /** The texts that haven't arrived yet. Only the first is on its way: two at once may arrive in the wrong order. */
  texts: string[];
  /** Settles once the texts and files so far have arrived or failed. */
  sent?: Promise<unknown>;
  /** Those that are on their way, also since before the page was loaded anew. */
  awaited: Set<Trace>;
  /** A text whose sending got no answer. */
  doubtful?: Trace | undefined;
  /** The list has come once; only what is new after that is news. */
  primed: boolean;
  /** Begun by this page, and not taken up from a former visit. */
  isNew: boolean;
  /** Stands for a new session that the back end didn't know. */
  replaces: boolean;
  polls: number;
  /** Answers to polls before this one tell what was, not what is. */
  oldestPoll: number;
}

const withoutSession = {
  sessionToken: "",
  messages: [],
  uploading: false,
  confirmingEnd: false,
  ending: false,
  composing: false,
} satisfies Partial<State>;

const hasArrived = ({ text, before }: Trace, messages: WebchatPublicMessage[]) =>
  messages.some(
    ({ id, senderType, body }) => senderType === "visitor" && body === text && !before.includes(String(id)),
  );

/** A text that came back into the field, without what has arrived of it after all. */
const withoutArrived = (draft: string, { text }: Trace) =>
  `${draft.trimStart()} `.startsWith(`${text} `) ? draft.replace(text, "").trimStart() : draft;

const asksNothing = ({ requireName, requirePhone, requireEmail }: WebchatPublicConfig) =>
  !requireName && !requirePhone && !requireEmail;

/** A visitor's conversation with a company, from the greeting to its end. */
export function createVisitorRare(address: WebchatAddress) {
  const { token, linkMode, linkCode } = address;
  const service = visitorService(address);
  const sessionKey = `webchat:${token}:session`;
  const soundKey = `webchat:${token}:sound`;
  const typedKey = `webchat:${token}:typed`;
  const left: { draft?: string; awaited?: Trace[] } = JSON.parse(sessionStorage.getItem(typedKey) ?? "{}");
  const store = createStore<State>(() => ({
    ...withoutSession,
    sessionToken: localStorage.getItem(sessionKey) ?? "",
    visitor: { name: "", phone: "", email: "" },
    draft: left.draft ?? "",
    error: "",
    starting: false,
    sound: localStorage.getItem(soundKey) !== "off",
    ended: false,
  }));
  const { getState, setState } = store;
  const shownIds = () => getState().messages.map(({ id }) => String(id));
  let talk: Talk | undefined;
  let isOpen = false;

  function beginTalk(sessionToken: string, { isNew = false, replaces = false } = {}): void {
    const begun: Talk = {
      sessionToken,
      timer: setInterval(() => void pollWebchatMessages(begun), pollEvery),
      seen: new Set(),
      underway: new Set(),
      texts: [],
      awaited: new Set(),
      primed: false,
      isNew,
      replaces,
      polls: 0,
      oldestPoll: 0,
    };
    talk = begun;
    void pollWebchatMessages(begun);
  }

  function leaveTalk(): void {
    clearInterval(talk?.timer);
    talk = undefined;
  }

  /** Every step on the site around loads this page anew, which goes on with what wasn't sent. */
  function keepTyped({ type }: Event): void {
    // Nobody is left to wait for what is on its way, and the next visitor may be somebody else.
    if (type === "pagehide" && getState().ending) void endWebchatSession();
    const { texts = [], awaited = [] } = talk ?? {};
    const onWay = [...awaited].map(({ text }) => text);
    const unsent = texts.filter((text, place) => place > 0 || !onWay.includes(text.trim()));
    const draft = [...unsent, getState().draft].join(" ");
    sessionStorage.setItem(typedKey, JSON.stringify({ draft, awaited: [...awaited] }));
  }

  function forgetSession(): void {
    leaveTalk();
    // The same site may be open twice, and a new session have begun there.
    if (localStorage.getItem(sessionKey) === getState().sessionToken) localStorage.removeItem(sessionKey);
    setState(withoutSession);
  }

  function notifyNewMessages(count: number): void {
    const { sound } = getState();
    if (isFramed()) tellNewMessages(count, sound);
    else if (sound) playChime();
  }

  function changeDraft(change: (draft: string) => string): void {
    if (!getState().composing) {
      setState(({ draft }) => ({ draft: change(draft) }));
      return;
    }
    const stop = store.subscribe(({ composing }) => {
      if (composing) return;
      stop();
      changeDraft(change);
    });
  }

  /** Puts what wasn't sent before what is being typed by now. */
  function giveBack(texts: string[]): void {
    const back = texts.splice(0).join(" ");
    changeDraft((draft) => (draft && back ? `${back.trim()} ${draft}` : draft || back));
  }

  /** What was on its way when the page was left has arrived as a rule. Else it comes back. */
  function returnLost(asked: Talk | undefined, trace: Trace): void {
    asked?.awaited.delete(trace);
    if (!asked || asked !== talk || hasArrived(trace, getState().messages)) return;
    giveBack([trace.text]);
    asked.doubtful = trace;
  }

  /** What has arrived after all is taken out of the field, from where it would be sent twice. */
  function settleDoubt(asked: Talk, messages: WebchatPublicMessage[]): void {
    const { doubtful } = asked;
    if (!doubtful || !hasArrived(doubtful, messages)) return;
    asked.doubtful = undefined;
    setState({ error: "" });
    changeDraft((draft) => withoutArrived(draft, doubtful));
  }

  function takeMessages(asked: Talk, answer: WebchatPublicMessage[]): void {
    const messages = identified(answer);
    settleDoubt(asked, messages);
    const news = messages.filter(
      ({ id, senderType }) => id !== "initial" && senderType !== "visitor" && !asked.seen.has(String(id)),
    );
    for (const { id } of messages) asked.seen.add(String(id));
    if (asked.primed && news.length) notifyNewMessages(news.length);
    asked.primed = true;
    // An equal list is kept as it is, so that nothing moves under the reader.
    if (JSON.stringify(messages) !== JSON.stringify(getState().messages)) setState({ messages });
  }

  async function pollWebchatMessages(asked: Talk): Promise<void> {
    if (asked !== talk) return;
    const poll = ++asked.polls;
    try {
      const answer = await service.readMessages(asked.sessionToken);
      if (asked !== talk || poll < asked.oldestPoll) return;
      asked.oldestPoll = poll;
      takeMessages(asked, answer);
    } catch (failure) {
      if (asked === talk && isNotFound(failure)) loseSession(asked);
    }
  }

  /** The back end doesn't know the session. When it never did, a second one may do; a third wouldn't. */
  function loseSession({ isNew, primed, replaces, texts }: Talk): void {
    forgetSession();
    giveBack(texts);
    const begunElsewhere = localStorage.getItem(sessionKey);
    if (begunElsewhere) {
      setState({ sessionToken: begunElsewhere, error: "" });
      beginTalk(begunElsewhere);
      return;
    }
    const neverKnown = isNew && !primed;
    const isOver = neverKnown && replaces;
    setState({ error: isOver ? notStarted : "" });
    if (neverKnown && !replaces) void startWebchatSession(true);
    else startByItself();
  }

  function storeWebchatSession(sessionToken: string): void {
    localStorage.setItem(sessionKey, sessionToken);
    const text = getState().config?.initialMessage;
    const greeting = { id: "initial", senderType: "agent", body: text, createdAt: new Date().toISOString() };
    setState({ sessionToken, messages: text ? [greeting] : [] });
  }

  async function startWebchatSession(replaces = false): Promise<void> {
    if (getState().starting) return;
    onePress();
    setState({ error: "", starting: true });
    try {
      const { sessionToken } = await service.start(getState().visitor, linkCode);
      if (!sessionToken) throw new Error("An answer without a session.");
      if (isOpen) {
        storeWebchatSession(sessionToken);
        beginTalk(sessionToken, { isNew: true, replaces });
      }
    } catch (failure) {
      setState({ error: backendKey(failure) ?? notStarted });
    }
    setState({ starting: false });
  }

  /** Whoever follows a link wants to talk. Nothing is asked of them that they don't have to say. */
  function startByItself(): void {
    const { config, sessionToken, starting, error, ended } = getState();
    if (!linkMode || !config || !asksNothing(config)) return;
    if (!sessionToken && !starting && !error && !ended) void startWebchatSession();
  }

  /** Waits for what was typed or chosen to arrive. A failure gives the texts back, of which the first was sent. */
  async function deliver(asked: Talk, sent: Promise<WebchatPublicMessage>, texts: string[], failed: string) {
    const trace = { text: texts[0]?.trim() ?? "", before: shownIds() };
    if (texts === asked.texts) asked.awaited.add(trace);
    try {
      const message = await sent.finally(() => asked.awaited.delete(trace));
      if (asked !== talk) return;
      texts.shift();
      asked.oldestPoll = asked.polls + 1;
      setState(({ messages }) => ({
        messages: [
          ...messages.filter(({ id }) => String(id) !== String(message?.id)),
          ...identified([message]),
        ],
      }));
      setTimeout(() => void pollWebchatMessages(asked), pollAfterSending);
    } catch (failure) {
      if (asked !== talk) return;
      setState({ error: backendKey(failure) ?? failed, ending: false });
      giveBack(texts);
      if (!trace.text || !isUnreachable(failure)) return;
      asked.doubtful = trace;
      void pollWebchatMessages(asked);
    }
  }

  /** What is sent leaves the field, and what is typed meanwhile is another text. */
  function takeDraft(asked: Talk): string {
    const { draft } = getState();
    asked.doubtful = undefined;
    // A copy of this tab would offer it again.
    sessionStorage.removeItem(typedKey);
    // No word is in the keyboard's hands any more, though some browsers don't tell.
    setState({ error: "", draft: "", ending: false, composing: false });
    return draft;
  }

  async function sendWebchatText(): Promise<void> {
    const asked = talk;
    if (!getState().draft.trim() || !asked) return;
    const { texts, sessionToken, doubtful } = asked;
    if (texts.push(takeDraft(asked)) > 1) return;
    if (doubtful) {
      // Whoever presses again at once, after a change of networks, would send it twice.
      await pollWebchatMessages(asked);
      const [first = ""] = texts;
      const rest = hasArrived(doubtful, getState().messages) ? withoutArrived(first, doubtful) : first;
      texts.splice(0, 1, ...(rest ? [rest] : []));
    }
    while (asked === talk && texts[0]) {
      await deliver(asked, service.sendText(sessionToken, texts[0].trim()), texts, notSent);
    }
  }

  /** Presses an option below a message. Sent twice, it would also answer what is asked next. */
  async function chooseWebchatOption(message: WebchatPublicMessage, option: WebchatButton): Promise<void> {
    const text = String(option.id).trim();
    const asked = talk;
    if (!text || !asked) return;
    const { underway, sessionToken } = asked;
    const button = `${message.id} ${text}`;
    if (underway.has(button)) return;
    onePress();
    underway.add(button);
    setState({ error: "" });
    const trace = { text, before: shownIds() };
    await deliver(asked, service.sendText(sessionToken, text), [], notSent);
    if (getState().error) {
      // It may be only the answer that got lost: the messages tell, before the option can be chosen again.
      await pollWebchatMessages(asked);
      if (asked === talk && hasArrived(trace, getState().messages)) setState({ error: "" });
    }
    underway.delete(button);
  }

  async function sendWebchatFile(file: File | undefined): Promise<void> {
    const asked = talk;
    if (!file || !asked || getState().uploading) return;
    if (file.size > largestFile) return setState({ error: "Arquivo maior que 10 MB." });
    const draft = takeDraft(asked);
    setState({ uploading: true });
    const sent = service.sendFile(asked.sessionToken, file, draft.trim());
    await deliver(asked, sent, [draft], "Não foi possível enviar o arquivo.");
    if (asked === talk) setState({ uploading: false });
  }

  /**
   * What was sent before goes first, unless the visitor presses again. Should it fail, or the visitor think better of
   * it, the conversation goes on.
   */
  async function endWebchatSession(): Promise<void> {
    const asked = talk;
    if (!asked) return;
    onePress();
    if (!getState().ending) {
      setState({ ending: true });
      await asked.sent;
      if (asked !== talk || !getState().ending) return;
    }
    service.end(asked.sessionToken).catch(() => undefined);
    // Whoever begins the next one may be somebody else.
    setState({ ended: true, error: "", draft: "" });
    forgetSession();
  }

  function holdEnd(sending: Promise<void>): Promise<void> {
    if (talk) talk.sent = Promise.all([talk.sent, sending]);
    return sending;
  }

  async function loadConfig(): Promise<void> {
    try {
      const config = await service.readConfig();
      if (!config) throw new Error("An answer without a widget.");
      setState({ config });
      startByItself();
    } catch (failure) {
      leaveTalk();
      const refused = failureStatus(failure) === 403;
      setState({
        error: refused ? "Este rare não está liberado neste site." : "Atendimento indisponível no momento.",
      });
    }
  }

  return {
    store,
    /** Begins, and gives the way to stop. */
    open: () => {
      isOpen = true;
      const { sessionToken } = getState();
      if (sessionToken) beginTalk(sessionToken);
      for (const trace of left.awaited ?? []) {
        talk?.awaited.add(trace);
        setTimeout(returnLost, 2 * pollEvery, talk, trace);
      }
      void loadConfig();
      // Telephones end a page that is out of sight without a further word.
      for (const leaving of leavings) window.addEventListener(leaving, keepTyped);
      return () => {
        isOpen = false;
        for (const leaving of leavings) window.removeEventListener(leaving, keepTyped);
        leaveTalk();
      };
    },
    startWebchatSession: () => startWebchatSession(),
    sendWebchatText: () => holdEnd(sendWebchatText()),
    chooseWebchatOption,
    sendWebchatFile: (file: File | undefined) => holdEnd(sendWebchatFile(file)),
    endWebchatSession,
    beginAgain: () => {
      setState({ ended: false, error: "" });
      startByItself();
    },
    toggleSound: () => {
      const sound = !getState().sound;
      localStorage.setItem(soundKey, sound ? "on" : "off");
      setState({ sound });
    },
  };
}

export type VisitorRare = ReturnType<typeof createVisitorRare>;
