/*
 * Shows the company's name and logo with the controls for sound, ending the conversation and
 * minimizing the frame. Ending takes two steps through the shared store: the header button only
 * opens a question, and the question's own button ends the session. While messages are still on
 * their way the question stays open with another text, and the same button then ends at once.
 */
import { useRef } from "react";
import { useStore } from "zustand";
import { mediaUrl, safeLink } from "../../core/http/addresses";
import { unlockChimeAudio } from "./chime";
import { isFramed, requestFrameClose } from "./frame";
import styles from "./VisitorHeader.module.css";
import type { VisitorRare } from "./visitorRare";
import type { WebchatPublicConfig } from "./visitorService";

interface Props {
  rare: VisitorRare;
  config: WebchatPublicConfig;
  linkMode: boolean;
}

export function VisitorHeader({ rare, config, linkMode }: Props) {
  const { sound, sessionToken, confirmingEnd, ending } = useStore(rare.store);
  // Without a usable logo address the balloon is shown in its place.
  const logo = safeLink(mediaUrl(config.logoUrl));
  // Kept so that focus can return to the button that opened the question.
  const end = useRef<HTMLButtonElement>(null);
  const goBack = () => {
    // Both marks are cleared, so going back also takes back an ending that is waiting for
    // messages, and the next question starts with its first text.
    rare.store.setState({ confirmingEnd: false, ending: false });
    // The pressed button disappears with the question; without this, keyboard users would lose
    // their place.
    end.current?.focus();
  };
  const toggleSound = () => {
    // Has to run within the click itself, since browsers allow sound to start only from a user's
    // action.
    unlockChimeAudio();
    rare.toggleSound();
  };
  // The question needs the session token as well as the mark, so it vanishes with the session even
  // if the mark is still set.
  return (
    <>
      <header className={styles.header}>
        {logo ? (
          <img className={styles.logo} src={logo} alt="" />
        ) : (
          <span className={styles.balloon} aria-hidden>
            💬
          </span>
        )}
        <div className={styles.names}>
          <h1 className={styles.name}>{config.name}</h1>
          <span className={styles.online}>● Atendimento online</span>
        </div>
        <button
          type="button"
          className={styles.round}
          aria-label={sound ? "Desligar som de aviso" : "Ligar som de aviso"}
          title={sound ? "Som de aviso ligado" : "Som de aviso desligado"}
          aria-pressed={sound}
          onClick={toggleSound}
        >
          {sound ? "🔔" : "🔕"}
        </button>
        {sessionToken && (
          <button
            ref={end}
            type="button"
            className={`${styles.round} ${styles.wide}`}
            aria-label="Encerrar conversa"
            title="Encerrar conversa"
            onClick={() => rare.store.setState({ confirmingEnd: true })}
          >
            Encerrar
          </button>
        )}
        {isFramed() && !linkMode && (
          <button
            type="button"
            className={styles.round}
            aria-label="Minimizar rare"
            title="Minimizar"
            onClick={requestFrameClose}
          >
            –
          </button>
        )}
      </header>
      {confirmingEnd && sessionToken && (
        <div className={styles.question} role="alertdialog" aria-label="Encerrar conversa">
          <p className={styles.text}>
            {ending
              ? "A conversa termina assim que chegar o que você enviou."
              : "Encerrar esta conversa? Se precisar depois, é só começar outra."}
          </p>
          <button type="button" className={styles.answer} autoFocus onClick={goBack}>
            Voltar
          </button>
          <button type="button" className={`${styles.answer} ${styles.end}`} onClick={rare.endWebchatSession}>
            {ending ? "Encerrar agora" : "Encerrar conversa"}
          </button>
        </div>
      )}
    </>
  );
}
