/*
 * Edits a pipeline's name and its stages in a record dialog, for a new pipeline as well as an
 * existing one. valuesOf turns the record into form values, StageRows changes the stages inside
 * that form, and savePipeline gets the result with the record's id, or with none for a new
 * pipeline. The order of the rows is the order of the stages that are sent.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { type Control, Controller, useFieldArray, useWatch } from "react-hook-form";
import { z } from "zod";
import { recordIn } from "../../core/data/records";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import styles from "./CrmPipelineEditor.module.css";
import type { CrmPipeline, StageKind } from "./crmDeal";
import { readPipelines, savePipeline } from "./crmService";

interface Props {
  open: boolean;
  onClose: () => void;
  onSaved: () => void;
  /** None for a new one. */
  pipeline?: CrmPipeline;
}

/**
 * A row added in the form has no id, which is how a new stage differs from one that is kept.
 */
const schema = z.object({
  name: z.string(),
  // A stage that stands already keeps its id.
  stages: z.array(
    z.object({
      id: z.number().optional(),
      name: z.string(),
      kind: z.enum(["open", "won", "lost"]),
      color: z.string(),
    }),
  ),
});
type Values = z.infer<typeof schema>;

const kinds: { value: StageKind; label: string }[] = [
  { value: "open", label: "Em andamento" },
  { value: "won", label: "Ganho" },
  { value: "lost", label: "Perdido" },
];

/**
 * Without a pipeline, or without its stages, the form starts with one open stage; an empty list
 * stays empty. The colour uses || so that an empty string is replaced too, since a colour input
 * needs a full hex value.
 */
const valuesOf = (pipeline: CrmPipeline | undefined): Values => ({
  name: pipeline?.name ?? "",
  stages: pipeline?.stages?.map(({ id, name, kind, color }) => ({
    id,
    name,
    kind: kind ?? "open",
    color: color || "#1976d2",
  })) ?? [{ name: "Novo lead", kind: "open", color: "#1976d2" }],
});

function StageRows({ control }: { control: Control<Values> }) {
  // keyName must not be left out: by default useFieldArray puts its own key into id, which would
  // hide the id of the stage.
  const { fields, append, remove } = useFieldArray({ control, name: "stages", keyName: "key" });
  // fields doesn't follow each keystroke, so the labels for screen readers take the typed names
  // from here.
  const typed = useWatch({ control, name: "stages" });
  // Covers a row whose name is still empty, and a place that the watched values don't hold yet.
  const nameOf = (place: number) => typed[place]?.name || "nova etapa";
  return (
    <>
      {fields.map(({ key }, place) => (
        <div key={key} className={styles.stageRow}>
          <Controller
            control={control}
            name={`stages.${place}.color`}
            render={({ field }) => <input type="color" aria-label={`Cor de ${nameOf(place)}`} {...field} />}
          />
          <FormText
            control={control}
            name={`stages.${place}.name`}
            slotProps={{ htmlInput: { "aria-label": `Etapa ${place + 1}` } }}
          />
          <FormSelect
            control={control}
            name={`stages.${place}.kind`}
            options={kinds}
            slotProps={{ select: { SelectDisplayProps: { "aria-label": "Tipo" } } }}
          />
          <IconButton aria-label={`Remover ${nameOf(place)}`} onClick={() => remove(place)}>
            <DeleteIcon />
          </IconButton>
        </div>
      ))}
      <Button onClick={() => append({ name: "", kind: "open", color: "#607089" })}>Adicionar etapa</Button>
    </>
  );
}

/** The name of a pipeline and its stages, in the order of the board. */
export function CrmPipelineEditor({ open, onClose, onSaved, pipeline }: Props) {
  // The prop gives just the title and the id; load reads the pipelines again and picks the one
  // with that id.
  return (
    <RecordDialog<CrmPipeline, number, Values>
      open={open}
      onClose={onClose}
      title={pipeline ? "Pipeline" : "Novo pipeline"}
      recordId={pipeline?.id}
      load={(id, signal) =>
        recordIn(
          readPipelines(signal).then(({ pipelines }) => pipelines),
          id,
        )
      }
      schema={schema}
      values={valuesOf}
      save={(values, record) => savePipeline(values, record?.id)}
      onSaved={onSaved}
      savedText="Pipeline salvo."
    >
      {({ control }) => (
        <>
          <FormText control={control} name="name" label="Nome" />
          <StageRows control={control} />
        </>
      )}
    </RecordDialog>
  );
}
