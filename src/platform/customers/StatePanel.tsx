import CompanyIcon from "@mui/icons-material/BusinessOutlined";
import type { ReactNode } from "react";
import kit from "../../core/kit/show/pageKit.module.css";
import styles from "./customers.module.css";

interface Props {
  title: string;
  Icon?: typeof CompanyIcon;
  /** A button that leads on. */
  action?: ReactNode;
  children: ReactNode;
}

/** Says how things stand where there is nothing to show. */
export const StatePanel = ({ title, Icon = CompanyIcon, action, children }: Props) => (
  <section className={styles.state} role="status">
    <span className={kit.iconTile}>
      <Icon />
    </span>
    <strong>{title}</strong>
    <p>{children}</p>
    {action}
  </section>
);
