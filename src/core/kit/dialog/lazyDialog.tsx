import Backdrop from "@mui/material/Backdrop";
import CircularProgress from "@mui/material/CircularProgress";
import { type ComponentType, type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { afterLeaving } from "../../browser/afterLeaving";
import { fetchLater } from "../../browser/fetchLater";
import { toastError } from "../../http/toastError";
import { RowBoundary } from "../show/RowBoundary";
import styles from "./lazyDialog.module.css";

/** The names under which dialogs, menus and popovers learn that they are open, and tell that they close. */
interface Opening {
  open?: boolean;
  modalOpen?: boolean;
  menuOpen?: boolean;
  onClose?: () => void;
  handleClose?: () => void;
}

/** Stands in the place of a dialog that could not be drawn, and closes it. */
function Undrawn({ close }: { close: () => void }) {
  const giveUp = useEffectEvent(() => {
    toastError("Não foi possível mostrar esta janela.");
    close();
  });
  useEffect(() => giveUp(), []);
  return null;
}

/**
 * Something that opens over the screen, fetched while the browser is idle or, at the latest, when it is opened.
 * When it can't be fetched or drawn it closes again and says so, and the screen below it stays; the next opening tries
 * once more.
 */
export function lazyDialog<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): (props: Props) => ReactNode {
  let ready: ComponentType<Props> | undefined;
  const fetch = async () => {
    ready ??= await load().catch(afterLeaving);
    return ready;
  };
  fetchLater(fetch);

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each dialog, while modules load
  function Dialog(props: Props) {
    const { open, modalOpen, menuOpen, onClose, handleClose }: Opening = props;
    const wanted = ![open, modalOpen, menuOpen].includes(false);
    const [Part, setPart] = useState<ComponentType<Props> | undefined>(() => ready);
    if (wanted && !Part && ready) setPart(() => ready);
    const close = () => (onClose ?? handleClose)?.();
    const giveUp = useEffectEvent(() => {
      toastError("Não foi possível abrir. Verifique a conexão e tente novamente.");
      close();
    });

    useEffect(() => {
      if (!wanted || Part) return;
      let awaited = true;
      fetch().then(
        (fetched) => awaited && setPart(() => fetched),
        () => awaited && giveUp(),
      );
      return () => {
        awaited = false;
      };
    }, [wanted, Part]);

    if (Part) {
      return (
        <RowBoundary record={wanted} frame={() => <Undrawn close={close} />}>
          <Part {...props} />
        </RowBoundary>
      );
    }
    if (!wanted) return null;
    return (
      // Most are there before the eye could catch anything.
      <Backdrop open invisible data-opening style={{ transitionDelay: "300ms", zIndex: 1400 }}>
        <span className={styles.coming}>
          <CircularProgress size={28} aria-label="Carregando" />
        </span>
      </Backdrop>
    );
  }
  return Dialog;
}
