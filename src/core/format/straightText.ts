/** What turns the direction of writing, and stays in force until the line ends. */
const turns = /[\u202A-\u202E\u2066-\u2069]/g;

/**
 * A text from outside, as it stands. With a turn in it the program "fatura\u202Efdp.exe" reads "faturaexe.pdf", and a
 * link reads as the address of another site.
 */
export const straightText = (text: string): string => text.replace(turns, "");
