import { type ReactNode, useEffect, useMemo } from "react";
import { useStore } from "zustand";
import { t } from "../../core/i18n/t";
import { useLineBack } from "../../core/realtime/useLineBack";
import { useSession } from "../../core/session/AuthContext";
import { AttendanceInterfaceContext } from "./AttendanceInterfaceContext";
import { createPreferencesStore } from "./attendancePreferencesStore";

export function AttendanceInterfaceProvider({ children }: { children: ReactNode }) {
  const { user } = useSession();
  const scope = user.companyId && user.id ? `${user.companyId}:${user.id}` : "";
  // Another person starts from nothing.
  const store = useMemo(() => createPreferencesStore(scope !== ""), [scope]);

  // What was chosen in another tab or at another computer arrives when the agent comes back to this one.
  useEffect(() => {
    const leave = store.enter();
    const onFocus = () => void store.getState().reload();
    window.addEventListener("focus", onFocus);
    return () => {
      window.removeEventListener("focus", onFocus);
      leave();
    };
  }, [store]);

  const value = useStore(store);
  useLineBack(() => void value.reload(), value.error === t("attendanceInterface.loadError"));

  return <AttendanceInterfaceContext value={value}>{children}</AttendanceInterfaceContext>;
}
