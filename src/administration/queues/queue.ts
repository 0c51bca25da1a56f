/** A queue in which conversations wait for the agents of one sector. */
export interface Queue {
  id: number;
  name: string;
  color: string;
  greetingMessage?: string | null;
  outOfHoursMessage?: string | null;
}
