/*
 * Puts a disabled telephone icon into the given place at once and mounts the real softphone later,
 * so that loading it doesn't compete with the first screen.
 */
import PhoneIcon from "@mui/icons-material/Phone";
import IconButton from "@mui/material/IconButton";
import { useEffect, useState } from "react";
import { createPortal } from "react-dom";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import styles from "./LoggedInLayout.module.css";

const Softphone = lazyPanel(
  () => import("../../telephony/softphone/Softphone").then((module) => module.Softphone),
  null,
);

/** The telephone, which begins once the first screen stands. Until then its icon stands there. */
export function LatePhone({ place }: { place: HTMLElement }) {
  const [begun, setBegun] = useState(false);
  useEffect(() => {
    const begin = () => setBegun(true);
    // A busy page may have no idle moment, so the timeout makes the browser call after 3000 ms at
    // the latest. Where `requestIdleCallback` doesn't exist, one second has to do.
    if ("requestIdleCallback" in window) requestIdleCallback(begin, { timeout: 3000 });
    else setTimeout(begin, 1000);
  }, []);
  return (
    <>
      {createPortal(
        <IconButton disabled className={styles.comingPhone} aria-hidden>
          <PhoneIcon />
        </IconButton>,
        place,
      )}
      {begun && <Softphone autoRegister triggerTarget={place} />}
    </>
  );
}
