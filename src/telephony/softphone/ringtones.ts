/** Frequency in Hz, 0 for silence, and how long it sounds in ms. */
export type ToneStep = [frequency: number, duration: number];
export type RingKind = "incoming" | "ringback";

interface Pattern {
  steps: ToneStep[];
  /** From the beginning of one repetition to the next. */
  interval: number;
}

interface Ringtone extends Record<RingKind, Pattern> {
  value: string;
  label: string;
}

const ring = (
  value: string,
  label: string,
  [incoming, everyIncoming]: [ToneStep[], number],
  [ringback, everyRingback]: [ToneStep[], number],
): Ringtone => ({
  value,
  label,
  incoming: { steps: incoming, interval: everyIncoming },
  ringback: { steps: ringback, interval: everyRingback },
});

const high: ToneStep = [988, 120];
const middle: ToneStep = [494, 140];

/**
 * The first entry is the fallback of `findRingtone`, so its place matters. Each sounding pattern
 * is shorter than its interval, which keeps repetitions from overlapping: "classic" sounds for 440
 * of 1250 ms. "muted" has an interval of 0, which is harmless only because the ringer returns on
 * empty steps before it sets a timer.
 */
export const softphoneRingtones = [
  ring(
    "classic",
    "Toque classico",
    [
      [
        [880, 220],
        [660, 220],
      ],
      1250,
    ],
    [[[440, 500]], 1800],
  ),
  ring(
    "digital",
    "Toque digital",
    [
      [
        [1046, 140],
        [0, 90],
        [1318, 180],
        [0, 90],
        [1046, 140],
      ],
      1300,
    ],
    [
      [
        [523, 180],
        [0, 100],
        [523, 180],
      ],
      1600,
    ],
  ),
  ring(
    "soft",
    "Toque suave",
    [
      [
        [523, 260],
        [659, 260],
        [784, 260],
      ],
      1700,
    ],
    [[[392, 420]], 1900],
  ),
  ring(
    "urgent",
    "Toque urgente",
    [[high, [0, 70], high, [0, 70], high], 850],
    [[middle, [0, 80], middle], 1100],
  ),
  ring("muted", "Sem toque", [[], 0], [[], 0]),
] as const satisfies readonly Ringtone[];

export const findRingtone = (value: string): Ringtone =>
  softphoneRingtones.find((one) => one.value === value) ?? softphoneRingtones[0];

export const softphoneRingtoneVolumes = [
  { value: "0.04", label: "Baixo" },
  { value: "0.08", label: "Medio" },
  { value: "0.14", label: "Alto" },
];

/**
 * Also taken for a volume of "0" or one that is no number, so a volume can't silence the ring;
 * "muted" does that.
 */
export const standardVolume = 0.08;

/** When each sounding step begins, in ms from the beginning. */
export function scheduleOf(steps: ToneStep[]): { at: number; frequency: number; duration: number }[] {
  // For "digital" the sounding steps begin at 0, at 140 + 90 = 230 and at 230 + 180 + 90 = 500.
  let at = 0;
  return steps.flatMap(([frequency, wanted]) => {
    const duration = Number(wanted) || 150;
    const step = { at, frequency, duration };
    at += duration;
    // A silent step is left out only after `at` has moved on, so its gap stays between the
    // neighbours.
    return frequency > 0 ? [step] : [];
  });
}
