/*
 * Draws the initials and colour that `nameAvatarLook` derives from a name, hidden from screen
 * readers.
 */
import styles from "./NameAvatar.module.css";
import { nameAvatarLook } from "./nameAvatarLook";

interface Props {
  name?: string | null;
  /**
   * Side in pixels; the letters take 0.38 of it, so 34 gives 12.92.
   */
  size?: number;
}

export function NameAvatar({ name, size = 34 }: Props) {
  const { initials, color } = nameAvatarLook(name);
  return (
    <span
      className={styles.avatar}
      style={{
        width: size,
        height: size,
        fontSize: size * 0.38,
        background: `color-mix(in srgb, ${color} 78%, black)`,
      }}
      aria-hidden
    >
      {initials}
    </span>
  );
}
