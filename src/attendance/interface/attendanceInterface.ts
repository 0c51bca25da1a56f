export type AttendanceLayout = "classic" | "kanban" | "focused" | "whatsapp" | "velora";
export type PanelChoice = "auto" | "shown" | "hidden";
export type PinnedAction = "invoice" | "pix" | "boleto";

/** An agent's own choices for the attendance screen. */
export interface AttendancePreferences {
  navigation: "top" | "sidebar";
  /** Null takes what the company has set. */
  layout: AttendanceLayout | null;
  customerPanel: PanelChoice;
  conversationList: PanelChoice;
  pinnedActions: PinnedAction[];
  /** Goes back with every change, so that two places don't overwrite each other. */
  revision: number;
}

/** What the company sets for everybody. */
export interface AttendancePolicy {
  defaultLayout: AttendanceLayout;
  allowUserOverride: boolean;
  revision: number;
}

export interface AttendanceInterfaceState {
  preferences: AttendancePreferences;
  policy: AttendancePolicy;
  /** The layout in force, decided by the back end. */
  effectiveLayout: AttendanceLayout;
  canChangeLayout: boolean;
}

export const defaultAttendanceInterfaceState: AttendanceInterfaceState = {
  preferences: {
    navigation: "top",
    layout: null,
    customerPanel: "auto",
    conversationList: "auto",
    pinnedActions: ["invoice"],
    revision: 0,
  },
  policy: { defaultLayout: "classic", allowUserOverride: true, revision: 0 },
  effectiveLayout: "classic",
  canChangeLayout: true,
};

/** Every attendance screen is drawn by this record, so what it lacks is as usual; without preferences it is none. */
export function completeInterface(answer: AttendanceInterfaceState): AttendanceInterfaceState {
  const usual = defaultAttendanceInterfaceState;
  const { pinnedActions } = answer.preferences;
  return {
    ...usual,
    ...answer,
    preferences: {
      ...usual.preferences,
      ...answer.preferences,
      pinnedActions: Array.isArray(pinnedActions) ? pinnedActions : usual.preferences.pinnedActions,
    },
  };
}
