/** Series of figures keep their gaps, which have a place in them. */
const isScalar = (entry: unknown) => entry !== null && entry !== undefined && typeof entry !== "object";

/** No language puts so many accents on one letter. Thousands of them take a browser seconds, wherever they stand. */
const accents = /(\p{M}{30})\p{M}+/gu;
/**
 * Nor has it such words. Where letters join or the alphabet gives no place for a line's end, finding one takes as long.
 * What is put in is a place for it at which letters don't join, once however often a text is saved and read. ASCII
 * stays as it is, as files and keys come as text.
 */
const endless = /([^\s\u200c\p{ASCII}\p{sc=Latin}]{500})(?=[^\s\u200b\u200c])/gu;
const shortest = 1000;

const tidyValue = <T>(value: T): T =>
  typeof value === "string"
    ? value.length > shortest
      ? (value.replace(accents, "$1").replace(endless, "$1\u200b\u200c") as T)
      : value
    : tidyAnswer(value);

/**
 * Takes the empty entries out of the lists of an answer or event, also of those inside its records, so that no screen
 * has to reckon with a person, message or file that is none; and out of its texts what would freeze the page. The answer
 * itself is changed.
 */
export function tidyAnswer<T>(answer: T): T {
  if (Array.isArray(answer)) {
    if (answer.some((entry) => entry === null) && !answer.some(isScalar)) {
      answer.splice(0, answer.length, ...answer.filter((entry) => entry !== null));
    }
    for (let place = 0; place < answer.length; place++) answer[place] = tidyValue(answer[place]);
  } else if (
    typeof answer === "object" &&
    answer !== null &&
    Object.getPrototypeOf(answer) === Object.prototype
  ) {
    for (const key of Object.keys(answer) as (keyof T)[]) answer[key] = tidyValue(answer[key]);
  }
  return answer;
}

/**
 * Takes the fields that are `null` out of an answer that is only shown, so that what a screen shows without them stands
 * in their place. A record that is edited and sent back keeps its own.
 */
export function dropEmptyFields<T>(answer: T): T {
  if (Array.isArray(answer)) for (const entry of answer) dropEmptyFields(entry);
  else if (typeof answer === "object" && answer !== null) {
    for (const [key, value] of Object.entries(answer)) {
      if (value === null) delete answer[key as keyof T];
      else dropEmptyFields(value);
    }
  }
  return answer;
}
