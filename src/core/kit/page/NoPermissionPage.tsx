import LockIcon from "@mui/icons-material/LockOutlined";
import Button from "@mui/material/Button";
import { Link } from "react-router";
import { paths } from "../../routes/paths";
import { MessagePage } from "./MessagePage";
import styles from "./messagePage.module.css";

interface Props {
  /** What the person may not do. */
  text?: string;
}

/** What a screen shows instead of itself to somebody without the right to it, also when the back end refuses. */
export function NoPermissionPage({ text = "Você não tem permissão para acessar esta tela." }: Props) {
  return (
    <MessagePage
      icon={<LockIcon />}
      title="Sem permissão"
      text={`${text} Se precisar dela, fale com quem administra o sistema na sua empresa.`}
    >
      <div className={styles.actions}>
        <Button variant="contained" component={Link} to={paths.dashboard}>
          Ir para o Dashboard
        </Button>
      </div>
    </MessagePage>
  );
}
