import { createContext } from "react";

/** What the form in a dialog and the frame around it tell each other. */
export interface OpenFrame {
  /** Something is being sent: the dialog stays open, and its form sends nothing else. */
  busy: boolean;
  /** To be called when somebody has typed or chosen something. */
  tellTyped: () => void;
}

export const OpenFrameContext = createContext<OpenFrame>({ busy: false, tellTyped: () => {} });
