/*
 * Loads one company by the id in the route and shows its header above two tabs, the master data
 * and the history. The open tab starts from the address and is written back to it, so a link can
 * lead straight to either. Suspending or reactivating goes through a dialog: once the change is
 * accepted, the dialog closes, the page changes the held status at once and then reads the company
 * again.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import TextField from "@mui/material/TextField";
import { useEffect, useState } from "react";
import { useNavigate, useParams, useSearchParams } from "react-router";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { userInitials } from "../../core/format/personName";
import { failureStatus, isNotFound } from "../../core/http/failure";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { Title } from "../../core/kit/page/Title";
import { FactList } from "../../core/kit/show/FactList";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { CustomerHistory } from "./CustomerHistory";
import {
  type CompanyOverview,
  changeSituation,
  companySituation,
  formatBahiaDate,
  formatBahiaMonth,
  formatCpfCnpj,
  readOverview,
} from "./overview";
import styles from "./overview.module.css";

/**
 * The keys are also the values of "aba" in the address, and the row menu of the customer list
 * builds links with them. A key renamed here alone would make those links fall back to "dados".
 */
const customerTabs = [
  { key: "dados", label: "Dados" },
  { key: "historico", label: "Histórico" },
] as const;

/**
 * Counted after trimming, so five spaces are no reason, while "abcde" is just long enough.
 */
const shortestReason = 5;

/** The back end has no such company for this person; after other failures nobody knows. */
const isMissing = (failure: unknown) =>
  isNotFound(failure) || [400, 403].includes(failureStatus(failure) ?? 0);

interface SituationProps {
  /**
   * Its names and id are taken from the newest render, but its status counts only at the moment
   * the dialog opens.
   */
  company: CompanyOverview;
  onClose: () => void;
  /**
   * Gets the new status: false after a suspension, true after a reactivation.
   */
  onChanged: (status: boolean) => void;
}

/** Suspends a company, or brings it back; both need a reason. */
function SituationDialog({ company, onClose, onChanged }: SituationProps) {
  const [reason, setReason] = useState("");
  const { saving, run } = useSave();
  // What is read meanwhile doesn't turn the question round.
  const [suspending] = useState(company.status);
  const verb = suspending ? "Suspender" : "Reativar";
  const ready = reason.trim().length >= shortestReason;
  const confirm = async () => {
    // The length rule is checked here too, so a submit that doesn't come from the button can't get
    // past it.
    if (!ready) return;
    const change = suspending ? "suspend" : "reactivate";
    // If run gives a falsy result the dialog stays open with the typed reason, and neither the
    // toast nor the callbacks follow.
    if (!(await run(() => changeSituation(company.id, change, reason)))) return;
    toast.success(suspending ? "Cliente suspenso. Os acessos foram bloqueados." : "Cliente reativado.");
    // Closing makes the page unmount this dialog. The call after it still works, because it sets
    // state that belongs to the page and not to the dialog.
    onClose();
    onChanged(!suspending);
  };
  return (
    <DialogFrame
      maxWidth="sm"
      busy={saving}
      title={`${verb} ${company.tradeName || company.name}`}
      onClose={onClose}
    >
      <DialogForm onSubmit={() => void confirm()}>
        <DialogContent>
          <DialogContentText>
            {suspending
              ? "Os usuários da empresa perdem o acesso imediatamente. A ação fica registrada no Histórico."
              : "Os usuários voltam a acessar normalmente. A ação fica registrada no Histórico."}
          </DialogContentText>
          <TextField
            autoFocus
            fullWidth
            multiline
            minRows={2}
            margin="normal"
            label="Motivo (obrigatório)"
            value={reason}
            onChange={({ target }) => setReason(target.value)}
            slotProps={{ htmlInput: { maxLength: 300 } }}
          />
        </DialogContent>
        <FormActions
          color={suspending ? "error" : "primary"}
          onClose={onClose}
          closeText="Voltar"
          submitText={verb}
          canSubmit={ready}
        />
      </DialogForm>
    </DialogFrame>
  );
}

function Facts({ company }: { company: CompanyOverview }) {
  const { legalName, tradeName, name, document, email, phone, createdAt } = company;
  // Values may be missing here. A dash replaces them when the list is rendered, so all the labels
  // stay in place whatever the company lacks.
  const facts: [string, string | null | undefined][] = [
    ["Razão social", legalName],
    ["Nome fantasia", tradeName || name],
    ["CNPJ/CPF", formatCpfCnpj(document)],
    ["E-mail", email],
    ["Telefone", phone],
    ["Cliente desde", formatBahiaDate(createdAt)],
  ];
  return (
    <section className={styles.card} aria-label="Empresa">
      <h2>Empresa</h2>
      <FactList className={styles.facts} facts={facts.map(([label, value]) => [label, value || "—"])} />
    </section>
  );
}

/** One customer of the platform: who they are, and what was done to them. */
export default function CustomerOverviewPage() {
  const id = Number(useParams().id);
  const navigate = useNavigate();
  const [query, setQuery] = useSearchParams();
  // The address is read once, for the first render; a missing or unknown "aba" opens "dados".
  // After that the tab bar sets the tab and the address follows.
  const [tab, setTab] = useState<(typeof customerTabs)[number]["key"]>(
    () => customerTabs.find(({ key }) => key === query.get("aba"))?.key ?? "dados",
  );
  const [changing, setChanging] = useState(false);
  const overview = useLoad(id, (signal) => readOverview(id, signal));
  const { data: company, error, loading, reload, setData } = overview;
  // This sets the whole query, so other parameters are dropped. It replaces the history entry, so
  // the browser's back button leaves the page instead of stepping through the tabs.
  useEffect(() => setQuery({ aba: tab }, { replace: true }), [tab, setQuery]);

  // As long as a company is held, an error or a new read doesn't take the page away. Without one,
  // a 400, a 403 or a not-found answer gets a plain text with no retry, as asking again would
  // hardly help, while another failure, such as a 500, offers the retry.
  if (!company) {
    return (
      <MainContainer>
        <div className={styles.waiting}>
          <Title unseen>Cliente</Title>
          {loading ? (
            <CircularProgress aria-label="Carregando cliente" />
          ) : (
            <>
              {isMissing(error) ? (
                <p>Cliente não encontrado ou sem permissão.</p>
              ) : (
                <LoadFailure onRetry={reload} />
              )}
              <Button
                variant={isMissing(error) ? "contained" : "text"}
                onClick={() => navigate(paths.customers)}
              >
                Voltar para Clientes
              </Button>
            </>
          )}
        </div>
      </MainContainer>
    );
  }
  const { name, tradeName, legalName, document, createdAt, status } = company;
  const shownName = tradeName || name;
  const situation = companySituation(company);
  // Falsy parts are dropped before the join, so no separator is left over: without a creation date
  // the line simply ends one part earlier.
  const line = [
    legalName || name,
    formatCpfCnpj(document),
    createdAt && `cliente desde ${formatBahiaMonth(createdAt)}`,
  ];
  // "Editar" goes to the customer list with the id in "editar", and the list opens its drawer for
  // it. The dialog is mounted only while changing is set, so a new opening starts with an empty
  // reason and takes the status of that moment.
  return (
    <MainContainer>
      <StaleNotice of={overview} />
      <header className={`${styles.card} ${styles.head}`}>
        <span className={styles.avatar} aria-hidden>
          {userInitials(shownName)}
        </span>
        <div className={styles.title}>
          <small>Clientes da plataforma</small>
          <Title>{shownName}</Title>
          <p>{line.filter(Boolean).join(" · ")}</p>
          <StatusBadge tone={situation.tone}>{situation.label}</StatusBadge>
        </div>
        <div className={styles.actions}>
          <Button color="inherit" onClick={() => navigate(paths.customers)}>
            Voltar
          </Button>
          <Button variant="outlined" onClick={() => navigate(`${paths.customers}?editar=${id}`)}>
            Editar
          </Button>
          <Button variant="contained" color={status ? "error" : "success"} onClick={() => setChanging(true)}>
            {status ? "Suspender" : "Reativar"}
          </Button>
        </div>
      </header>
      <TabBar
        group="customer"
        tabs={customerTabs}
        value={tab}
        onChange={setTab}
        aria-label="Seções do cliente"
        className={styles.tabs ?? ""}
        slotProps={{ indicator: { style: { display: "none" } } }}
      />
      <TabPanel group="customer" value={tab} name={tab}>
        {tab === "dados" ? <Facts company={company} /> : <CustomerHistory companyId={id} />}
      </TabPanel>
      {changing && (
        <SituationDialog
          company={company}
          onClose={() => setChanging(false)}
          onChanged={(now) => {
            // Turns the badge and the button before the new read answers. With no company held
            // there is nothing to patch, and the value stays as it is.
            setData((held) => held && { ...held, status: now });
            reload();
          }}
        />
      )}
    </MainContainer>
  );
}
