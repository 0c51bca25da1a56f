/*
 * Shows the search field and the selects that narrow the deals, and a button that makes a contact
 * list from them. The filters belong to the parent: each change is sent up as a whole new object
 * and comes back through `filters`. Nothing is delayed here, so the search sends one change for
 * each keystroke.
 */
import TextField from "@mui/material/TextField";
import { FieldHelpDialog } from "../../core/kit/dialog/FieldHelpDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import styles from "./crm.module.css";
import { dealSourceLabels } from "./crmDeal";
import type { DealFilters } from "./crmService";

interface Props {
  filters: DealFilters;
  /**
   * Gets the complete filters with one field replaced, so the parent can store them as they are.
   */
  onChange: (filters: DealFilters) => void;
  /** Only for those who see everybody's deals. */
  owners?: { id: number; name: string }[];
  /** A contact list is being made. */
  building: boolean;
  /**
   * Blocks only the list button; the filters stay usable.
   */
  disabled: boolean;
  onBuildList: () => void;
}

/**
 * The value goes into the filters, the text is what the user reads.
 */
type Options = readonly (readonly [value: string, text: string])[];

/**
 * The empty value means no restriction and matches the filter's blank state, so it has to stay in
 * each list for a filter to be taken back.
 */
const situations: Options = [
  ["", "Todos"],
  ["open", "Em andamento"],
  ["won", "Ganhos"],
  ["lost", "Perdidos"],
];
const nextActions: Options = [
  ["", "Qualquer"],
  ["today", "Hoje"],
  ["overdue", "Atrasada"],
  ["none", "Sem próxima ação"],
];

export function CrmFilterBar({ filters, onChange, owners, building, disabled, onBuildList }: Props) {
  // Makes one select bound to one filter. Choosing "won" under `status` sends the old filters with
  // `status: "won"` and leaves the search and the other selects alone.
  const choice = (name: keyof DealFilters, label: string, options: Options) => (
    <Choice
      fullWidth={false}
      label={label}
      value={filters[name]}
      options={optionsOf(options)}
      onChange={(value) => onChange({ ...filters, [name]: value })}
    />
  );
  return (
    <div role="search" className={styles.filters}>
      <TextField
        type="search"
        size="small"
        className={styles.search}
        placeholder="Buscar cliente, telefone ou produto"
        value={filters.search}
        onChange={({ target }) => onChange({ ...filters, search: target.value })}
        slotProps={{ htmlInput: { "aria-label": "Buscar negócio" } }}
      />
      {owners &&
        choice("ownerId", "Responsável", [
          ["", "Todos"],
          ...owners.map(({ id, name }) => [String(id), name] as const),
        ])}
      {choice("source", "Origem", [["", "Todas"], ...Object.entries(dealSourceLabels)])}
      {choice("status", "Situação", situations)}
      {choice("nextAction", "Próxima ação", nextActions)}
      {owners && (
        <span className={styles.build}>
          <ButtonWithSpinner
            variant="outlined"
            loading={building}
            loadingPosition="start"
            disabled={disabled}
            onClick={onBuildList}
          >
            {building ? "Gerando lista..." : "Enviar campanha para estes"}
          </ButtonWithSpinner>
          <FieldHelpDialog title="Enviar campanha para estes negócios">
            Monta uma lista de contatos com os telefones dos negócios que aparecem com os filtros atuais (por
            exemplo: etapa "Proposta", parados há mais de 7 dias) e abre a campanha já com esse público.
            Negócio sem telefone fica de fora.
          </FieldHelpDialog>
        </span>
      )}
    </div>
  );
}
