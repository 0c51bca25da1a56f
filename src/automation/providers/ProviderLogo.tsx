/*
 * Draws a provider's mark from the catalogue, hidden from screen readers.
 */
import styles from "./AiProviders.module.css";
import { catalogOf } from "./aiProvider";

/**
 * The others get no inline colour and follow the stylesheet.
 */
const coloured = ["deepseek", "gemini"];

export function ProviderLogo({ provider, large = false }: { provider: string; large?: boolean }) {
  const { logo, color } = catalogOf(provider);
  return (
    <span
      className={styles.logo}
      data-large={large}
      style={coloured.includes(provider) ? { color } : undefined}
      aria-hidden
    >
      {logo}
    </span>
  );
}
