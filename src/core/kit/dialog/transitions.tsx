import Fade, { type FadeProps } from "@mui/material/Fade";
import Grow, { type GrowProps } from "@mui/material/Grow";
import Slide, { type SlideProps } from "@mui/material/Slide";
import { useForkRef } from "@mui/material/utils";
import { type Ref, useRef } from "react";
import { useBackCloses } from "../../browser/useBackCloses";
import { holdsWork } from "./holdsWork";

type Appearing<Props> = Props & { ref?: Ref<HTMLElement> };

/** The way back closes what appears, as Escape does, and does nothing once something was typed there. */
function useWayBack({ in: shown = false, ref }: Appearing<{ in?: boolean }>) {
  const part = useRef<HTMLElement>(null);
  useBackCloses(shown, () => {
    const frame = part.current?.closest(".MuiModal-root");
    if (!frame || holdsWork(frame)) return;
    part.current?.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));
  });
  // What keeps the focus inside needs it too.
  return useForkRef(part, ref);
}

/** How every dialog appears. */
export const DialogTransition = (props: Appearing<FadeProps>) => <Fade {...props} ref={useWayBack(props)} />;

/** How every drawer appears. */
export const DrawerTransition = (props: Appearing<SlideProps>) => (
  <Slide {...props} ref={useWayBack(props)} />
);

/** How every menu, popover and list of choices appears. */
export const PopoverTransition = (props: Appearing<GrowProps>) => <Grow {...props} ref={useWayBack(props)} />;
PopoverTransition.muiSupportAuto = true;
