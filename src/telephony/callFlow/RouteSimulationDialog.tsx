/*
 * Shows where a route would send a call at a given moment, with the rule that decided it. The
 * first load runs with an empty instant; submitting turns the typed local time into a UTC instant,
 * which becomes part of the load key and so starts the next simulation. The typed text belongs to
 * the parent, the submitted instant to this component.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { type CallDestination, destinationName } from "./callFlow";
import styles from "./callFlow.module.css";
import { simulateRoute } from "./callFlowService";

interface Props {
  routeId: number;
  /**
   * Used only to put a name to the resulting destination; one that is not in the list is shown by
   * its type.
   */
  destinations: CallDestination[];
  /** What was typed; it stays for the next opening. */
  moment: string;
  /**
   * Gets the raw value of the date input, such as "2026-03-02T09:30", which names no time zone, or
   * an empty string when it is cleared.
   */
  onMoment: (moment: string) => void;
  onClose: () => void;
}

/** Where a call would go, now or at some other moment. */
export function RouteSimulationDialog({ routeId, destinations, moment, onMoment, onClose }: Props) {
  /** Empty stands for now. */
  const [instant, setInstant] = useState("");
  // Route and instant form the key together, so a change of either one loads anew.
  const simulation = useLoad(`${routeId} ${instant}`, (signal) => simulateRoute(routeId, instant, signal), {
    report: false,
  });
  // Until there is data all three are undefined, and the parts below that depend on them stay
  // hidden.
  const { warning, decision, destination } = simulation.data ?? {};
  const simulate = () => {
    // An empty text would make an invalid Date, and toISOString throws a RangeError on that.
    if (!moment) return;
    // A date and time without a zone is read in the browser's own. In a browser at UTC−3,
    // "2026-03-02T09:30" becomes "2026-03-02T12:30:00.000Z".
    const wanted = new Date(moment).toISOString();
    // Setting the same instant again would change neither state nor key, so a repeat has to ask
    // for the reload itself.
    if (wanted === instant) simulation.reload();
    else setInstant(wanted);
  };
  return (
    <DialogFrame title="Simulação da rota" onClose={onClose}>
      <DialogForm onSubmit={simulate}>
        <DialogContent dividers className={styles.form}>
          {warning && <Alert severity="info">{warning}</Alert>}
          <div role="search" className={styles.file}>
            <TextField
              fullWidth
              size="small"
              type="datetime-local"
              label="Data/hora no fuso deste navegador"
              value={moment}
              slotProps={{ inputLabel: { shrink: true } }}
              onChange={({ target }) => onMoment(target.value)}
            />
            <ButtonWithSpinner type="submit" loading={simulation.loading} disabled={!moment}>
              Simular data
            </ButtonWithSpinner>
          </div>
          <LoadNotice of={simulation} rows={3} />
          {decision && (
            <strong>
              {decision.open ? "Aberto" : "Fechado"} · {decision.timezone} · {decision.date} {decision.time}
            </strong>
          )}
          {simulation.data && (
            <span>
              Regra: {decision?.source}. Destino: {destination && destinationName(destinations, destination)}
            </span>
          )}
        </DialogContent>
        <DialogActions>
          <Button onClick={onClose}>Fechar</Button>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}
