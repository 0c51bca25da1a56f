import BackIcon from "@mui/icons-material/ArrowBack";
import SettingsIcon from "@mui/icons-material/SettingsOutlined";
import Button from "@mui/material/Button";
import ClickAwayListener from "@mui/material/ClickAwayListener";
import Dialog from "@mui/material/Dialog";
import IconButton from "@mui/material/IconButton";
import Paper from "@mui/material/Paper";
import Popper from "@mui/material/Popper";
import Tooltip from "@mui/material/Tooltip";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useEffect, useState } from "react";
import { useStore } from "zustand";
import { useBackCloses } from "../../core/browser/useBackCloses";
import type { Softphone } from "./createSoftphone";
import { DialerView } from "./DialerView";
import { isNativeCallPlatform } from "./nativeCall";
import { SoftphoneSettingsView } from "./SoftphoneSettingsView";
import styles from "./softphone.module.css";
import { softphoneStatusTitle, statusTone } from "./softphoneConfig";

interface Props {
  softphone: Softphone;
  open: boolean;
  /** The button under which it opens. */
  button: HTMLElement | null;
}

interface ViewProps {
  softphone: Softphone;
  narrow: boolean;
  onClose: () => void;
}

function PhoneView({ softphone, narrow, onClose }: ViewProps) {
  const { store } = softphone;
  const state = useStore(store);
  const inSettings = state.view === "settings";
  const show = (view: "dialer" | "settings") => store.setState({ view });
  const back = () => (inSettings ? show("dialer") : onClose());
  const dot = (
    <span className={styles.dot} data-tone={state.registered ? "online" : statusTone(state.config)} />
  );
  return (
    <div className={styles.phone} data-narrow={narrow}>
      <header className={styles.head}>
        {narrow && (
          <Button
            size="small"
            startIcon={<BackIcon />}
            aria-label={inSettings ? "Voltar ao discador" : "Voltar para a tela anterior"}
            onClick={back}
          >
            Voltar
          </Button>
        )}
        {!narrow && inSettings && (
          <IconButton size="small" aria-label="Voltar ao discador" onClick={back}>
            <BackIcon fontSize="small" />
          </IconButton>
        )}
        {(narrow || !inSettings) && dot}
        <strong>{inSettings ? "Configuracoes" : softphoneStatusTitle(state.config, state)}</strong>
        {!inSettings && (
          <Tooltip title="Configuracoes">
            <IconButton size="small" aria-label="Configuracoes do softphone" onClick={() => show("settings")}>
              <SettingsIcon fontSize="small" />
            </IconButton>
          </Tooltip>
        )}
      </header>
      {inSettings ? (
        <SoftphoneSettingsView softphone={softphone} />
      ) : (
        <DialerView softphone={softphone} narrow={narrow} />
      )}
    </div>
  );
}

/** Open dialogs fetch the focus back from everything beside them, but not from the telephone. */
function useOwnFocus(panel: HTMLElement | null) {
  useEffect(() => {
    if (!panel) return;
    // Dialogs listen at the document, one step further out.
    const page = document.documentElement;
    const keep = (event: FocusEvent) => {
      if (panel.contains(event.target as Node)) event.stopPropagation();
    };
    page.addEventListener("focusin", keep);
    return () => page.removeEventListener("focusin", keep);
  }, [panel]);
}

/** Without a title of its own, which dialogs otherwise are named after. */
const named = { "aria-label": "Telefone", "aria-labelledby": undefined };

/** The dialer under its button, or on a phone over the whole screen. Closing it ends nothing. */
export function SoftphonePanel({ softphone, open, button }: Props) {
  const narrow = useMediaQuery("(max-width: 600px)", { noSsr: true }) || isNativeCallPlatform();
  const { closePanel: close, store } = softphone;
  // A call that rings beside the page holds nobody back.
  const wanted = useStore(store, (state) => state.open);
  useBackCloses(wanted && !narrow, close);
  const [panel, setPanel] = useState<HTMLElement | null>(null);
  useOwnFocus(panel);
  if (narrow) {
    return (
      <Dialog open={open} fullScreen onClose={close} slotProps={{ paper: named }}>
        <PhoneView softphone={softphone} narrow onClose={close} />
      </Dialog>
    );
  }
  // In some layouts the button is out of sight; a call still has to be seen.
  const hidden = !button?.getClientRects().length;
  const corner = { getBoundingClientRect: () => new DOMRect(window.innerWidth - 12, 56, 0, 0) };
  return (
    // Nobody who is typing loses the keyboard to a call.
    <Popper
      open={open}
      anchorEl={hidden ? corner : button}
      placement="bottom-end"
      className={styles.popper ?? ""}
    >
      <ClickAwayListener
        mouseEvent="onMouseDown"
        // Its button closes it by itself.
        onClickAway={({ target }) => button?.contains(target as Node) || close()}
      >
        <Paper
          ref={setPanel}
          role="dialog"
          aria-label="Telefone"
          elevation={8}
          className={styles.paper ?? ""}
          // Whoever types beside a call goes on there: on "Mudo" or "Espera", every space would press it again.
          // Who clicks a digit means to dial, and the digits typed behind it aren't for a customer.
          onMouseDown={(event) => {
            const onButton = (event.target as Element).closest("button:not([data-key])");
            if (onButton && !panel?.contains(document.activeElement)) event.preventDefault();
          }}
          onKeyDown={({ key }) => {
            if (key !== "Escape") return;
            close();
            button?.focus();
          }}
        >
          <PhoneView softphone={softphone} narrow={false} onClose={close} />
        </Paper>
      </ClickAwayListener>
    </Popper>
  );
}
