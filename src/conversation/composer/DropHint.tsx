import styles from "./DropHint.module.css";

/** Lies over the place where files may be dropped while somebody holds them there. */
export const DropHint = ({ shown }: { shown: boolean }) =>
  shown && <div className={styles.drop}>Solte os arquivos aqui</div>;
