import Button from "@mui/material/Button";
import { loadPage } from "../../core/browser/reloadGuard";
import { useLoad } from "../../core/data/useLoad";
import { finishLogout, noteCentralPanel } from "../../core/session/session";
import styles from "./form.module.css";
import { centralSignOnAddress, readCentralSignOnStatus } from "./signInService";

const silent = { report: false };

/** Hands the sign-in over to the central account panel, where there is one. */
export function CentralSignOn({ disabled }: { disabled: boolean }) {
  const { data, loading } = useLoad("central-sso", readCentralSignOnStatus, silent);
  const centralSignOnAvailable = Boolean(data?.enabled);
  if (!centralSignOnAvailable && !loading) return null;
  const enter = async () => {
    // After the way back, with its new cookie, nothing more can be said of the former session.
    await finishLogout();
    noteCentralPanel();
    loadPage(() => location.assign(centralSignOnAddress()));
  };
  return (
    // Until the answer is here the place is kept, so that the links below don't move under the pointer.
    <div className={styles.central} style={{ visibility: centralSignOnAvailable ? "visible" : "hidden" }}>
      <div className={styles.or}>ou</div>
      <Button variant="outlined" size="large" fullWidth disabled={disabled} onClick={() => void enter()}>
        Entrar com Painel Calverin
      </Button>
    </div>
  );
}
