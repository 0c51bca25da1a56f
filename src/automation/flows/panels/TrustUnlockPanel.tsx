/*
 * Edits the trustUnlock settings of the flow in the store. Two readings of the flow are kept
 * apart: the merged one from shownTrustUnlock fills the controls, and the flow's own one from
 * ownTrustUnlock is the base for writing. Each control hands a small patch to change, which stores
 * the new trustUnlock object through patchSettings. The builder context tells whether the action
 * can be offered at all.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { Choice, Toggle, TypedText } from "../../../core/kit/form/controls";
import { contractUnread } from "../actionCatalog";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import { useFlow, useFlowEdits } from "../flowStore";
import { Fold } from "./Fold";
import { ownTrustUnlock, shownTrustUnlock, type TrustUnlock, trustUnlockMessageLabels } from "./ispRules";

interface Props {
  /** Adds the request to the menu, where it isn't there yet. */
  onInstall?: () => void;
}

/**
 * Has to include 3, which the choice shows when expectedDays is missing, zero or not a number.
 */
const days = [1, 2, 3, 4, 5, 6, 7].map((value) => ({ value, label: `${value} dia(s)` }));

/** A suspended customer may ask for a few days; the ERP decides. */
export function TrustUnlockPanel({ onInstall }: Props) {
  const { actions, data } = useBuilder();
  const { patchSettings } = useFlowEdits();
  const flow = useFlow((state) => state.flow);
  const own = ownTrustUnlock(flow);
  // For display only; it may hold proposed values that the flow itself doesn't store.
  const { enabled, expectedDays, onNoConnection, messages } = shownTrustUnlock(flow);
  // The action must be both listed and marked available. Otherwise the error appears and the
  // install button is disabled, while the settings below can still be edited.
  const available = actions.some((option) => option.value === "liberacao_confianca" && option.available);
  // Builds on own, not on the shown values, so that proposed defaults aren't copied into the flow.
  // With own as { enabled: true }, choosing 5 days stores { enabled: true, expectedDays: 5 }. The
  // merge is shallow: a patch with messages replaces the whole record, which is why the text
  // fields pass own.messages along.
  const change = (patch: TrustUnlock) => patchSettings({ trustUnlock: { ...own, ...patch } });
  return (
    <Fold title="Desbloqueio temporário" subtitle="O cliente confirma e o ERP autoriza ou recusa.">
      <Toggle
        label="Habilitar solicitação de desbloqueio"
        checked={enabled === true}
        onChange={(on) => change({ enabled: on })}
      />
      <p className={styles.hint}>
        Não quita faturas. O prazo e os limites são definidos pelo ERP. A confirmação é obrigatória; pedidos
        sem resultado confirmado não são repetidos automaticamente.
      </p>
      {!available && (
        <Alert severity="error">
          {data.contract.unread
            ? contractUnread
            : "Configure e teste a capacidade de liberação na integração ERP antes de publicar esta opção."}
        </Alert>
      )}
      {onInstall && (
        <Button variant="outlined" sx={{ alignSelf: "start" }} disabled={!available} onClick={onInstall}>
          Adicionar desbloqueio ao menu
        </Button>
      )}
      <div className={styles.grid}>
        <Choice
          label="Prazo esperado no ERP"
          value={Number(expectedDays) || 3}
          options={days}
          onChange={(value) => change({ expectedDays: value })}
        />
        <Choice
          label="Serviço suspenso em Sem conexão"
          value={onNoConnection || "inform"}
          options={[
            { value: "inform", label: "Informar suspensão e oferecer suporte" },
            { value: "offer", label: "Oferecer pedido de desbloqueio com confirmação" },
          ]}
          onChange={(value) => change({ onNoConnection: value })}
        />
      </div>
      <h3>Mensagens</h3>
      <p className={styles.hint}>
        {
          "Use {{dias}} para o prazo esperado, {{prazo}} para a validade confirmada pelo ERP e {{ultima_liberacao}} para a frase com a última data de liberação registrada no ERP."
        }
      </p>
      {trustUnlockMessageLabels.map(([key, label]) => (
        <TypedText
          key={key}
          label={label}
          multiline
          minRows={2}
          value={messages?.[key] ?? ""}
          slotProps={{ htmlInput: { maxLength: 1500 } }}
          onChange={(text) => change({ messages: { ...own.messages, [key]: text } })}
        />
      ))}
    </Fold>
  );
}
