/*
 * Draws the form fields of menus and of routes for the dialog that owns the form. Nothing is held
 * here: values come from `form`, and each edit goes back through `change` as a patch. Some values
 * lie directly on the form and others inside its `settings`, which are patched through `set`. Both
 * sets of fields take their sound and destination pickers from `useParts`, so these are wired to
 * the lookups in one place.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { Toggle, TypedText } from "../../core/kit/form/controls";
import type { FieldsProps } from "./CallFlowFormDialog";
import { type CallFlowForm, type CallFlowSettings, dtmfKeys, freeKey, type IvrOption } from "./callFlow";
import styles from "./callFlow.module.css";
import { AudioSelect, DestinationSelect, inUse, OptionSelect } from "./callFlowFields";

/**
 * The key itself serves as id and name, which is the shape that the select for options takes.
 */
const keys = dtmfKeys.map((key) => ({ id: key, name: key }));

/** What the fields of menus and routes share. */
function useParts({ form, change, lookups, onListen }: FieldsProps) {
  // The settings travel as one object, so the spread carries the others along: without it,
  // choosing a welcome sound would drop `repeatMenu`. Two calls within one event would both start
  // from the same old settings and the later would undo the earlier, so put joint changes into one
  // patch.
  const set = (patch: CallFlowSettings) => change({ settings: { ...form.settings, ...patch } });
  return {
    set,
    // A function that returns an element, not a component. A component defined in here would be a
    // new type at each render, and React would remount the select each time.
    audio: (
      label: string,
      value: CallFlowForm["audioId"] | undefined,
      onChange: (id: number | string) => void,
    ) => (
      <AudioSelect
        label={label}
        value={value}
        audios={lookups.audios}
        onChange={onChange}
        onListen={onListen}
      />
    ),
    // Hands over the whole destination, not an id, so the caller's `onChange` replaces the earlier
    // one entirely.
    destination: (
      label: string,
      value: CallFlowForm["destination"] | undefined,
      onChange: (destination: CallFlowForm["destination"]) => void,
    ) => (
      <DestinationSelect
        label={label}
        value={value}
        destinations={lookups.destinations}
        onChange={onChange}
      />
    ),
  };
}

/** A menu that is answered with the telephone's keys. */
export function IvrFields(props: FieldsProps) {
  const { form, change } = props;
  const { nodes, settings } = form;
  const { set, audio, destination } = useParts(props);
  // Copies the list and the one option that changes, leaving the form's own objects untouched.
  // With place 1 and a patch of `digit` "5", the second option keeps its description and
  // destination and the others stay the same objects.
  const changeNode = (place: number, patch: Partial<IvrOption>) =>
    change({ nodes: nodes.map((node, at) => (at === place ? { ...node, ...patch } : node)) });
  // The welcome sound belongs to the settings, the menu's sound to the form itself. Options can be
  // added until there are as many as keys, and a new one hangs up until another destination is
  // chosen. The two number fields pass on the typed text, not a number, and their `min` and `max`
  // don't stop somebody from typing 99, so the form can hold values outside the range. A missing
  // `repeatMenu` counts as switched on.
  return (
    <>
      {audio("Áudio de boas-vindas", settings.welcomeAudioId, (welcomeAudioId) => set({ welcomeAudioId }))}
      {audio("Áudio do menu", form.audioId, (audioId) => change({ audioId }))}
      <h3>Opções DTMF</h3>
      {nodes.map((node, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an option is known by its place
        <div key={place} className={styles.option}>
          <OptionSelect
            label="Digite"
            value={node.digit}
            options={keys}
            onChange={(digit) => changeNode(place, { digit: String(digit) })}
          />
          <TypedText
            label="Descrição da opção"
            value={node.description ?? ""}
            onChange={(description) => changeNode(place, { description })}
          />
          {destination("Destino da opção", node.destination, (next) =>
            changeNode(place, { destination: next }),
          )}
          <Button
            color="error"
            aria-label={`Remover opção ${node.digit}`}
            onClick={() => change({ nodes: nodes.filter((_node, at) => at !== place) })}
          >
            Remover
          </Button>
        </div>
      ))}
      <Button
        startIcon={<AddIcon />}
        className={styles.add}
        disabled={nodes.length >= dtmfKeys.length}
        onClick={() =>
          change({
            nodes: [...nodes, { digit: freeKey(nodes), description: "", destination: { type: "hangup" } }],
          })
        }
      >
        Adicionar opção
      </Button>
      <div className={styles.pair}>
        <TextField
          size="small"
          type="number"
          label="Timeout (segundos)"
          value={form.timeoutSeconds}
          slotProps={{ htmlInput: { min: 1, max: 60 } }}
          onChange={({ target }) => change({ timeoutSeconds: target.value })}
        />
        <TextField
          size="small"
          type="number"
          label="Máximo de tentativas"
          value={form.maxRetries}
          slotProps={{ htmlInput: { min: 1, max: 10 } }}
          onChange={({ target }) => change({ maxRetries: target.value })}
        />
      </div>
      <Toggle
        label="Repetir menu até atingir o limite"
        checked={settings.repeatMenu !== false}
        onChange={(repeatMenu) => set({ repeatMenu })}
      />
      {destination("Destino após timeout", form.timeoutDestination, (timeoutDestination) =>
        change({ timeoutDestination }),
      )}
      {destination("Destino após opção inválida", form.invalidDestination, (invalidDestination) =>
        change({ invalidDestination }),
      )}
      {audio("Áudio de opção inválida", settings.invalidAudioId, (invalidAudioId) => set({ invalidAudioId }))}
    </>
  );
}

/** Where a call from outside goes, by the line and the number that were dialled. */
export function RouteFields(props: FieldsProps) {
  const { form, change, lookups } = props;
  const { settings } = form;
  const { set, audio, destination } = useParts(props);
  // Line, number and main destination lie on the form and go through `change`; hours, music, the
  // sounds and the destination outside the hours lie in the settings and go through `set`. Mixing
  // the two up would store a value where this form doesn't read it. Hours and music offer
  // "Nenhum", the line doesn't.
  return (
    <>
      <OptionSelect
        label="Linha"
        value={form.telephonyTrunkId}
        options={inUse(lookups.trunks, form.telephonyTrunkId)}
        onChange={(telephonyTrunkId) => change({ telephonyTrunkId })}
      />
      <TypedText
        label="Número/DID (vazio = qualquer)"
        value={form.didNumber}
        onChange={(didNumber) => change({ didNumber })}
      />
      <OptionSelect
        label="Horário"
        none="Nenhum"
        value={settings.scheduleId}
        options={inUse(lookups.schedules, settings.scheduleId)}
        onChange={(scheduleId) => set({ scheduleId })}
      />
      {destination("Destino principal / URA", form.destination, (next) => change({ destination: next }))}
      {audio("Boas-vindas da rota", settings.welcomeAudioId, (welcomeAudioId) => set({ welcomeAudioId }))}
      <OptionSelect
        label="Música de espera"
        none="Nenhum"
        value={settings.musicId}
        options={inUse(lookups.music, settings.musicId)}
        onChange={(musicId) => set({ musicId })}
      />
      {audio("Mensagem fora do horário", settings.closedAudioId, (closedAudioId) => set({ closedAudioId }))}
      {destination("Destino fora do horário", settings.closedDestination, (closedDestination) =>
        set({ closedDestination }),
      )}
      {audio("Áudio de encerramento", settings.goodbyeAudioId, (goodbyeAudioId) => set({ goodbyeAudioId }))}
    </>
  );
}
