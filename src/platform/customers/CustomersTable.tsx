/*
 * Draws the customer table and the menu that leads into one customer. The page owns the data and
 * the actions; the table hands the callbacks on to its rows and renders only the rows in view,
 * with gaps above and below for the rest. The scrolling area's ref ties the focus, paging and
 * visibility hooks to the same element. Each row stands in a boundary of its own, so one that
 * fails to render doesn't take the table with it.
 */
import EditIcon from "@mui/icons-material/EditOutlined";
import HistoryIcon from "@mui/icons-material/History";
import OpenIcon from "@mui/icons-material/InfoOutlined";
import MoreIcon from "@mui/icons-material/MoreVert";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import IconButton from "@mui/material/IconButton";
import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import { type CSSProperties, type ReactNode, type Ref, useRef } from "react";
import { dateToClient } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { useMenu } from "../../core/kit/show/useMenu";
import { RowGap } from "../../core/kit/table/RowGap";
import { useKeptFocus } from "../../core/kit/table/useKeptFocus";
import { useNewPage } from "../../core/kit/table/useNewPage";
import { useRowsInView } from "../../core/kit/table/useRowsInView";
import { paths } from "../../core/routes/paths";
import type { Company, CompanyTelephony } from "./company";
import styles from "./customers.module.css";

/**
 * Apart from "editar", the keys go into the address as "aba" and must match the tab keys of the
 * customer's page, or that page opens its first tab instead.
 */
const customerRowMenuItems = [
  { key: "dados", label: "Abrir cliente", icon: <OpenIcon fontSize="small" /> },
  { key: "editar", label: "Editar cadastro", icon: <EditIcon fontSize="small" /> },
  { key: "historico", label: "Histórico", icon: <HistoryIcon fontSize="small" /> },
];

interface MenuProps {
  record: Company;
  onEdit: (company: Company) => void;
  onNavigate: (path: string) => void;
}

/** The ways into one customer. */
export function CustomerRowMenu({ record, onEdit, onNavigate }: MenuProps) {
  // The first part is spread on the icon button and the second on the menu, which ties the two
  // together.
  const [button, menu] = useMenu();
  const address = paths.customer(record.id);
  return (
    <>
      <Button size="small" variant="contained" onClick={() => onNavigate(address)}>
        Abrir
      </Button>
      <IconButton size="small" aria-label={`Ações do cliente ${record.name || record.id}`} {...button}>
        <MoreIcon fontSize="small" />
      </IconButton>
      <ActionMenu
        {...menu}
        entries={customerRowMenuItems.map(({ key, label, icon }) => ({
          label,
          icon,
          // Editing stays on the list and is left to the caller; the other entries navigate. For
          // "historico" the customer's address gets "?aba=historico" added.
          onClick: () => (key === "editar" ? onEdit(record) : onNavigate(`${address}?aba=${key}`)),
        }))}
      />
    </>
  );
}

/**
 * Everything except records is passed on unchanged to the rows.
 */
interface Props {
  records: Company[];
  /**
   * A company may be missing from the map; its row then shows no integration and a switch that is
   * off.
   */
  telephonyByCompany: Map<number, CompanyTelephony>;
  /** The switch is being turned. */
  isSwitchingTelephony: (id: number) => boolean;
  /**
   * The second argument is the state wanted, not the present one.
   */
  onToggleTelephony: (company: Company, enabled: boolean) => void;
  isInviting: (id: number) => boolean;
  onResendInvitation: (company: Company) => void;
  /**
   * Lets the page decide what stands in the first cell, beside the invitation button.
   */
  renderActions: (company: Company) => ReactNode;
}

/**
 * Enabled is asked first, so it wins over configured. With { configured: true } and no label the
 * text is "PABX pronto"; with no status at all it is "Sem integração".
 */
function telephonyText(status: CompanyTelephony | undefined): string {
  const provider = status?.providerLabel || "PABX";
  if (status?.enabled) return `${provider} ativo`;
  return status?.configured ? `${provider} pronto` : "Sem integração";
}

interface CustomerProps extends Omit<Props, "records"> {
  company: Company;
  /**
   * Index in the full list of records, from 0, not the position among the rendered rows.
   */
  place: number;
  /**
   * Goes on the row element itself, so that the hook that picks the visible rows can reach it.
   */
  measure: Ref<HTMLTableRowElement>;
}

function Customer({ company, place, measure, ...props }: CustomerProps) {
  const { id, name, email, phone, document, iaLiberada, status, createdAt } = company;
  // The map's keys are numbers, and a Map doesn't treat "7" and 7 as the same key, hence the
  // conversion.
  const telephony = props.telephonyByCompany.get(Number(id));
  const enabled = Boolean(telephony?.enabled);
  // With 50 customers, place 0 gets row index 2 and place 49 gets 51, which equals the table's
  // aria-rowcount. Screen readers thus learn the true position although most rows may not be in
  // the page. As in the page's filter, only a status of exactly false is shown as blocked.
  return (
    // The head is the first row.
    <TableRow hover ref={measure} data-index={place} aria-rowindex={place + 2}>
      <TableCell className={styles.pinned}>
        <div className={styles.rowActions}>
          {props.renderActions(company)}
          <ButtonWithSpinner
            size="small"
            loading={props.isInviting(id)}
            aria-label={`Reenviar convite para ${name || email || id}`}
            onClick={() => props.onResendInvitation(company)}
          >
            Convite
          </ButtonWithSpinner>
        </div>
      </TableCell>
      <TableCell>
        <div className={styles.customer}>
          <strong title={name}>{name || "-"}</strong>
          <span className={styles.number}>#{id}</span>
        </div>
        <small className={styles.contacts}>
          {email || "-"}
          {phone && phone !== "-" && (
            <>
              {" | "}
              <span>{phone}</span>
            </>
          )}
        </small>
        <small>Doc: {document || "nao informado"}</small>
      </TableCell>
      <TableCell>
        <Chip
          size="small"
          color={iaLiberada ? "primary" : "default"}
          label={iaLiberada ? "IA liberada" : "IA bloqueada"}
        />
        <div className={styles.telephony}>
          <Chip size="small" color={enabled ? "primary" : "default"} label={telephonyText(telephony)} />
          <ButtonWithSpinner
            size="small"
            color={enabled ? "error" : "primary"}
            loading={props.isSwitchingTelephony(id)}
            aria-label={`${enabled ? "Desativar" : "Ativar"} a telefonia de ${name || id}`}
            onClick={() => props.onToggleTelephony(company, !enabled)}
          >
            {enabled ? "Desativar" : "Ativar"}
          </ButtonWithSpinner>
        </div>
      </TableCell>
      <TableCell>
        <Chip
          size="small"
          color={status === false ? "default" : "primary"}
          label={status === false ? "Acesso bloqueado" : "Acesso ativo"}
        />
        <small>Criado em {createdAt ? dateToClient(createdAt) : "-"}</small>
      </TableCell>
    </TableRow>
  );
}

/**
 * Names both the scrolling region and the table inside it.
 */
const label = "Lista de clientes da plataforma";

/** The platform's customers with what each of them may use. */
export function CustomersTable({ records, ...props }: Props) {
  const area = useRef<HTMLDivElement>(null);
  const keptFocus = useKeptFocus(area, records);
  useNewPage(area, records);
  // Gives the indexes to render and the heights of the gaps that stand for the rows left out
  // before and after them, so the scroll height still fits the whole list.
  const { places, before, after, measure } = useRowsInView(area, records, false);
  // The cast is needed because CSSProperties has no custom properties such as "--rows".
  return (
    <div
      ref={area}
      className={styles.table}
      style={{ "--rows": records.length } as CSSProperties}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
      tabIndex={0}
      role="region"
      aria-label={label}
      {...keptFocus}
    >
      <Table size="small" stickyHeader aria-label={label} aria-rowcount={records.length + 1}>
        <TableHead>
          <TableRow>
            <TableCell className={styles.pinned}>Ações</TableCell>
            <TableCell>Cliente</TableCell>
            <TableCell>Recursos</TableCell>
            <TableCell>Acesso</TableCell>
          </TableRow>
        </TableHead>
        <TableBody>
          <RowGap height={before} columns={4} />
          {places.map((place) => {
            // The assertion holds as long as places are indexes into this same records array,
            // which is why the hook is given it too. The boundary's message is wrapped in a row
            // and a cell because a table body may hold only rows, and the span of 4 must follow
            // the number of head cells.
            const company = records[place]!;
            return (
              <RowBoundary
                key={company.id}
                record={company}
                frame={(text) => (
                  <tr>
                    <td colSpan={4}>{text}</td>
                  </tr>
                )}
              >
                <Customer company={company} place={place} measure={measure} {...props} />
              </RowBoundary>
            );
          })}
          <RowGap height={after} columns={4} />
        </TableBody>
      </Table>
    </div>
  );
}
