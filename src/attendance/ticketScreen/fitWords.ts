const isWhole = ({ scrollWidth, clientWidth }: Element): boolean => scrollWidth <= clientWidth;

/**
 * Shows the words of a header's buttons as far as there is room. They give way one after another, the highest
 * `data-word` first, while they cut the customer's name; the last one minds nothing else. "always" stays.
 */
export function fitWords(header: HTMLElement): void {
  const words = [...header.querySelectorAll<HTMLElement>("[data-word]:not([data-word=always])")];
  words.sort((one, other) => Number(other.dataset.word) - Number(one.dataset.word));
  for (const word of words) word.hidden = false;
  const fits = (last: boolean) =>
    [header, ...header.querySelectorAll(last ? "[data-whole=name]" : "[data-whole]")].every(isWhole);
  for (const word of words) {
    if (fits(word === words.at(-1))) return;
    word.hidden = true;
  }
}
