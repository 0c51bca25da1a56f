import type { Server as HttpServer } from "node:http";
import { Server, type Socket } from "socket.io";
import { readBearer } from "./tokens";
import type { Company } from "./world/company";

let io: Server | undefined;

type ConnectionListener = (socket: Socket, companyId: number, userId: number) => void;
const listeners: ConnectionListener[] = [];

/** For resources that answer commands of their own, such as "userStatus". */
export function onConnection(listener: ConnectionListener): void {
  listeners.push(listener);
}

export function startRealtime(server: HttpServer): void {
  io = new Server(server, {
    transports: ["websocket"],
    pingInterval: 18_000,
    pingTimeout: 18_000,
    cors: { origin: true, credentials: true },
  });
  io.on("connection", (socket) => {
    const claims = readBearer(String(socket.handshake.query.token ?? ""));
    if (!claims) {
      socket.disconnect(true);
      return;
    }
    if (isAway(claims.companyId)) {
      socket.conn.close(true);
      return;
    }
    void socket.join([companyRoom(claims.companyId), userRoom(claims.userId)]);
    socket.onAny((command: string, ...params: unknown[]) => {
      const [, verb, room] = /^(join|leave)(.+)$/.exec(command) ?? [];
      if (verb === "join") void socket.join(`${room}:${params.join()}`);
      if (verb === "leave") void socket.leave(`${room}:${params.join()}`);
    });
    for (const listener of listeners) listener(socket, claims.companyId, claims.userId);
    socket.emit("ready");
  });
}

const away = new Set<number>();

/** For this company's people the back end is out of reach. */
export const isAway = (companyId: number | undefined) => companyId !== undefined && away.has(companyId);

export function setAway(companyId: number, on: boolean): void {
  if (!on) {
    away.delete(companyId);
    return;
  }
  away.add(companyId);
  dropConnections(companyId, "line");
}

const companyRoom = (id: number) => `company:${id}`;
const userRoom = (id: number) => `user:${id}`;

/** Tells everybody of the company, or only some of its people, about a change. */
export function announce(
  company: Pick<Company, "id">,
  topic: string,
  payload: unknown,
  { to }: { to?: number[] } = {},
): void {
  const rooms = to ? to.map(userRoom) : companyRoom(company.id);
  io?.to(rooms).emit(`company-${company.id}-${topic}`, payload);
}

/** Whether one of these people has joined a room, such as "RareBox:42", with some connection. */
export function isIn(room: string, people: number[]): boolean {
  const joined = [...(io?.sockets.adapter.rooms.get(room) ?? [])];
  return joined.some((id) =>
    people.some((person) => io?.sockets.adapter.rooms.get(userRoom(person))?.has(id)),
  );
}

/** An event without a company in its name; it reaches the companies named, or all of them. */
export function announceEverywhere(event: string, payload: unknown, companies?: number[]): void {
  if (companies) io?.to(companies.map(companyRoom)).emit(event, payload);
  else io?.emit(event, payload);
}

/** Closes the connections of a company as the server does, or cuts them as a bad line does. */
export function dropConnections(companyId: number, how: "server" | "line"): void {
  for (const socket of io?.sockets.sockets.values() ?? []) {
    if (!socket.rooms.has(companyRoom(companyId))) continue;
    if (how === "server") socket.disconnect(true);
    else socket.conn.close(true);
  }
}
