import Grow, { type GrowProps } from "@mui/material/Grow";
import { useForkRef } from "@mui/material/utils";
import type { Ref } from "react";
import { useBackClosesFrame } from "../kit/dialog/useBackClosesFrame";

/** How every menu, popover and list of choices appears. On a phone the way back closes it, as Escape does. */
export function PopoverTransition({ ref, ...props }: GrowProps & { ref?: Ref<HTMLElement> }) {
  const frame = useBackClosesFrame(props.in === true, () =>
    frame.current?.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true })),
  );
  // What keeps the focus inside needs it too.
  return <Grow {...props} ref={useForkRef(frame, ref)} />;
}
PopoverTransition.muiSupportAuto = true;
