import { useEffect, useState } from "react";

const two = (number: number) => String(number).padStart(2, "0");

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
      {two(Math.floor(seconds / 60))}:{two(seconds % 60)}
    </span>
  );
}
