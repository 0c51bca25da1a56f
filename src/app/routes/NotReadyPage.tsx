import ConstructionOutlined from "@mui/icons-material/ConstructionOutlined";
import styles from "./messagePage.module.css";

/** A screen of the menu that has not been built yet: it says so and keeps the frame around it. */
export function NotReadyPage({ name }: { name: string }) {
  return (
    <section className={styles.page}>
      <div className={styles.card}>
        <ConstructionOutlined className={styles.icon} />
        <h1 className={styles.title}>{name}</h1>
        <p className={styles.text}>Esta tela ainda não está pronta.</p>
      </div>
    </section>
  );
}
