import type { CSSProperties } from "react";
import { avatarColorFromString, getInitials } from "../../conversation/text/initials";
import { mediaUrl } from "../../core/http/addresses";
import styles from "./ContactAvatar.module.css";
import type { Contact } from "./contact";

interface Props {
  contact: Partial<Contact> | null | undefined;
  /** What the contact is called on the screen. */
  name: string;
  alt?: string;
  /** Where other letters than those of the first and the last name stand for somebody. */
  initials?: string;
}

/** The contact's picture over the initials, which stay when WhatsApp no longer has the picture. */
export function ContactAvatar({ contact, name, alt = "", initials = getInitials(name) }: Props) {
  const picture = mediaUrl(contact?.profilePicUrl);
  const ground = { "--ground": avatarColorFromString(contact?.number || name) } as CSSProperties;
  return (
    <span className={styles.avatar} style={ground}>
      <span aria-hidden>{initials}</span>
      {picture && (
        <img
          key={picture}
          src={picture}
          alt={alt}
          loading="lazy"
          onError={({ currentTarget }) => {
            currentTarget.hidden = true;
          }}
        />
      )}
    </span>
  );
}
