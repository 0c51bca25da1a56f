/*
 * Lets somebody pick the connection that a campaign goes out over, and whether it starts now or at
 * a set time. The step keeps no state: it draws the form it is given and reports each choice
 * through onChange as a partial change, which the parent merges. Whether the step counts as done
 * is decided outside too.
 */
import Chip from "@mui/material/Chip";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { NoConnections } from "../../channels/connections/NoConnections";
import type { Whatsapp } from "../../channels/connections/whatsapp";
import { toDateTimeInputValue } from "../../core/format/dates";
import { FieldHelpDialog } from "../../core/kit/dialog/FieldHelpDialog";
import { EditorStep } from "./EditorStep";
import styles from "./editor.module.css";
import type { SimpleCampaign } from "./simpleCampaign";

interface Props {
  connections: Whatsapp[];
  /**
   * Looked up by the parent from form.whatsappId; undefined shows as an empty select.
   */
  selected: Whatsapp | undefined;
  form: SimpleCampaign;
  done: boolean;
  /**
   * Gets only the fields that change, such as { when: "later" }, so the receiver must merge them
   * and not replace the form.
   */
  onChange: (change: Partial<SimpleCampaign>) => void;
}

/**
 * "as const" keeps each pair a tuple of literals, so that its first part is accepted as the form's
 * "when" and not widened to any string.
 */
const times = [
  ["now", "Enviar agora"],
  ["later", "Agendar"],
] as const;

/** Over which number the campaign goes out, and when. */
export function SendingStep({ connections, selected, form, done, onChange }: Props) {
  // Connections that aren't CONNECTED stay in the select, marked and disabled, so that a campaign
  // which already uses one still shows its name. The date field exists only for "later", but going
  // back to "now" changes just "when": a time entered before stays in the form and returns with
  // the field. Its minimum is the time of the latest render and guides the browser's picker;
  // onChange passes on whatever value the field reports.
  return (
    <EditorStep number={3} title="Envio" done={done} summary={selected?.name}>
      <TextField
        select
        fullWidth
        size="small"
        label="Enviar pelo WhatsApp"
        value={selected?.id ?? ""}
        onChange={({ target }) => onChange({ whatsappId: Number(target.value) || null })}
      >
        {connections.length === 0 && <MenuItem disabled>Nenhuma conexão por QR Code</MenuItem>}
        {connections.map(({ id, name, status }) => (
          <MenuItem key={id} value={id} disabled={status !== "CONNECTED"}>
            {name}
            {status !== "CONNECTED" && " (desconectado)"}
          </MenuItem>
        ))}
      </TextField>
      <NoConnections />
      <div className={styles.line} role="group" aria-label="Quando enviar">
        {times.map(([when, label]) => (
          <Chip
            key={when}
            label={label}
            color={form.when === when ? "primary" : "default"}
            aria-pressed={form.when === when}
            onClick={() => onChange({ when })}
          />
        ))}
        {form.when === "later" && (
          <TextField
            type="datetime-local"
            size="small"
            value={form.scheduledAt}
            onChange={({ target }) => onChange({ scheduledAt: target.value })}
            slotProps={{
              htmlInput: { "aria-label": "Data e hora do envio", min: toDateTimeInputValue(new Date()) },
            }}
          />
        )}
      </div>
      <p className={styles.hint}>
        As mensagens saem uma a uma, com intervalo, para não bloquear o número.
        <FieldHelpDialog title="Por que o envio é devagar?">
          O WhatsApp bloqueia números que mandam muitas mensagens de uma vez. Por isso a campanha manda uma
          mensagem por vez, com intervalo entre elas, e faz uma pausa maior a cada grupo de mensagens. Uma
          lista de 100 contatos leva alguns minutos. Mande só para quem autorizou receber mensagens da
          empresa.
        </FieldHelpDialog>
      </p>
    </EditorStep>
  );
}
