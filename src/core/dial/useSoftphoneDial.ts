/*
 * Ties the page's one softphone dialer to the signed-in user. The scope built from the session
 * decides whether calling is offered, and it is checked again at the moment of dialing.
 */
import { useSyncExternalStore } from "react";
import { toast } from "../notify/toast";
import { useSession } from "../session/AuthContext";
import {
  dialWithSoftphone,
  isSoftphoneDialAvailable,
  softphoneScope,
  subscribeSoftphoneDial,
} from "./softphoneDialBridge";

export interface Dialer {
  /** Whether the signed-in user's softphone is ready to call. */
  available: boolean;
  dial: (phone: string) => void;
}

export function useSoftphoneDial(): Dialer {
  const scope = softphoneScope(useSession().user);
  return {
    available: useSyncExternalStore(subscribeSoftphoneDial, () => isSoftphoneDialAvailable(scope)),
    dial: (phone) => {
      // Covers a missing dialer, a text that gives no 8 to 15 digits, and an opener that declines.
      if (!dialWithSoftphone(scope, phone)) toast.warning("Softphone indisponível para este número.");
    },
  };
}
