import { useEffect, useState } from "react";
import { formatCountdown } from "../../core/format/durations";

/** How long the recording has been running. */
export function RecordingTimer() {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    const start = Date.now();
    // Browsers slow the timers of hidden pages down, so the clock counts.
    const timer = setInterval(() => setSeconds(Math.round((Date.now() - start) / 1000)), 1000);
    return () => clearInterval(timer);
  }, []);
  return (
    <span role="timer" aria-label="Duração da gravação">
      {formatCountdown(seconds)}
    </span>
  );
}
