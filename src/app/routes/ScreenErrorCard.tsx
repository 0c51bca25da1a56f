/*
 * Draws the card for a failed screen, with ways on as buttons and a report that can be shown or
 * copied. The path, the error and the component stack come from ScreenErrorBoundary and are joined
 * into one string, which both the panel and the copy button use, so the two can't differ. A retry
 * hands control back to the boundary, which drops its error and draws the screen again. Without a
 * menu beside it, the card adds a link home and, while somebody is signed in, a way to sign out.
 */
import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { copyText } from "../../core/browser/copyText";
import { loadPage } from "../../core/browser/reloadGuard";
import { MessagePage } from "../../core/kit/page/MessagePage";
import styles from "../../core/kit/page/messagePage.module.css";
import { paths } from "../../core/routes/paths";
import { handleLogout } from "../../core/session/session";
import { sessionStore } from "../../core/session/sessionStore";

interface Props {
  path: string;
  /**
   * Typed unknown because JavaScript can throw any value, not just an Error.
   */
  error: unknown;
  /**
   * Empty at the first draw, since the boundary learns it in componentDidCatch, after the error is
   * already in its state; the "Componentes:" part then joins the details.
   */
  componentStack: string;
  framed: boolean;
  onRetry: () => void;
}

/** Stands in for a screen that failed, with what support needs to know. */
export function ScreenErrorCard({ path, error, componentStack, framed, onRetry }: Props) {
  const [detailsShown, setDetailsShown] = useState(false);
  const [copied, setCopied] = useState(false);
  // A missing or empty message falls back to the value itself: a thrown string "x" gives "Erro:
  // x", and a thrown null gives "Erro: null".
  const details = [
    `Tela: ${path}`,
    `Erro: ${(error as Error | undefined)?.message || String(error)}`,
    ...(componentStack ? ["Componentes:", componentStack] : []),
  ].join("\n");
  const copy = async () => {
    // The label changes only when copyText reports success, and then reads "Copiado" for as long
    // as this card stays mounted.
    if (await copyText(details)) setCopied(true);
  };

  return (
    <MessagePage
      role="alert"
      icon={<ErrorOutlined />}
      title="Esta tela não abriu"
      text={
        <>
          {framed && "O restante do sistema continua funcionando: use o menu para ir a outra tela. "}
          Se precisar de suporte, copie os detalhes abaixo e envie junto com o relato.
        </>
      }
    >
      <div className={styles.actions}>
        <Button variant="contained" onClick={onRetry}>
          Tentar de novo
        </Button>
        <Button variant="outlined" onClick={() => loadPage(() => location.reload())}>
          Recarregar a página
        </Button>
        {!framed && (
          // A whole page load, because what failed may stand around every screen.
          <Button variant="outlined" href={paths.home}>
            Ir para o início
          </Button>
        )}
        <Button aria-expanded={detailsShown} onClick={() => setDetailsShown(!detailsShown)}>
          {detailsShown ? "Esconder detalhes" : "Ver detalhes"}
        </Button>
        <Button onClick={copy}>{copied ? "Copiado" : "Copiar detalhes"}</Button>
        {!framed && sessionStore.getState().isAuth && <Button onClick={handleLogout}>Sair</Button>}
      </div>
      {detailsShown && <pre className={styles.details}>{details}</pre>}
    </MessagePage>
  );
}
