import { Choice, type Look } from "./controls";

export interface RecordChoice extends Look {
  value: number | null | undefined;
  onChange: (id: number | null) => void;
  /** Said where none is chosen. */
  emptyText?: string;
}

/** Chooses one of some records by its name, or none. One that hasn't loaded yet shows as nothing, and is kept. */
export const RecordSelect = ({
  records,
  value,
  onChange,
  emptyText = "Nenhum",
  ...look
}: RecordChoice & { records: readonly { id: number; name: string }[] }) => (
  <Choice
    {...look}
    value={value ?? 0}
    options={[{ value: 0, label: emptyText }, ...records.map(({ id, name }) => ({ value: id, label: name }))]}
    onChange={(id) => onChange(id || null)}
  />
);
