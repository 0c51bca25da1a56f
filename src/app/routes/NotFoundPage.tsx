import ExploreOffOutlined from "@mui/icons-material/ExploreOffOutlined";
import Button from "@mui/material/Button";
import { useLocation, useNavigate } from "react-router";
import { MessagePage } from "../../core/kit/page/MessagePage";
import styles from "../../core/kit/page/messagePage.module.css";
import { paths } from "../../core/routes/paths";
import { useGoBack } from "../../core/routes/useGoBack";

export function NotFoundPage() {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  const goBack = useGoBack();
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
        <Button variant="outlined" onClick={goBack}>
          Voltar
        </Button>
      </div>
    </MessagePage>
  );
}
