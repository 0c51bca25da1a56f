/*
 * Provides the inputs that the call flow forms share: selects for records, audios and
 * destinations, and an editor for the hours of a day. They hold no state; the value comes in as a
 * prop and each edit goes out through onChange. The underlying choice works with text, so the
 * selects turn ids and destinations into strings and back again.
 */
import AddIcon from "@mui/icons-material/Add";
import ListenIcon from "@mui/icons-material/PlayCircleOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import { sameId } from "../../core/data/records";
import { Choice } from "../../core/kit/form/controls";
import {
  type CallDestination,
  type CallFlowRecord,
  type Destination,
  destinationOf,
  destinationText,
  mostIntervals,
  type TelephonyAudio,
  type TimeInterval,
} from "./callFlow";
import styles from "./callFlow.module.css";

type Id = number | string | null;

interface OptionProps {
  label: string;
  /**
   * Null and undefined are both shown as the empty value, the one that the none option carries.
   */
  value: Id | undefined;
  options: readonly { id: number | string; name: string }[];
  /** None for choices that always hold something. */
  none?: string;
  /**
   * Gets the id in the type the option has: 7 is matched as "7" but handed back as the number 7.
   * The none option gives an empty string, which callers must expect.
   */
  onChange: (id: number | string) => void;
}

/** One of some records by its name. */
export const OptionSelect = ({ label, value, options, none, onChange }: OptionProps) => (
  <Choice<string>
    label={label}
    value={String(value ?? "")}
    options={[
      ...(none === undefined ? [] : [{ value: "", label: none }]),
      ...options.map(({ id, name }) => ({ value: String(id), label: name })),
    ]}
    onChange={(text) => onChange(options.find(({ id }) => String(id) === text)?.id ?? "")}
  />
);

/** What can be chosen. What is chosen already stays in sight when it is switched off. */
export const inUse = <T extends Pick<CallFlowRecord, "id" | "active">>(records: T[], chosen?: Id): T[] =>
  records.filter(({ id, active }) => active !== false || sameId(id, chosen));

/**
 * An audio without the processed flag counts as not ready.
 */
export const readyAudios = (audios: TelephonyAudio[]) => audios.filter(({ processed }) => processed);

interface AudioProps {
  label: string;
  value: Id | undefined;
  audios: TelephonyAudio[];
  onChange: (id: number | string) => void;
  onListen: (id: number | string, name: string) => void;
}

export function AudioSelect({ label, value, audios, onChange, onListen }: AudioProps) {
  // Searched among all audios, not just those on offer, so the player can show the name of one
  // that is not in the list.
  const chosen = audios.find(({ id }) => String(id) === String(value));
  // Readiness is filtered first, so the exception for the chosen record covers a switched-off
  // audio but not an unprocessed one. The listen button appears only when a value is set.
  return (
    <div className={styles.audio}>
      <OptionSelect
        label={label}
        value={value}
        none="Nenhum"
        options={inUse(readyAudios(audios), value)}
        onChange={onChange}
      />
      {value && (
        <IconButton
          aria-label={`Ouvir áudio: ${label}`}
          onClick={() => onListen(value, chosen?.name ?? label)}
        >
          <ListenIcon />
        </IconButton>
      )}
    </div>
  );
}

interface DestinationProps {
  label: string;
  /**
   * When undefined, the select looks for "hangup:", the text of a destination that says nothing.
   */
  value: Destination | undefined;
  destinations: CallDestination[];
  /**
   * The id has been through text: { type: "queue", id: 9 } becomes "queue:9" and returns with the
   * id "9".
   */
  onChange: (destination: Destination) => void;
}

/**
 * Destinations are matched by their text, so an id of 9 and one of "9" select the same entry.
 */
export const DestinationSelect = ({ label, value, destinations, onChange }: DestinationProps) => (
  <Choice<string>
    label={label}
    value={destinationText(value ?? {})}
    options={destinations.map((one) => ({ value: destinationText(one), label: one.name }))}
    onChange={(text) => onChange(destinationOf(text))}
  />
);

interface IntervalProps {
  title: string;
  /**
   * At mostIntervals entries the add button is disabled; a longer list that is passed in is still
   * drawn in full.
   */
  intervals: TimeInterval[];
  /**
   * Gets the complete new list after every edit, not only the interval that changed.
   */
  onChange: (intervals: TimeInterval[]) => void;
}

/** The hours of one day; none means closed. */
export function IntervalListEditor({ title, intervals, onChange }: IntervalProps) {
  // Intervals have no id, so one is addressed by its place. Patching place 1 with a new end keeps
  // its start and passes the other intervals on as they are.
  const change = (place: number, patch: Partial<TimeInterval>) =>
    onChange(intervals.map((one, at) => (at === place ? { ...one, ...patch } : one)));
  // The end is a plain text field because a browser's time input cannot hold "24:00".
  return (
    <fieldset className={styles.intervals}>
      <legend>{title}</legend>
      {intervals.length === 0 && <p>Fechado</p>}
      {intervals.map(({ start, end }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an interval is known by its place
        <div key={place} className={styles.interval}>
          <TextField
            size="small"
            type="time"
            label="Início"
            value={start}
            slotProps={{ inputLabel: { shrink: true } }}
            onChange={({ target }) => change(place, { start: target.value })}
          />
          <TextField
            size="small"
            label="Fim (24:00 = meia-noite)"
            value={end}
            slotProps={{ htmlInput: { maxLength: 5 } }}
            onChange={({ target }) => change(place, { end: target.value })}
          />
          <Button
            color="error"
            aria-label={`Remover intervalo ${place + 1}`}
            onClick={() => onChange(intervals.filter((_one, at) => at !== place))}
          >
            Remover
          </Button>
        </div>
      ))}
      <Button
        size="small"
        startIcon={<AddIcon />}
        disabled={intervals.length >= mostIntervals}
        onClick={() => onChange([...intervals, { start: "08:00", end: "18:00" }])}
      >
        Adicionar intervalo
      </Button>
    </fieldset>
  );
}
