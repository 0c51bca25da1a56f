import { useState } from "react";
import { toastError } from "../http/toastError";

function readStored<T>(key: string, defaultValue: T): T {
  try {
    const stored = localStorage.getItem(key);
    return stored ? (JSON.parse(stored) as T) : defaultValue;
  } catch (failure) {
    toastError(failure);
    return defaultValue;
  }
}

/** A value that this browser remembers. Without room in the storage it holds as long as the component. */
export function useLocalStorage<T>(
  key: string,
  defaultValue: T,
): [value: T, setValue: (value: T | ((held: T) => T)) => void] {
  const [value, setHeld] = useState(() => readStored(key, defaultValue));
  const setValue = (change: T | ((held: T) => T)) => {
    const next = change instanceof Function ? change(value) : change;
    setHeld(next);
    try {
      localStorage.setItem(key, JSON.stringify(next));
    } catch (failure) {
      toastError(failure);
    }
  };
  return [value, setValue];
}
