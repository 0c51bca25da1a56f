/*
 * Tells whoever opened an unknown address so, and offers the dashboard or one step back in the
 * history. It serves both as the catch-all of the private routes and as the answer of OnlyDigits,
 * so it can also be drawn under a pattern that did match, such as "/clientes/:id" opened as
 * "/clientes/abc".
 */
import ExploreOffOutlined from "@mui/icons-material/ExploreOffOutlined";
import Button from "@mui/material/Button";
import { useLocation, useNavigate } from "react-router";
import { MessagePage } from "../../core/kit/page/MessagePage";
import styles from "../../core/kit/page/messagePage.module.css";
import { paths } from "../../core/routes/paths";

export function NotFoundPage() {
  // Just the path is echoed on the page; a query or a hash isn't part of `pathname`.
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return (
    <MessagePage
      icon={<ExploreOffOutlined />}
      title="Rota não encontrada"
      text="Esta página não está cadastrada no VeloraRare ou pertence a uma rota antiga. Use uma opção do menu lateral ou volte para o dashboard."
    >
      <code className={styles.address}>{pathname}</code>
      <div className={styles.actions}>
        <Button variant="contained" onClick={() => navigate(paths.dashboard)}>
          Ir para Dashboard
        </Button>
        {/* In a tab that began here nothing stands before it. */}
        <Button
          variant="outlined"
          onClick={() => (history.length > 1 ? navigate(-1) : navigate(paths.dashboard))}
        >
          Voltar
        </Button>
      </div>
    </MessagePage>
  );
}
