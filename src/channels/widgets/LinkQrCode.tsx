import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useEffect, useRef } from "react";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { useLoad } from "../../core/data/useLoad";
import { saveFile } from "../../core/http/saveFile";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./WebchatLinksDialog.module.css";
import { readQrCode } from "./webchatService";

/** A link to look at: a short one by its code, else the company's. Each press gives a new one. */
export interface WantedQrCode {
  code?: string;
}

/** The picture of a link, and nothing but this link's. */
export function LinkQrCode({ widgetId, wanted }: { widgetId: number; wanted: WantedQrCode }) {
  const { code } = wanted;
  const loaded = useLoad(JSON.stringify([widgetId, code]), (signal) => readQrCode(widgetId, code, signal), {
    report: false,
    reread: false,
  });
  const picture = loaded.data;
  const url = useObjectUrl(picture);
  const place = useRef<HTMLDivElement>(null);
  // It stands above the table of links, from where it may have been asked for.
  useEffect(() => {
    place.current?.scrollIntoView({ block: "nearest" });
  }, [wanted, url]);
  return (
    <div ref={place} className={styles.picture}>
      <LoadNotice of={loaded} unread="Não foi possível carregar o QR Code." />
      {loaded.loading && !picture && <CircularProgress aria-label="Carregando" />}
      {picture && url && (
        <>
          <img src={url} alt="QR Code do link" width={180} height={180} />
          <Button onClick={() => saveFile(picture, "qrcode-atendimento.png")}>Baixar QR Code</Button>
        </>
      )}
    </div>
  );
}
