/*
 * Checks how withStored merges a second reading into a menu with open edits. The helpers build
 * options and drafts and squeeze each resulting draft into one line of text, so that a single
 * comparison covers number, title, stored id and open state.
 */
import { expect, test } from "vitest";
import { draftOf, type OptionDraft, type QueueOption, withStored } from "./queueOption";

const option = (id: number | undefined, place: number, title: string): QueueOption => ({
  ...(id && { id }),
  queueId: 1,
  parentId: null,
  option: place,
  title,
  message: "",
  queueType: "",
  queueOptionsId: null,
  queueUsersId: null,
});
/**
 * Unless told otherwise, a draft is open when its typed part is another object than the stored
 * one, or when it has no id yet.
 */
const draft = (stored: QueueOption, typed = stored, more: Partial<OptionDraft> = {}): OptionDraft => ({
  ...draftOf(stored),
  typed,
  editing: typed !== stored || !stored.id,
  ...more,
});
const shown = (menu: OptionDraft[]) =>
  menu.map(({ typed, stored, editing }) =>
    [typed.option, typed.title, stored?.id ?? "new", ...(editing ? ["open"] : [])].join(" "),
  );

test("a menu that is read again keeps what is being typed, and knows what was stored without an answer", () => {
  const menu = [
    draft(option(1, 1, "Planos"), option(1, 1, "Preços")),
    draft(option(2, 2, "Apagada")),
    draft(option(3, 3, "Boleto"), option(3, 3, "Segunda via")),
    draft(option(4, 4, "Suporte")),
    draft(option(undefined, 5, "Visita")),
    draft(option(undefined, 6, "Mapa"), undefined, { file: new File([], "mapa.png") }),
    draft(option(undefined, 7, "")),
  ];
  const now = [
    option(1, 1, "Planos"),
    option(3, 3, "Segunda via"),
    option(4, 4, "Ajuda"),
    option(5, 5, "Visita"),
    option(6, 6, "Mapa"),
    option(7, 7, "De outra pessoa"),
  ];
  // "Apagada" was unchanged and is gone, so later drafts move up: "Segunda via" is typed as 2 with
  // id 3. "Visita" had no id and is matched by its words to 5. "Mapa" stays open for its unsent
  // file. The untitled draft matches nothing, so option 7 is appended.
  expect(shown(withStored(menu, now))).toEqual([
    "1 Preços 1 open",
    "2 Segunda via 3",
    "3 Ajuda 4",
    "4 Visita 5",
    "5 Mapa 6 open",
    "6  new open",
    "7 De outra pessoa 7",
  ]);
});
