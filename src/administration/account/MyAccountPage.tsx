/*
 * Shows the signed-in user's company, e-mail, verification and AI status, with ways to the AI
 * settings, the user page and sign-out. Everything comes from the session, so the page makes no
 * request to fill its cards.
 */
import Button from "@mui/material/Button";
import { Link } from "react-router";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import styles from "./MyAccountPage.module.css";

/** Who is signed in for which company, and where account and AI are set up. */
export default function MyAccountPage() {
  // Signing out is left to the session's own handler; the button only calls it and doesn't wait
  // for it.
  const { user, handleLogout } = useSession();
  // The company may be missing, so each use below allows for that: the name falls back to "-" and
  // the AI text to the "not released" wording. Only an explicit false for isVerified reads
  // "Pendente"; a missing value reads "Confirmada".
  const { company } = user;
  return (
    <MainContainer>
      <MainHeader title="Minha conta" />
      <div className={styles.cards}>
        <section className={styles.card} aria-labelledby="account-heading">
          <h2 id="account-heading">Conta</h2>
          <p>Empresa: {company?.name || "-"}</p>
          <p>E-mail: {user.email}</p>
          <p>Status: {company?.isVerified === false ? "Pendente" : "Confirmada"}</p>
        </section>
        <section className={styles.card} aria-labelledby="ai-heading">
          <h2 id="ai-heading">Inteligencia Artificial</h2>
          <p>
            {company?.iaLiberada
              ? "IA liberada para esta empresa."
              : "Sem chave de IA cadastrada ou liberada."}
          </p>
          <div className={styles.buttons}>
            <Button variant="contained" component={Link} to={paths.aiSettings}>
              Configurar IA
            </Button>
            <Button variant="outlined" component={Link} to={paths.users}>
              Editar perfil
            </Button>
            <Button variant="outlined" onClick={() => void handleLogout()}>
              Sair
            </Button>
          </div>
        </section>
      </div>
    </MainContainer>
  );
}
