type Option<Value extends string> = { value: Value; label: string };

/** The options of a select, from what each of its values is called. */
export const optionsOf = <Value extends string>(
  names: Readonly<Partial<Record<Value, string>>> | readonly (readonly [value: Value, label: string])[],
): Option<Value>[] =>
  (Array.isArray(names) ? names : Object.entries(names)).map(([value, label]) => ({ value, label }));
