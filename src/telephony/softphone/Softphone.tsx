interface Props {
  /** Registers the extension as soon as the settings allow it. */
  autoRegister?: boolean;
  inline?: boolean;
  /** Where its button stands; else where it is mounted. */
  triggerTarget?: HTMLElement | null;
}

export function Softphone(_props: Props) {
  return null;
}
