import { onTop } from "../../core/data/onTop";
import { api, body, formOf, repeatable } from "../../core/http/api";

export type QueueOptionType = "text" | "attendent" | "queue" | "n8n";

/** An entry of the numbered menu that a queue offers to customers. It may open a further menu. */
export interface QueueOption {
  /** None until it is saved. */
  id?: number;
  queueId: number;
  /** The option whose menu holds this one; null in the first menu. */
  parentId: number | null;
  /** Its number in the menu, from 1. */
  option: number;
  title: string;
  /** What customers get; of an outside integration its address. */
  message: string;
  queueType: QueueOptionType | "";
  queueOptionsId: number | null;
  queueUsersId: number | null;
  mediaPath?: string | null;
  mediaName?: string | null;
}

export const queueOptionTypes: { value: QueueOptionType; label: string }[] = [
  { value: "text", label: "Texto" },
  { value: "attendent", label: "Atendente" },
  { value: "queue", label: "Fila" },
  { value: "n8n", label: "Externo (API)" },
];

/** An option as the dialog holds it: what is typed, what the back end has, and a file that wasn't sent yet. */
export interface OptionDraft {
  /** Tells drafts apart, saved or not. */
  key: string;
  typed: QueueOption;
  stored?: QueueOption;
  file?: File;
  editing: boolean;
}

let drafts = 0;

export const draftOf = (option: QueueOption): OptionDraft => ({
  key: `option-${++drafts}`,
  typed: option,
  ...(option.id && { stored: option }),
  editing: false,
});

/** A new option at the end of a menu. Within another option's menu it begins as that one's kind. */
export const newOption = (queueId: number, siblings: OptionDraft[], parent?: QueueOption): OptionDraft =>
  draftOf({
    queueId,
    parentId: parent?.id ?? null,
    // A menu may hold a gap from before, and no number twice.
    option: Math.max(siblings.length, ...siblings.map(({ typed }) => typed.option)) + 1,
    title: "",
    message: "",
    queueType: parent?.queueType ?? "",
    queueOptionsId: parent?.queueOptionsId ?? null,
    queueUsersId: parent?.queueUsersId ?? null,
  });

/** A menu without one of its options: those that follow move up. */
export const withoutOption = (menu: OptionDraft[], key: string): OptionDraft[] =>
  menu
    .filter((draft) => draft.key !== key)
    .map((draft, place) => ({ ...draft, typed: { ...draft.typed, option: place + 1 } }));

/** The stored options whose number has changed. What is typed in them stays unsaved. */
export const renumbered = (menu: OptionDraft[]): QueueOption[] =>
  menu.flatMap(({ stored, typed }) =>
    stored && stored.option !== typed.option ? [{ ...stored, option: typed.option }] : [],
  );

/** A menu whose stored options have these numbers by now. */
export const withNumbers = (menu: OptionDraft[], stored: QueueOption[]): OptionDraft[] =>
  menu.map((draft) => {
    const saved = stored.find(({ id }) => id === draft.stored?.id);
    return draft.stored && saved ? { ...draft, stored: { ...draft.stored, option: saved.option } } : draft;
  });

const words = ["title", "message", "queueType", "queueOptionsId", "queueUsersId"] as const;
const saysSame = (one: QueueOption | undefined, other: QueueOption) =>
  one !== undefined && words.every((word) => (one[word] || "") === (other[word] || ""));

/**
 * A menu in which somebody may be typing, after another reading. What was stored although no answer came is saved;
 * whatever else was typed stays.
 */
export function withStored(menu: OptionDraft[], options: QueueOption[]): OptionDraft[] {
  const others = new Map(options.map((option) => [option.id, option]));
  for (const { stored } of menu) others.delete(stored?.id);
  const held = menu.map((draft) => {
    const { stored, typed, file, editing } = draft;
    const isUnchanged = saysSame(stored, typed);
    const present = stored
      ? options.find(({ id }) => id === stored.id)
      : [...others.values()].find((option) => saysSame(option, typed));
    if (!present || !(isUnchanged || saysSame(present, typed))) return draft;
    others.delete(present.id);
    return {
      ...draft,
      stored: present,
      typed: present.option === typed.option ? present : { ...present, option: typed.option },
      editing: editing && (isUnchanged || Boolean(file)),
    };
  });
  const gone = held.filter(
    ({ stored, typed }) => stored && saysSame(stored, typed) && !options.some(({ id }) => id === stored.id),
  );
  const left = gone.reduce((kept, { key }) => withoutOption(kept, key), held);
  return [...left, ...[...others.values()].map(draftOf)];
}

const address = (id: number | undefined, rest = "") => `/queue-options/${id}${rest}`;

export const listOptions = (queueId: number, parentId: number | undefined, signal?: AbortSignal) =>
  api
    .get<QueueOption[]>("/queue-options", {
      params: { queueId, parentId: parentId ?? -1 },
      signal,
    })
    .then(body);

const withWorkingFields = (option: QueueOption) => ({ ...option, children: [], edition: false });

const updateOption = (option: QueueOption) => api.put(address(option.id), withWorkingFields(option));

const listMenuOf = ({ queueId, parentId }: QueueOption) => listOptions(queueId, parentId ?? undefined);

/** Gives stored options their new numbers; what colleagues have written in them meanwhile stays. */
export async function saveNumbers(options: QueueOption[]): Promise<void> {
  const [first] = options;
  if (!first) return;
  const menu = await listMenuOf(first);
  for (const { id, option } of options) {
    const present = menu.find((one) => one.id === id);
    if (present) await updateOption({ ...present, option });
  }
}

/**
 * Saves an option without its file, and answers it as the back end has it from now on. Of a `stored` one only what was
 * typed changes.
 */
export async function saveQueueOption(option: QueueOption, stored?: QueueOption): Promise<QueueOption> {
  if (option.id) {
    const present = (await listMenuOf(option)).find(({ id }) => id === option.id);
    const changed = stored && present ? onTop(stored, option, present) : option;
    await updateOption(changed);
    return changed;
  }
  const { id } = await api.post<QueueOption>("/queue-options", withWorkingFields(option)).then(body);
  return { ...option, ...(id && { id }) };
}

/** Sends an option's file, and answers where it is kept: the next save has to name it. */
export async function uploadOptionFile(option: QueueOption, file: File): Promise<QueueOption> {
  await api.post(address(option.id, "/media-upload"), formOf({ file }), repeatable);
  const stored = (await listMenuOf(option)).find(({ id }) => id === option.id);
  return { ...option, mediaPath: stored?.mediaPath ?? null, mediaName: stored?.mediaName ?? null };
}

export const removeOption = ({ id }: QueueOption) => api.delete(address(id));

export const removeOptionFile = ({ id }: QueueOption) => api.delete(address(id, "/media-upload"));
