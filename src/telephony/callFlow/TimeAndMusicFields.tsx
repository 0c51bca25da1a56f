/*
 * Draws the fields for opening hours, holidays and hold music inside the call flow form. These
 * components hold no state: they read from the form and send each edit back as a patch. Since a
 * patch replaces whole top-level fields, lists and settings are rebuilt in full and the old ones
 * are left untouched.
 */
import Button from "@mui/material/Button";
import { sameId } from "../../core/data/records";
import { Toggle } from "../../core/kit/form/controls";
import { DayField } from "../../core/kit/period/DayField";
import type { FieldsProps } from "./CallFlowFormDialog";
import { weekdayNames } from "./callFlow";
import styles from "./callFlow.module.css";
import { IntervalListEditor, inUse, OptionSelect, readyAudios } from "./callFlowFields";

/** All time zones that the browser knows, after the one that is set. */
function timeZones(current: string): { id: string; name: string }[] {
  // A browser without supportedValuesOf offers just the zone it runs in.
  const known = Intl.supportedValuesOf?.("timeZone") ?? [Intl.DateTimeFormat().resolvedOptions().timeZone];
  // The set drops the second mention of the current zone, which thus stands first and once. It
  // also keeps a stored zone selectable that the browser does not list. An empty current zone adds
  // nothing.
  return [...new Set([...(current ? [current] : []), ...known])].map((zone) => ({ id: zone, name: zone }));
}

/** The hours of every week. A day without any is closed. */
export function OpeningHoursFields({ form, change }: FieldsProps) {
  // Days are numbered by their place in weekdayNames, so 0 is Sunday. An edit drops the day's
  // entry and appends the new one: editing day 1 of 0, 1, 2 leaves 0, 2, 1. Entries must therefore
  // be found by day, never by position.
  const { timezone, weeklySchedule } = form;
  return (
    <>
      <OptionSelect
        label="Fuso horário"
        value={timezone}
        options={timeZones(timezone)}
        onChange={(zone) => change({ timezone: String(zone) })}
      />
      {weekdayNames.map((title, day) => (
        <IntervalListEditor
          key={title}
          title={title}
          intervals={weeklySchedule.find((one) => one.day === day)?.intervals ?? []}
          onChange={(intervals) =>
            change({
              weeklySchedule: [...weeklySchedule.filter((one) => one.day !== day), { day, intervals }],
            })
          }
        />
      ))}
    </>
  );
}

/** A day on which other hours hold. */
export function HolidayFields({ form, change, lookups }: FieldsProps) {
  // The schedule already chosen stays in the list even when it is switched off. The special hours
  // sit inside settings, so their patch spreads the other settings along.
  return (
    <>
      <OptionSelect
        label="Horário de atendimento"
        value={form.telephonyTimeConditionId}
        options={inUse(lookups.schedules, form.telephonyTimeConditionId)}
        onChange={(telephonyTimeConditionId) => change({ telephonyTimeConditionId })}
      />
      <DayField label="Data" value={form.date} onChange={(date) => change({ date })} />
      <Toggle
        label="Repetir anualmente"
        checked={form.recurrentYearly}
        onChange={(recurrentYearly) => change({ recurrentYearly })}
      />
      <IntervalListEditor
        title="Horário especial — vazio significa fechado o dia inteiro"
        intervals={form.settings.intervals ?? []}
        onChange={(intervals) => change({ settings: { ...form.settings, intervals } })}
      />
    </>
  );
}

/** What callers hear while they wait. */
export function MusicFields({ form, change, lookups }: FieldsProps) {
  const { audioIds, playOrder } = form;
  // A track whose audio is no longer in the lookups keeps its line under a substitute name, so it
  // can still be moved or removed.
  const nameOf = (id: number) =>
    lookups.audios.find((audio) => sameId(audio.id, id))?.name ?? "Áudio indisponível";
  // Needs a place of at least 1; the button of the first track is disabled for that reason.
  const raise = (place: number) => {
    // Splice changes its array in place, and audioIds belongs to the form's state, so it works on
    // a copy.
    const next = [...audioIds];
    // Swaps a track with the one before it: for 5, 8, 9 and place 2, the two entries from place 1
    // on become 9, 8, which gives 5, 9, 8.
    next.splice(place - 1, 2, audioIds[place]!, audioIds[place - 1]!);
    change({ audioIds: next });
  };
  // The select for adding is fixed at the empty value, so it is ready again after each choice.
  // Tracks already listed are not offered, which keeps the ids unique; the list keys and the
  // removal by id rely on that.
  return (
    <>
      <OptionSelect
        label="Ordem de reprodução"
        value={playOrder}
        options={[
          { id: "sequential", name: "Sequencial" },
          { id: "random", name: "Aleatória" },
        ]}
        onChange={(order) => change({ playOrder: String(order) })}
      />
      <ol className={styles.tracks} aria-label="Faixas">
        {audioIds.map((id, place) => (
          <li key={id}>
            <span>
              {place + 1}. {nameOf(id)}
            </span>
            <Button
              size="small"
              aria-label={`Subir ${nameOf(id)}`}
              disabled={place === 0}
              onClick={() => raise(place)}
            >
              Subir
            </Button>
            <Button
              size="small"
              color="error"
              aria-label={`Remover ${nameOf(id)}`}
              onClick={() => change({ audioIds: audioIds.filter((one) => one !== id) })}
            >
              Remover
            </Button>
          </li>
        ))}
      </ol>
      <OptionSelect
        label="Adicionar faixa"
        none="Nenhum"
        value=""
        options={inUse(readyAudios(lookups.audios)).filter(
          ({ id }) => !audioIds.some((one) => sameId(one, id)),
        )}
        onChange={(id) => id && change({ audioIds: [...audioIds, Number(id)] })}
      />
    </>
  );
}
