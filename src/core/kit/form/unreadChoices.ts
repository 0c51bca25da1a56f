import type { Loaded } from "../../data/useLoad";

type Reading = Pick<Loaded<unknown>, "data" | "error" | "reload">;

const isUnread = ({ data, error }: Reading) => data === undefined && error !== undefined;

/** What a select says, and does when it is opened, whose choices could not be read; nothing otherwise. */
export const unreadChoices = (reading: Reading) =>
  isUnread(reading)
    ? {
        error: true,
        helperText: "Não foi possível carregar as opções. Abra para tentar de novo.",
        onOpen: () => reading.reload(),
      }
    : undefined;
