import { type ReactNode, useEffect, useMemo } from "react";
import { useLocation } from "react-router";
import { useStore } from "zustand";
import { t } from "../../core/i18n/t";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { useLineBack } from "../../core/realtime/useLineBack";
import { useSession } from "../../core/session/AuthContext";
import { AttendanceInterfaceContext } from "./AttendanceInterfaceContext";
import { createPreferencesStore } from "./attendancePreferencesStore";

const AttendancePreferencesDialog = lazyDialog(() =>
  import("./AttendancePreferencesDialog").then((module) => module.AttendancePreferencesDialog),
);

export function AttendanceInterfaceProvider({ children }: { children: ReactNode }) {
  const { user } = useSession();
  const scope = user.companyId && user.id ? `${user.companyId}:${user.id}` : "";
  // Another person starts from nothing.
  const store = useMemo(() => createPreferencesStore(scope), [scope]);

  // What was chosen in another tab or at another computer arrives when the agent comes back to this one.
  useEffect(() => {
    const leave = store.enter();
    const onFocus = () => void store.getState().reload("background");
    window.addEventListener("focus", onFocus);
    return () => {
      window.removeEventListener("focus", onFocus);
      leave();
    };
  }, [store]);

  const value = useStore(store);
  const unread = value.outdated || value.error === t("attendanceInterface.loadError");
  useLineBack(() => void value.reload("background"), unread);

  const screen = useLocation().pathname.split("/")[1];
  useEffect(() => () => store.getState().setEditing(false), [store, screen]);

  return (
    <AttendanceInterfaceContext value={value}>
      {children}
      {/* What is chosen in it may put another screen in the place of the one where it was opened. */}
      {value.editing && <AttendancePreferencesDialog open onClose={() => value.setEditing(false)} />}
    </AttendanceInterfaceContext>
  );
}
