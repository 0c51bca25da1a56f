/*
 * Shows a video with the browser's controls and calls playAlone when it starts.
 */
import { mediaUrl } from "../../../core/http/addresses";
import { playAlone } from "../../media/playAlone";
import styles from "./MessageBubble.module.css";

export function VideoPreview({ url }: { url: string | null | undefined }) {
  // An empty address becomes undefined, so that React leaves src out.
  const source = mediaUrl(url) || undefined;
  return <video className={styles.video} src={source} controls preload="metadata" onPlay={playAlone} />;
}
