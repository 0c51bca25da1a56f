import { withSampleName } from "../campaignText";
import styles from "./editor.module.css";

interface Props {
  message: string;
  /** The name of what is attached. */
  attachment: string | null;
}

/** The message as it will stand in a customer's telephone. */
export function CampaignMessagePreview({ message, attachment }: Props) {
  return (
    <section aria-label="Prévia">
      <p className={styles.caption}>Prévia (com o nome de um cliente)</p>
      <div className={styles.wallpaper}>
        <div className={styles.bubble}>
          {attachment && <strong>📎 {attachment}</strong>}
          {message ? withSampleName(message) : <span>Sua mensagem aparece aqui.</span>}
        </div>
      </div>
    </section>
  );
}
