import { useRef, useState } from "react";
import { onePress } from "../../core/browser/onePress";
import { beginSaving } from "../../core/browser/typedWork";
import { useKeepPage } from "../../core/browser/useKeepPage";
import type { Loaded } from "../../core/data/useLoad";
import { toastError } from "../../core/http/toastError";
import { type ToastOptions, toast } from "../../core/notify/toast";
import { useSettings } from "../../core/services/useSettings";

/** Values by key. A key that the company never saved is absent. */
type SettingValues = Record<string, string>;

interface Saving {
  savedText: string;
  toast?: ToastOptions;
  /** What was typed stays after a failure; a choice shows the stored value again. */
  typed?: boolean;
}

export interface SettingsEditor {
  /** The stored value, or what was typed or chosen since. */
  valueOf: (key: string, initial: string) => string;
  isSaving: (key: string) => boolean;
  type: (key: string, value: string) => void;
  /** Forgets what was typed and isn't being saved. */
  forgetTyped: () => void;
  /** Shows a value that was stored in another way. */
  show: (key: string, value: string) => void;
  /** Resolves to whether the newest value is stored. */
  save: (key: string, value: string, how: Saving) => Promise<boolean>;
}

const without = (values: SettingValues, key: string): SettingValues => {
  const { [key]: _left, ...others } = values;
  return others;
};

/**
 * Edits settings that are saved one by one. One request of a key runs at a time, the newest value last; what is
 * typed or on its way stays on the screen whatever a new reading brings.
 */
export function useSettingsEditor({
  data,
  setData,
}: Pick<Loaded<SettingValues>, "data" | "setData">): SettingsEditor {
  const { update } = useSettings();
  const [edited, setEdited] = useState<SettingValues>({});
  const [saving, setSaving] = useState<string[]>([]);
  const wanted = useRef(new Map<string, string>());
  useKeepPage(Object.keys(edited).length > 0);

  const show = (key: string, value: string) => setData((settings) => ({ ...settings, [key]: value }));
  const type = (key: string, value: string) => setEdited((held) => ({ ...held, [key]: value }));

  /** Saves until nothing newer is wanted, and answers what is stored then. Only the newest value's failure counts. */
  const saveNewest = async (key: string): Promise<string> => {
    const value = wanted.current.get(key) ?? "";
    const isNewest = () => wanted.current.get(key) === value;
    try {
      await update({ key, value });
      show(key, value);
    } catch (failure) {
      if (isNewest()) throw failure;
    }
    return isNewest() ? value : saveNewest(key);
  };

  const save = async (key: string, value: string, how: Saving) => {
    onePress();
    type(key, value);
    const tellSaved = beginSaving(false);
    const underWay = wanted.current.has(key);
    wanted.current.set(key, value);
    if (underWay) return false;
    setSaving((keys) => [...keys, key]);
    const stored = await saveNewest(key).catch((failure) => {
      toastError(failure, true);
      return null;
    });
    wanted.current.delete(key);
    setSaving((keys) => keys.filter((one) => one !== key));
    if (stored === null) {
      if (!how.typed) setEdited((held) => without(held, key));
      return false;
    }
    tellSaved();
    // What was typed while the last save ran is still unsaved.
    setEdited((held) => (held[key] === stored ? without(held, key) : held));
    toast.success(how.savedText, { toastId: `setting-${key}`, ...how.toast });
    return true;
  };

  return {
    valueOf: (key, initial) => edited[key] ?? (data?.[key] || initial),
    isSaving: (key) => saving.includes(key),
    type,
    forgetTyped: () => setEdited(Object.fromEntries(wanted.current)),
    show,
    save,
  };
}
