import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { numbered } from "./connectionFormats";
import styles from "./HybridConnectionWizard.module.css";
import { NoConnections } from "./NoConnections";
import { useWhatsAppsContext } from "./WhatsAppsContext";
import type { Whatsapp } from "./whatsapp";

interface Props {
  officials: Whatsapp[];
  chosen: number | null;
  onChoose: (id: number) => void;
  loading: boolean;
  failed: boolean;
  onCreate: () => void;
}

/** Which connection receives what customers write. */
export function HybridOfficialStep({ officials, chosen, onChoose, loading, failed, onCreate }: Props) {
  const connections = useWhatsAppsContext();
  const unread = !connections.whatsApps.length && (connections.loading || connections.failed);
  return (
    <DialogContent dividers className={styles.step}>
      <p>
        Escolha a conexão da <strong>API oficial (Meta)</strong> que vai receber as mensagens dos clientes. O
        número precisa estar na API oficial em modo coexistência (continua no app WhatsApp Business do
        celular).
      </p>
      {officials.length ? (
        <TextField
          select
          fullWidth
          size="small"
          label="Conexão oficial"
          value={officials.some(({ id }) => id === chosen) ? chosen : ""}
          disabled={loading}
          error={failed}
          helperText={failed && "Não foi possível carregar."}
          onChange={({ target }) => onChoose(Number(target.value))}
        >
          {officials.map((official) => (
            <MenuItem key={official.id} value={official.id}>
              {numbered(official)}
            </MenuItem>
          ))}
        </TextField>
      ) : unread ? (
        <NoConnections />
      ) : (
        <p className={styles.hint}>Nenhuma conexão oficial cadastrada ainda.</p>
      )}
      <Button className={styles.create} disabled={loading} onClick={onCreate}>
        + Cadastrar conexão oficial (API Meta)
      </Button>
    </DialogContent>
  );
}
