/*
 * Lets an agent take a waiting ticket, with or without a message to the customer, or repeat an
 * introduction that failed. Each of these runs `take`, which sends the request through `run` and
 * reports a success by `onAssumed` and a conflict by `onConflict`. While a ticket is being taken,
 * the `taking` flag in the composer's state is up, shared with whatever else reads that composer.
 * Which bar shows depends on the props, so the parent has to update them after either report.
 */
import CloseIcon from "@mui/icons-material/Close";
import SilentIcon from "@mui/icons-material/HowToRegOutlined";
import RetryIcon from "@mui/icons-material/Refresh";
import NotifyIcon from "@mui/icons-material/WavingHandOutlined";
import Button from "@mui/material/Button";
import { type ReactNode, useEffect, useState } from "react";
import { composerOf } from "../../conversation/composer/composer";
import { inTurn } from "../../conversation/composer/outgoing";
import { claimCursor } from "../../core/browser/cursor";
import { failureStatus } from "../../core/http/failure";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { useTicketsContext } from "../tickets/TicketsContext";
import type { Ticket } from "../tickets/ticket";
import { conflictHolder } from "../tickets/ticketConflict";
import styles from "./AssumeTicketBar.module.css";
import { type AssumeMode, type AssumeResult, assumeTicket } from "./ticketCommandService";
import { useTicketWork } from "./useTicketWork";

interface Props {
  ticket: Ticket;
  /** Nobody attends the conversation yet. */
  requiresAssumption: boolean;
  /** The agent has it, but the customer was not greeted. */
  notificationFailed?: boolean;
  onAssumed: (result: AssumeResult) => void;
  /** A colleague was faster, so the record has to be read again. */
  onConflict: () => void;
  onDismissWarning: () => void;
}

type Action = AssumeMode | "retry";

const successes: Record<Action, string> = {
  retry: "Mensagem de apresentação enviada.",
  silent: "Atendimento assumido sem enviar mensagem ao cliente.",
  notify: "Atendimento assumido e cliente avisado.",
};

/** With this an agent takes a waiting conversation. It shows nothing when there is nothing to take. */
export function AssumeTicketBar(props: Props) {
  // What is under way for one conversation means nothing to the next.
  return <TakingBar key={props.ticket.id} {...props} />;
}

function TakingBar({
  ticket,
  requiresAssumption,
  notificationFailed = false,
  onAssumed,
  onConflict,
  onDismissWarning,
}: Props) {
  const { saving, isSaving, run } = useTicketWork(ticket.contact?.name);
  const { tellHolder } = useTicketsContext();
  /** The field in which the agent writes may have stood here a moment ago. */
  const [replaces, setReplaces] = useState(false);
  // Set during rendering, so React renders again before it paints and the mark is there in time.
  // Once true it stays so for this ticket, and the test of `replaces` keeps this from looping.
  if (!requiresAssumption && !replaces) setReplaces(true);

  const composer = composerOf(ticket.id);
  // The cleanup lowers `taking` when the ticket no longer has to be taken, or when the bar goes
  // away. That is why `take` does not lower it after a success: the flag has to last until the
  // parent's new props arrive.
  useEffect(
    () => (requiresAssumption ? () => composer.setState({ taking: false }) : undefined),
    [requiresAssumption, composer],
  );

  const take = async (chosen: Action) => {
    if (saving || !ticket.id) return;
    // `run` tells only whether the work went through, so `ask` leaves the server's answer here.
    let result: AssumeResult = {};
    // A retry is sent as "notify" with the last argument true; a first "notify" and "silent" have
    // it false.
    const mode = chosen === "silent" ? "silent" : "notify";
    const ask = async () => {
      result = await assumeTicket(ticket.id, mode, chosen === "retry");
    };
    /** The field is there at once: on a slow line a text would otherwise reach the customer without its beginning. */
    const askWhileWriting = async () => {
      claimCursor();
      composer.setState({ taking: true });
      try {
        await inTurn(composer, { text: "" }, ask);
      } catch (failure) {
        // After a failure the ticket still has to be taken, so the effect's cleanup does not run
        // and the flag is lowered here. Throwing again lets `run` see the failure.
        composer.setState({ taking: false });
        throw failure;
      }
    };
    // A retry leaves the composer alone, because the ticket already belongs to the agent.
    const taken = await run(chosen === "retry" ? ask : askWhileWriting, {
      action: chosen,
      onFailure: (failure) => {
        // Undefined means that this was no recognised conflict, and returning false leaves the
        // failure to `run`. An empty name is still a conflict: it passes the test below and is
        // told as "outro atendente".
        const name = failureStatus(failure) === 409 ? conflictHolder(failure) : undefined;
        if (name === undefined) return false;
        tellHolder(name || "outro atendente");
        onConflict();
        return true;
      },
    });
    if (!taken) return;
    onAssumed(result);
    // The ticket can be taken although the introduction failed, so `onAssumed` has run in both
    // cases and only the message to the agent differs.
    if (result.notificationStatus === "failed") {
      toast.warning("Atendimento assumido, mas a mensagem de apresentação não foi enviada.");
    } else {
      toast.success(successes[chosen]);
    }
  };
  // `isSaving` puts the spinner on the button that was clicked, while `saving` disables them all.
  // For names other than "notify" the `data-next-step` attribute is undefined and so left out.
  const button = (name: Action, text: string, icon: ReactNode, filled = false) => (
    <ButtonWithSpinner
      size="small"
      variant={filled ? "contained" : "outlined"}
      startIcon={icon}
      loading={isSaving({ action: name })}
      loadingPosition="start"
      disabled={saving}
      data-next-step={name === "notify" || undefined}
      onClick={() => void take(name)}
    >
      {text}
    </ButtonWithSpinner>
  );

  return (
    <>
      {requiresAssumption && (
        <section
          className={styles.bar}
          aria-label="Assumir atendimento"
          data-replaces={replaces || undefined}
        >
          <div className={styles.text}>
            <strong>Este atendimento está aguardando um operador.</strong>
            <span>Escolha se o cliente deve receber sua mensagem de apresentação.</span>
          </div>
          <div className={styles.buttons}>
            {button("notify", "Assumir e avisar", <NotifyIcon />, true)}
            {button("silent", "Assumir sem mensagem", <SilentIcon />)}
          </div>
        </section>
      )}
      {!requiresAssumption && notificationFailed && (
        <section className={styles.bar} data-warning aria-label="Falha na mensagem de apresentação">
          <div className={styles.text}>
            <strong>Atendimento assumido, mas a apresentação não foi enviada.</strong>
            <span>O atendimento continua com você. Tente novamente ou responda manualmente.</span>
          </div>
          <div className={styles.buttons}>
            {button("retry", "Tentar novamente", <RetryIcon />, true)}
            <Button
              size="small"
              variant="outlined"
              startIcon={<CloseIcon />}
              disabled={saving}
              onClick={onDismissWarning}
            >
              Fechar aviso
            </Button>
          </div>
        </section>
      )}
    </>
  );
}
