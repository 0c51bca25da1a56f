import { z } from "zod";
import { isSet } from "../../core/data/isSet";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import {
  createHolidayPeriod,
  type HolidayPeriod,
  type HolidayPeriodForm,
  periodDay,
  readHolidayPeriod,
  updateHolidayPeriod,
} from "./holidayPeriod";

interface Props {
  connectionId: number;
  /** Null while the dialog is closed; without a period it writes a new one. */
  editing: { period?: HolidayPeriod } | null;
  onSaved: () => void;
  onClose: () => void;
}

const schema: z.ZodType<HolidayPeriodForm, HolidayPeriodForm> = z.object({
  startDate: z.string(),
  endDate: z.string(),
  message: z.string(),
  active: z.boolean(),
  repeatIntervalHours: z.number(),
});

const intervals = [
  { value: 1, label: "1 hora" },
  { value: 2, label: "2 horas" },
  { value: 3, label: "3 horas" },
  { value: 6, label: "6 horas" },
  { value: 12, label: "12 horas" },
  { value: 24, label: "24 horas (1 dia)" },
  { value: 48, label: "48 horas (2 dias)" },
  { value: 72, label: "72 horas (3 dias)" },
];

const values = (period: HolidayPeriod | undefined): HolidayPeriodForm => ({
  startDate: periodDay(period?.startDate),
  endDate: periodDay(period?.endDate),
  message: period?.message ?? "",
  active: isSet(period?.active ?? true),
  repeatIntervalHours: Number(period?.repeatIntervalHours) || 24,
});

export function HolidayPeriodDialog({ connectionId, editing, onSaved, onClose }: Props) {
  const save = async (typed: HolidayPeriodForm, period: HolidayPeriod | undefined) => {
    const { startDate, endDate, message } = typed;
    if (!startDate || !endDate || !message) throw new Error("Preencha todos os campos obrigatórios");
    if (startDate > endDate) throw new Error("A data de início deve ser anterior à data de término");
    if (period) await updateHolidayPeriod(connectionId, period.id, typed);
    else await createHolidayPeriod(connectionId, typed);
  };
  return (
    <RecordDialog
      open={editing !== null}
      onClose={onClose}
      title={(period) => (period ? "Editar Período" : "Novo Período de Recesso/Feriado")}
      recordId={editing?.period?.id}
      load={(id, signal) => readHolidayPeriod(connectionId, id, signal)}
      schema={schema}
      values={values}
      save={save}
      onSaved={onSaved}
      savedText={`Período ${editing?.period ? "atualizado" : "criado"} com sucesso!`}
    >
      {({ control }) => (
        <>
          <FieldRow>
            <FormDate control={control} name="startDate" label="Data de Início" />
            <FormDate control={control} name="endDate" label="Data de Término" />
          </FieldRow>
          <FormText
            control={control}
            name="message"
            label="Mensagem"
            multiline
            rows={4}
            placeholder="Ex.: Estamos em recesso de {{startDate}} a {{endDate}}. Retornaremos em breve!"
            helperText="Variáveis disponíveis: {{startDate}} (data de início), {{endDate}} (data de término), {{name}} (nome do contato), {{ms}} (saudação)"
          />
          <FormSelect
            control={control}
            name="repeatIntervalHours"
            label="Repetir mensagem a cada (horas)"
            options={intervals}
          />
          <FormSwitch control={control} name="active" label="Ativo" />
        </>
      )}
    </RecordDialog>
  );
}
