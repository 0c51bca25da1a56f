import CloudOffOutlined from "@mui/icons-material/CloudOffOutlined";
import Button from "@mui/material/Button";
import { useEffect, useId } from "react";
import styles from "./ServerUnreachable.module.css";
import { Title } from "./Title";

interface Props {
  onRetry: () => void;
  /** The way out when the back end can't make sense of this session for good. */
  onSignIn: () => void;
}

/** Shown at a page load when a session is stored and nobody answers for it. */
export function ServerUnreachable({ onRetry, onSignIn }: Props) {
  const note = useId();
  useEffect(() => {
    window.addEventListener("online", onRetry);
    const timer = setTimeout(onRetry, 10_000);
    return () => {
      window.removeEventListener("online", onRetry);
      clearTimeout(timer);
    };
  }, [onRetry]);
  return (
    <main className={styles.page}>
      <CloudOffOutlined className={styles.icon} />
      <Title className={styles.title}>Sem contato com o servidor</Title>
      <p className={styles.text}>
        Sua sessão continua guardada neste navegador. Verifique a conexão; tentamos de novo sozinhos em alguns
        segundos.
      </p>
      <Button variant="contained" onClick={onRetry}>
        Tentar de novo
      </Button>
      <div>
        <Button onClick={onSignIn} aria-describedby={note}>
          Entrar de novo
        </Button>
        <p id={note} className={styles.note}>
          Encerra a sessão também nas outras abas.
        </p>
      </div>
    </main>
  );
}
