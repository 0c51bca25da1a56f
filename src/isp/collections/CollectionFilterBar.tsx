import Button from "@mui/material/Button";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import styles from "../operations/operations.module.css";
import type { PortfolioFilters } from "./collectionTitle";

interface Props {
  applied: PortfolioFilters;
  onApply: (filters: PortfolioFilters) => void;
}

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
  const [filters, setFilters] = useState(applied);
  const field = (name: keyof PortfolioFilters, label: string) => ({
    size: "small" as const,
    label,
    value: filters[name],
    onChange: ({ target }: { target: { value: string } }) => setFilters({ ...filters, [name]: target.value }),
  });
  const choice = (name: keyof PortfolioFilters, label: string, options: typeof ages | typeof contacts) => (
    <Choice
      fullWidth={false}
      label={label}
      value={filters[name]}
      options={optionsOf(options)}
      onChange={(value) => setFilters({ ...filters, [name]: value })}
    />
  );
  const amount = (name: keyof PortfolioFilters, label: string) => (
    <TextField
      type="number"
      {...field(name, label)}
      slotProps={{
        input: { startAdornment: <InputAdornment position="start">R$</InputAdornment> },
        inputLabel: { shrink: true },
      }}
    />
  );
  return (
    <form
      role="search"
      className={styles.filters}
      onSubmit={(event) => {
        event.preventDefault();
        onApply(filters);
      }}
    >
      {choice("overdue", "Dias em atraso", ages)}
      {amount("minAmount", "Valor mínimo")}
      {amount("maxAmount", "Valor máximo")}
      {choice("notContactedDays", "Último contato", contacts)}
      <TextField
        type="search"
        size="small"
        className={styles.search}
        placeholder="Buscar cliente ou contrato"
        value={filters.search}
        onChange={({ target }) => setFilters({ ...filters, search: target.value })}
        slotProps={{ htmlInput: { "aria-label": "Buscar cliente ou contrato" } }}
      />
      <Button type="submit" variant="outlined">
        Filtrar
      </Button>
    </form>
  );
}
