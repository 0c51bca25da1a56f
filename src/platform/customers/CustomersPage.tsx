import CloseIcon from "@mui/icons-material/Close";
import ErrorIcon from "@mui/icons-material/ErrorOutlined";
import InfoIcon from "@mui/icons-material/InfoOutlined";
import SearchIcon from "@mui/icons-material/Search";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import Drawer from "@mui/material/Drawer";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import { useEffect, useEffectEvent, useState } from "react";
import { useNavigate, useSearchParams } from "react-router";
import { identified, orUnreadable } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { backendKey, backendMessage } from "../../core/http/failure";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { Title } from "../../core/kit/page/Title";
import { useAsk } from "../../core/kit/page/useAsk";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { type CompanyTelephony, useCompanies } from "../../core/services/useCompanies";
import { CompanyForm } from "./CompanyForm";
import { CustomerRowMenu, CustomersTable } from "./CustomersTable";
import { type Company, type CompanyValues, companyValues, customerSearchText, isCustomer } from "./company";
import styles from "./customers.module.css";
import { PlatformAccess } from "./PlatformAccess";
import { StatePanel } from "./StatePanel";

type StatusFilter = "all" | "active" | "inactive";

interface Customers {
  companies: Company[];
  telephony: Map<number, CompanyTelephony>;
}

const notLoaded = "Nao foi possivel carregar os clientes da plataforma.";

const passes = ({ status }: Company, filter: StatusFilter) =>
  filter === "all" || (status !== false) === (filter === "active");

/** The back end's word for a failure, or else ours. */
const textOr = (instead: string) => (failure: unknown) =>
  backendKey(failure) ?? backendMessage(failure) ?? instead;

function Customers() {
  const navigate = useNavigate();
  const ask = useAsk();
  const service = useCompanies<Company>();
  const [query, setQuery] = useSearchParams();
  const [search, setSearch] = useState("");
  const [filter, setFilter] = useState<StatusFilter>("all");
  const [edited, setEdited] = useState<CompanyValues | null>(null);
  const work = useSave();
  const rows = useSave();

  const { data, error, loading, reload, setData } = useLoad<Customers>(
    "customers",
    async () => {
      const [companies, telephony] = await Promise.all([service.list(), service.telephonyStatus()]);
      return {
        companies: Array.isArray(companies) ? identified(companies) : [],
        telephony: new Map(telephony.map((entry) => [entry.companyId, entry])),
      };
    },
    { report: false },
  );
  useEffect(() => {
    if (error) toast.error(textOr(notLoaded)(error));
  }, [error]);

  // The overview sends the operator here to edit.
  const wanted = Number(query.get("editar"));
  const openWanted = useEffectEvent((companies: Company[]) => {
    const company = companies.find(({ id }) => id === wanted);
    if (company) setEdited(companyValues(company));
    setQuery({}, { replace: true });
  });
  const companies = data?.companies;
  useEffect(() => {
    if (wanted && companies?.length) openWanted(companies);
  }, [wanted, companies]);

  const customers = (companies ?? []).filter(orUnreadable(isCustomer));
  const text = search.trim().toLowerCase();
  const shown = customers.filter(
    orUnreadable((company) => passes(company, filter) && customerSearchText(company).includes(text)),
  );

  const toggleTelephony = ({ id }: Company, enabled: boolean) =>
    rows.run(
      async () => {
        const status = await service.toggleTelephony(id, enabled);
        setData((held) => held && { ...held, telephony: new Map(held.telephony).set(id, status) });
        toast.success(enabled ? "Integracao PABX ativada." : "Integracao PABX desativada.");
      },
      {
        record: id,
        action: "telephony",
        failureText: textOr("Nao foi possivel alterar a integracao PABX."),
      },
    );
  const resendInvitation = ({ id }: Company) =>
    rows.run(
      async () => {
        const answer = (await service.resendAdminInvitation(id)) as { invitationEmailSent?: boolean } | null;
        if (answer?.invitationEmailSent === false) {
          toast.warning("O convite nao foi aceito pelo servidor de e-mail.");
        } else toast.success("Convite reenviado.");
      },
      { record: id, action: "invitation" },
    );
  const save = async (company: Partial<CompanyValues>) => {
    const saved = await work.run(() => service.update(company as Company), {
      failureText: textOr("Nao foi possivel atualizar o cliente."),
    });
    if (!saved) return false;
    toast.success("Cliente atualizado com sucesso.");
    setEdited(null);
    reload();
    return true;
  };
  const remove = async ({ id }: CompanyValues) => {
    if (!id) return;
    const question = "Deseja realmente excluir este cliente da plataforma?";
    if (!(await ask("Excluir cliente", question))) return;
    const failureText = textOr("Nao foi possivel remover o cliente.");
    if (!(await work.run(() => service.remove(id), { failureText }))) return;
    toast.success("Cliente removido com sucesso.");
    setEdited(null);
    reload();
  };

  const register = () => navigate(paths.customerRegister);
  const newCustomer = (
    <Button variant="contained" onClick={register}>
      Novo cliente
    </Button>
  );
  const list = () => {
    if (!data && loading) {
      return (
        <StatePanel title="Carregando clientes">Buscando empresas cadastradas e status de PABX.</StatePanel>
      );
    }
    if (error && !loading) {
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
          {notLoaded}
        </StatePanel>
      );
    }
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
          telephonyByCompany={data?.telephony ?? new Map()}
          isSwitchingTelephony={(id) => rows.isSaving(id, "telephony")}
          onToggleTelephony={toggleTelephony}
          isInviting={(id) => rows.isSaving(id, "invitation")}
          onResendInvitation={resendInvitation}
          renderActions={(company) => (
            <CustomerRowMenu
              record={company}
              onEdit={(one) => setEdited(companyValues(one))}
              onNavigate={(path) => void navigate(path)}
            />
          )}
        />
      </>
    );
  };

  return (
    <MainContainer>
      <MainHeader
        title="Clientes"
        right={
          <>
            <Button variant="outlined" disabled={loading} onClick={reload}>
              Atualizar
            </Button>
            {newCustomer}
          </>
        }
      />
      <div className={styles.content}>
        <p className={styles.intro}>
          <InfoIcon fontSize="small" />
          As empresas que usam a plataforma, com o acesso e os recursos de cada uma.
        </p>
        <dl className={styles.counters}>
          <div>
            <dt>Clientes</dt>
            <dd>{customers.length}</dd>
          </div>
          <div>
            <dt>Ativos</dt>
            <dd>{customers.filter((company) => passes(company, "active")).length}</dd>
          </div>
        </dl>
        <div className={styles.filters}>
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
        {list()}
      </div>
      <Drawer
        anchor="right"
        open={edited !== null}
        onClose={() => !work.saving && setEdited(null)}
        slotProps={{ paper: { className: styles.drawer, role: "dialog", "aria-label": "Editar cliente" } }}
      >
        <header>
          <div>
            <Title>Editar cliente</Title>
            <p>Cadastro, acesso e pessoas da empresa.</p>
          </div>
          <IconButton aria-label="Fechar edicao" disabled={work.saving} onClick={() => setEdited(null)}>
            <CloseIcon />
          </IconButton>
        </header>
        {edited && (
          <div className={styles.drawerBody}>
            <CompanyForm
              initialValue={edited}
              loading={work.saving}
              onSubmit={save}
              onDelete={(company) => void remove(company)}
              onCancel={() => setEdited(null)}
            />
          </div>
        )}
      </Drawer>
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
