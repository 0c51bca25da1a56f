import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import { mediaUrl, openExternal, safeLink } from "../../core/http/addresses";
import { toastError } from "../../core/http/toastError";
import styles from "./LocationPreview.module.css";

interface Props {
  image: string;
  link: string;
  description?: string;
}

/** A shared place: a little map, its description and the way to the real map. */
export function LocationPreview({ image, link, description }: Props) {
  const open = () => {
    if (!safeLink(link) || !openExternal(link)) toastError("Não foi possível abrir o mapa.");
  };
  return (
    <div className={styles.location}>
      <div className={styles.place}>
        <button
          type="button"
          className={styles.map}
          onClick={open}
          aria-label="Abrir o mapa"
          disabled={!link}
        >
          <img src={mediaUrl(image) || undefined} alt="" />
        </button>
        {/* Telephones write the first line break as two characters. */}
        {description && <div className={styles.description}>{description.replace("\\n", "\n")}</div>}
      </div>
      <Divider />
      <Button fullWidth color="inherit" disabled={!link} onClick={open}>
        Visualizar
      </Button>
    </div>
  );
}
