/*
 * Lets a user switch four automations of the CRM on or off in one dialog. RecordDialog loads the
 * stored settings, which are flattened into four booleans for the form and folded back into their
 * nested shape on saving. The parts of the settings without a switch here are carried over from
 * what was loaded, so saving doesn't lose them. The deals and leads themselves aren't made here.
 */
import type { Control, FieldPathByValue } from "react-hook-form";
import { z } from "zod";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import styles from "./CrmAutomationDialog.module.css";
import { type CrmAutomationSettings, readAutomation, saveAutomation } from "./crmService";

interface Props {
  open: boolean;
  onClose: () => void;
  onSaved: () => void;
}

/**
 * A flat copy of the nested settings: campaign and webchat both belong under leads there, while
 * the other two have an object of their own with enabled.
 */
const schema = z.object({
  collection: z.boolean(),
  serviceOrders: z.boolean(),
  campaign: z.boolean(),
  webchat: z.boolean(),
});
type Values = z.infer<typeof schema>;

interface ChoiceProps {
  control: Control<Values>;
  /**
   * Limited to the boolean fields of the form, so that a switch can't be bound to anything else.
   */
  name: FieldPathByValue<Values, boolean>;
  /** What the switch does, for those who can't see what stands around it. */
  label: string;
  title: string;
  text: string;
}

/**
 * The visible title and the accessible name differ: the title is short, because the heading and
 * the help text explain it, while aria-label has to make sense alone.
 */
const Choice = ({ control, name, label, title, text }: ChoiceProps) => (
  <FormSwitch control={control} name={name} label={title} helperText={text} aria-label={label} />
);

/** Which deals and leads the back end makes by itself. */
export function CrmAutomationDialog({ open, onClose, onSaved }: Props) {
  // There is one set of settings, so recordId is a fixed word that load ignores. A missing value
  // is read in two ways: collection and serviceOrders are off unless enabled is truthy, whereas
  // campaign and webchat are on unless they are exactly false. With no settings stored, the form
  // thus shows off, off, on, on, and saving writes these four down as explicit values. On saving,
  // settings and settings.leads are spread first, so that the form's values win over the loaded
  // ones.
  return (
    <RecordDialog<CrmAutomationSettings, string, Values>
      open={open}
      onClose={onClose}
      title="Automações do CRM"
      recordId="automation"
      load={(_id, signal) => readAutomation(signal)}
      schema={schema}
      values={(settings) => ({
        collection: Boolean(settings?.collection?.enabled),
        serviceOrders: Boolean(settings?.serviceOrders?.enabled),
        // Leads are made until somebody says otherwise.
        campaign: settings?.leads?.campaign !== false,
        webchat: settings?.leads?.webchat !== false,
      })}
      save={({ collection, serviceOrders, campaign, webchat }, settings) =>
        saveAutomation({
          ...settings,
          collection: { enabled: collection },
          serviceOrders: { enabled: serviceOrders },
          leads: { ...settings?.leads, campaign, webchat },
        })
      }
      onSaved={onSaved}
      savedText="Automações salvas."
    >
      {({ control }) => (
        <>
          <Choice
            control={control}
            name="collection"
            label="Cards automáticos de Cobrança"
            title="Cobrança"
            text="Um card por contrato com título em aberto no ERP (pipeline “Cobrança”). Vai para “Contatado” quando a campanha envia e para “Pago / Resolvido” só quando o ERP identifica o pagamento."
          />
          <Choice
            control={control}
            name="serviceOrders"
            label="Cards automáticos de Ordens de Serviço"
            title="Ordens de Serviço"
            text="OS encerrada no ERP vira card em “Fechada” (pipeline “Ordens de Serviço”); o pós-atendimento move para “Pós-atendimento”, “Resolvida” ou “Não resolvida”."
          />
          <h3 className={styles.heading}>Leads automáticos (funil Comercial › Novo lead)</h3>
          <Choice
            control={control}
            name="campaign"
            label="Leads de respostas de campanha"
            title="Quem responde uma campanha"
            text="Cliente que recebeu campanha nos últimos 7 dias e respondeu vira lead, com o nome da campanha. A resposta também passa a contar no relatório da campanha."
          />
          <Choice
            control={control}
            name="webchat"
            label="Leads do rare do site"
            title="Quem inicia conversa pelo rare do site ou pelo link"
            text='Cada conversa nova do WebRare vira lead com origem "Site". Não cria se a pessoa já tem negócio em andamento.'
          />
          <small>
            Os cards são criados na próxima sincronização da carteira/OS. Nada é apagado: cards finalizados
            ficam na última etapa com o histórico.
          </small>
        </>
      )}
    </RecordDialog>
  );
}
