import { createContext } from "react";

/** What the frame of a dialog tells the form in it. */
interface OpenFrame {
  /** Something is being sent: the dialog stays open, and its form sends nothing else. */
  busy: boolean;
}

export const OpenFrameContext = createContext<OpenFrame>({ busy: false });
