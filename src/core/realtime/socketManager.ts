import { io, type Socket } from "socket.io-client";
import { repeatWhileVisible } from "../data/repeatWhileVisible";
import { api } from "../http/api";
import { backendBaseUrl } from "../http/backendUrl";
import { forgetReadings } from "../http/shareReading";
import { readStoredToken } from "../http/storedToken";
import { tidyAnswer } from "../http/tidyAnswer";
import { renewToken } from "../session/session";
import { sessionStore } from "../session/sessionStore";
import { storedCompanyId } from "../session/storedSession";
import { isTokenExpired } from "../session/tokenExpiry";
import { holdReadings, releaseReadings } from "./heldReadings";
import { ManagedSocket, NullSocket, type RealtimeSocket } from "./managedSocket";

export interface JoinRecord {
  event: string;
  params: unknown[];
}

interface CountedJoin extends JoinRecord {
  /** How many wrappers hold the room. */
  count: number;
  /** The join was sent on the present connection. */
  joined: boolean;
}

/** A connection that is away for longer doesn't come back by itself soon. */
const patience = 10_000;
/** A server that restarts cuts everybody off in one moment, and must not hear from them all in another. */
const spread = 5000;
/** How often people then read what no event tells them. */
const readEvery = 20_000;

/** Several changes that follow one another are read at once. */
const afterChange = 300;

const debugging = () => localStorage.getItem("tarvixDebugSocket") === "1";

/** Owns the one realtime connection of the page and lends it out in wrappers. */
class SocketManager {
  currentCompanyId: string | -1 = -1;
  currentUserId: string | null | -1 = -1;
  currentSocket: Socket | undefined;
  socketReady = false;
  managedSockets = new Set<ManagedSocket>();
  joinSubscriptions = new Map<string, CountedJoin>();
  reconnectTimer: ReturnType<typeof setTimeout> | undefined;
  reconnectAttempts = 0;
  /** Brings a new token when the stored one has run out. */
  renewToken = renewToken;
  /** The server closed a connection with this token before it was ready. */
  private refusedToken = "";
  /** The connection is away; ends the readings that take the place of its events. */
  private endAbsence: (() => void) | undefined;
  /** It has been for long, and they have begun. */
  private isDeaf = false;
  private changeTimer: ReturnType<typeof setTimeout> | undefined;

  private hasRunOut(token: string): boolean {
    return token !== sessionStore.getState().freshToken && isTokenExpired(token);
  }

  /** Whether the connection is the one of the session that is stored by now. */
  isOfStoredSession(): boolean {
    return (
      this.currentCompanyId === storedCompanyId() && this.currentUserId === localStorage.getItem("userId")
    );
  }

  /** A wrapper over the company's connection, which opens or changes as company and user demand. */
  getSocket(company: number | string | null | undefined): RealtimeSocket {
    // Without a company there is nothing to follow, and nobody else's connection to touch.
    if (company === null || company === undefined || company === "") return new NullSocket();
    const companyId = String(company);
    const userId = localStorage.getItem("userId");
    if (companyId !== this.currentCompanyId || userId !== this.currentUserId) {
      const isFirst = !this.currentSocket;
      if (!isFirst) {
        console.warn("closing old socket - company or user changed");
        this.close();
      }
      const token = readStoredToken();
      if (!token) return new NullSocket();
      if (isFirst) holdReadings();
      this.currentCompanyId = companyId;
      this.currentUserId = userId;
      this.open(token);
    }
    return this.currentSocket ? new ManagedSocket(this, this.currentSocket) : new NullSocket();
  }

  private open(token: string): void {
    const socket = io(backendBaseUrl, {
      transports: ["websocket"],
      query: { token },
      forceNew: true,
      autoConnect: false,
    });
    this.currentSocket = socket;
    this.socketReady = false;
    this.beginAbsence();
    const isCurrent = () => socket === this.currentSocket;

    socket.on("ready", () => {
      if (!isCurrent()) return;
      this.resetReconnectBackoff();
      this.endAbsence?.();
      this.socketReady = true;
      this.flushJoins();
      if (!releaseReadings()) this.tellMissed();
    });
    socket.io.on("reconnect_attempt", () => {
      if (!isCurrent()) return;
      if (this.hasRunOut(readStoredToken())) {
        console.warn("Refreshing");
        socket.disconnect();
        void this.connectWithNewToken(socket);
        return;
      }
      console.warn("Using new token");
      this.putTokenInQuery(socket);
    });
    socket.on("disconnect", (reason) => {
      if (!isCurrent()) return;
      const wasReady = this.socketReady;
      this.socketReady = false;
      this.markJoinsDisconnected();
      this.beginAbsence();
      console.warn(`socket disconnected because: ${reason}`);
      const byServer = reason.startsWith("io server disconnect");
      if (byServer && !wasReady && this.tryNewerToken(socket)) return;
      releaseReadings();
      if (!byServer) return;
      // The library leaves a connection alone that the server has closed.
      console.warn("tryng to reconnect");
      const token = readStoredToken();
      if (this.hasRunOut(token)) {
        console.warn("Expired token - refreshing");
        void this.connectWithNewToken(socket);
        return;
      }
      if (!wasReady) this.refusedToken = token;
      console.warn("Reconnecting using refreshed token");
      this.scheduleReconnect(socket);
    });
    socket.on("connect_error", () => {
      if (!isCurrent()) return;
      // The library tries again by itself, unless it was the server that said no.
      if (!socket.active && this.tryNewerToken(socket)) return;
      releaseReadings();
      if (socket.active) return;
      this.refusedToken = readStoredToken();
      this.scheduleReconnect(socket);
    });
    // Before any handler, and once for all of them.
    socket.onAny((_event, ...payload) => {
      for (const part of payload) tidyAnswer(part);
    });
    if (debugging()) {
      socket.on("connect", (...args: unknown[]) => console.warn("socket connected", args));
      socket.onAny((event, ...args) => console.debug("Event: ", { socket, event, args }));
    }

    if (this.hasRunOut(token)) {
      console.warn("Expired token, reload after refresh");
      void this.connectWithNewToken(socket);
    } else {
      socket.connect();
    }
  }

  /** Something may have happened of which no event told. */
  private tellMissed(): void {
    forgetReadings();
    for (const managed of [...this.managedSockets]) managed.tell("missed");
  }

  /** Some lines let calls through and no lasting connection. What is on the screen is then read every so often. */
  private beginAbsence(): void {
    if (this.endAbsence) return;
    let stop = () => {};
    const begin = () => {
      this.isDeaf = true;
      stop = repeatWhileVisible(() => void read(), readEvery, true);
    };
    const timer = setTimeout(begin, patience + Math.random() * spread);
    const end = () => {
      clearTimeout(timer);
      clearTimeout(this.changeTimer);
      stop();
      this.isDeaf = false;
      this.endAbsence = undefined;
    };
    const read = async () => {
      // With the back end away altogether, every reading on the screen would fail.
      const settings = { params: { t: Date.now() }, timeout: patience, __unfollowed: true };
      const answered = await api.get("/version", settings).then(
        () => true,
        () => false,
      );
      if (answered && this.endAbsence === end) this.tellMissed();
    };
    this.endAbsence = end;
  }

  /** Somebody has changed something here. Without its event the screen shows it once it is read. */
  noteChange(): void {
    if (!this.isDeaf) return;
    clearTimeout(this.changeTimer);
    this.changeTimer = setTimeout(() => this.tellMissed(), afterChange);
  }

  /** Reloading the page would do it too, and lose what the user is typing. */
  private async connectWithNewToken(socket: Socket): Promise<void> {
    const outcome = await this.renewToken();
    if (socket !== this.currentSocket || outcome === "refused") return;
    if (outcome === "unreachable") {
      this.scheduleReconnect(socket);
      return;
    }
    this.putTokenInQuery(socket);
    socket.connect();
  }

  /** What the server has refused came with a token that was replaced on the way: the new one goes at once. */
  private tryNewerToken(socket: Socket): boolean {
    const stored = readStoredToken();
    if (!stored || stored === socket.io.opts.query?.token) return false;
    this.putTokenInQuery(socket);
    socket.connect();
    return true;
  }

  private putTokenInQuery(socket: Socket): void {
    socket.io.opts.query = { token: readStoredToken(), r: "1" };
  }

  acquireJoin(key: string, record: JoinRecord): void {
    const held = this.joinSubscriptions.get(key);
    if (held) {
      held.count++;
      return;
    }
    this.joinSubscriptions.set(key, { ...record, count: 1, joined: false });
    this.flushJoins();
  }

  releaseJoin(key: string): void {
    const held = this.joinSubscriptions.get(key);
    if (!held) return;
    held.count = Math.max(0, held.count - 1);
    if (held.count > 0) return;
    this.joinSubscriptions.delete(key);
    if (held.joined && this.currentSocket?.connected) {
      this.currentSocket.emit(`leave${held.event}`, ...held.params);
    }
  }

  /** Sends the joins that the present connection has not seen yet. */
  flushJoins(): void {
    if (!this.socketReady || !this.currentSocket?.connected) return;
    for (const record of this.joinSubscriptions.values()) {
      if (record.joined || record.count === 0) continue;
      if (debugging()) console.debug("Joining", record);
      this.currentSocket.emit(`join${record.event}`, ...record.params);
      record.joined = true;
    }
  }

  markJoinsDisconnected(): void {
    for (const record of this.joinSubscriptions.values()) record.joined = false;
  }

  registerManagedSocket(socket: ManagedSocket): void {
    if (socket.active) this.managedSockets.add(socket);
  }

  unregisterManagedSocket(socket: ManagedSocket): void {
    this.managedSockets.delete(socket);
  }

  disconnectManagedSockets(): void {
    for (const socket of [...this.managedSockets]) socket.disconnect();
    this.managedSockets.clear();
    this.joinSubscriptions.clear();
  }

  scheduleReconnect(socket: Socket): void {
    if (socket !== this.currentSocket || this.reconnectTimer) return;
    this.reconnectAttempts++;
    const wait = Math.min(1000 * 2 ** (this.reconnectAttempts - 1), 30_000);
    this.reconnectTimer = setTimeout(() => {
      this.reconnectTimer = undefined;
      if (socket !== this.currentSocket || socket.connected) return;
      const token = readStoredToken();
      if (token === this.refusedToken || this.hasRunOut(token)) {
        void this.connectWithNewToken(socket);
        return;
      }
      this.putTokenInQuery(socket);
      socket.connect();
    }, wait);
  }

  resetReconnectBackoff(): void {
    clearTimeout(this.reconnectTimer);
    this.reconnectTimer = undefined;
    this.reconnectAttempts = 0;
  }

  /** Ends the connection with everything that hangs on it. */
  close(): void {
    const socket = this.currentSocket;
    if (!socket) return;
    this.resetReconnectBackoff();
    this.endAbsence?.();
    releaseReadings();
    this.disconnectManagedSockets();
    this.currentSocket = undefined;
    this.socketReady = false;
    this.currentCompanyId = -1;
    this.currentUserId = -1;
    socket.removeAllListeners();
    socket.offAny();
    socket.io.off("reconnect_attempt");
    socket.disconnect();
  }
}

export const socketManager = new SocketManager();

api.interceptors.response.use((answer) => {
  const { method, __traceless } = answer.config;
  if (method !== "get" && !__traceless) socketManager.noteChange();
  return answer;
});

/**
 * The connection comes and goes with the session, and is on its way while that is still being renewed. The renewal may
 * bring another person than the one who was stored.
 */
function followSession(): void {
  const { isAuth, renewing } = sessionStore.getState();
  const wanted = isAuth || renewing;
  if (!wanted || !socketManager.isOfStoredSession()) socketManager.close();
  if (wanted && !socketManager.currentSocket) socketManager.getSocket(storedCompanyId());
}
followSession();
sessionStore.subscribe(followSession);
