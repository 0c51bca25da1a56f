/*
 * Shows one customer suggestion in a dialog and stores the owner's status, priority and answer for
 * it. RecordDialog finds the record by its id in the full, unfiltered list, turns it into form
 * values and hands both back on submit. The changed suggestion then goes to the caller through
 * onSaved, so the caller can update its own copy without loading again.
 */
import { z } from "zod";
import { recordIn } from "../../core/data/records";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import styles from "../platform.module.css";
import {
  type FeatureSuggestion,
  listSuggestions,
  reviewSuggestion,
  suggestionPriorities,
  suggestionStatuses,
} from "./suggestions";

interface Props {
  id: number;
  onClose: () => void;
  onSaved: (suggestion: FeatureSuggestion) => void;
}

/**
 * Any string passes here; the two selects limit the choice. An empty or missing status starts as
 * "new", a priority as "medium" and an answer as "".
 */
const reviewSchema = z.object({ status: z.string(), priority: z.string(), adminResponse: z.string() });

/** The owner's answer to a suggestion. */
export function SuggestionReviewDialog({ id, onClose, onSaved }: Props) {
  return (
    <RecordDialog
      open
      onClose={onClose}
      title="Analisar sugestão"
      maxWidth="md"
      recordId={id}
      load={(wanted, signal) => recordIn(listSuggestions({}, signal), wanted)}
      schema={reviewSchema}
      values={(suggestion) => ({
        status: suggestion?.status || "new",
        priority: suggestion?.priority || "medium",
        adminResponse: suggestion?.adminResponse ?? "",
      })}
      save={async (review, suggestion) => {
        // Awaited first, so a refused request throws before onSaved and the caller keeps its old
        // record.
        await reviewSuggestion(id, review);
        // The review is laid over the record as it was loaded: status "new" with a review of
        // "done" gives the same title and description with "done". Fields outside the review, such
        // as updatedAt, keep their loaded value.
        if (suggestion) onSaved({ ...suggestion, ...review });
      }}
      savedText="Sugestão atualizada."
      submitText="Salvar análise"
    >
      {({ control, record }) => (
        <>
          <div>
            <strong>{record?.title}</strong>
            <p className={styles.text}>{record?.description}</p>
          </div>
          <FieldRow>
            <FormSelect control={control} name="status" label="Status" options={suggestionStatuses} />
            <FormSelect control={control} name="priority" label="Prioridade" options={suggestionPriorities} />
          </FieldRow>
          <FormText
            control={control}
            name="adminResponse"
            label="Resposta administrativa"
            multiline
            minRows={4}
            helperText="Essa resposta fica visível para a empresa que enviou a sugestão."
          />
        </>
      )}
    </RecordDialog>
  );
}
