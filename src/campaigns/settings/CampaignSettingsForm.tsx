/*
 * Edits the intervals and variables of all campaigns in local state and stores them together. Each
 * change goes through one function that replaces the settings object, which is also how unsaved
 * edits are noticed. Saving reads the stored settings again, merges the edits into them and sends
 * the result, which then becomes the starting point for the next save.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { toast } from "../../core/notify/toast";
import { CampaignVariables } from "./CampaignVariables";
import { type CampaignSettings, type CampaignVariable, mergeSettings } from "./campaignSettings";
import { loadCampaignSettings, saveCampaignSettings } from "./campaignSettingsService";
import styles from "./settings.module.css";
import { VariableForm } from "./VariableForm";

/**
 * A 0 is shown with the field's own text for none, not as a number of seconds.
 */
const long = [0, 1, 5, 10, 15, 20, 30, 40, 60, 80, 100, 120];

/**
 * The constant assertion keeps the keys literal, so that reading a setting by one of them gives a
 * number and never the variables.
 */
const intervals = [
  {
    key: "messageInterval",
    label: "Intervalo Randômico de Disparo",
    none: "Sem Intervalo",
    offered: [0, 5, 10, 15, 20],
  },
  { key: "longerIntervalAfter", label: "Intervalo Maior Após", none: "Não definido", offered: long },
  { key: "greaterInterval", label: "Intervalo de Disparo Maior", none: "Sem Intervalo", offered: long },
] as const;

const seconds = (count: number) => (count === 1 ? "1 segundo" : `${count} segundos`);

/** Holds every change until all is saved at once. */
export function CampaignSettingsForm({ stored }: { stored: CampaignSettings }) {
  // This is the state as last stored, and it starts as the same object as the edited settings.
  const [saved, setSaved] = useState(stored);
  const [settings, setSettings] = useState(stored);
  // The merge is itself a function, so it is made inside an initializer; React would call it if it
  // were passed directly.
  const [merge, setMerge] = useState(() => mergeSettings(stored));
  const [adding, setAdding] = useState(false);
  const { saving, run } = useSave();
  // The objects are compared by identity. Setting a value back by hand therefore still counts as a
  // change, until a save makes both the same object again.
  useKeepPage(settings !== saved);
  // A finished save replaces the settings with the merged ones, so anything typed meanwhile would
  // be lost.
  const form = useLockedFields<HTMLDivElement>(saving);

  const change = (by: Partial<CampaignSettings>) => setSettings((held) => ({ ...held, ...by }));
  const save = async () => {
    // It is declared out here because run only tells whether the save went through, and the merged
    // settings are needed afterwards.
    let merged = settings;
    const done = await run(async () => {
      // Reading right before storing keeps what others have saved since. If a colleague has set
      // the longer pause to 0 and the interval was set to 5 here, both go out.
      merged = merge(settings, await loadCampaignSettings());
      await saveCampaignSettings(merged);
    });
    // After a failure the edits and the merge stay as they were, so saving can be tried again.
    if (!done) return;
    setSaved(merged);
    // Later edits are measured against what has just been stored. The arrow is needed here as
    // well, since React treats a function given to a setter as an updater.
    setMerge(() => mergeSettings(merged));
    setSettings(merged);
    toast.success("Configurações salvas");
  };
  // Keys must stay unique, as merging, deleting and the table rows go by them. The false makes the
  // form keep what was typed.
  const add = (variable: CampaignVariable) => {
    if (settings.variables.some(({ key }) => key === variable.key)) return false;
    change({ variables: [...settings.variables, variable] });
    return true;
  };

  return (
    <div ref={form} className={styles.form}>
      <h2>Intervalos</h2>
      <FieldRow>
        {intervals.map(({ key, label, none, offered }) => {
          // A stored 7 with 0, 5, 10, 15 and 20 on offer gives 0, 5, 7, 10, 15, 20. The sorting
          // works on a copy, so the shared lists stay as they are.
          const value = settings[key];
          // The literal type of the list would accept only its own numbers in includes, hence the
          // wider one.
          const known: readonly number[] = offered;
          // One that was set elsewhere stays in sight.
          const options = known.includes(value) ? known : [...known, value].sort((a, b) => a - b);
          return (
            <Choice
              key={key}
              label={label}
              value={value}
              options={options.map((option) => ({
                value: option,
                label: option === 0 ? none : seconds(option),
              }))}
              onChange={(chosen) => change({ [key]: chosen })}
            />
          );
        })}
      </FieldRow>
      <div className={styles.buttons}>
        <Button aria-expanded={adding} onClick={() => setAdding(!adding)}>
          Adicionar Variável
        </Button>
        <ButtonWithSpinner variant="contained" loading={saving} onClick={() => void save()}>
          Salvar Configurações
        </ButtonWithSpinner>
      </div>
      {adding && <VariableForm onAdd={add} onClose={() => setAdding(false)} />}
      {settings.variables.length > 0 && (
        <CampaignVariables
          variables={settings.variables}
          onDelete={(deleted) =>
            change({ variables: settings.variables.filter(({ key }) => key !== deleted) })
          }
        />
      )}
    </div>
  );
}
