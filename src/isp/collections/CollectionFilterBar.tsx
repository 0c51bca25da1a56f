/*
 * Collects the filters of the titles in a form of its own and hands them over together on submit.
 * Edits stay inside the form until then, so half-typed amounts or names never reach the list.
 */
import Button from "@mui/material/Button";
import { useForm } from "react-hook-form";
import { FormMoney } from "../../core/kit/form/FormMoney";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { optionsOf } from "../../core/kit/form/optionsOf";
import styles from "../operations/operations.module.css";
import type { PortfolioFilters } from "./collectionTitle";

interface Props {
  /**
   * Fills the fields when the bar first appears. React Hook Form keeps these defaults, so a later
   * change of the prop alone doesn't rewrite the fields.
   */
  applied: PortfolioFilters;
  onApply: (filters: PortfolioFilters) => void;
}

/**
 * Each value is a lower and an upper bound around a dash; a bound left out is open, as in "61-"
 * for more than 60 days.
 */
const ages = [
  ["-", "Todos"],
  ["1-5", "1 a 5"],
  ["6-15", "6 a 15"],
  ["16-30", "16 a 30"],
  ["31-60", "31 a 60"],
  ["61-", "Mais de 60"],
] as const;
const contacts = [
  ["", "Todos"],
  ["1", "Não contatados hoje"],
  ["3", "Sem contato há 3 dias"],
  ["7", "Sem contato há 7 dias"],
] as const;

/** What the titles are filtered by. Nothing changes in the list until it is asked for. */
export function CollectionFilterBar({ applied, onApply }: Props) {
  const { control, handleSubmit } = useForm({ defaultValues: applied });
  return (
    <form role="search" className={styles.filters} onSubmit={handleSubmit(onApply)}>
      <FormSelect control={control} name="overdue" label="Dias em atraso" options={optionsOf(ages)} />
      <FormMoney control={control} name="minAmount" label="Valor mínimo" />
      <FormMoney control={control} name="maxAmount" label="Valor máximo" />
      <FormSelect
        control={control}
        name="notContactedDays"
        label="Último contato"
        options={optionsOf(contacts)}
      />
      <FormText
        control={control}
        name="search"
        type="search"
        className={styles.search}
        placeholder="Buscar cliente ou contrato"
        slotProps={{ htmlInput: { "aria-label": "Buscar cliente ou contrato" } }}
      />
      <Button type="submit" variant="outlined">
        Filtrar
      </Button>
    </form>
  );
}
