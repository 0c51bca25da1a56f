/*
 * Picks what fills a page that has no data yet: a spinner while the load runs, a text without a
 * retry for a 403, and otherwise a failure notice whose retry is the load's own reload.
 */
import CircularProgress from "@mui/material/CircularProgress";
import type { Loaded } from "../core/data/useLoad";
import { failureStatus } from "../core/http/failure";
import { EmptyState } from "../core/kit/show/EmptyState";
import { LoadFailure } from "../core/kit/show/LoadFailure";
import styles from "./platform.module.css";

interface Props {
  of: Pick<Loaded<unknown>, "error" | "loading" | "reload">;
}

/** Stands in a page's place until its first answer, also when that is a refusal. */
export function PageWaiting({ of: { error, loading, reload } }: Props) {
  // Asked before the error, so a retry shows the spinner even if the former error is still held.
  if (loading) {
    return (
      <div className={styles.waiting}>
        <CircularProgress aria-label="Carregando" />
      </div>
    );
  }
  if (failureStatus(error) === 403)
    return <EmptyState title="Seu perfil não tem permissão para ver esta página." />;
  return <LoadFailure onRetry={reload} />;
}
