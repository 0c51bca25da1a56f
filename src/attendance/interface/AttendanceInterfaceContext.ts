import { createContext, useContext } from "react";
import {
  type AttendanceInterfaceState,
  type AttendancePreferences,
  defaultAttendanceInterfaceState,
} from "./attendanceInterface";

export interface AttendanceInterfaceValue {
  state: AttendanceInterfaceState;
  loading: boolean;
  saving: boolean;
  /** The last failure's text; empty when there is none. */
  error: string;
  /** The last reading that nobody had pressed for has failed. */
  outdated: boolean;
  /** True when the change was saved, false when not, nothing when a running save took it along. */
  setPreferences: (change: Partial<AttendancePreferences>) => Promise<boolean | undefined>;
  reload: (by?: "background") => Promise<void>;
  /** The composer is recording or sending: layout and navigation must not change under it. */
  layoutSwitchBlocked: boolean;
  setLayoutSwitchBlocked: (blocked: boolean) => void;
  /** The dialog of the finer choices is open. */
  editing: boolean;
  setEditing: (editing: boolean) => void;
}

export const AttendanceInterfaceContext = createContext<AttendanceInterfaceValue>({
  state: defaultAttendanceInterfaceState,
  loading: false,
  saving: false,
  error: "",
  outdated: false,
  setPreferences: async () => undefined,
  reload: async () => undefined,
  layoutSwitchBlocked: false,
  setLayoutSwitchBlocked: () => undefined,
  editing: false,
  setEditing: () => undefined,
});

export const useAttendanceInterface = (): AttendanceInterfaceValue => useContext(AttendanceInterfaceContext);
