import dayjs from "dayjs";

const written = (format: string) => (time: string | null | undefined) => {
  const date = dayjs(time ?? Number.NaN);
  return date.isValid() ? date.format(format) : "";
};

/** A message's times as the reader's clock and calendar have them; nothing for what is no time. */
export const hourOf = written("HH:mm");
export const dayOf = written("DD/MM/YYYY");
export const momentOf = written("DD/MM/YYYY HH:mm:ss");
