/*
 * Links the flow in the store to the company's WhatsApp connections. The select and the reset
 * button both go through choose, which patches the flow, and the names on display are then worked
 * out from the patched flow. An empty selection is a valid state and means all connections.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import { connectionIds, connectionNames, flowSegments } from "../flow";
import { useFlow, useFlowEdits } from "../flowStore";

/** Which of the company's numbers a flow answers on. */
export function ConnectionsTab() {
  const { connections } = useBuilder().data;
  const { patchFlow } = useFlowEdits();
  const flow = useFlow((state) => state.flow);
  const chosen = connectionIds(flow);
  // Keeps the list and the single id in step: [7, 9] stores whatsappId 7, and an empty list stores
  // null. Code that sets one without the other would leave the flow with two different answers.
  const choose = (ids: number[]) => patchFlow({ whatsappIds: ids, whatsappId: ids[0] ?? null });
  // A flow without a segment counts as "general". If the stored one isn't in flowSegments, this is
  // undefined and the notice below describes the first segment instead.
  const segment = flowSegments.find(({ value }) => value === (flow.settings?.segment || "general"));
  return (
    <section className={styles.card}>
      <h2>Conexões WhatsApp vinculadas a este fluxo</h2>
      <p className={styles.hint}>
        Escolha quais números de WhatsApp respondem por este fluxo. Deixe vazio ou selecione todas para
        torná-lo geral.
      </p>
      <div className={styles.grid}>
        <TextField
          select
          fullWidth
          size="small"
          label="Selecionar conexões"
          value={chosen}
          onChange={({ target }) => choose((target.value as unknown as number[]).map(Number).filter(Boolean))}
          slotProps={{
            inputLabel: { shrink: true },
            select: {
              multiple: true,
              displayEmpty: true,
              // Takes the names from the flow and ignores the argument, so the field and the
              // notice below agree. It runs for an empty selection because of displayEmpty.
              renderValue: () =>
                chosen.length > 0 ? connectionNames(flow, connections) : "Todas as conexões",
            },
          }}
        >
          {connections.map(({ id, name, status }) => (
            <MenuItem key={id} value={id}>
              {name || `Conexão #${id}`}
              {status && ` - ${status}`}
            </MenuItem>
          ))}
        </TextField>
        <Button variant="outlined" onClick={() => choose([])}>
          Usar em todas as conexões
        </Button>
      </div>
      <Alert severity="info">
        <strong>Conexão ativa no fluxo:</strong> {connectionNames(flow, connections)}
        <br />
        Segmento ativo: {(segment ?? flowSegments[0])?.description}
      </Alert>
    </section>
  );
}
