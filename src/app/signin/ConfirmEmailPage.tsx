/*
 * Confirms an e-mail address with the token from the page's query string and shows how it went.
 * The request starts through useLoad as the page opens, without a click. Its loading flag, data
 * and error are boiled down to one state, which picks the title, the icon and the buttons.
 */
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import CloudOffOutlined from "@mui/icons-material/CloudOffOutlined";
import ErrorOutlineOutlined from "@mui/icons-material/ErrorOutlineOutlined";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { Link, useSearchParams } from "react-router";
import { useLoad } from "../../core/data/useLoad";
import { isUnreachable } from "../../core/http/failure";
import { Title } from "../../core/kit/page/Title";
import { paths } from "../../core/routes/paths";
import styles from "./ConfirmEmailPage.module.css";
import { confirmEmail } from "./signInService";

const silent = { report: false };

type State = "checking" | "confirmed" | "refused" | "unanswered";

const looks = {
  checking: { title: "Confirmando e-mail", icon: <CircularProgress aria-label="Confirmando" /> },
  confirmed: { title: "Conta ativada", icon: <CheckCircleOutlined className={styles.good} /> },
  refused: { title: "Confirmacao invalida", icon: <ErrorOutlineOutlined className={styles.bad} /> },
  unanswered: { title: "Sem contato com o servidor", icon: <CloudOffOutlined className={styles.bad} /> },
};

/** Where the link in the confirmation e-mail leads. */
export default function ConfirmEmailPage() {
  const token = useSearchParams()[0].get("token");
  // A missing or empty token gives the key null, which stands for nothing to load. The "token!"
  // below relies on the loader not being called for that key.
  const { data, error, loading, reload } = useLoad(
    token || null,
    (signal) => confirmEmail(token!, signal),
    silent,
  );

  // Refusal is the starting assumption, so an error that is not a lost connection keeps this state
  // and text without a branch of its own.
  let state: State = "refused";
  let statusText = "Nao foi possivel confirmar este e-mail. O link pode estar expirado ou invalido.";
  if (loading) {
    state = "checking";
    statusText = "Validando confirmacao...";
  } else if (data) {
    state = "confirmed";
    statusText = data.message || "E-mail confirmado com sucesso.";
  } else if (!token) {
    // The state stays "refused", as there is nothing to send, and just the text changes.
    statusText = "Token de confirmacao ausente.";
  } else if (isUnreachable(error)) {
    // A server out of reach says nothing about the token, so this case is kept apart from a
    // refusal and gets the button to try again.
    state = "unanswered";
    statusText = "Nao foi possivel confirmar este e-mail agora.";
  }

  return (
    <main className={styles.page}>
      <section className={styles.card} aria-live="polite">
        <div className={styles.icon}>{looks[state].icon}</div>
        <Title className={styles.title}>{looks[state].title}</Title>
        <p className={styles.text}>{statusText}</p>
        <div className={styles.action}>
          {state === "unanswered" && (
            <Button variant="contained" size="large" onClick={() => reload("background")}>
              Tentar novamente
            </Button>
          )}
          {state !== "checking" && (
            <Button
              variant={state === "unanswered" ? "outlined" : "contained"}
              size="large"
              component={Link}
              to={paths.login}
            >
              Entrar no VeloraRare
            </Button>
          )}
        </div>
      </section>
    </main>
  );
}
