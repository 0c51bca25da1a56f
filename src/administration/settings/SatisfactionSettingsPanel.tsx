/*
 * Renders the form that sets up the rating question sent when a conversation ends. One read
 * supplies the stored values, while changes wait apart in a partial object; the fields show the
 * defaults, overlaid by the stored values, overlaid by the changes. Submitting reads the stored
 * values afresh, lays the changes on top and sends the whole object. The local copy is then
 * replaced, and only what was altered during the save still counts as unsaved. A refused read
 * (403) puts an explanation in place of the form.
 */
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormLabel from "@mui/material/FormLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { changedSince } from "../../core/data/changedSince";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { failureStatus } from "../../core/http/failure";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { toast } from "../../core/notify/toast";
import styles from "./panels.module.css";
import {
  readSatisfaction,
  type SatisfactionConfig,
  satisfactionDefaults,
  saveSatisfaction,
} from "./settingsService";

/**
 * The keys are the values kept in the configuration, the texts are what the radio buttons say. The
 * radio handler casts its plain string to the scale type, so a key added here has to belong to
 * that type as well.
 */
const scales = { "1-5": "1 a 5", "1-10": "1 a 10", binary: "Positivo / Negativo" };

/** Whether and how customers are asked for a rating when a conversation ends. */
export function SatisfactionSettingsPanel() {
  const { data, error, reload, setData } = useLoad("satisfaction", readSatisfaction, { report: false });
  // Holds touched fields only, so an empty object means nothing is unsaved. Setting a field back
  // to its stored value still leaves its key here, and useKeepPage is still told of a pending
  // change.
  const [edited, setEdited] = useState<Partial<SatisfactionConfig>>({});
  const { saving, run } = useSave();
  useKeepPage(Object.keys(edited).length > 0);

  // Has to come before the check for missing data: a refused read leaves no data either, and the
  // user would be offered a retry that cannot help.
  if (failureStatus(error) === 403) {
    return (
      <p role="status" className={styles.panel}>
        Somente quem gerencia integrações pode configurar a avaliação de satisfação.
      </p>
    );
  }
  // An error matters here only while there is nothing to show; once data exists the form stays,
  // even if a later read fails.
  if (!data) {
    return error ? (
      <LoadFailure onRetry={reload} />
    ) : (
      <p role="status">Carregando avaliação de satisfação…</p>
    );
  }

  // Later spreads win. With "1-5" stored and "binary" picked, scale is "binary", while an
  // untouched message still comes from the stored data.
  const config: SatisfactionConfig = { ...satisfactionDefaults, ...data, ...edited };
  const change = (part: Partial<SatisfactionConfig>) => setEdited({ ...edited, ...part });
  const save = () =>
    run(async () => {
      // A colleague may have changed the other fields since they were read.
      const sent = { ...satisfactionDefaults, ...(await readSatisfaction()), ...edited };
      // If this or the read before it fails, the lines below are skipped and the changes stay in
      // the form.
      const stored = await saveSatisfaction(sent);
      // Fields returned by the save win over those sent; fields missing from the answer keep the
      // sent value.
      setData(() => ({ ...sent, ...stored }));
      // What was changed meanwhile is still unsaved.
      setEdited((held) => changedSince(held, edited));
      toast.success("Avaliação de satisfação salva.");
    });

  const toggle = (name: "enabled" | "askOnHumanClose" | "askOnAutomationClose", label: string) => (
    <FormControlLabel
      label={label}
      control={<Switch checked={config[name]} onChange={(_event, on) => change({ [name]: on })} />}
    />
  );
  // The limit of 300 characters is applied by the browser while the user types.
  const message = (name: "message" | "thanksMessage", label: string) => (
    <TextField
      multiline
      minRows={2}
      size="small"
      label={label}
      value={config[name]}
      onChange={({ target }) => change({ [name]: target.value })}
      slotProps={{ htmlInput: { maxLength: 300 } }}
    />
  );
  return (
    <form
      className={styles.panel}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        // The browser validates before it fires submit, so an empty waiting time or one outside 1
        // to 1440 does not get here.
        void save();
      }}
      aria-labelledby="satisfaction"
    >
      <h2 id="satisfaction">Avaliação de satisfação</h2>
      <p>
        Pergunta a nota ao cliente depois que o atendimento é finalizado. O atendimento encerra normalmente; a
        resposta não reabre a conversa. Não pergunta na transferência para humano — só ao final.
      </p>
      {toggle("enabled", "Solicitar avaliação ao finalizar atendimento")}
      <div className={styles.switches}>
        {toggle("askOnHumanClose", "Após atendimento humano")}
        {toggle("askOnAutomationClose", "Após atendimento automático resolvido")}
      </div>
      <FormControl>
        <FormLabel id="satisfaction-scale">Escala</FormLabel>
        <RadioGroup
          row
          aria-labelledby="satisfaction-scale"
          value={config.scale}
          onChange={(_event, scale) => change({ scale: scale as SatisfactionConfig["scale"] })}
        >
          {Object.entries(scales).map(([scale, label]) => (
            <FormControlLabel key={scale} value={scale} label={label} control={<Radio />} />
          ))}
        </RadioGroup>
      </FormControl>
      {message("message", "Mensagem da pergunta")}
      {message("thanksMessage", "Mensagem após a avaliação")}
      <TextField
        required
        size="small"
        type="number"
        label="Aguardar resposta por (minutos)"
        value={config.timeoutMinutes}
        onChange={({ target }) => change({ timeoutMinutes: target.value })}
        helperText="Depois disso a avaliação fica como “não respondida”."
        slotProps={{ htmlInput: { min: 1, max: 1440 } }}
      />
      <p>
        Quando o canal aceita botões, as notas vão em botões; senão, em texto numerado. Texto livre (“ótimo”)
        não vira nota. Se o cliente escrever outra coisa, a avaliação é cancelada e a conversa segue a
        reentrada configurada.
      </p>
      <div>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
          Salvar avaliação
        </ButtonWithSpinner>
      </div>
    </form>
  );
}
