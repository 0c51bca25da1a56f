/** Which titles somebody has ticked, on whatever page they stand, or all that the filters find. */
export interface TitleChoice {
  ids: number[];
  all: boolean;
}

export const noTitles: TitleChoice = { ids: [], all: false };

export const isChosen = ({ ids, all }: TitleChoice, id: number): boolean => all || ids.includes(id);

/** A click on a marked box unmarks it, which also ends "all"; what was ticked one by one before stays. */
export const toggleTitle = (choice: TitleChoice, id: number): TitleChoice => ({
  all: false,
  ids: isChosen(choice, id) ? choice.ids.filter((one) => one !== id) : [...choice.ids, id],
});

export const isWholePage = ({ ids }: TitleChoice, page: number[]): boolean =>
  page.length > 0 && page.every((id) => ids.includes(id));

/** The same for all titles of a page that can be ticked. */
export function togglePage(choice: TitleChoice, page: number[]): TitleChoice {
  const others = choice.ids.filter((id) => !page.includes(id));
  return { all: false, ids: choice.all || isWholePage(choice, page) ? others : [...others, ...page] };
}
