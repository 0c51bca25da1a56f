/*
 * Offers the queues in a picker where 0 stands for none: null and undefined show as 0 with
 * emptyText, and choosing 0 reports null.
 */
import { Choice, type Look } from "../../core/kit/form/controls";

interface QueueProps extends Look {
  value: number | null | undefined;
  queues: { id: number; name: string }[];
  emptyText: string;
  onChange: (id: number | null) => void;
}

/** One of the company's queues, or none. */
export const QueueChoice = ({ value, queues, emptyText, onChange, ...look }: QueueProps) => (
  <Choice
    {...look}
    value={value ?? 0}
    options={[{ value: 0, label: emptyText }, ...queues.map(({ id, name }) => ({ value: id, label: name }))]}
    onChange={(id) => onChange(id || null)}
  />
);
