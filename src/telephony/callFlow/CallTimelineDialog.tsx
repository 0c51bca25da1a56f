/*
 * Lists recent call events, narrowed by a call identifier. Two texts are kept apart: what is being
 * typed lives in the parent, while the text last submitted lives here and alone drives the load.
 * Typing therefore loads nothing; submitting either moves the typed text into the load key or,
 * when it is unchanged, loads again.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import styles from "./callFlow.module.css";
import { type CallTimelineEvent, readCallTimeline } from "./callFlowService";

/**
 * A component of its own, so an error while drawing an event arises inside the RowBoundary around
 * that line and not in the dialog. An empty linkedId gives way to uniqueId, and a route of 0 is
 * still shown because only null and undefined become the dash.
 */
const EventLine = ({
  event: { createdAt, status, linkedId, uniqueId, payload },
}: {
  event: CallTimelineEvent;
}) => (
  <li>
    {formatDateTimeSeconds(createdAt, "-")} · {status}
    <small>
      Chamada {linkedId || uniqueId} · Rota {payload?.RouteId ?? "—"}
      {payload?.Digit && ` · Dígito ${payload.Digit}`}
    </small>
  </li>
);

interface Props {
  /** What was typed; it stays for the next opening. */
  callId: string;
  /**
   * Called on every keystroke, not on submit.
   */
  onCallId: (callId: string) => void;
  onClose: () => void;
}

/** What the exchange did with the latest calls. */
export function CallTimelineDialog({ callId, onCallId, onClose }: Props) {
  // Starts empty even when callId still holds text from the last opening; that text takes effect
  // once it is submitted.
  const [wanted, setWanted] = useState("");
  // The key follows the submitted text, so a new filter means a new load. The prefix keeps the key
  // from being empty when there is no filter.
  const events = useLoad(`call ${wanted}`, (signal) => readCallTimeline(wanted, signal), { report: false });
  // Submitting the same text again would leave wanted and the key as they are, and React would do
  // nothing. The submit handler therefore calls reload in that case.
  return (
    <DialogFrame maxWidth="md" title="Diagnóstico das chamadas — eventos recentes" onClose={onClose}>
      <DialogForm onSubmit={() => (callId === wanted ? events.reload() : setWanted(callId))}>
        <DialogContent dividers className={styles.form}>
          <div role="search" className={styles.file}>
            <TextField
              fullWidth
              size="small"
              label="Identificador da chamada"
              value={callId}
              onChange={({ target }) => onCallId(target.value)}
            />
            <ButtonWithSpinner type="submit" loading={events.loading}>
              Filtrar
            </ButtonWithSpinner>
          </div>
          <LoadNotice of={events} rows={3} />
          {events.data?.length === 0 && <p>Nenhum evento de atendimento registrado.</p>}
          <ul className={styles.events}>
            {events.data?.map((event) => (
              <RowBoundary key={event.id} record={event} frame={(text) => <li>{text}</li>}>
                <EventLine event={event} />
              </RowBoundary>
            ))}
          </ul>
        </DialogContent>
        <DialogActions>
          <Button onClick={onClose}>Fechar</Button>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}
