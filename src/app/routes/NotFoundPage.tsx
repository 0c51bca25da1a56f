import ExploreOffOutlined from "@mui/icons-material/ExploreOffOutlined";
import Button from "@mui/material/Button";
import { useLocation, useNavigate } from "react-router";
import { paths } from "../../core/routes/paths";
import styles from "./messagePage.module.css";

export function NotFoundPage() {
  const { pathname } = useLocation();
  const navigate = useNavigate();
  return (
    <section className={styles.page}>
      <div className={styles.card}>
        <ExploreOffOutlined className={styles.icon} />
        <h1 className={styles.title}>Rota não encontrada</h1>
        <p className={styles.text}>
          Esta página não está cadastrada no VeloraRare ou pertence a uma rota antiga. Use uma opção do menu
          lateral ou volte para o dashboard.
        </p>
        <code className={styles.address}>{pathname}</code>
        <div className={styles.actions}>
          <Button variant="contained" onClick={() => navigate(paths.dashboard)}>
            Ir para Dashboard
          </Button>
          <Button variant="outlined" onClick={() => navigate(-1)}>
            Voltar
          </Button>
        </div>
      </div>
    </section>
  );
}
