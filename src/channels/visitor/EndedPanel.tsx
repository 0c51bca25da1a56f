/*
 * Shows the farewell after a conversation has ended and offers to begin another. The close button
 * appears only inside a frame and not in link mode, since it asks the surrounding site to close
 * the frame.
 */
import { isFramed, requestFrameClose } from "./frame";
import styles from "./PublicWebchatPage.module.css";

export function EndedPanel({ onAgain, linkMode }: { onAgain: () => void; linkMode: boolean }) {
  return (
    <div className={`${styles.panel} ${styles.ended}`}>
      <span className={styles.wave} aria-hidden>
        👋
      </span>
      <h2 className={styles.title}>Conversa encerrada.</h2>
      <p className={styles.greeting}>Obrigado pelo contato! Se precisar, é só começar uma nova conversa.</p>
      <button type="button" className={styles.main} autoFocus onClick={onAgain}>
        Nova conversa
      </button>
      {isFramed() && !linkMode && (
        <button type="button" className={styles.plain} onClick={requestFrameClose}>
          Fechar
        </button>
      )}
    </div>
  );
}
