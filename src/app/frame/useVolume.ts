import { useEffect, useState } from "react";
import { storedVolume, storeVolume } from "../notifications/playSound";

/** The loudness chosen on this device, in whichever tab: any of them may be the one that sounds. */
export function useVolume(): [volume: number, change: (volume: number) => void] {
  const [volume, setVolume] = useState(storedVolume);
  useEffect(() => {
    const onStorage = ({ key }: StorageEvent) => {
      if (key === "volume") setVolume(storedVolume());
    };
    window.addEventListener("storage", onStorage);
    return () => window.removeEventListener("storage", onStorage);
  }, []);
  const change = (chosen: number) => {
    setVolume(chosen);
    storeVolume(chosen);
  };
  return [volume, change];
}
