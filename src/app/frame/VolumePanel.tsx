/*
 * Lets a user set how loud notices sound, which conversations may sound, and whether everything is
 * muted for a while. Loudness and the device's group switch come in as props and go back through
 * their setters, while the other switches and the timed mute go through the shared sound
 * preferences. Whether the browser blocked a sound is read from a store outside the panel, so the
 * warning can appear while the panel is open. Only the desktop permission is held as state here.
 */
import NotificationsOffOutlined from "@mui/icons-material/NotificationsOffOutlined";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Slider from "@mui/material/Slider";
import Switch from "@mui/material/Switch";
import { type ReactNode, useState } from "react";
import { useStore } from "zustand";
import { muteAllOptions, useNotificationSoundPrefs } from "../../attendance/notifications/soundPreferences";
import { formatTime } from "../../core/format/dates";
import { askToNotify, canNotify } from "../notifications/desktopNotices";
import { notificationSound } from "../notifications/notificationSound";
import { asVolume, playSound, soundBlockStore } from "../notifications/playSound";
import type { SoundChoices } from "./VolumeControl";
import styles from "./VolumeControl.module.css";

/**
 * The label stands before the switch, and the change event is dropped, so callers get just the new
 * on or off value.
 */
function Choice({
  label,
  checked,
  onChange,
}: {
  label: ReactNode;
  checked: boolean;
  onChange: (on: boolean) => void;
}) {
  return (
    <FormControlLabel
      className={styles.choice}
      labelPlacement="start"
      label={label}
      control={<Switch size="small" checked={checked} onChange={(_event, on) => onChange(on)} />}
    />
  );
}

/**
 * A mute without an end is told by its year: an end in 2999 gives the "até você reativar" text,
 * while one later today gives its time. It is called only while topState() says "muted".
 */
function endOfMute(time: string | null): string {
  const end = new Date(time ?? "");
  if (end.getFullYear() > 2900) return "Tudo silenciado até você reativar.";
  return `Tudo silenciado até ${formatTime(end)}.`;
}

/** What a user chooses about sounds and notices. */
export function VolumePanel({ volume, setVolume, muteGroupSound, setMuteGroupSound }: SoundChoices) {
  const sound = useNotificationSoundPrefs();
  const { blocked } = useStore(soundBlockStore);
  // Notification is read only after canNotify() agrees; otherwise "denied" stands in. The button
  // at the bottom shows for "default" alone, so it stays hidden where notices can't be asked for,
  // and goes once the user has answered.
  const [permission, setPermission] = useState(() => (canNotify() ? Notification.permission : "denied"));
  // The slider and the unblocking click both use the value that has passed through asVolume, not
  // the raw prop.
  const loudness = asVolume(volume);
  const mutedAll = sound.topState() === "muted";
  // The loudness is an argument because the slider tries out the value just released, without
  // waiting for the volume prop to catch up.
  const tryOut = (at: number) => void playSound(notificationSound, at);

  return (
    <>
      {blocked && (
        <Alert
          severity="warning"
          action={
            <Button
              color="inherit"
              size="small"
              onClick={() => {
                // Browsers hold back sound until the user acts on the page, so the sound has to
                // start inside this click.
                tryOut(loudness);
                sound.markAudioUnlocked();
              }}
            >
              Liberar
            </Button>
          }
        >
          O navegador bloqueou os sons.
        </Alert>
      )}
      <div className={styles.volume}>
        <span id="volume-label">Volume</span>
        <Slider
          size="small"
          min={0}
          max={1}
          step={0.05}
          value={loudness}
          aria-labelledby="volume-label"
          valueLabelDisplay="auto"
          valueLabelFormat={(value) => `${Math.round(value * 100)}%`}
          onChange={(_event, value) => setVolume(value as number)}
          onChangeCommitted={(_event, value) => tryOut(value as number)}
        />
      </div>
      <Choice
        label="Som nas conversas individuais"
        checked={sound.prefs.individualSoundEnabled}
        onChange={(on) => void sound.updateCategory({ individualSoundEnabled: on })}
      />
      <Choice
        label="Som nos grupos"
        checked={sound.prefs.groupSoundEnabled}
        onChange={(on) => void sound.updateCategory({ groupSoundEnabled: on })}
      />
      <Choice
        label="Silenciar alertas de grupos neste aparelho"
        checked={muteGroupSound}
        onChange={setMuteGroupSound}
      />
      <div className={styles.muteAll}>
        {mutedAll ? (
          <>
            <span>{endOfMute(sound.prefs.muteAllUntil)}</span>
            <Button size="small" variant="outlined" onClick={() => void sound.reactivateAll()}>
              Reativar sons
            </Button>
          </>
        ) : (
          <>
            <span>Silenciar tudo por</span>
            <div className={styles.times}>
              {muteAllOptions.map(({ key, label: text, minutes }) => (
                <Button
                  key={key}
                  size="small"
                  variant="outlined"
                  onClick={() => void sound.muteAllForMinutes(minutes)}
                >
                  {text}
                </Button>
              ))}
            </div>
          </>
        )}
      </div>
      {permission === "default" && (
        <Button
          size="small"
          startIcon={<NotificationsOffOutlined />}
          onClick={async () => setPermission(await askToNotify())}
        >
          Permitir avisos na área de trabalho
        </Button>
      )}
    </>
  );
}
