import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { copyText } from "../../core/browser/copyText";
import styles from "./messagePage.module.css";

interface Props {
  path: string;
  error: unknown;
  componentStack: string;
  framed: boolean;
  onRetry: () => void;
}

/** Stands in for a screen that failed, with what support needs to know. */
export function ScreenErrorCard({ path, error, componentStack, framed, onRetry }: Props) {
  const [detailsShown, setDetailsShown] = useState(false);
  const [copied, setCopied] = useState(false);
  const details = [
    `Tela: ${path}`,
    `Erro: ${(error as Error | undefined)?.message || String(error)}`,
    ...(componentStack ? ["Componentes:", componentStack] : []),
  ].join("\n");
  const copy = async () => {
    if (await copyText(details)) setCopied(true);
  };

  return (
    <section className={styles.page} role="alert">
      <div className={styles.card}>
        <ErrorOutlined className={styles.icon} color="error" />
        <h1 className={styles.title}>Esta tela não abriu</h1>
        <p className={styles.text}>
          {framed && "O restante do sistema continua funcionando: use o menu para ir a outra tela. "}
          Se precisar de suporte, copie os detalhes abaixo e envie junto com o relato.
        </p>
        <div className={styles.actions}>
          <Button variant="contained" onClick={onRetry}>
            Tentar de novo
          </Button>
          <Button variant="outlined" onClick={() => location.reload()}>
            Recarregar a página
          </Button>
          <Button aria-expanded={detailsShown} onClick={() => setDetailsShown(!detailsShown)}>
            {detailsShown ? "Esconder detalhes" : "Ver detalhes"}
          </Button>
          <Button onClick={copy}>{copied ? "Copiado" : "Copiar detalhes"}</Button>
        </div>
        {detailsShown && <pre className={styles.details}>{details}</pre>}
      </div>
    </section>
  );
}
