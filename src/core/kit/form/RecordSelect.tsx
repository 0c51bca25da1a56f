import { numericId } from "../../data/records";
import type { Loaded } from "../../data/useLoad";
import { Choice, type Look } from "./controls";
import { unreadChoices } from "./unreadChoices";

export interface RecordChoice extends Look {
  value: number | null | undefined;
  onChange: (id: number | null) => void;
  /** Said where none is chosen. */
  emptyText?: string;
  /** The record that the form began with. It can be chosen though it is none of the others any more. */
  held?: { id: number; name: string } | undefined;
}

type Named = readonly { id: number; name: string }[];

/**
 * Chooses one of some records by its name, or none. One that hasn't loaded yet shows as nothing, and is kept. Instead of
 * the records it takes their reading too, and then says when that has failed.
 */
export function RecordSelect({
  records,
  value,
  onChange,
  emptyText = "Nenhum",
  held,
  ...look
}: RecordChoice & { records: Named | Pick<Loaded<Named>, "data" | "error" | "reload"> }) {
  const read = "reload" in records ? (records.data ?? []) : records;
  const all = held && !read.some(({ id }) => id === held.id) ? [...read, held] : read;
  const { onOpen, ...unread } = ("reload" in records && unreadChoices(records)) || {};
  return (
    <Choice
      {...look}
      {...unread}
      {...(onOpen && { slotProps: { ...look.slotProps, select: { onOpen } } })}
      value={numericId(value) ?? 0}
      options={[{ value: 0, label: emptyText }, ...all.map(({ id, name }) => ({ value: id, label: name }))]}
      onChange={(id) => onChange(id || null)}
    />
  );
}
