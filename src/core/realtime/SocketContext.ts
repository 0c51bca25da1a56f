import { createContext } from "react";
import type { RealtimeSocket } from "./managedSocket";

interface SocketLender {
  getSocket: (companyId: number | string | null | undefined) => RealtimeSocket;
}

const nothing = () => undefined;

/**
 * Who lends the realtime connection: the signed-in frame does. Elsewhere there is none, and the sign-in screens load
 * nothing for it; tests and stories may put somebody else in.
 */
export const SocketContext = createContext<SocketLender>({
  getSocket: () => ({ on: nothing, off: nothing, emit: nothing, disconnect: nothing }),
});
