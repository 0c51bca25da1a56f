/*
 * Shows the customer behind one ticket and lets an agent identify, link, unlink and serve them.
 * CustomerPanel keys an inner Panel by company and ticket, so another conversation starts with
 * fresh component state. Panel reads the context through useCustomerContext, derives the facts and
 * a Situation from it, and passes these to the profile card, the sections and the quick actions.
 * Quick actions and linking run in two separate useScopedWork instances, and a successful link or
 * unlink loads the context again. The result is drawn as a narrow strip, as large shortcuts or as
 * the full panel.
 */
import CloseIcon from "@mui/icons-material/Close";
import ExpandIcon from "@mui/icons-material/KeyboardDoubleArrowLeft";
import CollapseIcon from "@mui/icons-material/KeyboardDoubleArrowRight";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, useRef } from "react";
import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../../attendance/tickets/ticket";
import { useOpened } from "../../core/data/useOpened";
import { softphoneDialDigits } from "../../core/dial/softphoneDialBridge";
import { useSoftphoneDial } from "../../core/dial/useSoftphoneDial";
import { formatDateTime } from "../../core/format/dates";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useAsk } from "../../core/kit/page/useAsk";
import { useSession } from "../../core/session/AuthContext";
import styles from "./CustomerPanel.module.css";
import { CustomerShortcuts } from "./CustomerShortcuts";
import { asksForDocument, customerFacts } from "./customerFacts";
import { tellDone } from "./customerNews";
import { useFolds } from "./folds";
import { type IdentificationCandidate, linkCustomer, type SearchSource, unlinkCustomer } from "./ispContext";
import { PanelSections } from "./PanelSections";
import { ProfileCard } from "./ProfileCard";
import { QuickActions } from "./QuickActions";
import { customerActions, panelActions, type Situation, whyBlocked } from "./quickAction";
import { useCustomerContext } from "./useCustomerContext";
import { usePanelActions } from "./usePanelActions";
import { useScopedWork } from "./useScopedWork";

/**
 * Each dialog is brought in by a dynamic import that picks its named export, so its code is
 * requested apart from that of the panel.
 */
const IdentifyDialog = lazyDialog(() => import("./IdentifyDialog").then((module) => module.IdentifyDialog));
const ClientProfileDialog = lazyDialog(() =>
  import("./ClientProfileDialog").then((module) => module.ClientProfileDialog),
);
const TrustUnlockDialog = lazyDialog(() =>
  import("./TrustUnlockDialog").then((module) => module.TrustUnlockDialog),
);

interface Props {
  ticket: Ticket;
  contact: Contact;
  /**
   * Anything but "classic" makes the situation compact. "horizontal" also changes how the quick
   * actions are laid out and gives the profile card its summary as long as there is no warning.
   */
  presentation?: "classic" | "focused" | "horizontal";
  /** The conversation isn't the agent's yet. */
  quickActionsDisabled?: boolean;
  collapsed?: boolean;
  /** The screen around it names the customer; a phone has no room to say it twice. */
  named?: boolean;
  /** Only large cards with what can be done, for a sheet on a phone. */
  quickActionsOnly?: boolean;
  /** The screen's own actions among them. */
  attendanceActions?: ReactNode;
  /**
   * The parent owns the collapsed state: the button of the strip and both buttons in the head call
   * this same function, and nothing changes here until the collapsed prop does.
   */
  onToggleCollapse?: () => void;
  onCustomerContext?: (context: { ticketId: number; companyId: number; identified: boolean }) => void;
}

/**
 * Both dialogs share one state, so opening the profile from the identify dialog replaces it
 * instead of stacking on it. The source travels along because the same search dialog can start
 * with different sources.
 */
type Open = { kind: "identify"; source: SearchSource } | { kind: "profile" };

/** The customer behind a conversation: who they are, what they pay, how they are connected, and what can be done. */
export function CustomerPanel(props: Props) {
  const { companyId } = useSession().user;
  // Company 3 with ticket 41 gives "3:41". Used as the React key, a change of either number
  // remounts Panel and drops its open dialog; the same text also tells the work hooks and tellDone
  // which conversation they serve.
  const scope = `${companyId}:${props.ticket.id}`;
  // Nothing of one conversation may stand beside another.
  return <Panel key={scope} scope={scope} {...props} />;
}

/**
 * The quick actions count as disabled unless the caller passes false, so a screen that leaves the
 * prop out gets the locked state.
 */
function Panel({
  scope,
  ticket,
  contact,
  presentation = "classic",
  quickActionsDisabled = true,
  collapsed = false,
  named = false,
  quickActionsOnly = false,
  attendanceActions,
  onToggleCollapse,
  onCustomerContext,
}: Props & { scope: string }) {
  const { companyId } = useSession().user;
  const ask = useAsk();
  const folds = useFolds();
  const body = useRef<HTMLDivElement>(null);
  const [open, setOpen, closeOpened] = useOpened<Open>();
  const dialer = useSoftphoneDial();
  const work = useScopedWork(scope, contact?.name);
  // Linking has its own scope text and its own running flag. Were it to share the one above,
  // linking a customer would show up as a running quick action in the cards and sections.
  const linking = useScopedWork(`${scope} link`, contact?.name);
  const ticketId = ticket.id;
  // The callback reports a customer as identified for the exact status "identified"; another
  // status, or no identification at all, is reported as false.
  const { reading, loading, warning, readAt, load } = useCustomerContext(
    ticketId,
    Boolean(work.running),
    ({ identification }) =>
      onCustomerContext?.({ ticketId, companyId, identified: identification?.status === "identified" }),
  );

  // Before there is a reading, an empty object stands in for the context, so the code below can
  // look up its fields without checking for null. The contact falls back in the same way, first to
  // the one on the ticket and then to an empty object.
  const context = reading?.context ?? {};
  const facts = customerFacts(contact ?? ticket.contact ?? {}, context);
  const digits = softphoneDialDigits(facts.phone);
  const horizontal = presentation === "horizontal";
  // A number can be called with 8 to 15 digits and a dialer available: 7 digits are refused, 8 and
  // 15 both pass. What may be done is derived from this object by whyBlocked, panelActions,
  // customerActions and the shortcuts, so they judge by the same facts.
  const situation: Situation = {
    context,
    facts,
    callable: dialer.available && digits.length >= 8 && digits.length <= 15,
    unassumed: quickActionsDisabled,
    compact: presentation !== "classic",
    horizontal,
    loading,
    down: Boolean(warning),
  };
  // The folds are opened first because a closed PanelSection leaves its content out of the page,
  // where nothing could be found to scroll to. Waiting for the next frame gives React time to draw
  // them. The shortcuts layout never attaches the body ref, so there the folds are set and the
  // scrolling is skipped.
  const showDetails = () => {
    folds.set("Cliente", true);
    folds.set("details", true);
    requestAnimationFrame(() =>
      body.current?.querySelector("[data-fold=details]")?.scrollIntoView({ block: "nearest" }),
    );
  };
  const identify = (source: SearchSource = "all") => setOpen({ kind: "identify", source });
  const blocked = whyBlocked(situation);
  // As long as there is no answer, pending holds the placeholder for the sections: a loading text
  // or a dash. Once a reading succeeded, or the identification error asks for a document, it is
  // undefined and the sections may say that something is missing. Without this, "no contract"
  // could appear before anybody had looked.
  const answered = readAt !== null || asksForDocument(context.identification?.error);
  const pending = answered ? undefined : loading ? "Consultando cadastro…" : "—";
  // The hook needs to know just whether the actions are blocked, while the unlock dialog further
  // down gets the reason itself as text.
  const actions = usePanelActions({
    ticketId,
    scope,
    facts,
    work,
    blocked: blocked !== "",
    load,
    onIdentify: identify,
    onContracts: showDetails,
  });

  // Shared end of linking and unlinking. When the run yields nothing truthy, it stops here: no
  // success is told and the dialog stays open with its candidates for another try. Otherwise the
  // news goes out, the dialog closes and the context is read again without waiting for it.
  const change = async (name: string, request: () => Promise<unknown>, done: string) => {
    if (!(await linking.run(name, request))) return;
    tellDone(scope, done);
    closeOpened();
    void load();
  };
  const link = (candidate: IdentificationCandidate) =>
    void change(
      "link",
      () => linkCustomer(ticketId, candidate),
      "Cliente identificado e vinculado ao atendimento.",
    );
  // Nothing is sent unless the agent confirms the question first.
  const unlink = async () => {
    if (!(await ask("Desvincular cliente", "Desvincular o cliente identificado deste atendimento?"))) return;
    void change("unlink", () => unlinkCustomer(ticketId), "Cliente desvinculado do atendimento.");
  };

  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render. It also means that a collapsed panel still has its context hook running and can
  // report to onCustomerContext.
  if (collapsed) {
    return (
      <div className={styles.strip}>
        <Tooltip title="Abrir painel lateral">
          <IconButton size="small" aria-label="Abrir painel lateral" onClick={onToggleCollapse}>
            <ExpandIcon fontSize="small" />
          </IconButton>
        </Tooltip>
        <span>Cliente</span>
      </div>
    );
  }
  // Built once for the two open layouts, so shortcuts and full panel offer the same dialogs.
  // Saving the profile loads the context again, because the panel shows what was read and not what
  // was typed.
  const dialogs = (
    <>
      {open?.kind === "identify" && (
        <IdentifyDialog
          ticketId={ticketId}
          facts={facts}
          customer={context.customer}
          initialSource={open.source}
          linking={Boolean(linking.running)}
          onLink={link}
          onProfile={() => setOpen({ kind: "profile" })}
          onClose={closeOpened}
        />
      )}
      {open?.kind === "profile" && (
        <ClientProfileDialog
          ticketId={ticketId}
          facts={facts}
          customer={context.customer}
          onClose={closeOpened}
          onSaved={() => void load()}
        />
      )}
    </>
  );
  // A failed reading and a failed action are told separately, as each can happen without the
  // other. When an earlier reading succeeded, its time is shown under the warning.
  const notices = (
    <>
      {warning && (
        <Alert severity="error" className={styles.warning}>
          {warning}
          <small>
            {readAt
              ? `Última leitura: ${formatDateTime(readAt)}`
              : "Nenhuma leitura bem-sucedida nesta conversa."}
          </small>
          <ButtonWithSpinner
            fullWidth
            variant="outlined"
            color="inherit"
            loading={loading}
            onClick={() => void load()}
          >
            Tentar novamente
          </ButtonWithSpinner>
        </Alert>
      )}
      {actions.error && <Alert severity="error">{actions.error}</Alert>}
    </>
  );
  // The collapsed check comes earlier, so the strip wins when both props are set.
  if (quickActionsOnly) {
    return (
      <>
        {notices}
        <CustomerShortcuts
          situation={situation}
          running={work.running}
          linking={Boolean(linking.running)}
          onRun={actions.run}
          onIdentify={identify}
          onProfile={() => setOpen({ kind: "profile" })}
        >
          {attendanceActions}
        </CustomerShortcuts>
        {dialogs}
      </>
    );
  }
  const quick = panelActions(situation);
  // The restart can be confirmed while nothing blocks it, no action is running and the
  // capabilities allow it. This is worked out on each render, so a change disables the button even
  // with the question already open. Cancelling and closing both end it with false. For the
  // history, the contact id on the ticket goes before that of the contact.
  return (
    <div className={styles.panel} data-named={named || undefined}>
      <div className={styles.head}>
        <h2>Perfil do Cliente</h2>
        <Tooltip title="Ocultar perfil">
          <IconButton size="small" aria-label="Ocultar perfil" onClick={onToggleCollapse}>
            <CollapseIcon fontSize="small" />
          </IconButton>
        </Tooltip>
        <Tooltip title="Fechar perfil">
          <IconButton size="small" aria-label="Fechar perfil" onClick={onToggleCollapse}>
            <CloseIcon fontSize="small" />
          </IconButton>
        </Tooltip>
      </div>
      <div className={styles.body} ref={body}>
        <ProfileCard
          context={context}
          facts={facts}
          loading={loading}
          summary={horizontal && !warning}
          onRefresh={() => void load()}
          onDetails={showDetails}
        />
        {notices}
        {quick.length > 0 && (
          <QuickActions actions={quick} running={work.running} horizontal={horizontal} onRun={actions.run} />
        )}
        <PanelSections
          context={context}
          monitor={reading?.monitor}
          pending={pending}
          facts={facts}
          folds={folds}
          ticketId={ticketId}
          contactId={ticket.contactId ?? contact?.id}
          classic={presentation === "classic"}
          loading={loading}
          actions={customerActions(situation)}
          running={work.running}
          linking={Boolean(linking.running)}
          onRun={actions.run}
          onDetails={showDetails}
          onIdentify={identify}
          onProfile={() => setOpen({ kind: "profile" })}
          onUnlink={unlink}
        />
      </div>
      {dialogs}
      {actions.unlock && (
        <TrustUnlockDialog
          answer={actions.unlock}
          busy={Boolean(work.running)}
          blocked={blocked}
          onStep={actions.askUnlock}
          onClose={actions.endUnlock}
        />
      )}
      {actions.restarting && (
        <DialogFrame small title="Reiniciar conexão?" onClose={() => actions.endRestart(false)}>
          <DialogContent>
            A conexão deste cliente será interrompida temporariamente: ele pode ficar sem internet por cerca
            de 2 minutos, dependendo do equipamento. Confirme o cliente e o contrato antes de continuar.
          </DialogContent>
          <DialogActions>
            <Button onClick={() => actions.endRestart(false)}>Cancelar</Button>
            <Button
              variant="contained"
              color="error"
              disabled={
                blocked !== "" || Boolean(work.running) || !context.customerCapabilities?.network?.canRestart
              }
              onClick={() => actions.endRestart(true)}
            >
              Confirmar reinício
            </Button>
          </DialogActions>
        </DialogFrame>
      )}
    </div>
  );
}
