/*
 * Shows the satisfaction figures of a period in a dialog, where they can be narrowed by origin.
 * The period comes from the parent, the origin is kept here, and together they form the key under
 * which the report is loaded. The body then shows a warning, the figures or grey placeholders, in
 * that order of precedence.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Skeleton from "@mui/material/Skeleton";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { formatDate } from "../../core/format/dates";
import type { Period } from "../../core/format/days";
import { failureStatus } from "../../core/http/failure";
import { InfoDialog } from "../../core/kit/dialog/InfoDialog";
import { Choice } from "../../core/kit/form/controls";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { SatisfactionFigures } from "./SatisfactionFigures";
import styles from "./satisfaction.module.css";
import { readSatisfaction, type SatisfactionOrigin, satisfactionOrigins } from "./satisfactionReport";

interface Props {
  open: boolean;
  onClose: () => void;
  period: Period;
}

/** What the customers said of the service in a period. */
export function SatisfactionDetailDialog({ open, onClose, period: { from, to } }: Props) {
  // The choice belongs to this component and not to the open dialog, so it survives closing for as
  // long as the component stays mounted.
  const [origin, setOrigin] = useState<SatisfactionOrigin>("");
  // The key must name everything that the request depends on, or a change to it would go
  // unnoticed. It is built from the two dates as text, so a new period object with the same days
  // gives the same key. While the dialog is closed there is none.
  const { data, error, loading, reload } = useLoad(
    open ? `${from} ${to} ${origin}` : null,
    (signal) => readSatisfaction({ from, to }, origin, signal),
    { report: false },
  );
  // A refusal won't change by asking again, so it gets its own text and no retry button. During a
  // retry the warning gives way, and earlier figures or the placeholders stand in its place.
  const refused = failureStatus(error) === 403;
  return (
    <InfoDialog open={open} onClose={onClose} title="Satisfação" dividers className={styles.content}>
      <div className={styles.filter}>
        <span>
          Período: {formatDate(from)} a {formatDate(to)}
        </span>
        <Choice
          fullWidth={false}
          value={origin}
          options={satisfactionOrigins}
          onChange={setOrigin}
          slotProps={{ select: { SelectDisplayProps: { "aria-label": "Origem" } } }}
        />
      </div>
      {error && !loading ? (
        <Alert
          severity="warning"
          action={
            !refused && (
              <Button color="inherit" size="small" onClick={reload}>
                Tentar novamente
              </Button>
            )
          }
        >
          {refused
            ? "Sem permissão para o analítico de satisfação."
            : "Não foi possível carregar a satisfação."}
        </Alert>
      ) : data ? (
        <RowBoundary record={data}>
          <SatisfactionFigures report={data} />
        </RowBoundary>
      ) : (
        <>
          <Skeleton variant="rounded" height={60} />
          <Skeleton variant="rounded" height={140} />
        </>
      )}
    </InfoDialog>
  );
}
