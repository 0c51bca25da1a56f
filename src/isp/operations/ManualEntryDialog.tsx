/*
 * Offers one dialog for two kinds of manual entry: a debt to collect or a finished service. The
 * kind picks the wording, the schema and the fields shown, while both kinds fill the same
 * ManualEntry with the same defaults. On saving, the entry goes with its kind to addManualEntry,
 * where manualEntryBody leaves out the fields of the other kind. A field that isn't shown still
 * holds its default, so the schema of that kind has to accept it.
 */
import { z } from "zod";
import { localDay } from "../../core/format/days";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormMoney } from "../../core/kit/form/FormMoney";
import { FormText } from "../../core/kit/form/FormText";
import { type ManualEntry, manualEntryDefaults } from "./manualEntry";
import { hasWholePhone } from "./portfolio";
import { addManualEntry } from "./portfolioService";

interface Props {
  open: boolean;
  kind?: "collection" | "post";
  onClose: () => void;
  onSaved: () => void;
}

/**
 * The keys are the values of the `kind` prop and must match those of `schemas`, because both
 * objects are looked up with it.
 */
const kinds = {
  collection: {
    title: "Adicionar cliente manual à cobrança",
    text: "Para quem não está no ERP. Entra na lista da Cobrança e nas rotinas (WhatsApp, ligação com URA, campanhas). Como não há ERP para conferir, o valor abaixo vale até você marcar como pago ou cancelar.",
    saved: "Cliente adicionado à cobrança.",
  },
  post: {
    title: "Adicionar atendimento manual",
    text: "Para atendimentos fora do ERP. Entra no Pós-atendimento para confirmar com o cliente se o problema foi resolvido.",
    saved: "Atendimento adicionado ao pós-atendimento.",
  },
};

const text = z.string();
/**
 * Blanks around the text don't count: " Jo " comes to 2 and is refused, "Ana" passes. Trimming
 * serves the check alone, so the value keeps its blanks. The `reason` of a finished service
 * follows the same rule.
 */
const name = z.string().refine((typed) => typed.trim().length >= 3, "Informe pelo menos 3 letras");
/**
 * Both schemas spread these. A plain `text` field may stay empty, which lets the collection form
 * pass with `technician` unseen and blank. The phone is judged by its digits: "(11) 98765-4321"
 * has 11 and passes, "98765-4321" has 9 and is refused.
 */
const common = {
  customerName: name,
  phone: z.string().refine(hasWholePhone, "Informe o DDD e o número"),
  contractId: text,
  paymentLink: text,
  orderType: text,
  technician: text,
  notes: text,
};
/**
 * An empty amount is null. `nullable` lets it through to the refinement, where Number(null) is 0
 * and the message about a value above zero appears. For a finished service neither amount nor due
 * date is shown, so null and the default day have to pass.
 */
const schemas = {
  collection: z.object({
    ...common,
    amount: z
      .number()
      .nullable()
      .refine((amount) => Number(amount) > 0, "Informe um valor acima de zero"),
    dueDate: z.string().min(1, "Informe o vencimento"),
    reason: text,
    closedAt: text,
  }),
  post: z.object({ ...common, amount: z.number().nullable(), dueDate: text, reason: name, closedAt: text }),
};

/** Adds a customer or a finished service that the ERP doesn't know. */
export function ManualEntryDialog({ open, kind = "collection", onClose, onSaved }: Props) {
  // Renamed so that it doesn't shadow the schema `text` above.
  const { title, text: introduction, saved } = kinds[kind];
  const collects = kind === "collection";
  return (
    <RecordDialog<unknown, number, ManualEntry>
      open={open}
      onClose={onClose}
      title={title}
      subtitle={introduction}
      maxWidth="md"
      schema={schemas[kind]}
      values={() => manualEntryDefaults(localDay())}
      save={(entry) => addManualEntry(kind, entry)}
      onSaved={onSaved}
      savedText={saved}
      submitText="Adicionar"
    >
      {({ control }) => (
        <>
          <FormText
            control={control}
            name="customerName"
            label="Nome do cliente *"
            slotProps={{ htmlInput: { maxLength: 200 } }}
          />
          <FieldRow>
            <FormText control={control} name="phone" label="Telefone com DDD *" type="tel" />
            <FormText
              control={control}
              name="contractId"
              label="Contrato / referência (opcional)"
              slotProps={{ htmlInput: { maxLength: 40 } }}
            />
          </FieldRow>
          {collects ? (
            <>
              <FieldRow>
                <FormMoney control={control} name="amount" label="Valor em aberto (R$) *" />
                <FormDate control={control} name="dueDate" label="Vencimento *" />
              </FieldRow>
              <FormText
                control={control}
                name="paymentLink"
                label="Link de pagamento (opcional, https://…)"
                type="url"
                helperText="Enviado no WhatsApp e na tecla 2 da ligação."
              />
            </>
          ) : (
            <>
              <FieldRow>
                <FormText control={control} name="orderType" label="Tipo de atendimento" />
                <FormDate control={control} name="closedAt" label="Data do atendimento" />
              </FieldRow>
              <FormText
                control={control}
                name="reason"
                label="O que foi feito *"
                multiline
                minRows={2}
                slotProps={{ htmlInput: { maxLength: 300 } }}
              />
              <FormText control={control} name="technician" label="Técnico / atendente" />
            </>
          )}
          <FormText
            control={control}
            name="notes"
            label="Observações (opcional)"
            multiline
            minRows={2}
            slotProps={{ htmlInput: { maxLength: 500 } }}
          />
        </>
      )}
    </RecordDialog>
  );
}
