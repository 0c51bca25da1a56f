import useMediaQuery from "@mui/material/useMediaQuery";
import { type RefObject, useRef } from "react";
import { useBackCloses } from "../../browser/useBackCloses";
import { holdsWork } from "./slippedBeside";

/**
 * On a narrow screen the way back closes the dialog or drawer that gets the `ref`, and does nothing once something was
 * typed there.
 */
export function useBackClosesFrame(open: boolean, close: () => void): RefObject<HTMLDivElement | null> {
  const narrow = useMediaQuery("(width < 960px)", { noSsr: true });
  const frame = useRef<HTMLDivElement>(null);
  useBackCloses(open && narrow, () => {
    if (!frame.current || !holdsWork(frame.current)) close();
  });
  return frame;
}
