import { createContext, type ReactNode, useContext, useEffect, useEffectEvent, useMemo } from "react";
import type { Reload } from "../../core/data/reload";
import { useLoad } from "../../core/data/useLoad";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { isOperatorAway } from "../../core/session/roles";
import { listConnections } from "./connectionService";
import { type WhatsAppsAction, whatsAppsReducer } from "./whatsAppsReducer";
import type { Whatsapp } from "./whatsapp";

interface WhatsAppsValue {
  whatsApps: Whatsapp[];
  /** True until the first load has ended. */
  loading: boolean;
  /** The list could not be read; what is shown may be old or nothing. */
  failed: boolean;
  reload: Reload;
}

export const WhatsAppsContext = createContext<WhatsAppsValue>({
  whatsApps: [],
  loading: false,
  failed: false,
  reload: () => undefined,
});

/** The company's connections. Who needs them while they are unread has them read again. */
export function useWhatsAppsContext(): WhatsAppsValue {
  const connections = useContext(WhatsAppsContext);
  const { failed, reload } = connections;
  const onOpening = useEffectEvent(() => {
    if (failed) reload("background");
  });
  useEffect(() => onOpening(), []);
  return connections;
}

/** The company's connections, read once and then followed live. */
export function useWhatsApps(): WhatsAppsValue {
  const { user } = useSession();
  // An operator in a customer's company has no connections to look after.
  const enabled = !isOperatorAway(user);
  const { data, error, loading, reload, setData } = useLoad(enabled ? "connections" : null, listConnections);
  const dispatch = (action: WhatsAppsAction) => setData((list = []) => whatsAppsReducer(list, action));

  useReconnect(reload, enabled);
  useRealtime(
    "whatsapp",
    (event) => {
      if (event.action === "update") dispatch({ type: "UPDATE_WHATSAPPS", payload: event.whatsapp });
      if (event.action === "delete") dispatch({ type: "DELETE_WHATSAPPS", payload: event.whatsappId });
    },
    { enabled },
  );
  useRealtime(
    "whatsappSession",
    (event) => {
      if (event.action === "update") dispatch({ type: "UPDATE_SESSION", payload: event.session });
    },
    { enabled },
  );

  const firstLoad = loading && !data && !error;
  const failed = Boolean(error);
  return useMemo(
    () => ({ whatsApps: data ?? [], loading: firstLoad, failed, reload }),
    [data, firstLoad, failed, reload],
  );
}

export function WhatsAppsProvider({ children }: { children: ReactNode }) {
  return <WhatsAppsContext value={useWhatsApps()}>{children}</WhatsAppsContext>;
}
