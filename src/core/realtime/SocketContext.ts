import { createContext } from "react";
import { type SocketManager, socketManager } from "./socketManager";

export const SocketContext = createContext<Pick<SocketManager, "getSocket">>(socketManager);
