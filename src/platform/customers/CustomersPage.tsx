/*
 * Loads the companies together with their telephony status and shows those that match the search
 * text and the status filter. Row actions run through one shared save hook, which tells them apart
 * by record and action, so a spinner shows on the button concerned. Changes are first put into the
 * held data; after an edit or a removal the list is also read again. An "editar" parameter in the
 * address opens the drawer once the companies are there.
 */
import ErrorIcon from "@mui/icons-material/ErrorOutlined";
import InfoIcon from "@mui/icons-material/InfoOutlined";
import SearchIcon from "@mui/icons-material/Search";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import TextField from "@mui/material/TextField";
import { useEffect, useEffectEvent, useState } from "react";
import { useNavigate, useSearchParams } from "react-router";
import { asList, dropRecord, identified, orUnreadable, putRecord, sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { known } from "../../core/format/known";
import { normalizeSearchText } from "../../core/format/searchText";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { FactList } from "../../core/kit/show/FactList";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { CustomerDrawer } from "./CustomerDrawer";
import { CustomerRowMenu, CustomersTable } from "./CustomersTable";
import {
  type Company,
  type CompanyTelephony,
  customerSearchText,
  failureTextOr,
  isCustomer,
} from "./company";
import styles from "./customers.module.css";
import { PlatformAccess } from "./PlatformAccess";
import { StatePanel } from "./StatePanel";
import { useCompanies } from "./useCompanies";

type StatusFilter = "all" | "active" | "inactive";

/**
 * The component below has the same name. TypeScript keeps types and values apart, so
 * useLoad<Customers> means this interface.
 */
interface Customers {
  companies: Company[];
  /**
   * Keyed by the company id as a number; lookups must convert the id the same way.
   */
  telephony: Map<number, CompanyTelephony>;
}

/**
 * Only an explicit false counts as blocked. A company with no status gives true === true for
 * "active" and passes, and true === false for "inactive" and doesn't.
 */
const passes = ({ status }: Company, filter: StatusFilter) =>
  filter === "all" || (status !== false) === (filter === "active");

function Customers() {
  const navigate = useNavigate();
  const service = useCompanies();
  const [query, setQuery] = useSearchParams();
  const [search, setSearch] = useState("");
  const [filter, setFilter] = useState<StatusFilter>("all");
  // Holds just the id of the company being edited, which the drawer gets as companyId.
  const [edited, edit, closeEdited] = useOpened<number>();
  const rows = useSave();

  const list = useLoad<Customers>("customers", async () => {
    // Both requests run side by side, and the load fails as a whole if either rejects. So the
    // table isn't drawn with companies whose telephony status is still on its way.
    const [companies, telephony] = await Promise.all([service.list(), service.telephonyStatus()]);
    return {
      companies: identified(companies),
      telephony: new Map(asList(telephony).map((entry) => [Number(entry.companyId), entry])),
    };
  });
  const { data, loading, reload, setData } = list;
  /** Shows at once what was done, and then what the back end makes of it. */
  const showCompanies = (change: (companies: Company[]) => Company[]) => {
    // Patches only the companies and keeps the telephony map. Before a first load there is nothing
    // to patch, so the change is left to the read that follows.
    setData((held) => held && { ...held, companies: change(held.companies) });
    reload();
  };

  // The overview sends the operator here to edit.
  const wanted = Number(query.get("editar"));
  // Looks through all the companies held, not just those the filters let through. The parameter is
  // cleared whether or not the id was found; otherwise the drawer would open again with the next
  // list. As an effect event it sees the current values without being a dependency of the effect.
  const openWanted = useEffectEvent((companies: Company[]) => {
    if (companies.some(({ id }) => sameId(id, wanted))) edit(wanted);
    setQuery({}, { replace: true });
  });
  // Taken out of data so that the effect depends on this array alone. A telephony switch makes a
  // new data object but keeps the same array, and the effect doesn't run again.
  const companies = data?.companies;
  useEffect(() => {
    // Without the parameter, Number(null) is 0 and nothing opens; text that is no number gives
    // NaN, which is falsy too. With "editar=12" the effect waits until at least one company is
    // loaded.
    if (wanted && companies?.length) openWanted(companies);
  }, [wanted, companies]);

  // The counters are taken from this list, so typing a search or choosing a status doesn't change
  // them.
  const customers = (companies ?? []).filter(orUnreadable(isCustomer));
  const text = normalizeSearchText(search.trim());
  const shown = customers.filter(
    orUnreadable((company) => passes(company, filter) && customerSearchText(company).includes(text)),
  );

  // The switch isn't turned ahead of time: the held status changes only after the service has
  // answered, so a failed call leaves the row as it was.
  const toggleTelephony = ({ id }: Company, enabled: boolean) =>
    rows.run(
      async () => {
        const answer = await service.toggleTelephony(id, enabled);
        setData((held) => {
          if (!held) return held;
          const companyId = Number(id);
          // A company without an entry in the map is taken as configured, so its label reads as
          // ready once it is switched off again.
          const former = held.telephony.get(companyId) ?? { companyId, configured: true };
          // Later parts win: the wanted state overrides the former one, and whatever the service
          // answers overrides both. If enabled is true and the answer holds enabled: false, the
          // row shows false.
          const status = { ...former, enabled, ...answer };
          // The map is copied before it is changed, because React compares by reference and the
          // former state must stay untouched.
          return { ...held, telephony: new Map(held.telephony).set(companyId, status) };
        });
        toast.success(enabled ? "Integracao PABX ativada." : "Integracao PABX desativada.");
      },
      {
        record: id,
        action: "telephony",
        failureText: failureTextOr("Nao foi possivel alterar a integracao PABX."),
      },
    );
  const resendInvitation = ({ id }: Company) =>
    rows.run(
      async () => {
        const answer = await service.resendAdminInvitation(id);
        // Only an explicit false is a refusal by the mail server; an answer without the field
        // counts as sent. The call itself succeeded in both cases, so this is told by a toast and
        // not as a failure.
        if (answer?.invitationEmailSent === false) {
          toast.warning("O convite nao foi aceito pelo servidor de e-mail.");
        } else toast.success("Convite reenviado.");
      },
      { record: id, action: "invitation" },
    );

  const register = () => navigate(paths.customerRegister);
  // Used twice, in the header and in the panel for an empty result.
  const newCustomer = (
    <Button variant="contained" onClick={register}>
      Novo cliente
    </Button>
  );
  // The order of the checks matters. The loading and error panels need data to be absent, so a
  // reload with data held keeps the table on screen, and shown.length is judged only when there is
  // an answer.
  const table = () => {
    if (!data && loading) {
      return (
        <StatePanel title="Carregando clientes">Buscando empresas cadastradas e status de PABX.</StatePanel>
      );
    }
    if (!data) {
      return (
        <StatePanel
          title="Erro ao carregar"
          Icon={ErrorIcon}
          action={
            <Button variant="contained" onClick={reload}>
              Tentar novamente
            </Button>
          }
        >
          Nao foi possivel carregar os clientes da plataforma.
        </StatePanel>
      );
    }
    // The hint depends on the cause: with a search or a filter set it suggests loosening them,
    // otherwise it suggests adding the first customer.
    if (shown.length === 0) {
      return (
        <StatePanel title="Nenhum cliente encontrado" action={newCustomer}>
          {text || filter !== "all"
            ? "Ajuste busca ou filtros para encontrar clientes cadastrados."
            : "Clique em Novo cliente para cadastrar a primeira empresa da plataforma."}
        </StatePanel>
      );
    }
    return (
      <>
        <Chip size="small" label={`${shown.length} registro(s) exibido(s)`} className={styles.shown} />
        <CustomersTable
          records={shown}
          telephonyByCompany={data.telephony}
          isSwitchingTelephony={(id) => rows.isSaving({ record: id, action: "telephony" })}
          onToggleTelephony={toggleTelephony}
          isInviting={(id) => rows.isSaving({ record: id, action: "invitation" })}
          onResendInvitation={resendInvitation}
          renderActions={(company) => (
            <CustomerRowMenu
              record={company}
              onEdit={({ id }) => edit(id)}
              onNavigate={(path) => void navigate(path)}
            />
          )}
        />
      </>
    );
  };

  // Before the first answer the counters pass on the absent data itself and not 0, which would
  // claim that there are no customers. The drawer stands outside table(), so it stays mounted when
  // the table gives way to a panel.
  return (
    <MainContainer>
      <MainHeader
        title="Clientes"
        right={
          <>
            <ButtonWithSpinner variant="outlined" loading={loading} onClick={reload}>
              Atualizar
            </ButtonWithSpinner>
            {newCustomer}
          </>
        }
      />
      <div className={`${styles.content} ${styles.list}`}>
        <p className={styles.intro}>
          <InfoIcon fontSize="small" />
          As empresas que usam a plataforma, com o acesso e os recursos de cada uma.
        </p>
        <FactList
          className={styles.counters}
          facts={[
            ["Clientes", known(data && customers.length)],
            ["Ativos", known(data && customers.filter((company) => passes(company, "active")).length)],
          ]}
        />
        <div role="search" className={styles.filters}>
          <TextField
            size="small"
            label="Buscar cliente"
            value={search}
            onChange={({ target }) => setSearch(target.value)}
            slotProps={{ input: { startAdornment: <SearchIcon fontSize="small" color="action" /> } }}
          />
          <Choice
            label="Status"
            value={filter}
            options={[
              { value: "all", label: "Todos" },
              { value: "active", label: "Ativos" },
              { value: "inactive", label: "Acesso bloqueado" },
            ]}
            onChange={setFilter}
          />
        </div>
        <StaleNotice of={list} />
        {table()}
      </div>
      <CustomerDrawer
        companyId={edited}
        onClose={closeEdited}
        onSaved={(company) => showCompanies((held) => putRecord(held, company as Company))}
        onRemoved={(id) => showCompanies((held) => dropRecord(held, id))}
      />
    </MainContainer>
  );
}

/** The companies that the platform serves. */
export default function CustomersPage() {
  return (
    <PlatformAccess title="Clientes" refusal="Seu perfil nao pode administrar clientes da plataforma.">
      <Customers />
    </PlatformAccess>
  );
}
