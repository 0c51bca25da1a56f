/*
 * Draws the search form above the archive and keeps what is being chosen as a draft in its own
 * state. Each field writes a copy of the draft with its own value replaced, so choosing alone asks
 * the server for nothing. The draft reaches the parent through onApply when the form is submitted,
 * and clearing applies the defaults at once.
 */
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { asList } from "../../core/data/records";
import { channelLabel } from "../../core/format/channelLabels";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { PeriodFields } from "../../core/kit/period/PeriodFields";
import styles from "./FinishedTicketsPage.module.css";
import {
  type FinishedFilters,
  type FinishedTicketOptions,
  finishedDefaultFilters,
  finishedPeriods,
} from "./finishedTickets";

interface Props {
  options: FinishedTicketOptions;
  onApply: (filters: FinishedFilters) => void;
}

type Named = [value: string, label: string];

/**
 * Ids become text because the filters hold text: { id: 7, name: "Suporte" } gives ["7",
 * "Suporte"].
 */
const named = (records: { id: number; name: string }[] | undefined): Named[] =>
  asList(records).map(({ id, name }) => [String(id), name]);

const yesNo = (yes: string, no: string): Named[] => [
  ["yes", yes],
  ["no", no],
];

/**
 * These are counted on the button that unfolds more filters. Period and search are left out
 * because they stay in view; a new filter select has to be added here to be counted.
 */
const further = ["channel", "queueId", "userId", "reason", "rated", "score", "reopened", "tagId"] as const;

/** What is chosen here counts once it is applied. */
export function FinishedFilterBar({ options, onApply }: Props) {
  const [filters, setFilters] = useState(finishedDefaultFilters);
  const [more, setMore] = useState(false);
  // An empty text is falsy and so not counted: with only a queue and a score of "5" chosen this is
  // 2, and the folded button reads "Mais filtros (2)".
  const on = further.filter((name) => filters[name]).length;
  const { channels, queues, users, tags, reasons } = options;
  const select = (name: keyof FinishedFilters, label: string, choices: readonly Named[]) => (
    <Choice
      fullWidth={false}
      className={name === "period" ? undefined : styles.further}
      label={label}
      value={filters[name]}
      options={optionsOf(name === "period" ? choices : [["", "Todos"], ...choices])}
      onChange={(value) => setFilters({ ...filters, [name]: value })}
    />
  );
  return (
    <form
      role="search"
      className={styles.filters}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        onApply(filters);
      }}
    >
      <div data-more={more}>
        {select("period", "Período", finishedPeriods)}
        {filters.period === "custom" && (
          <PeriodFields
            period={{ from: filters.from, to: filters.to }}
            onChange={(period) => setFilters({ ...filters, ...period })}
          />
        )}
        {select(
          "channel",
          "Canal",
          asList(channels).map((key) => [key, channelLabel(key)]),
        )}
        {select("queueId", "Fila", named(queues))}
        {select("userId", "Operador", named(users))}
        {select(
          "reason",
          "Motivo",
          asList(reasons).map((text) => [text, text]),
        )}
        {select("rated", "Avaliação", yesNo("Com avaliação", "Sem avaliação"))}
        {select(
          "score",
          "Nota",
          ["5", "4", "3", "2", "1"].map((score) => [score, score]),
        )}
        {select("reopened", "Reaberto", yesNo("Sim", "Não"))}
        {select("tagId", "Tag", named(tags))}
      </div>
      <div>
        <TextField
          type="search"
          size="small"
          className={styles.search}
          placeholder="Buscar cliente, telefone, CPF/CNPJ, protocolo, contrato, operador ou mensagem"
          value={filters.search}
          onChange={({ target }) => setFilters({ ...filters, search: target.value })}
          slotProps={{ htmlInput: { "aria-label": "Buscar atendimentos finalizados" } }}
        />
        <Button className={styles.moreFilters} aria-expanded={more} onClick={() => setMore(!more)}>
          {more ? "Menos filtros" : on > 0 ? `Mais filtros (${on})` : "Mais filtros"}
        </Button>
        <Button type="submit" variant="contained">
          Filtrar
        </Button>
        <Button
          onClick={() => {
            setFilters(finishedDefaultFilters);
            // The defaults are passed directly because the state set above changes only with the
            // next render; the draft in this closure is still the old one.
            onApply(finishedDefaultFilters);
          }}
        >
          Limpar filtros
        </Button>
      </div>
    </form>
  );
}
