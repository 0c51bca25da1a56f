/*
 * Plans a task as an activity of type "task" on a deal. Opening the dialog loads the open deals of
 * all pipelines, and Fields shows the form once there are some to choose from. The chosen deal
 * lives in the form as an id, and DealChoice translates between that id and the deal object that
 * Autocomplete works with.
 */
import Autocomplete, { createFilterOptions } from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { type Control, useController } from "react-hook-form";
import { z } from "zod";
import { type Loaded, useLoad } from "../../core/data/useLoad";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormText } from "../../core/kit/form/FormText";
import { useTypedChoice } from "../../core/kit/form/useTypedChoice";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { type CrmDeal, momentOf } from "./crmDeal";
import { listDeals, recordActivity } from "./crmService";

interface Props {
  open: boolean;
  onClose: () => void;
  onSaved: () => void;
}

/**
 * dealId may be null because the form starts without a deal, but refine(Boolean) rejects null on
 * submit. A description of blanks alone is refused too, though the text itself is not trimmed.
 */
const schema = z.object({
  dealId: z.number().nullable().refine(Boolean, "Escolha um negócio"),
  description: z
    .string()
    .max(200)
    .refine((text) => text.trim() !== "", "Diga o que fazer"),
  dueAt: z.string().min(1, "Informe quando"),
});
type Values = z.infer<typeof schema>;

/** Of thousands nobody reads more than these. */
const filterOptions = createFilterOptions<CrmDeal>({ limit: 100 });
/**
 * A deal without a title still gets a readable name, and the contact is added only if there is
 * one.
 */
const nameOf = ({ title, contactName }: CrmDeal) =>
  `${title || "Sem título"}${contactName ? ` — ${contactName}` : ""}`;

interface DealProps {
  control: Control<Values>;
  deals: CrmDeal[];
}

function DealChoice({ control, deals }: DealProps) {
  const { field, fieldState } = useController({ control, name: "dealId" });
  // Null and not undefined, because undefined would make Autocomplete uncontrolled.
  const chosen = deals.find(({ id }) => id === field.value) ?? null;
  const typing = useTypedChoice({
    shown: chosen ? nameOf(chosen) : undefined,
    chosen: Boolean(chosen),
    // Clearing the text must clear the id as well, or the form would keep a deal that is no longer
    // shown.
    onClear: () => field.onChange(null),
  });
  return (
    <Autocomplete
      options={deals}
      value={chosen}
      {...typing}
      filterOptions={filterOptions}
      getOptionLabel={nameOf}
      getOptionKey={({ id }) => id}
      noOptionsText="Nenhum negócio encontrado"
      onChange={(_event, deal) => field.onChange(deal?.id ?? null)}
      onBlur={field.onBlur}
      renderInput={(params) => (
        <TextField
          {...params}
          // It comes after the dialog, once the deals are there.
          autoFocus
          size="small"
          label="Negócio"
          inputRef={field.ref}
          error={Boolean(fieldState.error)}
          helperText={fieldState.error?.message}
        />
      )}
    />
  );
}

/**
 * Three cases in order: not loaded or failed, loaded but empty, and ready. canSubmit below follows
 * the same split, so the first two can't be submitted.
 */
function Fields({ control, deals }: { control: Control<Values>; deals: Loaded<CrmDeal[]> }) {
  const { data } = deals;
  if (!data) return <LoadNotice of={deals} rows={2} />;
  if (data.length === 0) return <p>Nenhum negócio em andamento. Crie um negócio primeiro.</p>;
  return (
    <>
      <DealChoice control={control} deals={data} />
      <FormText
        control={control}
        name="description"
        label="O que fazer"
        placeholder="Ex.: ligar para confirmar a proposta"
        slotProps={{ htmlInput: { maxLength: 200 } }}
      />
      <FormDate control={control} name="dueAt" label="Quando" type="datetime-local" />
    </>
  );
}

/** Plans something to do for a deal in progress, whatever pipeline it stands in. */
export function CrmTaskDialog({ open, onClose, onSaved }: Props) {
  // The null key while closed means the deals are asked for when the dialog opens.
  const deals = useLoad(open ? "deals" : null, (signal) => listDeals({ status: "open" }, signal));
  // A form that passes the schema has a deal, so ?? 0 merely satisfies the type. The value of a
  // datetime-local input carries no time zone, which is why dueAt goes through momentOf before it
  // is sent.
  return (
    <RecordDialog<unknown, number, Values>
      open={open}
      onClose={onClose}
      title="Nova tarefa"
      schema={schema}
      values={() => ({ dealId: null, description: "", dueAt: "" })}
      save={({ dealId, description, dueAt }) =>
        recordActivity(dealId ?? 0, { type: "task", description, dueAt: momentOf(dueAt) })
      }
      onSaved={onSaved}
      savedText="Tarefa agendada."
      submitText="Agendar"
      canSubmit={Boolean(deals.data?.length)}
    >
      {({ control }) => <Fields control={control} deals={deals} />}
    </RecordDialog>
  );
}
