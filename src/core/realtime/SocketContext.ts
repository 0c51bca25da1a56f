import { createContext } from "react";
import { type SocketManager, socketManager } from "./socketManager";

/** Who lends the realtime connection; tests and stories may put somebody else in. */
export const SocketContext = createContext<Pick<SocketManager, "getSocket">>(socketManager);
