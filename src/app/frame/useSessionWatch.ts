/*
 * Ties the signed-in user to the socket for as long as the calling component is mounted.
 */
import { useContext, useEffect } from "react";
import { clearAllButDrafts } from "../../conversation/composer/claimDrafts";
import { sameId } from "../../core/data/records";
import { toastError } from "../../core/http/toastError";
import { SocketContext } from "../../core/realtime/SocketContext";
import { useRealtime } from "../../core/realtime/useRealtime";
import { leaveEndedSession } from "../../core/session/session";
import { storedCompanyId } from "../../core/session/storedSession";

/**
 * In milliseconds: five minutes.
 */
const presenceEvery = 300_000;

/** Tells the back end that the user is here, and leaves when the same user signs in at another computer. */
export function useSessionWatch(): void {
  const manager = useContext(SocketContext);

  useRealtime("auth", ({ user }) => {
    // The event may concern another user, so only one whose id matches the stored one ends the
    // session here.
    if (!sameId(user?.id, localStorage.getItem("userId"))) return;
    toastError("Sua conta foi acessada em outro computador.");
    // The second's delay leaves time to see the message before the session is left.
    setTimeout(() => {
      clearAllButDrafts();
      leaveEndedSession();
    }, 1000);
  });

  // The first sign goes out at once, since the timer would wait a full interval. Unmounting stops
  // the timer and then closes the socket.
  useEffect(() => {
    const socket = manager.getSocket(storedCompanyId());
    const tell = () => socket.emit("userStatus");
    tell();
    const timer = setInterval(tell, presenceEvery);
    return () => {
      clearInterval(timer);
      socket.disconnect();
    };
  }, [manager]);
}
