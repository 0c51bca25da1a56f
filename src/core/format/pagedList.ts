/** A page of a list: the records stand under the resource's own name or under `records`. */
export type PagedList<Name extends string, Item> = { [key in Name]: Item[] } & {
  count?: number;
  hasMore: boolean;
};
