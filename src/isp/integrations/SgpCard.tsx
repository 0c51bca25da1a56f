/*
 * Edits a company's access to SGP and lets it be tried. The state of the connection comes in as
 * `erp`: `status` is what the back end reported, `config` is what the form shows, and `change` and
 * `save` lead from one to the other. Host, app and token are in view, while the paths wait behind
 * a button. The test runs against the stored access, so edits count there after they are saved.
 */
import ExpandLess from "@mui/icons-material/ExpandLess";
import ExpandMore from "@mui/icons-material/ExpandMore";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useSession } from "../../core/session/AuthContext";
import { ErpCard } from "./ErpCard";
import { ErpText } from "./ErpText";
import styles from "./integrations.module.css";
import { SgpTest } from "./SgpTest";
import type { ErpConnection } from "./useErpConnection";

/** The path by which SGP gives a customer the connection back on a promise to pay. */
const promisePath = "/api/ura/liberacaopromessa/";

/**
 * The part behind the advanced button. It keeps nothing itself, because it is removed whenever
 * that part is closed; its inputs work on the `erp` object that the card owns a reference to.
 */
function SgpPaths({ erp }: { erp: ErpConnection<"sgp"> }) {
  const { user } = useSession();
  // The log count comes from `status`, which may be undefined and then shows 0. The inputs and the
  // switch follow `config`.
  const { status, config, change } = erp;
  // The switch stands for a path, not a flag: it is on when trustUnlockPath equals promisePath
  // exactly. Any other stored path shows as off; switching on replaces it, and switching off
  // writes an empty text. The placeholder of the token tells whether one is stored, since the
  // token itself is blanked in the form.
  return (
    <>
      <div className={styles.fields}>
        <ErpText erp={erp} name="customerLookupPath" label="Path identificação" />
        <ErpText
          erp={erp}
          name="gatewayToken"
          label="Token Gateway Genérica"
          type="password"
          placeholder={config.hasGatewayToken ? "Já configurado" : "Token do webhook"}
        />
        <ErpText
          erp={erp}
          name="invoicePath"
          label="Path faturas/boletos"
          helperText="Padrao oficial SGP para listar titulos, linha digitavel, Pix e PDF."
        />
        <ErpText
          erp={erp}
          name="connectionStatusPath"
          label="Path status técnico"
          placeholder="Opcional: PPPoE/ONU/status"
        />
        <ErpText erp={erp} name="restartConnectionPath" label="Path reinício conexão" />
        <ErpText erp={erp} name="ticketCreatePath" label="Path abertura chamado" />
      </div>
      <div>
        <FormControlLabel
          label="Permitir solicitação de desbloqueio pelo SGP"
          control={
            <Switch
              checked={config.trustUnlockPath === promisePath}
              onChange={(_event, on) => change({ trustUnlockPath: on ? promisePath : "" })}
            />
          }
        />
        <p>
          Usa a liberação por promessa da URA. O cliente confirma e o SGP decide os limites e o prazo. Depois
          de salvar, habilite a opção no fluxo do canal desejado.
        </p>
      </div>
      <p className={styles.address}>
        Webhook Gateway: /webhooks/sgp/gateway/{user.companyId} | Logs: {status?.gatewayLogs ?? 0}
      </p>
    </>
  );
}

/**
 * The connection is owned by the parent, which also decides which card is in view.
 */
interface Props {
  erp: ErpConnection<"sgp">;
  /**
   * Handed on to ErpCard; this component renders either way, which is what keeps its state.
   */
  hidden: boolean;
}

/** The company's access to SGP. What was opened and tried in it stays while another card is shown. */
export function SgpCard({ erp, hidden }: Props) {
  const { status, config } = erp;
  // Held here and not in SgpPaths, which doesn't exist while this is false.
  const [advanced, setAdvanced] = useState(false);
  // The chip and the switch for the main ERP read different sources on purpose of meaning: the
  // chip shows what the back end has, the switch what the form holds. Turning the switch on
  // therefore leaves the chip as it is until a new status arrives. The test is likewise enabled by
  // the reported status, not by filled fields, and its success reloads the connection.
  return (
    <ErpCard
      erp={erp}
      id="sgp"
      title="SGP"
      hidden={hidden}
      mark={status?.config?.isDefault && <Chip size="small" color="primary" label="ERP principal" />}
      introduction="Identifica clientes pelo endpoint oficial consultacliente. Recursos financeiros e técnicos usam somente endpoints configurados para esta empresa."
    >
      <div className={styles.fields}>
        <ErpText erp={erp} name="host" label="Host SGP" placeholder="https://sgp.seuprovedor.com.br" />
        <ErpText erp={erp} name="app" label="App" placeholder="URA" />
        <ErpText
          erp={erp}
          name="token"
          label="Token"
          type="password"
          placeholder={config.hasToken ? "Já configurado" : "Token da API"}
        />
      </div>
      <SgpTest configured={Boolean(status?.configured)} onSuccess={erp.reload} />
      <div>
        <Button
          size="small"
          aria-expanded={advanced}
          endIcon={advanced ? <ExpandLess /> : <ExpandMore />}
          onClick={() => setAdvanced(!advanced)}
        >
          Configurações avançadas
        </Button>
      </div>
      {advanced && <SgpPaths erp={erp} />}
      <div className={`${styles.row} ${styles.part}`}>
        <FormControlLabel
          label="Usar como ERP principal"
          control={
            <Switch
              checked={Boolean(config.isDefault)}
              onChange={(_event, isDefault) => erp.change({ isDefault })}
            />
          }
        />
        <ButtonWithSpinner
          variant="contained"
          loading={erp.saving}
          loadingPosition="start"
          onClick={() => void erp.save()}
        >
          {erp.saving ? "Salvando..." : "Salvar SGP"}
        </ButtonWithSpinner>
      </div>
    </ErpCard>
  );
}
