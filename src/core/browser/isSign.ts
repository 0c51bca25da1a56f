/** Whether a key writes a letter, a digit or another sign, and is neither a blank nor part of a shortcut. */
export const isSign = ({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean =>
  /^\S$/.test(key) && !ctrlKey && !altKey && !metaKey;
