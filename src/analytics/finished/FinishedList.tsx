/*
 * Shows one page of finished conversations as a table, with a bar for the selection above it and
 * the page footer below. It holds neither the rows nor the selection: both come from the parent,
 * and ticks and actions go back to it as callbacks. Its only state is the open menu, one component
 * that serves a single row as well as the bulk export. The rights in the options decide whether
 * the PDF and bulk export buttons appear.
 */
import DownloadOutlined from "@mui/icons-material/DownloadOutlined";
import GraphicEq from "@mui/icons-material/GraphicEq";
import HistoryIcon from "@mui/icons-material/History";
import MoreVert from "@mui/icons-material/MoreVert";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import type { NumberedList } from "../../core/data/useNumberedList";
import { wholeList } from "../../core/data/wholeList";
import { channelLabel } from "../../core/format/channelLabels";
import { formatDayMonthTime } from "../../core/format/dates";
import { formatPhone } from "../../core/format/formatPhone";
import { known } from "../../core/format/known";
import { figureOf } from "../../core/format/numbers";
import { NameAvatar } from "../../core/kit/show/NameAvatar";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { RowAction } from "../../core/kit/table/RowAction";
import styles from "./FinishedTicketsPage.module.css";
import type { FinishedPage, FinishedTicketOptions, FinishedTicketRow } from "./finishedTickets";

interface FinishedActions {
  onHistory: (ticket: FinishedTicketRow) => void;
  onPdf: (ticket: FinishedTicketRow) => void;
  onNewAttendance: (ticket: FinishedTicketRow) => void;
  onContact: (ticket: FinishedTicketRow) => void;
  /**
   * Gets the ids of the whole selection, not just those on the page in view.
   */
  onBulk: (kind: "zip" | "csv", ticketIds: number[]) => void;
}

interface Props extends FinishedActions {
  list: NumberedList<FinishedPage>;
  options: FinishedTicketOptions;
  /**
   * May hold ids from other pages. A tick on a row adds to them or removes one, while the checkbox
   * in the head replaces the whole selection with the ids of this page, or with none.
   */
  selected: number[];
  onSelect: (ids: number[]) => void;
}

/**
 * The menu entry for the ZIP is disabled above this number: 50 selected still works, 51 does not.
 * The text of that entry names the limit on its own, so change both together.
 */
const mostInZip = 50;
/**
 * Tells rows apart in the labels for screen readers. An empty name counts as missing too, so
 * conversation 12 without a name becomes "#12".
 */
const nameOf = ({ contactName, id }: FinishedTicketRow) => contactName || `#${id}`;

/**
 * These columns need nothing but the row, so they are built once, outside the component. The
 * checkbox and action columns depend on the selection and the callbacks and are put around them
 * while rendering.
 */
const columns: AdminColumn<FinishedTicketRow>[] = [
  {
    key: "customer",
    label: "Cliente",
    align: "left",
    // The avatar gets the name as it is, even when missing; only the text beside it falls back to
    // a dash.
    cell: ({ contactName, contactNumber }) => (
      <span className={styles.person}>
        <NameAvatar name={contactName} size={30} />
        <span>
          {contactName || "—"}
          <small>{formatPhone(contactNumber)}</small>
        </span>
      </span>
    ),
  },
  {
    key: "protocol",
    label: "Protocolo",
    align: "left",
    wideOnly: true,
    tight: true,
    // Falls back to the id, as nameOf does, so the cell is not left blank.
    cell: ({ protocol, id }) => protocol || `#${id}`,
  },
  {
    key: "channel",
    label: "Canal",
    wideOnly: true,
    cell: ({ channel }) => <StatusBadge tone="info">{channelLabel(channel)}</StatusBadge>,
  },
  { key: "queue", label: "Fila", wideOnly: true, cell: ({ queueName }) => queueName || "—" },
  { key: "agent", label: "Operador", wideOnly: true, cell: ({ userName }) => userName || "—" },
  {
    key: "times",
    label: "Início / Fim",
    tight: true,
    cell: ({ startedAt, closedAt }) => (
      <span className={styles.times}>
        {formatDayMonthTime(startedAt)}
        <br />
        {formatDayMonthTime(closedAt)}
      </span>
    ),
  },
  {
    key: "duration",
    label: "Duração",
    tight: true,
    wideOnly: true,
    cell: ({ durationMin }) => known(figureOf(durationMin), (minutes) => `${minutes} min`),
  },
  {
    key: "reason",
    label: "Motivo",
    wideOnly: true,
    // Being reopened takes precedence: such a row shows the badge and not its reason, even if it
    // has one. Otherwise the full reason is also the tooltip, and null becomes undefined there
    // because the title attribute takes no null.
    cell: ({ reopened, reason }) =>
      reopened ? (
        <StatusBadge tone="danger">Reaberto</StatusBadge>
      ) : (
        <span className={styles.reason} title={reason ?? undefined}>
          {reason || "—"}
        </span>
      ),
  },
  {
    key: "score",
    label: "Avaliação",
    wideOnly: true,
    // Compared with undefined and not tested for truth, so that a zero coming out of figureOf
    // would still count as a rating.
    cell: ({ score }) =>
      figureOf(score) !== undefined ? (
        <StatusBadge tone="warning">★ {score}</StatusBadge>
      ) : (
        <StatusBadge>Sem avaliação</StatusBadge>
      ),
  },
];

/** One page of the archive, with what can be done with a conversation or with several. */
export function FinishedList({ list, options, selected, onSelect, ...actions }: Props) {
  // The callbacks arrive gathered in the rest of the props, which is why they are taken apart here
  // and not in the signature.
  const { onHistory, onPdf, onNewAttendance, onContact, onBulk } = actions;
  // Null means closed. An anchor with a row opens the actions of that conversation; an anchor
  // without one opens the bulk export for the selection. The anchor is the pressed button, where
  // the menu is placed.
  const [menu, setMenu] = useState<{ anchor: HTMLElement; row?: FinishedTicketRow } | null>(null);
  // Empty until the first answer. The table is given the answer's absence and not this empty list,
  // so it can tell "not read yet" from "nothing found".
  const rows = list.answer?.rows ?? [];
  // The length is checked because every() is true for an empty list, which would tick the head
  // checkbox on an empty page. With rows 1, 2 and 3 and a selection of [1, 2] it stays unticked.
  const wholePage = rows.length > 0 && rows.every(({ id }) => selected.includes(id));
  // Builds a new list each time and leaves the parent's own untouched: from [4, 7], toggling 7
  // gives [4] and toggling 9 gives [4, 7, 9].
  const toggle = (id: number) =>
    onSelect(selected.includes(id) ? selected.filter((one) => one !== id) : [...selected, id]);
  // Wraps a menu entry's work so that the menu closes first. The work still has its row or
  // selection, since its closure took them when the menu was rendered and not from the state just
  // cleared.
  const act = (work: () => void) => () => {
    setMenu(null);
    work();
  };
  // Undefined both when the menu is closed and when it is the bulk one, so the bulk entries below
  // also check that a menu is open.
  const row = menu?.row;

  return (
    <>
      <StaleNotice
        of={list}
        text="Não foi possível atualizar a lista. Os atendimentos abaixo são da consulta anterior."
      />
      <div className={styles.list} data-waiting={list.loading && Boolean(list.answer)}>
        {selected.length > 0 && (
          <div className={styles.selection}>
            <strong>{selected.length} selecionado(s)</strong>
            {options.canExportBulk && (
              <Button
                size="small"
                variant="outlined"
                aria-haspopup="menu"
                onClick={({ currentTarget }) => setMenu({ anchor: currentTarget })}
              >
                Exportar
              </Button>
            )}
            <Button size="small" onClick={() => onSelect([])}>
              Limpar seleção
            </Button>
          </div>
        )}
        <AdminTable
          list={wholeList({ ...list, data: list.answer && rows })}
          label="Atendimentos finalizados"
          empty={{
            titulo: "Nenhum atendimento finalizado encontrado.",
            descricao: "Ajuste o período, os filtros ou a busca.",
          }}
          columns={[
            {
              key: "select",
              label: "Escolha",
              tight: true,
              head: (
                <Checkbox
                  size="small"
                  title="Selecionar página"
                  checked={wholePage}
                  disabled={rows.length === 0 || list.former}
                  onChange={(_event, on) => onSelect(on ? rows.map(({ id }) => id) : [])}
                  slotProps={{ input: { "aria-label": "Selecionar página" } }}
                />
              ),
              // Ticks follow the selection by id, so a row is still ticked when its page is shown
              // again.
              cell: (ticket) => (
                <Checkbox
                  size="small"
                  checked={selected.includes(ticket.id)}
                  onChange={() => toggle(ticket.id)}
                  slotProps={{ input: { "aria-label": `Selecionar ${nameOf(ticket)}` } }}
                />
              ),
            },
            ...columns,
            {
              key: "actions",
              label: "Ações",
              align: "right",
              tight: true,
              // History and recordings lead to the same callback, as the history is where
              // recordings are reached. The button for more actions stores its row along with the
              // anchor, and that is what makes the shared menu show the row's entries.
              cell: (ticket) => (
                <>
                  <RowAction
                    icon={HistoryIcon}
                    label={`Ver histórico de ${nameOf(ticket)}`}
                    tip="Ver histórico"
                    onClick={() => onHistory(ticket)}
                  />
                  {options.canExportPdf && (
                    <RowAction
                      icon={DownloadOutlined}
                      label={`PDF de ${nameOf(ticket)}`}
                      tip="Baixar PDF"
                      onClick={() => onPdf(ticket)}
                    />
                  )}
                  <span className={styles.recordings}>
                    <RowAction
                      icon={GraphicEq}
                      label={`Gravações de ${nameOf(ticket)}`}
                      tip="Gravações e histórico"
                      onClick={() => onHistory(ticket)}
                    />
                  </span>
                  <span className={styles.more}>
                    <Button
                      size="small"
                      color="inherit"
                      aria-haspopup="menu"
                      aria-label={`Mais ações de ${nameOf(ticket)}`}
                      onClick={({ currentTarget }) => setMenu({ anchor: currentTarget, row: ticket })}
                    >
                      <MoreVert fontSize="small" />
                    </Button>
                  </span>
                </>
              ),
            },
          ]}
        />
      </div>
      {list.total > 0 && (
        <PageFooter list={list}>
          Mostrando {rows.length} de {list.total} atendimentos
        </PageFooter>
      )}
      <Menu open={Boolean(menu)} anchorEl={menu?.anchor} onClose={() => setMenu(null)}>
        {row && [
          <MenuItem key="history" onClick={act(() => onHistory(row))}>
            Ver histórico
          </MenuItem>,
          <MenuItem key="new" onClick={act(() => onNewAttendance(row))}>
            Iniciar novo atendimento
          </MenuItem>,
          <MenuItem key="contact" onClick={act(() => onContact(row))}>
            Ver cliente
          </MenuItem>,
        ]}
        {menu &&
          !row && [
            <MenuItem
              key="zip"
              disabled={selected.length > mostInZip}
              onClick={act(() => onBulk("zip", selected))}
            >
              ZIP com PDFs (até 50)
            </MenuItem>,
            <MenuItem key="csv" onClick={act(() => onBulk("csv", selected))}>
              CSV de resumo
            </MenuItem>,
          ]}
      </Menu>
    </>
  );
}
