/*
 * Shows the commands of the flow builder and the notices about the edited flow. The flow is read
 * from the flow store, the list of flows and the shared actions from the builder's context, and
 * validating, publishing and deleting go through the operations handed in. While something is busy
 * the buttons that save, validate, simulate, publish or delete are disabled, but the switcher and
 * the buttons that open a dialog or a new flow are not.
 */
import WizardIcon from "@mui/icons-material/AutoFixHigh";
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import Tooltip from "@mui/material/Tooltip";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { useAsk } from "../../core/kit/page/useAsk";
import { useBuilder } from "./BuilderContext";
import styles from "./builder.module.css";
import { statusLabel } from "./flow";
import { useFlow } from "./flowStore";
import type { useFlowOperations } from "./useFlowOperations";

interface Props {
  /**
   * The type is derived from the hook, so a change in what the hook returns shows up here at
   * compile time.
   */
  operations: ReturnType<typeof useFlowOperations>;
  /** The address names a flow that the company doesn't have. */
  lostId: string | undefined;
}

export function BuilderHeader({ operations, lostId }: Props) {
  const { data, busy, setTab, saveDraft, openDialog, selectFlow, startNewFlow } = useBuilder();
  const flow = useFlow((state) => state.flow);
  const ask = useAsk();
  // Without an id the flow is treated as not stored yet: simulating and validating are disabled,
  // and the last button reads "Descartar" instead of "Excluir".
  const { id, name, settings } = flow;
  // The switcher shows the edited flow only if this list holds its id. Otherwise its value is
  // empty, because a select needs a value that matches one of its options.
  const { flows } = data;

  // A flow without an id is dropped at once by starting a new one, with no question asked. One
  // with an id is deleted only after the agent confirms; the id is written into the copy again
  // because its check narrows the variable, not the property of the flow.
  const remove = async () => {
    if (!id) startNewFlow();
    else if (await ask("Excluir fluxo", `Deseja realmente excluir o fluxo "${name}"?`))
      operations.deleteFlow({ ...flow, id });
  };
  /** The pressed button shows its work; the others wait. */
  const doing = (action: string) => ({ loading: operations.isDoing(action), disabled: busy });
  // The props from doing are spread before any further ones. On the validate button the later
  // disabled therefore replaces the one from doing, and it has to repeat busy beside the missing
  // id. The span around that button gives the tooltip an element that still receives pointer
  // events while the button is disabled.
  return (
    <>
      <PageHeader
        title="Fluxos de Atendimento"
        description="Comece com um atendimento pronto e personalize mensagens, opções e equipes."
      />
      <div className={styles.commands}>
        {flows.length > 0 && (
          <TextField
            select
            size="small"
            label="Trocar fluxo"
            className={styles.switcher}
            value={flows.some((one) => one.id === id) ? id : ""}
            onChange={({ target }) => {
              // The field's value may be typed as a string, so it is turned into a number before
              // it is compared with the ids. A value that matches no flow changes nothing.
              const chosen = flows.find((one) => one.id === Number(target.value));
              if (chosen) selectFlow(chosen);
            }}
          >
            {flows.map((one) => (
              <MenuItem key={one.id} value={one.id}>
                {one.name} ({statusLabel(one)})
              </MenuItem>
            ))}
          </TextField>
        )}
        <Button startIcon={<WizardIcon />} onClick={() => openDialog("wizard")}>
          Criar atendimento guiado
        </Button>
        <Button onClick={startNewFlow}>Novo</Button>
        <ButtonWithSpinner variant="outlined" {...doing("save")} onClick={() => void saveDraft()}>
          Salvar rascunho
        </ButtonWithSpinner>
        <Button variant="outlined" disabled={busy || !id} onClick={() => openDialog("test")}>
          Simular
        </Button>
        <Tooltip title="Salva um rascunho e verifica as regras no servidor">
          <span>
            <ButtonWithSpinner
              variant="outlined"
              {...doing("validate")}
              disabled={busy || !id}
              onClick={operations.validateFlow}
            >
              Validar
            </ButtonWithSpinner>
          </span>
        </Tooltip>
        <ButtonWithSpinner
          variant="contained"
          color="success"
          {...doing("publish")}
          onClick={operations.publishFlow}
        >
          Publicar
        </ButtonWithSpinner>
        <ButtonWithSpinner color="error" {...doing("delete")} onClick={() => void remove()}>
          {id ? "Excluir" : "Descartar"}
        </ButtonWithSpinner>
      </div>
      <div className={styles.commands}>
        <Button size="small" variant="outlined" onClick={() => openDialog("ready")}>
          Atendimento pronto
        </Button>
        <Button size="small" onClick={() => setTab("templates")}>
          Modelos prontos por ERP
        </Button>
      </div>
      {lostId && (
        <Alert severity="info">
          <AlertTitle>Rota de automação ajustada</AlertTitle>O fluxo #{lostId} não foi encontrado nesta
          empresa.
        </Alert>
      )}
      {settings?.readyProfile && (
        <small>
          Baseado em perfil pronto · versão {settings.readyProfile.version}. Personalizações pertencem a este
          fluxo. Confirme o funcionamento pelo WhatsApp após cada alteração.
        </small>
      )}
    </>
  );
}
