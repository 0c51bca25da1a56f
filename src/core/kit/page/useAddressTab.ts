import { useSearchParams } from "react-router";

/**
 * The chosen tab, held in the query of the page's address so that links can open it. The first tab is the one
 * without a query; so is any value that names none. Choosing replaces the place in the browser's history.
 */
export function useAddressTab<Key extends string>(
  parameter: string,
  keys: readonly [Key, ...Key[]],
): [Key, (key: Key) => void] {
  const [query, setQuery] = useSearchParams();
  const named = query.get(parameter);
  const choose = (key: Key) => setQuery(key === keys[0] ? {} : { [parameter]: key }, { replace: true });
  return [keys.find((key) => key === named) ?? keys[0], choose];
}
