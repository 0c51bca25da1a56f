/*
 * Lets one borrower of the shared connection add handlers and join rooms, and give everything back
 * with a single disconnect. Handlers go onto the raw socket and are remembered here, so that only
 * the borrower's own are taken off again. Joining or leaving a room goes to the owner instead,
 * which counts holders across wrappers and does the sending. The owner knows a wrapper from its
 * first handler or room until it holds neither.
 */
import type { Socket } from "socket.io-client";
import type { JoinRecord } from "./socketManager";

// biome-ignore lint/suspicious/noExplicitAny: each event has a payload of its own
type RealtimeHandler = (...args: any[]) => void;

export interface RealtimeSocket {
  on(event: string, handler: RealtimeHandler): void;
  off(event: string, handler?: RealtimeHandler): void;
  emit(command: string, ...args: unknown[]): void;
  disconnect(): void;
}

interface Owner {
  socketReady: boolean;
  acquireJoin(key: string, record: JoinRecord): void;
  releaseJoin(key: string): void;
  registerManagedSocket(socket: ManagedSocket): void;
  unregisterManagedSocket(socket: ManagedSocket): void;
}

/** Stands in where there is no session to follow. */
export class NullSocket implements RealtimeSocket {
  on(): void {}
  off(): void {}
  emit(): void {}
  disconnect(): void {}
}

const eventName = (event: string) => (event === "connect" ? "ready" : event);

/** What one screen holds of the shared connection: its handlers and its rooms, released together. */
export class ManagedSocket implements RealtimeSocket {
  callbacks: { event: string; handler: RealtimeHandler }[] = [];
  joins = new Map<string, JoinRecord>();
  active = true;

  constructor(
    readonly socketManager: Owner,
    readonly rawSocket: Socket,
  ) {}

  on(event: string, handler: RealtimeHandler): void {
    const name = eventName(event);
    this.callbacks.push({ event: name, handler });
    this.rawSocket.on(name, handler);
    this.socketManager.registerManagedSocket(this);
    // The event has already passed on this connection, so a latecomer is called at once, inside
    // `on`, and needn't wait for a reconnection.
    if (name === "ready" && this.socketManager.socketReady) handler();
  }

  /** Calls the handlers of what the manager has to say, and not the server. */
  tell(event: string): void {
    // The copy keeps a handler that is added during the round from being called in it.
    for (const held of [...this.callbacks]) if (held.event === event) held.handler();
  }

  off(event: string, handler?: RealtimeHandler): void {
    const name = eventName(event);
    this.callbacks = this.callbacks.filter((held) => {
      const goes = held.event === name && (!handler || held.handler === handler);
      // Taking off by name alone would also remove the handlers of other wrappers.
      if (goes) this.rawSocket.off(name, held.handler);
      return !goes;
    });
    this.releaseIfIdle();
  }

  emit(command: string, ...params: unknown[]): void {
    const [, verb, room] = /^(join|leave)(.+)$/.exec(command) ?? [];
    if (!verb || !room) {
      this.rawSocket.emit(command, ...params);
      return;
    }
    // "joinRareBox" with "42" gives `RareBox:["42"]`, with the number 42 `RareBox:[42]`: a leave
    // must repeat the join's parameters exactly.
    const key = `${room}:${JSON.stringify(params)}`;
    if (verb === "join" && !this.joins.has(key)) {
      const record = { event: room, params };
      this.joins.set(key, record);
      this.socketManager.registerManagedSocket(this);
      this.socketManager.acquireJoin(key, record);
    }
    // Only a room held here is released, so a stray leave can't lower the count of others.
    if (verb === "leave" && this.joins.delete(key)) {
      this.socketManager.releaseJoin(key);
      this.releaseIfIdle();
    }
  }

  disconnect(): void {
    if (!this.active) return;
    for (const key of this.joins.keys()) this.socketManager.releaseJoin(key);
    for (const { event, handler } of this.callbacks) this.rawSocket.off(event, handler);
    this.joins.clear();
    this.callbacks = [];
    this.active = false;
    this.socketManager.unregisterManagedSocket(this);
  }

  releaseIfIdle(): void {
    if (this.callbacks.length === 0 && this.joins.size === 0) {
      this.socketManager.unregisterManagedSocket(this);
    }
  }
}
