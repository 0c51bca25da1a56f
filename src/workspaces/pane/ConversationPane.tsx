/*
 * Shows one conversation with its header, messages, composer, side panels, menus and dialogs.
 * ConversationPane puts a boundary around Pane, which loads the ticket by its uuid and draws a
 * spinner until there is data. From then on OpenPane draws everything from that loaded record.
 * What the assumption bar and the tags editor get back goes through `onChange` into the same
 * record, while a conflict reloads it. The composer, the invoice menu, the document prompt and the
 * customer's profile share a single set of invoice actions, so a send begun in one is seen as busy
 * in the others.
 */
import BackIcon from "@mui/icons-material/ArrowBack";
import ContractIcon from "@mui/icons-material/AssignmentIndOutlined";
import TagsIcon from "@mui/icons-material/LocalOfferOutlined";
import MoreIcon from "@mui/icons-material/MoreVert";
import PersonIcon from "@mui/icons-material/PersonOutlined";
import CallIcon from "@mui/icons-material/PhoneOutlined";
import InvoiceIcon from "@mui/icons-material/RequestQuoteOutlined";
import SearchIcon from "@mui/icons-material/Search";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Popover from "@mui/material/Popover";
import type SvgIcon from "@mui/material/SvgIcon";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, useEffect, useState } from "react";
import { type NavigateOptions, useNavigate } from "react-router";
import { useStore } from "zustand";
import { AssumeTicketBar } from "../../attendance/ticketScreen/AssumeTicketBar";
import { type OpenTicket, requiresAssumption, withTicket } from "../../attendance/ticketScreen/openTicket";
import { useOpenTicket } from "../../attendance/ticketScreen/useOpenTicket";
import { goToNextStep } from "../../attendance/tickets/nextStep";
import { TransferTicketModal } from "../../attendance/transfer/lazyTransferTicketModal";
import { composerOf } from "../../conversation/composer/composer";
import { TicketTagsEditor } from "../../conversation/tags/TicketTagsEditor";
import type { Loaded } from "../../core/data/useLoad";
import { useOpened } from "../../core/data/useOpened";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { ActionMenu, type MenuAction } from "../../core/kit/show/ActionMenu";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { useMenu } from "../../core/kit/show/useMenu";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { CustomerPanel } from "../../isp/customerPanel/lazyCustomerPanel";
import type { ClientPanelState } from "../velora/clientPanel";
import styles from "./ConversationPane.module.css";
import { DocumentPrompt, InvoiceMenu } from "./InvoiceMenu";
import { MessageSearchPanel } from "./MessageSearchPanel";
import { PaneHeader } from "./PaneHeader";
import { RareComposer, type Shortcut } from "./RareComposer";
import { RareMessageList } from "./RareMessageList";
import { type InvoiceActions, useInvoiceActions } from "./useInvoiceActions";
import { usePaneCommands } from "./usePaneCommands";
import { useSidePanels } from "./useSidePanels";

/**
 * The import sits inside a function, so it starts when the panel's wrapper calls it and not
 * together with the imports above. The `then` picks the one named export out of the module.
 */
const ClientProfilePanel = lazyPanel(
  () => import("./ClientProfilePanel").then((module) => module.ClientProfilePanel),
  <div className={styles.coming}>
    <SkeletonRows />
  </div>,
);
const HistoryDialog = lazyDialog(() =>
  import("../../conversation/history/HistoryDialog").then((module) => module.HistoryDialog),
);
const FinishTicketDialog = lazyDialog(() =>
  import("./FinishTicketDialog").then((module) => module.FinishTicketDialog),
);
interface Props {
  /**
   * Serves both as the key by which the ticket is opened and as the record of the boundary around
   * the pane.
   */
  uuid: string;
  /** The list to which the agent returns. */
  view?: string;
  /**
   * "whatsapp" when left out. With "velora" the person in the header opens the customer's profile
   * instead of the contact panel, the composer gets shortcuts, and the header has tags and
   * contract buttons on a desktop.
   */
  variant?: "whatsapp" | "velora";
  /** The customer's panel beside the conversation, whose state the page keeps. */
  clientPanel?: ClientPanelState;
  onClientPanel?: (next: ClientPanelState) => void;
  mobile?: boolean;
  /**
   * Counts only together with `mobile`. On a desktop, leaving navigates to the list of `view` even
   * when this is given.
   */
  onBack?: () => void;
}

/**
 * `uuid` and `view` are left out because Pane has already turned them into `open` and `leave`.
 */
interface OpenProps extends Omit<Props, "uuid" | "view"> {
  open: OpenTicket;
  /**
   * Stays the same for the whole life of the pane, see `firstPause`.
   */
  pause: number;
  leave: () => void;
  /**
   * Takes an updater made by `withTicket`, so a change may carry just a part of the ticket, such
   * as its id and tags.
   */
  onChange: Loaded<OpenTicket>["setData"];
  /**
   * Called when taking the ticket ends in a conflict; Pane answers by reading the record again.
   */
  onStale: () => void;
  /** Says that the record may be older than it looks. */
  notice: ReactNode;
}

/** Ready texts that almost every provider has; each shows only where there is such a text. */
const textShortcuts: Shortcut[] = [
  { label: "/planos", hint: "Resposta rápida: planos" },
  { label: "/reiniciar", hint: "Resposta rápida: reiniciar equipamento" },
  { label: "/suporte", hint: "Resposta rápida: suporte" },
];

/**
 * The invoice shortcuts come first and depend on `billing`; the text shortcuts follow in either
 * case. Without `billing` the result is just the three texts.
 */
function shortcutsFor({ billing, busy, run }: InvoiceActions): Shortcut[] {
  // `busy` names the action under way, but here it disables the invoice shortcuts together,
  // whichever of them is running.
  const disabled = Boolean(busy);
  const found: Shortcut[] = [];
  if (billing?.canSendBoleto || billing?.canSendInvoice) {
    // One shortcut stands for two actions, and the boleto wins. With `canSendBoleto` false and
    // `canSendInvoice` true, "/boleto" runs "invoice"; with both true it runs "boleto".
    const key = billing.canSendBoleto ? "boleto" : "invoice";
    found.push({ label: "/boleto", hint: "Enviar boleto", run: () => void run(key), disabled });
  }
  if (billing?.canSendPix) {
    found.push({ label: "/pix", hint: "Enviar Pix copia e cola", run: () => void run("pix"), disabled });
  }
  return [...found, ...textShortcuts];
}

function OpenPane(props: OpenProps) {
  const { open, pause, leave, variant = "whatsapp", mobile = false, onChange, onStale } = props;
  const { ticket, contact } = open;
  const { user } = useSession();
  const velora = variant === "velora";
  // `mobile` is given again after the spread because `props.mobile` may be undefined, while the
  // hook should see the default of false.
  const { side, client, showPanels } = useSidePanels({ ...props, mobile });
  const invoices = useInvoiceActions(ticket, { alwaysContext: velora });
  const commands = usePaneCommands(ticket, leave);
  // One value for three dialogs, so opening one takes the place of another and two can't be shown
  // at once.
  const [dialog, setDialog, endDialog] = useOpened<"history" | "transfer" | "finish">();
  /** The agent has the conversation, but the customer doesn't know it. */
  const [ungreeted, setUngreeted] = useState(false);
  const [menuButton, menu] = useMenu();
  // The anchor is also the open state: an element opens the menu at that place, and null closes
  // it. `tagsAnchor` works the same way for the popover.
  const [invoiceAnchor, setInvoiceAnchor] = useState<HTMLElement | null>(null);
  const [tagsAnchor, setTagsAnchor] = useState<HTMLElement | null>(null);
  const waiting = requiresAssumption(ticket);
  // Read from the store of this ticket's composer rather than from local state, so the pane is
  // drawn again when `taking` changes there.
  const taking = useStore(composerOf(ticket.id), (held) => held.taking);
  const isOpen = ticket.status === "open";
  const isClosed = ticket.status === "closed";
  // A side panel wins over the profile: `client.open` may be true while this is false, because the
  // search or the contact is in its place.
  const clientShown = velora && client.open && !side;
  // Somebody else was faster, or the back end did it and its answer was lost.
  if (dialog === "finish" && !isOpen) setDialog(null);

  // A panel that was closed takes the focus with it.
  const panelShown = side ?? clientShown;
  // Also runs after the first render. `panelShown` is the name of the side panel or else whether
  // the profile is shown, so going from "contact" to "search" counts as a change just as closing
  // does. On a phone the focus is left alone.
  useEffect(() => {
    if (!mobile) goToNextStep();
  }, [mobile, panelShown]);

  // Asking for the panel that is already shown closes it; asking for another one swaps them.
  const toggleSide = (next: typeof side) => showPanels({ side: side === next ? null : next });
  // Goes by what is seen, not by `client.open`. If the search hides an open profile, `clientShown`
  // is false, so this closes the search and sets `open` to true, where turning `client.open` round
  // would have closed the profile unseen. The chosen tab is kept.
  const toggleClient = () => showPanels({ side: null, client: { ...client, open: !clientShown } });

  // Called as a plain function and not used as a component: a component defined in here would be a
  // new type at each render, and React would mount its buttons anew. `onClick` receives the button
  // element itself, so an anchor setter can be passed directly.
  const button = (
    label: string,
    hint: string,
    Icon: typeof SvgIcon,
    onClick: (anchor: HTMLElement) => void,
    { pressed, busy = false }: { pressed?: boolean; busy?: boolean } = {},
  ) => (
    <Tooltip key={label} title={hint} describeChild>
      <IconButtonWithSpinner
        aria-label={label}
        aria-pressed={pressed}
        loading={busy}
        onClick={({ currentTarget }) => onClick(currentTarget)}
      >
        <Icon />
      </IconButtonWithSpinner>
    </Tooltip>
  );
  // Each entry is listed with its condition in `offered`, and those that don't apply are filtered
  // out where the menu is drawn. On a phone the header leaves out buttons such as search and
  // calling, so these are offered here instead.
  const entries: (MenuAction & { offered: boolean })[] = [
    {
      label: "Enviar fatura, Pix ou boleto",
      offered: velora || mobile,
      // The invoice menu hangs from the button that opened this menu, since an entry of a menu is
      // no lasting place to hang it from.
      onClick: () => setInvoiceAnchor(menu.anchorEl),
    },
    { label: "Dados do contato", offered: mobile && !velora, onClick: () => toggleSide("contact") },
    { label: "Etiquetas", offered: mobile && velora, onClick: () => setTagsAnchor(menu.anchorEl) },
    { label: "Ligar pelo PABX", offered: mobile && isOpen, onClick: () => void commands.call() },
    { label: "Pesquisar mensagens", offered: mobile, onClick: () => toggleSide("search") },
    {
      label: clientShown ? "Ocultar perfil do cliente" : "Mostrar perfil do cliente",
      offered: velora,
      onClick: toggleClient,
    },
    { label: "Histórico do contato", offered: true, onClick: () => setDialog("history") },
    { label: "Transferir", offered: isOpen, onClick: () => setDialog("transfer") },
    { label: "Devolver à fila", offered: isOpen, onClick: () => void commands.giveBack() },
    {
      label: "Finalizar atendimento",
      offered: isOpen,
      danger: true,
      // Ends nothing by itself. The ticket is finished only when the dialog is submitted and calls
      // `commands.finish`.
      onClick: () => setDialog("finish"),
    },
    { label: "Reabrir atendimento", offered: isClosed, onClick: () => void commands.reopen() },
    { label: "Fechar conversa", offered: true, onClick: leave },
  ];

  // The composer needs a ticket that isn't closed and either needs no assumption or is being taken
  // on a desktop. With `waiting` and `taking` both true it is drawn on a desktop, but on a phone
  // it comes only once `waiting` is false. The assumption bar gets `waiting` as a prop instead of
  // being drawn conditionally, so it stays mounted through that change.
  return (
    <div className={styles.pane} data-mobile={mobile || undefined} data-conversation>
      <section className={styles.conversation} aria-label="Conversa aberta">
        <PaneHeader
          ticket={ticket}
          contact={contact}
          userId={user.id}
          withChannel={velora}
          onBack={mobile ? props.onBack : undefined}
          onPerson={() => (velora ? toggleClient() : toggleSide("contact"))}
        >
          {!mobile && velora && (
            <>
              {button("Etiquetas", "Etiquetas", TagsIcon, setTagsAnchor)}
              {button("Contrato", "Contrato e detalhes do cliente", ContractIcon, () =>
                showPanels({ side: null, client: { open: true, tab: "details" } }),
              )}
            </>
          )}
          {!mobile && !velora && (
            <>
              {button("Dados do contato", "Dados do contato", PersonIcon, () => toggleSide("contact"), {
                pressed: side === "contact",
              })}
              {button("Enviar fatura", "Enviar fatura, Pix ou boleto", InvoiceIcon, setInvoiceAnchor)}
            </>
          )}
          {!mobile &&
            isOpen &&
            button("Ligar", "Ligar pelo PABX", CallIcon, () => void commands.call(), {
              busy: commands.calling,
            })}
          {!mobile &&
            button("Pesquisar mensagens", "Pesquisar mensagens", SearchIcon, () => toggleSide("search"), {
              pressed: side === "search",
            })}
          <Tooltip title="Mais opções" describeChild>
            <IconButtonWithSpinner
              aria-label="Mais opções da conversa"
              {...menuButton}
              loading={commands.updating}
            >
              <MoreIcon />
            </IconButtonWithSpinner>
          </Tooltip>
        </PaneHeader>
        {props.notice}
        <RareMessageList ticket={ticket} pause={pause} />
        {/* It stays, so that its answer is told also when the conversation's new state comes first. */}
        <AssumeTicketBar
          ticket={ticket}
          requiresAssumption={waiting}
          notificationFailed={ungreeted}
          onAssumed={(result) => {
            // The answer may come without a ticket; then the record stays as it is and only the
            // warning below is updated.
            if (result.ticket) onChange(withTicket(result.ticket));
            // Any status other than "failed" also takes away a warning left by an earlier attempt.
            setUngreeted(result.notificationStatus === "failed");
          }}
          onConflict={onStale}
          onDismissWarning={() => setUngreeted(false)}
        />
        {isClosed && <p className={styles.closed}>Atendimento finalizado. Use ⋮ › Reabrir para responder.</p>}
        {(!waiting || (taking && !mobile)) && !isClosed && (
          <RareComposer
            ticket={ticket}
            contact={contact}
            invoiceActions={invoices}
            shortcuts={velora ? shortcutsFor(invoices) : []}
            attachIcon={velora}
            mobile={mobile}
          />
        )}
      </section>
      {side === "contact" && (
        <aside className={styles.side} aria-label="Dados do contato">
          <CustomerPanel
            ticket={ticket}
            contact={contact}
            presentation="classic"
            collapsed={false}
            quickActionsDisabled={waiting || !isOpen}
            onToggleCollapse={() => showPanels({ side: null })}
          />
        </aside>
      )}
      {side === "search" && (
        <div className={styles.layer}>
          <MessageSearchPanel ticket={ticket} mobile={mobile} onClose={() => showPanels({ side: null })} />
        </div>
      )}
      {clientShown && (
        <div className={styles.layer}>
          <ClientProfilePanel
            ticket={ticket}
            contact={contact}
            invoiceActions={invoices}
            tab={client.tab}
            onTab={(tab) => showPanels({ client: { open: true, tab } })}
            onClose={() => showPanels({ client: { ...client, open: false } })}
            onCall={isOpen ? () => void commands.call() : undefined}
            calling={commands.calling}
            onHistory={() => setDialog("history")}
          />
        </div>
      )}
      <ActionMenu {...menu} entries={entries.filter(({ offered }) => offered)} />
      <InvoiceMenu anchor={invoiceAnchor} actions={invoices} onClose={() => setInvoiceAnchor(null)} />
      <DocumentPrompt actions={invoices} />
      <Popover
        open={Boolean(tagsAnchor)}
        anchorEl={tagsAnchor}
        onClose={() => setTagsAnchor(null)}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
        slotProps={{
          paper: { className: styles.tags, role: "dialog", "aria-label": "Etiquetas do atendimento" },
        }}
      >
        <h2>Etiquetas do atendimento</h2>
        <TicketTagsEditor
          ticket={ticket}
          onStored={(tags) => onChange(withTicket({ id: ticket.id, tags }))}
        />
      </Popover>
      {dialog === "history" && (
        <HistoryDialog
          mode="active"
          activeTicketId={ticket.id}
          refId={ticket.id}
          canPdf={false}
          onClose={endDialog}
        />
      )}
      {dialog === "transfer" && (
        <TransferTicketModal
          modalOpen
          onClose={endDialog}
          ticketid={ticket.id}
          customer={ticket.contact?.name}
        />
      )}
      {dialog === "finish" && (
        <FinishTicketDialog
          ticketId={ticket.id}
          finishing={commands.updating}
          onFinish={(stageId) => void commands.finish(stageId)}
          onClose={endDialog}
        />
      )}
    </div>
  );
}

/**
 * `view` decides which list `leave` navigates to. It and `uuid` are taken out here, so that the
 * remaining props can be handed to OpenPane as they are.
 */
function Pane({ uuid, view = "em-atendimento", ...props }: Props) {
  const navigate = useNavigate();
  // On a phone with `onBack` the page decides where to go and the options are ignored, so
  // `replace` has an effect only when navigating.
  const leave = (options?: NavigateOptions) =>
    props.mobile && props.onBack ? props.onBack() : void navigate(paths.attendanceView(view), options);
  // The browser's way back would lead to what can't be shown, and from there to the list again.
  const opened = useOpenTicket(uuid, () => leave({ replace: true }));
  const { data, early, pause, loading, setData, reload } = opened;
  // `useState` keeps the value of the first render, so a later change of `pause` doesn't reach the
  // message list. It would also outlive a change of `uuid` within the same mount, which is one
  // reason for a mount per conversation.
  const [firstPause] = useState(early ? pause : 0);
  // A phone shows its way back already here, so the agent isn't held by a conversation that is
  // slow to load.
  if (!data) {
    return (
      <div className={styles.pane} data-mobile={props.mobile || undefined}>
        {props.mobile && (
          <IconButton className={styles.leave} aria-label="Voltar para a lista" onClick={props.onBack}>
            <BackIcon />
          </IconButton>
        )}
        <div className={styles.loading}>
          <CircularProgress aria-label="Carregando conversa" />
        </div>
      </div>
    );
  }
  // `leave` is wrapped so that an argument from a click handler can't arrive as navigation
  // options. The notice about old data waits until loading has ended.
  return (
    <OpenPane
      {...props}
      open={data}
      pause={firstPause}
      leave={() => leave()}
      onChange={setData}
      onStale={reload}
      notice={!loading && <StaleNotice of={opened} />}
    />
  );
}

/** One conversation of the full-screen workspaces. Each needs a mount of its own. */
export function ConversationPane(props: Props) {
  // Pane is a component of its own so that its hooks run below the boundary; called here, they
  // would run outside it.
  return (
    <RowBoundary record={props.uuid} frame={(text) => <div className={styles.pane}>{text}</div>}>
      <Pane {...props} />
    </RowBoundary>
  );
}
