/*
 * Draws the last look at a collection campaign: its name to edit, a summary worked out from the
 * form, a test, and the box that confirms. It keeps no state of its own; what people type or tick
 * goes out through callbacks and comes back as props. The channel decides the wording throughout,
 * since a call and a message differ in pace, test and consent.
 */
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import TextField from "@mui/material/TextField";
import type { Whatsapp } from "../../../channels/connections/whatsapp";
import { formatCount } from "../../../core/format/numbers";
import { ButtonWithSpinner } from "../../../core/kit/form/ButtonWithSpinner";
import { FactList } from "../../../core/kit/show/FactList";
import { estimateCampaignMinutes } from "../collectionCampaign";
import type { StepProps } from "./steps";
import styles from "./wizard.module.css";

interface Props extends StepProps {
  audienceText: string;
  /** So many contracts, where that is known. */
  count: number | undefined;
  /** Those that could be used. */
  connections: Whatsapp[];
  testNumber: string;
  onTestNumber: (number: string) => void;
  /**
   * Governs both the button and the Enter key in the number field.
   */
  canTest: boolean;
  testing: boolean;
  onTest: () => void;
  /**
   * Only shown and reported here; this component starts nothing itself.
   */
  confirmed: boolean;
  onConfirm: (on: boolean) => void;
}

/** The campaign in a few lines, a try, and the word that starts it. */
export function ReviewStep({ form, write, audienceText, count, connections, ...props }: Props) {
  const { testNumber, onTestNumber, canTest, testing, onTest, confirmed, onConfirm } = props;
  const voice = form.channel === "voice";
  const interval = `${form.intervalMinSeconds}–${form.intervalMaxSeconds} s entre`;
  // The names come in the order of the connections, not of the ticking. A ticked id that is not
  // among the connections drops out, and with none left the summary shows a dash.
  const names = connections
    .filter(({ id }) => form.whatsappIds.includes(id))
    .map(({ name }) => name)
    .join(", ");
  // Zero counts as unknown, like undefined: the summary then shows dashes for contracts and
  // estimate, and the confirmation says "os" in place of a number.
  const known = count ? formatCount(count) : undefined;
  // With 5 and 30 a paced form reads "5–30 s entre envios"; without pacing, a rate of 10 reads "10
  // por minuto". Voice ignores this and builds its own text from the interval.
  const pace = form.paced ? `${interval} envios` : `${form.ratePerMinute} por minuto`;
  return (
    <>
      <TextField
        id="wizard-name"
        size="small"
        fullWidth
        label="Nome da campanha"
        value={form.name}
        onChange={({ target }) => write({ name: target.value })}
        slotProps={{ htmlInput: { maxLength: 120 } }}
      />
      <FactList
        className={styles.summary}
        facts={[
          ["Público", audienceText],
          ["Contratos", known ?? "—"],
          [
            "Canal",
            `${voice ? "Ligação automática (URA) · WhatsApp da tecla 2: " : "WhatsApp · "}${names || "—"}`,
          ],
          ["Velocidade", voice ? `Uma ligação por vez · ${interval} ligações` : pace],
          ["Horário", `${form.windowStart}–${form.windowEnd}`],
          [
            "Estimativa",
            known ? `~${formatCount(estimateCampaignMinutes(count, form))} min dentro da janela` : "—",
          ],
        ]}
      />
      <div className={styles.fields}>
        <TextField
          id="wizard-test-number"
          type="tel"
          size="small"
          label="Número de teste"
          placeholder="(11) 98765-4321"
          value={testNumber}
          onChange={({ target }) => onTestNumber(target.value)}
          onKeyDown={(event) => {
            // The disabled button doesn't hold back the key, so the condition has to be asked
            // again here.
            if (event.key === "Enter" && canTest) onTest();
          }}
        />
        <ButtonWithSpinner variant="outlined" disabled={!canTest} loading={testing} onClick={onTest}>
          {voice ? "Ligar teste" : "Enviar teste"}
        </ButtonWithSpinner>
      </div>
      <FormControlLabel
        className={styles.confirm}
        control={<Checkbox size="small" checked={confirmed} onChange={(_event, on) => onConfirm(on)} />}
        label={
          voice
            ? `Confirmo as ligações para ${known ?? "os"} contrato(s) dentro da janela, com revalidação no ERP antes de cada ligação e gravação das chamadas.`
            : `Confirmo o envio para ${known ?? "os"} contrato(s) dentro da janela, com revalidação no ERP antes de cada mensagem.`
        }
      />
    </>
  );
}
