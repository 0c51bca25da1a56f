import Fade, { type FadeProps } from "@mui/material/Fade";
import Grow, { type GrowProps } from "@mui/material/Grow";
import Popper, { type PopperProps } from "@mui/material/Popper";
import Slide, { type SlideProps } from "@mui/material/Slide";
import { useForkRef } from "@mui/material/utils";
import { type Ref, useRef } from "react";
import { useBackCloses } from "../../browser/useBackCloses";
import { holdsWork } from "./holdsWork";

type Appearing<Props> = Props & { ref?: Ref<HTMLElement> };

const pressEscape = (place: Element | null | undefined) =>
  place?.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));

/** The way back closes what appears, as Escape does, and does nothing once something was typed there. */
function useWayBack({ in: shown = false, ref }: Appearing<{ in?: boolean }>) {
  const part = useRef<HTMLElement>(null);
  useBackCloses(shown, () => {
    const frame = part.current?.closest(".MuiModal-root");
    if (frame && !holdsWork(frame)) pressEscape(part.current);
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

/** Where every list appears that belongs to a field for searching. What was typed in the field stays. */
export function ChoicesPopper(props: PopperProps) {
  const { open, anchorEl } = props;
  useBackCloses(open, () => anchorEl instanceof Element && pressEscape(anchorEl.querySelector("input")));
  return <Popper {...props} />;
}
