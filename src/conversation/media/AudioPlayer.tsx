/*
 * Plays one sound through an audio element without native controls and draws the button, bars,
 * slider and times itself. The element leads: its events set the playing state, the time and the
 * duration, while the controls act on it through the ref. The speed is kept in state and put onto
 * the element at each start. During playback the speed button takes the place of the speaker's
 * picture.
 */
import MicIcon from "@mui/icons-material/Mic";
import PauseIcon from "@mui/icons-material/Pause";
import PlayIcon from "@mui/icons-material/PlayArrow";
import { type CSSProperties, type SyntheticEvent, useRef, useState } from "react";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import type { Contact } from "../../administration/contacts/contact";
import { mediaUrl } from "../../core/http/addresses";
import { toastError } from "../../core/http/toastError";
import styles from "./AudioPlayer.module.css";
import { playAlone } from "./playAlone";
import { clock, drawBars, nextSpeed, soundSource } from "./soundWave";

interface Props {
  url: string | null | undefined;
  /** Who spoke; given for what the company has received. */
  contact?: Partial<Contact> | null;
  fromMe?: boolean;
}

const unplayable = "Não foi possível reproduzir o áudio.";

export function AudioPlayer({ url, contact, fromMe = false }: Props) {
  const sound = useRef<HTMLAudioElement>(null);
  const [playing, setPlaying] = useState(false);
  const [time, setTime] = useState(0);
  const [duration, setDuration] = useState(0);
  const [bars, setBars] = useState<number[]>([]);
  const [speed, setSpeed] = useState(1);
  const source = soundSource(mediaUrl(url), navigator.userAgent);

  const measure = ({ currentTarget: { duration: told } }: SyntheticEvent<HTMLAudioElement>) => {
    // A sound of unknown length tells Infinity or NaN. It is kept as 0, which disables the slider
    // and holds the played share at 0 instead of dividing by it.
    setDuration(Number.isFinite(told) ? told : 0);
    // Bars that are already drawn stay, so the picture does not change when load() brings the
    // metadata once more.
    setBars((drawn) => (drawn.length ? drawn : drawBars(told)));
  };
  const toggle = () => {
    const element = sound.current;
    if (!element) return;
    // The state is not touched here; pausing fires the pause event, and its handler sets it.
    if (playing) return element.pause();
    // A file that could not be fetched may be there by now.
    if (element.networkState === element.NETWORK_NO_SOURCE) element.load();
    element.play().catch((failure: Error) => {
      // Pausing before the sound has begun is no failure.
      if (failure.name !== "AbortError") toastError(unplayable);
    });
  };
  /** The browser would wait for another source for ever. */
  const giveUp = () => {
    // Preloading can fail before anybody has pressed play; the element is still paused then, and
    // nothing is said. Otherwise pausing rejects the pending play() with an AbortError, which
    // toggle passes over, so the message appears only once.
    if (!sound.current || sound.current.paused) return;
    sound.current.pause();
    toastError(unplayable);
  };
  const hurry = () => {
    const next = nextSpeed(speed);
    setSpeed(next);
    // This reaches a sound that is already playing; the state alone would only count from the next
    // start.
    if (sound.current) sound.current.playbackRate = next;
  };
  const seek = (seconds: number) => {
    if (sound.current) sound.current.currentTime = seconds;
    // The time is set at once, so the slider and the clock follow the hand without waiting for the
    // element's next time update.
    setTime(seconds);
  };

  // With 10 of 40 seconds played this is 25, and of 60 bars the first 15 are then marked. The
  // limit of 100 keeps the share in range should the time run past the told duration.
  const played = duration ? Math.min(100, (time / duration) * 100) : 0;
  const active = Math.floor((bars.length * played) / 100);
  return (
    <div className={styles.player} data-sent={fromMe || undefined}>
      <audio
        key={source.src}
        ref={sound}
        preload="metadata"
        onLoadedMetadata={measure}
        onTimeUpdate={({ currentTarget }) => setTime(currentTarget.currentTime)}
        onPlay={(event) => {
          playAlone(event);
          // Loading an element sets its rate back to the default, so the chosen speed has to be
          // put on again at every start.
          event.currentTarget.playbackRate = speed;
          setPlaying(true);
        }}
        onPause={() => setPlaying(false)}
        onEnded={() => {
          setPlaying(false);
          // Puts the slider and the clock back to the beginning, ready for another start.
          setTime(0);
        }}
      >
        <source {...source} onError={giveUp} />
      </audio>
      <button
        type="button"
        className={styles.play}
        aria-label={playing ? "Pausar" : "Reproduzir"}
        onClick={toggle}
      >
        {playing ? <PauseIcon fontSize="small" /> : <PlayIcon fontSize="small" />}
      </button>
      <div className={styles.progress}>
        <div className={styles.track} style={{ "--played": `${played}%` } as CSSProperties}>
          {bars.map((height, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: bars are nothing but their place
            <i key={place} style={{ height: `${height}%` }} data-played={place < active || undefined} />
          ))}
          <span className={styles.line} />
          <input
            type="range"
            className={styles.seek}
            aria-label="Posição do áudio"
            aria-valuetext={clock(time)}
            min={0}
            max={duration || 1}
            step={0.1}
            value={time}
            disabled={!duration}
            onChange={({ target }) => seek(Number(target.value))}
          />
        </div>
        <div className={styles.times}>
          <span>{clock(time)}</span>
          <span>{clock(duration)}</span>
        </div>
      </div>
      {playing ? (
        <button type="button" className={styles.speed} aria-label={`Velocidade ${speed}x`} onClick={hurry}>
          {speed}x
        </button>
      ) : (
        contact && (
          <span className={styles.speaker}>
            <ContactAvatar contact={contact} name={contact.name ?? ""} />
            <MicIcon />
          </span>
        )
      )}
    </div>
  );
}
