/*
 * Offers suggested texts as a row of buttons and hands the pressed one to its owner. It keeps no
 * state, so choosing or closing changes nothing here until the owner passes other props.
 */
import SparkIcon from "@mui/icons-material/AutoAwesomeOutlined";
import CloseIcon from "@mui/icons-material/Close";
import IconButton from "@mui/material/IconButton";
import styles from "./bars.module.css";
import { ScrollRow } from "./ScrollRow";

interface Props {
  /**
   * Each text is also its button's React key, so none should appear twice.
   */
  suggestions: string[];
  loading: boolean;
  onSuggestionClick: (text: string) => void;
  onClose: () => void;
}

export function AiSuggestionsBar({ suggestions, loading, onSuggestionClick, onClose }: Props) {
  // The waiting line shows only while the list is empty; suggestions already present stay in view
  // during loading, and an empty list at rest shows nothing.
  if (!suggestions.length) {
    return loading ? (
      <p className={styles.loading} role="status">
        Carregando sugestões...
      </p>
    ) : null;
  }
  return (
    <section aria-labelledby="ai-suggestions">
      <div className={styles.header}>
        <strong id="ai-suggestions">Sugestões do Gemini</strong>
        <IconButton size="small" aria-label="Fechar sugestões" onClick={onClose}>
          <CloseIcon fontSize="inherit" />
        </IconButton>
      </div>
      <ScrollRow label="Sugestões">
        {suggestions.map((text) => (
          <button
            key={text}
            type="button"
            className={styles.suggestion}
            title={text}
            onClick={() => onSuggestionClick(text)}
          >
            <SparkIcon />
            <span className={styles.name}>{text}</span>
          </button>
        ))}
      </ScrollRow>
    </section>
  );
}
