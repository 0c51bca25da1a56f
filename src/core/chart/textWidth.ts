/** About how much room a text takes in the small type of charts, in px. */
export const textWidth = (text: string | undefined): number => 6.5 * (text?.length ?? 0);
