import { Choice } from "../../core/kit/form/controls";
import type { QueueRole } from "./flowTemplate";

/** The company's queue for each team that a template needs. */
export type QueueBindings = Record<string, number>;

export const hasAllQueues = (roles: QueueRole[], value: QueueBindings): boolean =>
  roles.every(({ key }) => value[key]);

/** What was chosen for these teams, without those of a template that was looked at before. */
export const queuesOf = (roles: QueueRole[], value: QueueBindings): QueueBindings =>
  Object.fromEntries(roles.flatMap(({ key }) => (value[key] ? [[key, value[key]]] : [])));

interface Props {
  roles: QueueRole[];
  queues: { id: number; name: string }[];
  value: QueueBindings;
  onChange: (value: QueueBindings) => void;
}

export const RoleQueues = ({ roles, queues, value, onChange }: Props) =>
  roles.map(({ key, label }) => (
    <Choice
      key={key}
      label={label}
      value={value[key] ?? 0}
      options={queues.map(({ id, name }) => ({ value: id, label: name }))}
      onChange={(id) => onChange({ ...value, [key]: id })}
    />
  ));
