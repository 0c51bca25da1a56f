interface Props {
  /** The shared person's name. */
  contact: string;
  /** The number as the card carries it, or the empty text. */
  numbers: string;
}

export function ContactMessageCard({ contact, numbers }: Props) {
  return (
    <div>
      <strong>{contact}</strong>
      <div>{numbers}</div>
    </div>
  );
}
