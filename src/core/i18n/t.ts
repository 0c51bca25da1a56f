import { i18n } from "./i18n";
import type { pt } from "./pt";

type KeysOf<Group, Path extends string = ""> = {
  [Key in keyof Group & string]: Group[Key] extends string
    ? `${Path}${Key}`
    : KeysOf<Group[Key], `${Path}${Key}.`>;
}[keyof Group & string];

/** The catalogue's own keys; another one would stand on the screen as it is. */
type TextKey = KeysOf<typeof pt>;
/** Those of one group, without its name. */
export type KeysIn<Group extends string> = TextKey extends infer Key
  ? Key extends `${Group}.${infer Rest}`
    ? Rest
    : never
  : never;

type Options = Parameters<typeof i18n.t>[1];

/** The text of a catalogue key in the language of the interface. What the back end says is looked up by `i18n.t`. */
export const t: (key: TextKey, options?: Options) => string = i18n.t;

/** The same for the keys of one group: `const text = textsOf("queues")`, then `text("title")`. */
export const textsOf =
  <Group extends string>(group: Group) =>
  (key: KeysIn<Group>, options?: Options): string =>
    i18n.t(`${group}.${key}`, options);
