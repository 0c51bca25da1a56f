import { mediaUrl } from "../../../core/http/addresses";
import styles from "./MessageBubble.module.css";

export function VideoPreview({ url }: { url: string | null | undefined }) {
  return <video className={styles.video} src={mediaUrl(url) || undefined} controls preload="metadata" />;
}
