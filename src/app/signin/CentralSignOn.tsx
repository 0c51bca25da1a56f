import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import { loadPage } from "../../core/browser/reloadGuard";
import { useLoad } from "../../core/data/useLoad";
import styles from "./form.module.css";
import { centralSignOnAddress, readCentralSignOnStatus } from "./signInService";

const silent = { report: false };

/** Hands the sign-in over to the central account panel, where there is one. */
export function CentralSignOn({ disabled }: { disabled: boolean }) {
  const { data, loading } = useLoad("central-sso", readCentralSignOnStatus, silent);
  const centralSignOnAvailable = Boolean(data?.enabled);
  if (!centralSignOnAvailable && !loading) return null;
  return (
    // Until the answer is here the place is kept, so that the links below don't move under the pointer.
    <div className={styles.central} style={{ visibility: centralSignOnAvailable ? "visible" : "hidden" }}>
      <Divider className={styles.or}>ou</Divider>
      <Button
        variant="outlined"
        size="large"
        fullWidth
        disabled={disabled}
        onClick={() => loadPage(() => location.assign(centralSignOnAddress()))}
      >
        Entrar com Painel Calverin
      </Button>
    </div>
  );
}
