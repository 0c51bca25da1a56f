import type { Tag } from "../../administration/tags/tag";

/** A conversation's tags, while this agent and others change them. */
export interface TicketTags {
  /** What the back end has, as far as is known. */
  stored: Tag[];
  /** What the agent sees: their own changes show before they are stored. */
  shown: Tag[];
  /** Changes on their way to the back end. */
  changing: number;
}

export const startTags = (tags: Tag[] | undefined): TicketTags => ({
  stored: tags ?? [],
  shown: tags ?? [],
  changing: 0,
});

/** A newer record of the conversation has come. It may know nothing of tags, nor yet of this agent's changes. */
export function followRecord(held: TicketTags, tags: Tag[] | undefined): TicketTags {
  if (!Array.isArray(tags)) return held;
  return { ...held, stored: tags, shown: held.changing ? held.shown : tags };
}

export const beginChange = ({ stored, changing }: TicketTags, shown: Tag[]): TicketTags => ({
  stored,
  shown,
  changing: changing + 1,
});

/** A change was stored, or refused: then what the back end has shows again, unless another change follows. */
export function endChange(held: TicketTags, tags: Tag[] | undefined): TicketTags {
  const changing = held.changing - 1;
  const stored = tags ?? held.stored;
  return { stored, shown: changing ? held.shown : stored, changing };
}
