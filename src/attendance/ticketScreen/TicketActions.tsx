/*
 * Offers the commands for the open conversation as buttons, toggles and a menu. ticketCommands
 * says what each is called and whether it is offered, judging by the ticket and the user's
 * profile. Every click goes through one function, which sends search and profile to the parent and
 * the rest to the desk of useTicketCommands. The desk in turn tells TicketDialogs which dialog to
 * show and marks the buttons as busy.
 */
import MoreIcon from "@mui/icons-material/MoreVert";
import type { ButtonProps } from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useMenu } from "../../core/kit/show/useMenu";
import { useSession } from "../../core/session/AuthContext";
import { RareSoundToggle } from "../notifications/RareSoundToggle";
import type { Ticket } from "../tickets/ticket";
import { type TicketCommand, type TicketCommandName, ticketCommands } from "../tickets/ticketCommands";
import styles from "./TicketActions.module.css";
import { TicketDialogs } from "./TicketDialogs";
import { TicketOptionsMenu } from "./TicketOptionsMenu";
import { useTicketCommands } from "./useTicketCommands";

interface Props {
  ticket: Ticket;
  /** Nobody has taken the conversation, or a colleague has: only its history is offered. */
  historyOnly?: boolean;
  /**
   * Search and customer panel are open or closed in the parent; here they only set the pressed
   * state of the toggles.
   */
  searchOpen: boolean;
  onSearchToggle: () => void;
  customerPanelOpen: boolean;
  onToggleCustomerPanel: () => void;
}

/**
 * The button's own loading props are taken out so that `loading` can be a plain boolean here.
 */
interface ButtonOptions extends Omit<ButtonProps, "loading" | "loadingPosition"> {
  loading?: boolean;
  command: TicketCommand;
  hint?: string;
  /** Where the header is narrow, the words with the highest number give way to the icon first. */
  word: number | "always";
}

/**
 * The text is also the aria-label, so the button keeps its name when the visible word gives way to
 * the icon. Without a hint the text serves as the tooltip too. The remaining props are spread last
 * and would win over the ones set here.
 */
function CommandButton({
  command: { icon: Icon, text },
  hint = text,
  word,
  loading = false,
  ...others
}: ButtonOptions) {
  return (
    <ButtonWithSpinner
      size="small"
      loading={loading}
      className={styles.command}
      aria-label={text}
      title={hint}
      {...others}
    >
      <Icon fontSize="small" />
      <span data-word={word}>{text}</span>
    </ButtonWithSpinner>
  );
}

/**
 * What can be done with the open conversation, at the right of its header. It stays mounted as long as the
 * conversation is on the screen, so that work in progress comes to its end whatever becomes of the status.
 */
export function TicketActions({
  ticket,
  historyOnly = false,
  searchOpen,
  onSearchToggle,
  customerPanelOpen,
  onToggleCustomerPanel,
}: Props) {
  const { user } = useSession();
  // One desk for buttons and dialogs alike: a command under way disables transfer and finish and
  // puts the spinner on reopen.
  const desk = useTicketCommands(ticket);
  const [button, menu] = useMenu();
  const commands = ticketCommands(ticket, user.profile);

  const act = (name: TicketCommandName) => {
    // Closed first, since the command may come from the menu, which would otherwise stay open over
    // the dialog. For the buttons outside the menu this changes nothing.
    menu.onClose();
    if (name === "search") onSearchToggle();
    else if (name === "profile") onToggleCustomerPanel();
    else desk.act(name);
  };
  const toggle = (name: "search" | "profile", pressed: boolean) => {
    const { icon: Icon, text } = commands[name];
    return (
      <Tooltip title={text}>
        <IconButton
          size="small"
          aria-label={text}
          aria-pressed={pressed}
          className={styles.toggle}
          onClick={() => act(name)}
        >
          <Icon fontSize="small" />
        </IconButton>
      </Tooltip>
    );
  };
  // The full set needs both an open ticket and one that isn't limited to its history. An open
  // ticket that a colleague holds shows the history button only, plus reopen if that is offered.
  const attended = ticket.status === "open" && !historyOnly;

  // Words go in the order history (3), transfer (2), finish (1); history keeps its word when it
  // stands alone. The `|| undefined` leaves the attribute out, where React would write
  // data-full="false" and a selector for its presence would still match. Menu and dialogs stand
  // outside the `attended` block, so a status that changes meanwhile doesn't tear down an open
  // dialog.
  return (
    <div className={styles.actions} data-full={attended || undefined}>
      <CommandButton
        command={commands.history}
        word={attended || commands.reopen.offered ? 3 : "always"}
        hint="Consultar o histórico deste cliente sem sair do atendimento"
        color="inherit"
        onClick={() => act("history")}
      />
      {commands.reopen.offered && (
        <CommandButton
          command={commands.reopen}
          word="always"
          variant="contained"
          loading={desk.busy}
          onClick={() => act("reopen")}
        />
      )}
      {attended && (
        <>
          <RareSoundToggle ticket={ticket} size="small" />
          {toggle("search", searchOpen)}
          {toggle("profile", customerPanelOpen)}
          <CommandButton
            command={commands.transfer}
            word={2}
            variant="outlined"
            disabled={desk.busy}
            onClick={() => act("transfer")}
          />
          <CommandButton
            command={commands.finish}
            word={1}
            variant="contained"
            color="secondary"
            disabled={desk.busy}
            onClick={() => act("finish")}
          />
          <IconButton size="small" aria-label="Mais opções" {...button}>
            <MoreIcon fontSize="small" />
          </IconButton>
        </>
      )}
      <TicketOptionsMenu
        commands={commands}
        anchorEl={menu.anchorEl}
        handleClose={menu.onClose}
        onAct={act}
      />
      <TicketDialogs ticket={ticket} desk={desk} />
    </div>
  );
}
