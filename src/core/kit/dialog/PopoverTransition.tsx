import Grow, { type GrowProps } from "@mui/material/Grow";
import { useForkRef } from "@mui/material/utils";
import { type Ref, useRef } from "react";
import { useBackClosesFrame } from "./useBackClosesFrame";

/** How every menu, popover and list of choices appears. On a phone the way back closes it, as Escape does. */
export function PopoverTransition({ ref, ...props }: GrowProps & { ref?: Ref<HTMLElement> }) {
  const paper = useRef<HTMLElement>(null);
  const frame = useBackClosesFrame(props.in === true, () =>
    paper.current?.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true })),
  );
  // What keeps the focus inside needs it too.
  return <Grow {...props} ref={useForkRef(paper, frame, ref)} />;
}
PopoverTransition.muiSupportAuto = true;
