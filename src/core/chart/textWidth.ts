/** About how much room a text takes in the small type of charts, in px. */
export const textWidth = (text: string | undefined): number => 6.6 * (text?.length ?? 0);

/** The name beside a slice, with its last word, mostly a figure, on a line of its own. */
export const linesOf = (name: string): string[] => name.split(/ (?=\S+$)/);

export const nameWidth = (name: string): number => Math.max(...linesOf(name).map(textWidth));
