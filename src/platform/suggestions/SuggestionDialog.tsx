/*
 * Asks for a new suggestion in a dialog and sends it. RecordDialog gets the starting values, the
 * schema that checks them and the call that saves them, and the fields are tied to it by the
 * control it passes down. The dialog is open as long as it is mounted, so the parent closes it by
 * no longer rendering it.
 */
import { z } from "zod";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { sendSuggestion, suggestionCategories, suggestionPriorities } from "./suggestions";

interface Props {
  onClose: () => void;
  onSaved: () => void;
}

/**
 * Trimming comes before the length check, so a text of blanks becomes empty and is refused, while
 * " Pix " passes as "Pix".
 */
const required = z.string().trim().min(1, "Obrigatório");
/**
 * The names must match those of the fields below and of the starting values. Only the title and
 * description have to be filled; the wished system may stay empty.
 */
const suggestionSchema = z.object({
  title: required,
  category: z.string(),
  priority: z.string(),
  desiredIntegration: z.string(),
  description: required,
});

/**
 * Category and priority begin with a choice already made. Both values should be among the options
 * of their lists, so a change there concerns this object too.
 */
const noSuggestion = {
  title: "",
  category: "integracao",
  priority: "medium",
  desiredIntegration: "",
  description: "",
};

/** Sends a suggestion to the platform's owner. */
export function SuggestionDialog({ onClose, onSaved }: Props) {
  return (
    <RecordDialog
      open
      onClose={onClose}
      title="Enviar nova sugestão"
      maxWidth="md"
      schema={suggestionSchema}
      values={() => noSuggestion}
      save={sendSuggestion}
      onSaved={onSaved}
      savedText="Sugestão enviada para o painel administrativo."
      submitText="Enviar sugestão"
    >
      {({ control }) => (
        <>
          <FormText control={control} name="title" label="Título" required />
          <FieldRow>
            <FormSelect
              control={control}
              name="category"
              label="Categoria"
              required
              options={suggestionCategories}
            />
            <FormSelect control={control} name="priority" label="Prioridade" options={suggestionPriorities} />
          </FieldRow>
          <FormText
            control={control}
            name="desiredIntegration"
            label="Sistema ou integração desejada"
            placeholder="Ex.: SGP, IXC, Omie, Bling, PABX, gateway de pagamento"
          />
          <FormText
            control={control}
            name="description"
            label="Descreva a necessidade"
            required
            multiline
            minRows={5}
            helperText="Explique o problema, o sistema que deseja conectar e o resultado esperado no atendimento."
          />
        </>
      )}
    </RecordDialog>
  );
}
