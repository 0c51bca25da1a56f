/*
 * Builds the emoji tab from the primitives of emoji-picker-react, with Portuguese data and labels,
 * and passes a picked emoji on as plain text under `native`.
 */
import emojis from "emoji-picker-react/data/emojis-pt";
import { CategoryNav, Empty, List, Root, Search, Viewport } from "emoji-picker-react/primitives";
import styles from "./EmojiTab.module.css";
import { touched } from "./touched";

interface Props {
  onSelect: (emoji: { native: string }) => void;
}

/**
 * The library puts the number of matches in place of `%n`, so that mark must survive a change of
 * wording.
 */
const labels = {
  searchPlaceholder: "Buscar emojis",
  searchLabel: "Buscar emojis",
  searchClear: "Limpar a busca",
  searchResultsNone: "Nenhum emoji encontrado.",
  searchResultsOne: "1 emoji encontrado. As setas levam até ele.",
  searchResultsMany: "%n emojis encontrados. As setas levam até eles.",
  categoryNavigation: "Categorias",
};

/**
 * `touched` keeps the search field from taking the focus on touch screens; elsewhere one can type
 * at once.
 */
export function EmojiTab({ onSelect }: Props) {
  return (
    <Root
      appearance="default"
      className={styles.emojis}
      columns={16}
      emojiData={emojis}
      labels={labels}
      suggestedEmojisMode="frequent"
      variationsDisabled
      autoFocusSearch={!touched}
      onEmojiClick={({ emoji }) => onSelect({ native: emoji })}
    >
      <Search />
      <CategoryNav />
      <Viewport>
        <List />
        <Empty />
      </Viewport>
    </Root>
  );
}
