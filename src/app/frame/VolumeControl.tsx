/*
 * Draws the sound button of the app bar and the popover with the sound settings. The icon sums up
 * the volume, the user's preferences and whether the browser blocks playing, while the choices
 * themselves belong to the caller and go on to the panel whole.
 */
import VolumeOffOutlined from "@mui/icons-material/VolumeOffOutlined";
import VolumeUpOutlined from "@mui/icons-material/VolumeUpOutlined";
import { useStore } from "zustand";
import { useNotificationSoundPrefs } from "../../attendance/notifications/soundPreferences";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { asVolume, soundBlockStore } from "../notifications/playSound";
import { BarPopover } from "./BarPopover";
import styles from "./VolumeControl.module.css";

const VolumePanel = lazyPanel(
  () => import("./VolumePanel").then((module) => module.VolumePanel),
  <div className={styles.coming} />,
);

export interface SoundChoices {
  /**
   * May be text, so it goes through `asVolume` before it is compared: `"0" === 0` would be false.
   */
  volume: number | string;
  setVolume: (volume: number) => void;
  /** This device silences every group. */
  muteGroupSound: boolean;
  setMuteGroupSound: (muted: boolean) => void;
}

/** Everything about what this user hears, in one place of the app bar. */
export function VolumeControl(choices: SoundChoices) {
  const sound = useNotificationSoundPrefs();
  const { blocked } = useStore(soundBlockStore);
  // One reason is enough to show the crossed-out icon. `muteGroupSound` isn't looked at here, so
  // silencing the groups alone doesn't change it.
  const silent = asVolume(choices.volume) === 0 || sound.topState({ autoplayBlocked: blocked }) !== "normal";
  return (
    <BarPopover
      label={silent ? "Sons e avisos: sem som" : "Sons e avisos"}
      title="Sons e avisos"
      icon={silent ? <VolumeOffOutlined /> : <VolumeUpOutlined />}
      className={styles.paper}
    >
      {() => <VolumePanel {...choices} />}
    </BarPopover>
  );
}
