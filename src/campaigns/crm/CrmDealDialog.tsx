/*
 * Shows the form that creates a deal or edits an existing one. RecordDialog loads the record,
 * `dealValues` turns it into form values, the schema checks them, and `dealPayload` turns them
 * back for `saveDeal`. For a new deal a customer search stands above the fields and overwrites the
 * form's values with the customer that is picked. Whether `initial` has an id decides between the
 * two modes.
 */
import SearchIcon from "@mui/icons-material/Search";
import Button from "@mui/material/Button";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import { useEffect, useState } from "react";
import { useWatch } from "react-hook-form";
import { z } from "zod";
import { numericId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { formatPhone } from "../../core/format/formatPhone";
import { RecordDialog, type RecordForm } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormMoney } from "../../core/kit/form/FormMoney";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./CrmDealDialog.module.css";
import {
  type CrmDeal,
  type CrmPipeline,
  type DealValues,
  dealPayload,
  dealSourceLabels,
  dealValues,
  sourceLabel,
} from "./crmDeal";
import { lookUpCustomer, readDeal, saveDeal } from "./crmService";
import { type Picked, pickContact, pickErpCustomer } from "./customerPick";

interface Props {
  open: boolean;
  onClose: () => void;
  /**
   * Handed to RecordDialog as it is; closing is a callback of its own.
   */
  onSaved: () => void;
  /** The deal to edit, or what a new one begins with. */
  initial: Partial<CrmDeal>;
  /** Whose stages it can stand in. */
  pipeline: CrmPipeline | undefined;
  /**
   * Read only when `all` is true; otherwise the owner is shown as a fixed "Você".
   */
  owners: { id: number; name: string }[];
  /**
   * When left out, the keys of `dealSourceLabels` are offered instead.
   */
  sources?: string[];
  /** Deals may be given to others. */
  all: boolean;
}

/**
 * Accepts "" but not null or undefined, so a blank field passes while `dealValues` has to supply a
 * string for each of these.
 */
const text = z.string();
/**
 * Null stands for no choice. That is fine for the contact and the owner, but the stage refuses it
 * below.
 */
const id = z.number().nullable();
/**
 * Two rules go beyond the types. `refine(Boolean)` turns down a stage of null, and the last rule
 * wants a name or a telephone: "" with "11999" passes, "" with "" fails. That failure is pinned to
 * `contactName`, so the message appears under the customer's name even though a telephone would
 * also settle it.
 */
const schema = z
  .object({
    title: text,
    contactName: text,
    phone: text,
    email: text,
    contactId: id,
    erpCustomerId: text,
    erpContractId: text,
    erpProvider: text,
    product: text,
    value: z.number().nullable(),
    source: text,
    ownerId: id,
    stageId: id.refine(Boolean, "Escolha uma etapa"),
    expectedCloseDate: text,
    nextActionAt: text,
    nextActionNote: text,
    notes: text,
  })
  .refine(({ contactName, phone }) => contactName || phone, {
    path: ["contactName"],
    message: "Informe o cliente ou o telefone",
  });

/** Finds a customer whom the company or its ERP knows, and fills the form with them. */
function CustomerLookup({ getValues, reset }: Pick<RecordForm<CrmDeal, DealValues>, "getValues" | "reset">) {
  const [typed, setTyped] = useState("");
  // What the last pick returned beside the form values. It goes into the next pick together with
  // the current values, so it has to be kept in step with the form.
  const [picked, setPicked] = useState<Picked>({});
  // Blanks at the ends don't count towards the three characters: " jo " comes down to 2 and gives
  // a null key, "joa" gives a search. A blank typed after a word leaves the key as it was.
  const term = typed.trim();
  // Waits 400 ms, so that a word being typed doesn't ask for each letter. A failure is told by the
  // LoadNotice under the field.
  const lookup = useLoad(term.length >= 3 ? term : null, (signal) => lookUpCustomer(typed, signal), {
    delay: 400,
    report: false,
  });
  const { data } = lookup;
  // Both an answer that has not come yet and a list left out of it become empty lists, so the
  // markup can map and count freely. The "none found" line tests `data` as well, or it would show
  // before any answer.
  const { openDeals = [], contacts = [], erp = [] } = data ?? {};
  // Used by contact and ERP buttons alike. Both read the form with `getValues()` at the moment of
  // the click, so whatever was typed since the last render is taken into account.
  const fill = (next: { values: DealValues; picked: Picked }) => {
    // What the form began with stays its beginning, so that it still counts as changed.
    reset(next.values, { keepDefaultValues: true });
    // Must follow every `reset` made here; otherwise the next pick would be worked out against an
    // older choice than the one the form shows.
    setPicked(next.picked);
  };
  // An ERP customer gets one button for each contract, or a single one without a contract when
  // there are none: contracts 7 and 8 give two buttons, an empty list gives one. The key joins
  // customer and contract ids because the customer's id alone would repeat.
  return (
    <div className={styles.lookup}>
      <TextField
        fullWidth
        size="small"
        type="search"
        label="Buscar cliente existente (nome, telefone ou CPF/CNPJ)"
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        onKeyDown={(event) => {
          // Enter in a form's text field submits the form. Here it would try to save the deal
          // while the user is merely searching.
          if (event.key === "Enter") event.preventDefault();
        }}
        slotProps={{
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <SearchIcon fontSize="small" />
              </InputAdornment>
            ),
          },
        }}
      />
      <LoadNotice of={lookup} unread="Não foi possível buscar o cliente." />
      {openDeals.length > 0 && (
        <p className={styles.warning}>
          Já existe negócio aberto para este telefone: {openDeals.map(({ title }) => title).join(", ")}
        </p>
      )}
      {contacts.map((contact) => (
        <Button key={contact.id} size="small" onClick={() => fill(pickContact(getValues(), picked, contact))}>
          Contato: {contact.name} · {formatPhone(contact.number)}
        </Button>
      ))}
      {erp.flatMap((customer) =>
        (customer.contracts?.length ? customer.contracts : [undefined]).map((contract) => (
          <Button
            key={`${customer.id} ${contract?.id}`}
            size="small"
            onClick={() =>
              fill(pickErpCustomer(getValues(), picked, { customer, ...(contract && { contract }) }))
            }
          >
            {(customer.provider ?? "ERP").toUpperCase()}: {customer.name}
            {contract && ` · contrato ${contract.id} ${contract.plan ?? ""}`}
          </Button>
        )),
      )}
      {data && contacts.length + erp.length === 0 && <p>Nenhum cliente encontrado — preencha como novo.</p>}
    </div>
  );
}

/** Who the customer is. A name or a telephone is enough. */
function CustomerFields({
  control,
  clearErrors,
}: Pick<RecordForm<CrmDeal, DealValues>, "control" | "clearErrors">) {
  // Subscribes to this one field, so typing a telephone renders these two fields again and not the
  // whole dialog.
  const phone = useWatch({ control, name: "phone" });
  useEffect(() => {
    // The error for a missing name and telephone hangs on `contactName`, and a change to `phone`
    // doesn't lift another field's error. Without this the message would stay under the name after
    // a telephone was given.
    if (phone) clearErrors("contactName");
  }, [phone, clearErrors]);
  return (
    <FieldRow>
      <FormText control={control} name="contactName" label="Cliente" />
      <FormText control={control} name="phone" label="Telefone" type="tel" />
    </FieldRow>
  );
}

/** The choices, and what the deal holds though it is none of them any more. */
function withHeld<Value>(options: { value: Value; label: string }[], held: { value: Value; label: string }) {
  // A select can't show a value that is not among its options. With options "site" and "manual"
  // and a held "feira", "feira" is added at the end; with a held "site" the list is returned
  // unchanged.
  return options.some(({ value }) => value === held.value) ? options : [...options, held];
}

/** Writes a new deal, or changes one. */
export function CrmDealDialog({ open, onClose, onSaved, initial, pipeline, owners, sources, all }: Props) {
  // The id alone decides: other values in `initial` are just what a new deal starts with.
  const editing = Boolean(initial.id);
  // With no loaded record both `values` and the children fall back to `initial`, and `deal?.id`
  // hands `saveDeal` undefined. The stage is locked while editing, so this form changes it only at
  // creation. The held owner goes through `numericId(...) ?? null`: where that ends in null it
  // matches the "—" choice, and no "Usuário undefined" is added.
  return (
    <RecordDialog<CrmDeal, number, DealValues>
      open={open}
      onClose={onClose}
      title={editing ? "Editar negócio" : "Novo negócio"}
      maxWidth="md"
      recordId={initial.id}
      load={(dealId, signal) => readDeal(dealId, signal).then(({ deal }) => deal)}
      schema={schema}
      values={(deal = initial as CrmDeal) => dealValues(deal, pipeline)}
      save={(values, deal) => saveDeal(dealPayload(values, deal), deal?.id)}
      onSaved={onSaved}
      savedText={editing ? "Negócio atualizado." : "Negócio criado."}
      submitText={editing ? "Salvar" : "Criar negócio"}
    >
      {({ control, getValues, reset, clearErrors, record: { source, ownerId, ownerName } = initial }) => (
        <>
          {!editing && <CustomerLookup getValues={getValues} reset={reset} />}
          <CustomerFields control={control} clearErrors={clearErrors} />
          <FieldRow>
            <FormText control={control} name="title" label="Título do negócio" />
            <FormText control={control} name="product" label="Produto / plano" />
          </FieldRow>
          <FieldRow>
            <FormMoney control={control} name="value" label="Valor (R$)" />
            <FormSelect
              control={control}
              name="source"
              label="Origem"
              options={withHeld(
                (sources ?? Object.keys(dealSourceLabels)).map((value) => ({
                  value,
                  label: sourceLabel(value),
                })),
                { value: source || "manual", label: sourceLabel(source || "manual") },
              )}
            />
          </FieldRow>
          <FieldRow>
            <FormSelect
              control={control}
              name="stageId"
              label="Etapa"
              disabled={editing}
              options={(pipeline?.stages ?? []).map((stage) => ({ value: stage.id, label: stage.name }))}
            />
            {all ? (
              <FormSelect
                control={control}
                name="ownerId"
                label="Responsável"
                options={withHeld<number | null>(
                  [
                    { value: null, label: "—" },
                    ...owners.map((owner) => ({ value: owner.id, label: owner.name })),
                  ],
                  { value: numericId(ownerId) ?? null, label: ownerName || `Usuário ${ownerId}` },
                )}
              />
            ) : (
              <TextField fullWidth size="small" label="Responsável" value="Você" disabled />
            )}
          </FieldRow>
          <FieldRow>
            <FormDate control={control} name="expectedCloseDate" label="Previsão de fechamento" />
            <FormDate control={control} name="nextActionAt" label="Próxima ação" type="datetime-local" />
          </FieldRow>
          <FormText control={control} name="nextActionNote" label="O que fazer na próxima ação" />
          <FormText control={control} name="notes" label="Observações" multiline minRows={3} />
        </>
      )}
    </RecordDialog>
  );
}
