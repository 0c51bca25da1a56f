import PhoneIcon from "@mui/icons-material/Phone";
import Badge from "@mui/material/Badge";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useEffect, useState } from "react";
import { createPortal } from "react-dom";
import { useStore } from "zustand";
import { claimCursor } from "../../core/browser/cursor";
import { publishSoftphoneDialBridge, softphoneScope } from "../../core/dial/softphoneDialBridge";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { useLineBack } from "../../core/realtime/useLineBack";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { createSoftphone } from "./createSoftphone";
import { isSecure, softphoneStatusTitle } from "./softphoneConfig";
import { answerButtonId, hasCall, type SoftphoneState } from "./softphoneStore";

const SoftphonePanel = lazyDialog(() => import("./SoftphonePanel").then((module) => module.SoftphonePanel));

interface Props {
  /** Registers the extension as soon as the settings allow it, and brings it back after losses. */
  autoRegister?: boolean;
  /** One of several; other screens don't dial with it. */
  inline?: boolean;
  /** Where its button stands; else where it is mounted. */
  triggerTarget?: HTMLElement | null;
}

/** Whether other screens may hand over a number. */
const isFree = ({ config, registered, dialing, ...state }: SoftphoneState): boolean =>
  config?.canRegister === true &&
  config.permissions?.dial === true &&
  config.canDialExternal === true &&
  registered &&
  isSecure() &&
  !dialing &&
  !hasCall(state);

/** How long to wait for further news before the settings are read again. */
const calm = 2000;

/** The agent's telephone: its button, and behind it everything that a call needs. */
export function Softphone({ autoRegister = false, inline = false, triggerTarget }: Props) {
  const scope = softphoneScope(useSession().user);
  const [softphone] = useState(() => createSoftphone({ scope: scope ?? "", autoRegister }));
  const { store } = softphone;
  const [button, setButton] = useState<HTMLButtonElement | null>(null);
  const title = useStore(store, (state) => softphoneStatusTitle(state.config, state));
  const ringing = useStore(store, ({ invitation, established }) => Boolean(invitation) && !established);
  const registered = useStore(store, (state) => state.registered);
  const open = useStore(store, (state) => state.open) || ringing;
  const free = useStore(store, isFree) && !inline;

  useEffect(() => {
    softphone.start();
    return softphone.stop;
  }, [softphone]);

  /** Whatever may have changed the settings; a burst of it counts once. */
  const [reloadSoon] = useState(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    return () => {
      clearTimeout(timer);
      timer = setTimeout(() => void softphone.loadSoftphoneConfig(), calm);
    };
  });
  // What was changed meanwhile was told to nobody, and a telephone that has given up tries again.
  useLineBack(reloadSoon, true);
  useRealtime("telephony-event", (event) => {
    if (event?.type === "configuration_changed") reloadSoon();
  });
  useEffect(() => {
    const names = ["focus", "tarvix:telephony-config-changed"];
    for (const name of names) window.addEventListener(name, reloadSoon);
    return () => {
      for (const name of names) window.removeEventListener(name, reloadSoon);
    };
  }, [reloadSoon]);

  useEffect(() => {
    if (!free || !button) return;
    return publishSoftphoneDialBridge(scope, (digits) => {
      if (!store.getState().registered) return false;
      claimCursor();
      store.setState({ number: digits, view: "dialer", open: true });
      return true;
    });
  }, [free, button, scope, store]);

  const toggle = () => {
    if (!open) claimCursor();
    store.setState({ open: ringing || !open });
    // Whoever comes here by the keyboard while it rings wants to answer.
    if (ringing) document.getElementById(answerButtonId)?.focus();
    else if (!open) void softphone.loadSoftphoneConfig();
  };
  const trigger = (
    <Tooltip title={open ? "" : title}>
      <IconButton
        ref={setButton}
        aria-label="Abrir telefone"
        aria-haspopup="dialog"
        aria-expanded={open}
        onClick={toggle}
      >
        <Badge
          color={ringing ? "error" : "success"}
          variant={ringing ? "standard" : "dot"}
          badgeContent={ringing ? "!" : undefined}
          invisible={!ringing && !registered}
        >
          <PhoneIcon />
        </Badge>
      </IconButton>
    </Tooltip>
  );
  return (
    <>
      {triggerTarget ? createPortal(trigger, triggerTarget) : trigger}
      <SoftphonePanel softphone={softphone} open={open} button={button} />
    </>
  );
}
