/*
 * Lets an agent choose where a conversation goes and sends it there. The inner dialog loads the
 * possible targets and owns the selection, while the choice component owns the search text and the
 * highlighted place and reports each choice upwards. Search, mouse and arrow keys all work on one
 * ordered list, so highlight is an index into what is offered at that moment. On submit the
 * transfer runs inside moveAway, which marks the conversation as given away before the request
 * goes out. The dialog closes after a success, or by itself when the conversation is closed
 * meanwhile.
 */
import CheckIcon from "@mui/icons-material/CheckCircle";
import EverybodyIcon from "@mui/icons-material/GroupsOutlined";
import SearchIcon from "@mui/icons-material/Search";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import CircularProgress from "@mui/material/CircularProgress";
import InputBase from "@mui/material/InputBase";
import { type KeyboardEvent, type ReactNode, useState } from "react";
import { sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useTicketWork } from "../ticketScreen/useTicketWork";
import { AgentRow } from "./AgentRow";
import { moveAway } from "./ownMoves";
import styles from "./TransferTicketModal.module.css";
import {
  findAgents,
  isOffline,
  isSameSelection,
  keyboardOrder,
  readTransferTargets,
  type TransferSelection,
  type TransferTarget,
  type TransferTargets,
  transferTicket,
} from "./transferTargets";

interface Props {
  modalOpen: boolean;
  onClose: () => void;
  ticketid: number;
  /** Whom it is about, for a failure that comes when the agent has gone on. */
  customer?: string;
}

interface CardOptions {
  type: "queue" | "automation";
  title: string;
  text: string;
  icon: ReactNode;
  available?: boolean;
}

/** One opening of the dialog; nothing survives a close. */
function TransferDialog({ ticketid, customer, onClose }: Omit<Props, "modalOpen">) {
  // The load is tied to the ticket, and its signal goes on to the request. Until targets is there
  // the form can't be submitted, because the body of the transfer takes its queue ids from it.
  const {
    data: targets,
    error,
    reload,
  } = useLoad(ticketid, (signal) => readTransferTargets(ticketid, signal));
  const { saving, run } = useTicketWork(customer);
  // The queue is chosen beforehand, so the form can be sent as soon as the targets have come.
  // Typing in the search takes this choice away.
  const [selection, setSelection] = useState<TransferSelection | undefined>({ type: "queue" });
  // Handing it over now would begin it again.
  useRealtime("ticket", (event) => {
    // Events of every ticket arrive here; those of other tickets, and changes that don't close
    // this one, leave the dialog open.
    if (event.action !== "update" || !sameId(event.ticket.id, ticketid)) return;
    if (event.ticket.status !== "closed") return;
    toast.info("Este atendimento já foi finalizado.");
    onClose();
  });

  const submit = async () => {
    // Guards the submit itself too, since both values are needed below and either can be
    // undefined: targets before the load ends, selection after typing.
    if (!targets || !selection) return;
    // Filled inside the work below, because run hands back whether the dialog is still shown and
    // not the answer of the transfer.
    let text = "";
    const isShown = await run(async () => {
      // moveAway waits for messages still on their way in this conversation before it calls
      // transferTicket, so the transfer can't overtake them.
      const answer = await moveAway(ticketid, () => transferTicket(ticketid, selection, targets));
      text = answer?.message || "Atendimento transferido com sucesso.";
    });
    // The fallback text fills in for an answer without a message, so an empty text means that the
    // transfer didn't get through. The dialog then stays open with its selection, ready for
    // another try.
    if (!text) return;
    // The conversation may leave the screen before the answer comes.
    toast.success(isShown || !customer ? text : `${customer}: ${text}`);
    // Once the dialog is gone, onClose could close something that the parent has opened since; the
    // toast alone tells the result.
    if (isShown) onClose();
  };

  return (
    <DialogFrame
      title="Transferir atendimento"
      subtitle="Escolha para quem transferir este atendimento"
      closeText="Fechar"
      busy={saving}
      onClose={onClose}
    >
      <DialogForm onSubmit={() => void submit()}>
        <TargetChoice targets={targets} selection={selection} onSelect={setSelection}>
          <div className={styles.waiting}>
            {error ? (
              <LoadFailure text="Não foi possível carregar os destinos da transferência." onRetry={reload} />
            ) : (
              <>
                <CircularProgress size={24} />
                Carregando atendentes...
              </>
            )}
          </div>
        </TargetChoice>
        <FormActions onClose={onClose} submitText="Transferir" canSubmit={Boolean(targets && selection)} />
      </DialogForm>
    </DialogFrame>
  );
}

interface ChoiceProps {
  targets: TransferTargets | undefined;
  selection: TransferSelection | undefined;
  onSelect: (selection: TransferSelection | undefined) => void;
  /** Stands there until the agents are known. */
  children: ReactNode;
}

/** The search is there from the start: a name that is typed before the agents come would be lost, and the queue meant. */
function TargetChoice({ targets, selection, onSelect, children }: ChoiceProps) {
  const [search, setSearch] = useState("");
  const [highlight, setHighlight] = useState(0);
  // Before the targets come this is an empty list, yet the search field already works and its text
  // applies as soon as they are there.
  const found = findAgents(targets?.users ?? [], search);
  // Both lists split the same result by the same test, so an agent stands in exactly one of them.
  const online = found.filter((agent) => !isOffline(agent));
  const offline = found.filter(isOffline);
  const named = search.trim() !== "";
  // Must follow the order on the screen, online before offline, or the arrow keys would jump
  // about. While a name is typed the cards for queue and automation drop out of it, though they
  // can still be clicked.
  const order = targets ? keyboardOrder(targets, [...online, ...offline], named) : [];

  // Shared by mouse and keyboard. It moves the highlight to the chosen entry, so the arrow keys go
  // on from a clicked row. While a name is typed the queue card has no place in order; findIndex
  // then gives -1 and the highlight stays where it was.
  const select = (chosen: TransferSelection) => {
    onSelect(chosen);
    const place = order.findIndex((one) => isSameSelection(one, chosen));
    if (place >= 0) setHighlight(place);
  };
  const keys: Record<string, () => void> = {
    // Stops at the last entry without wrapping round. With an empty order this gives -1: min(0 +
    // 1, 0 - 1). ArrowUp brings it back to 0.
    ArrowDown: () => setHighlight(Math.min(highlight + 1, order.length - 1)),
    ArrowUp: () => setHighlight(Math.max(highlight - 1, 0)),
    Enter: () => {
      // The highlight can point outside the list, at -1 or past an end that has moved up; Enter
      // then takes the first entry. With nothing on offer it does nothing.
      const marked = order[highlight] ?? order[0];
      if (marked) select(marked);
    },
  };
  const onKeyDown = (event: KeyboardEvent) => {
    // Other keys pass through untouched, so typing and moving the cursor sideways work as usual.
    const act = keys[event.key];
    if (!act) return;
    // Without this Enter would submit the surrounding form instead of choosing, and the up and
    // down arrows would move the cursor in the text.
    event.preventDefault();
    act();
  };

  // For the two targets that aren't persons, where the type alone identifies the selection. A card
  // is available unless told otherwise; an unavailable one is disabled and can't be clicked.
  const card = ({ type, title, text, icon, available = true }: CardOptions) => {
    const selected = selection?.type === type;
    return (
      <button
        type="button"
        className={styles.card}
        aria-pressed={selected}
        disabled={!available}
        onClick={() => select({ type })}
      >
        {icon}
        <span>
          <strong>{title}</strong>
          <span>{text}</span>
        </span>
        {selected && <CheckIcon className={styles.check} />}
      </button>
    );
  };
  // Called once for each list. Selected and highlighted are separate states: the arrows move the
  // highlight, while the selection changes on Enter or a click.
  const rows = (agents: TransferTarget[]) =>
    agents.map((user) => {
      const own: TransferSelection = { type: "user", user };
      // Undefined when order is empty or the index lies outside it; no row is highlighted then.
      const marked = order[highlight];
      return (
        <RowBoundary key={user.id} record={user}>
          <AgentRow
            agent={user}
            selected={selection !== undefined && isSameSelection(selection, own)}
            highlighted={marked !== undefined && isSameSelection(marked, own)}
            onSelect={() => select(own)}
          />
        </RowBoundary>
      );
    });

  return (
    <>
      {targets && (
        <div className={styles.cards} data-named={named || undefined}>
          {card({
            type: "queue",
            title: "Transferir para todos",
            text: "Enviar para a fila geral. Todos os atendentes poderão ver",
            icon: <EverybodyIcon />,
          })}
          {card({
            type: "automation",
            title: "Transferir para IA",
            text: targets.automation.available
              ? "Devolver para automação. A IA continuará o atendimento"
              : "Nenhuma automação configurada para esta fila",
            icon: <AutomationIcon />,
            available: targets.automation.available,
          })}
        </div>
      )}
      <div className={styles.agents}>
        <div className={styles.heading}>
          <h3 data-online>Atendentes online</h3>
          <InputBase
            autoFocus
            role="search"
            className={styles.search}
            value={search}
            placeholder="Buscar por nome ou e-mail..."
            inputProps={{ "aria-label": "Buscar por nome ou e-mail" }}
            startAdornment={<SearchIcon fontSize="small" />}
            onChange={({ target }) => {
              // The three updates belong together: a new text gives a new order, so the old index
              // would point at another agent, and the old selection might no longer be in view.
              // Emptying the field again doesn't bring the queue back as the choice.
              setSearch(target.value);
              setHighlight(0);
              // Whoever types a name means that person, and not what was chosen before.
              onSelect(undefined);
            }}
            onKeyDown={onKeyDown}
          />
        </div>
        {targets ? (
          <>
            {rows(online)}
            {!online.length && (
              <p className={styles.nobody}>
                Nenhum atendente online no momento. Você pode transferir para a fila geral.
              </p>
            )}
            <div className={styles.heading}>
              <h3>Atendentes offline</h3>
            </div>
            {rows(offline)}
            {!offline.length && <p className={styles.nobody}>Nenhum atendente encontrado.</p>}
          </>
        ) : (
          children
        )}
      </div>
    </>
  );
}

/** Hands a conversation to the queue, to the automation or to a colleague. */
export function TransferTicketModal({ modalOpen, ...dialog }: Props) {
  // Closing unmounts the dialog and another ticket changes its key, so search, highlight and
  // selection start afresh each time. A ticket id of 0 draws nothing.
  return modalOpen && dialog.ticketid ? <TransferDialog key={dialog.ticketid} {...dialog} /> : null;
}
