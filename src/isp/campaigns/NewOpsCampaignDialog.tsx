/*
 * Draws the dialog in which somebody writes a campaign and saves it as a draft. Each change in the
 * form flows through Keeper into state of the outer component, from which the next opening takes
 * its values. The audience is counted from the same filters that are saved with the campaign, but
 * saving doesn't wait for that count. The schema decides whether the values may be saved.
 */
import Alert from "@mui/material/Alert";
import { useEffect, useState } from "react";
import { type Control, useWatch } from "react-hook-form";
import { z } from "zod";
import { NoConnections } from "../../channels/connections/NoConnections";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { useLoad } from "../../core/data/useLoad";
import { known } from "../../core/format/known";
import { formatCount } from "../../core/format/numbers";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { FormTime } from "../../core/kit/form/FormTime";
import { timeRule } from "../../core/kit/form/timeText";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import {
  type CampaignAudienceFilter,
  defaultOpsCampaignMessages,
  type OpsCampaignType,
  opsCampaignVariableHints,
  ratesPerMinute,
  readTestNumbers,
} from "./opsCampaign";
import { countAudience, createOpsCampaign } from "./opsCampaignService";

interface Props {
  open: boolean;
  type: OpsCampaignType;
  filters: CampaignAudienceFilter;
  /**
   * Completes a sentence after “correspondem”, so it has to bring its own preposition, as the
   * fallback “aos filtros atuais da tela” does.
   */
  audienceText?: string;
  onClose: () => void;
  onSaved: () => void;
}

const time = timeRule.min(1, "Informe a hora");
/**
 * Name and message are trimmed before their length is checked, so spaces alone count as empty. The
 * window's ends are compared as text, which orders times rightly while hours have two digits:
 * “08:00” to “18:00” passes, “22:00” to “06:00” is refused, and so are two equal times.
 */
const schema = z
  .object({
    name: z.string().trim().min(1, "Informe um nome").max(120),
    message: z.string().trim().min(1, "Escreva a mensagem").max(1000),
    whatsappId: z.number().nullable().refine(Boolean, "Escolha uma conexão"),
    windowStart: time,
    windowEnd: time,
    ratePerMinute: z.number(),
    testNumbers: z.string(),
  })
  // Customers would be written to at night.
  .refine(({ windowStart, windowEnd }) => windowStart < windowEnd, {
    path: ["windowEnd"],
    message: "Informe uma hora depois do início",
  });
/**
 * whatsappId stays number or null here, because refine checks a value without narrowing its type.
 * The form needs the null for “nothing chosen yet”.
 */
type Values = z.infer<typeof schema>;

interface KeeperProps {
  control: Control<Values>;
  keep: (typed: Values) => void;
}

/** What was typed is there again at the next opening. */
function Keeper({ control, keep }: KeeperProps) {
  const typed = useWatch({ control, compute: (values) => values });
  // Writing to the parent's state has to wait for an effect, since React doesn't allow it while a
  // child renders. keep is a useState setter and stays the same, so a change in the values is what
  // runs this again.
  useEffect(() => keep(typed), [typed, keep]);
  return null;
}

function AudienceCount({ type, filters, audienceText }: Pick<Props, "type" | "filters" | "audienceText">) {
  // The key is the filters' JSON, so a new object with the same content isn't taken for another
  // audience.
  const audience = useLoad(JSON.stringify(filters), (signal) => countAudience(type, filters, signal), {
    report: false,
  });
  const { data, error, loading } = audience;
  if (error !== undefined && !loading) {
    return <LoadNotice of={audience} unread="Não foi possível calcular o público." />;
  }
  // The test is on data and not on the count, so an audience of 0 is told as a number and not as a
  // count still under way.
  return (
    <Alert severity="info">
      {data
        ? `${known(data.count, formatCount)} cliente(s) com telefone correspondem ${audienceText ?? "aos filtros atuais da tela"}.`
        : "Calculando público…"}
    </Alert>
  );
}

/** Makes a draft for the customers that the page shows. */
export function NewOpsCampaignDialog({ open, type, filters, audienceText, onClose, onSaved }: Props) {
  const { whatsApps } = useWhatsAppsContext();
  // Lives outside the form, so it outlives a closing as long as this component stays mounted. The
  // object here serves the first render; from then on Keeper replaces it whole.
  const [kept, keep] = useState<Values>({
    name: "",
    message: defaultOpsCampaignMessages[type],
    whatsappId: null,
    windowStart: "08:00",
    windowEnd: "18:00",
    ratePerMinute: 6,
    testNumbers: "",
  });
  // A kept connection that is gone falls back to null, and the schema then asks for another. On
  // saving, the test numbers are split from text into a list, while type and filters come from the
  // props, as the form has no fields for them.
  return (
    <RecordDialog<unknown, number, Values>
      open={open}
      onClose={onClose}
      title={`Nova campanha de ${type === "collection" ? "cobrança" : "pós-atendimento"}`}
      schema={schema}
      values={() => ({
        ...kept,
        // It may have been removed since.
        whatsappId: whatsApps.some(({ id }) => id === kept.whatsappId) ? kept.whatsappId : null,
      })}
      save={({ testNumbers, ...campaign }) =>
        createOpsCampaign({ ...campaign, type, filters, testNumbers: readTestNumbers(testNumbers) })
      }
      onSaved={onSaved}
      savedText="Campanha criada como rascunho. Aprove e inicie quando estiver pronta."
      submitText="Criar rascunho"
    >
      {({ control }) => (
        <>
          <Keeper control={control} keep={keep} />
          <AudienceCount type={type} filters={filters} audienceText={audienceText} />
          <FormText
            control={control}
            id="ops-campaign-name"
            name="name"
            label="Nome"
            slotProps={{ htmlInput: { maxLength: 120 } }}
          />
          <FormText
            control={control}
            id="ops-campaign-message"
            name="message"
            label="Mensagem"
            multiline
            minRows={4}
            helperText={`Variáveis: ${opsCampaignVariableHints[type]}`}
            slotProps={{ htmlInput: { maxLength: 1000 } }}
          />
          <FormSelect
            control={control}
            id="ops-campaign-whatsapp"
            name="whatsappId"
            label="Conexão de WhatsApp"
            options={whatsApps.map(({ id, name }) => ({ value: id, label: name }))}
          />
          <NoConnections />
          <FieldRow>
            <FormTime control={control} name="windowStart" label="Início" />
            <FormTime control={control} name="windowEnd" label="Fim" />
            <FormSelect
              control={control}
              id="ops-campaign-rate"
              name="ratePerMinute"
              label="Envios/min"
              options={ratesPerMinute.map((value) => ({ value, label: value }))}
            />
          </FieldRow>
          <FormText
            control={control}
            id="ops-campaign-test"
            name="testNumbers"
            label="Números de teste (opcional)"
            multiline
            minRows={2}
            helperText="Com número de teste a campanha envia no máximo 3 mensagens, todas para esses números, com dados reais de clientes. Deixe vazio para enviar aos clientes."
          />
          <small>Domingo não há envios. A campanha só começa depois de aprovada e iniciada.</small>
        </>
      )}
    </RecordDialog>
  );
}
