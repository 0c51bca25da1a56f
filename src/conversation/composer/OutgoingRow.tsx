import WaitingIcon from "@mui/icons-material/Schedule";
import type { ComposerState } from "./composer";
import styles from "./OutgoingRow.module.css";
import { UploadProgress } from "./UploadProgress";

/** What has left the field and not arrived yet, as a slow line lets it be seen. */
export function OutgoingRow({ outgoing, upload, uploadProgress, checking }: ComposerState) {
  const words = outgoing.flatMap(({ text, reply }) => text || reply?.shortcode || []);
  if (!words.length && !upload && !checking) return null;
  return (
    <div className={styles.row} data-quick={(!upload && !checking) || undefined}>
      {checking && <p role="status">Sem resposta do servidor. Verificando se a mensagem chegou…</p>}
      {words.length > 0 && (
        <ul aria-label="Enviando">
          {words.map((text, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: they leave in this order
            <li key={place}>
              <WaitingIcon />
              <span>{text}</span>
            </li>
          ))}
        </ul>
      )}
      {upload && <UploadProgress progress={uploadProgress} />}
    </div>
  );
}
