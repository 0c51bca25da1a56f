import styles from "./ChannelAvatar.module.css";
import { type ChannelType, channelCatalogue } from "./channelCatalogue";

interface Props {
  channel: ChannelType;
  /** In pixels. */
  size?: number;
}

/** A channel's sign in its colour, beside words that name the channel. */
export function ChannelAvatar({ channel, size = 36 }: Props) {
  const { color, Icon } = channelCatalogue[channel] ?? channelCatalogue.webchat;
  return (
    <span aria-hidden className={styles.avatar} style={{ width: size, height: size, background: color }}>
      <Icon style={{ fontSize: size * 0.58 }} />
    </span>
  );
}
