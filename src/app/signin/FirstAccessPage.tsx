import VerifiedUserOutlined from "@mui/icons-material/VerifiedUserOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { Navigate } from "react-router";
import { enableTwoFactor } from "../../administration/account/twoFactorService";
import { loadPage } from "../../core/browser/reloadGuard";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import type { User } from "../../core/session/user";
import styles from "./FirstAccessPage.module.css";
import { NewPasswordStep } from "./NewPasswordStep";
import { SignInHeading } from "./SignInHeading";
import { saveFirstPassword } from "./signInService";
import { TwoFactorStep } from "./TwoFactorStep";

const owesNothing = (user: User) => !user.mustChangePassword && !user.mustSetupTwoFactor;

/** Where whoever has a provisional password or no authenticator settles both before anything else. */
export default function FirstAccessPage() {
  const { user, getCurrentUserInfo, handleLogout } = useSession();
  const password = useSave();
  const twoFactor = useSave();
  // Only an old link brings somebody here who has done all of it.
  const [wasOwed] = useState(!owesNothing(user));

  // A whole page load restores the session afresh, and the guard leads back here if need be.
  const enter = () => loadPage(() => location.assign(paths.tickets()));

  /** Goes on to the work once nothing is owed; else the session learns which step is next. */
  const goOn = async (answered: User | undefined) => {
    const known = answered && owesNothing(answered) ? answered : await getCurrentUserInfo();
    if (!known || owesNothing(known)) enter();
  };

  /** A step that seems to have failed may be done all the same, when only its answer was lost. */
  const lookAgain = async () => {
    const known = await getCurrentUserInfo();
    if (known && owesNothing(known)) enter();
  };

  const savePassword = async (chosen: string) => {
    const saved = await password.run(async () => {
      const { user: answered } = await saveFirstPassword(chosen);
      toast.success("Senha atualizada.");
      await goOn(answered);
    });
    if (!saved) await lookAgain();
  };

  const enable = async (code: string) => {
    const enabled = await twoFactor.run(async () => {
      const { user: answered } = await enableTwoFactor(code);
      toast.success("Autenticacao em dois fatores ativada.");
      await goOn(answered);
    });
    if (!enabled) await lookAgain();
  };

  if (!wasOwed) return <Navigate to={paths.home} replace />;
  return (
    <div className={styles.page}>
      <section className={styles.card}>
        <SignInHeading
          icon={<VerifiedUserOutlined />}
          title="Primeiro acesso"
          text="Por seguranca, atualize sua senha provisoria e configure a autenticacao em dois fatores."
        />
        <div className={styles.steps}>
          {/* What was typed leaves the screen with the step. */}
          <NewPasswordStep
            key={user.mustChangePassword ? "owed" : "done"}
            user={user}
            busy={password.saving}
            onSave={savePassword}
          />
          <TwoFactorStep user={user} busy={twoFactor.saving} onEnable={enable} />
        </div>
        <Button className={styles.later} onClick={handleLogout}>
          Sair e fazer depois
        </Button>
      </section>
    </div>
  );
}
