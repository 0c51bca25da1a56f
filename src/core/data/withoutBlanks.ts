/** Copied addresses, numbers and tokens often bring a blank along, with which other systems refuse them. */
export const withoutBlanks = <Form extends object>(form: Form): Form =>
  Object.fromEntries(
    Object.entries(form).map(([name, value]) => [
      name,
      typeof value === "string" && name !== "password" ? value.trim() : value,
    ]),
  ) as Form;
