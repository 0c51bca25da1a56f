/*
 * Edits the company's Pix billing options, which live in the builder context and not in the flow
 * store. Each toggle reads its value from pix and sends a patch with a single key to changePix.
 * Editing a flow's settings therefore doesn't touch them, and they have their own way of being
 * saved, as the last hint tells the user.
 */
import Chip from "@mui/material/Chip";
import { Toggle } from "../../../core/kit/form/controls";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import type { PixBilling } from "../runtimeGuards";

/**
 * The options that share the grid. The compactInvoice option is left out because it has its own
 * toggle and explanation above. Keys are checked against PixBilling, so a renamed option fails to
 * compile here.
 */
const switches: [key: keyof PixBilling, label: string][] = [
  ["showQrCode", "Exibir QR Code"],
  ["showCopyPixButton", "Botão Copiar PIX"],
  ["showOpenInvoiceButton", "Botão Abrir Fatura"],
  ["showHumanButton", "Falar Atendente"],
  ["resendPixAfterClick", "Reenviar opções"],
];

/** How the company's invoices look to a customer who is to pay with Pix. */
export function PixBillingTab() {
  const { pix, changePix } = useBuilder();
  return (
    <section className={styles.card}>
      <h2>Cobranças e Pagamento PIX</h2>
      <p className={styles.hint}>
        Controla a experiência enviada ao cliente quando a automação ou o operador envia uma fatura com Pix.
      </p>
      <div>
        <Chip size="small" color="primary" label="Padrão Habilitado" />
      </div>
      <Toggle
        label="Cobrança compacta: resumo, PDF e botões de copiar"
        checked={pix.compactInvoice}
        onChange={(compactInvoice) => changePix({ compactInvoice })}
      />
      <p className={styles.hint}>
        No modo compacto, não envia códigos extensos nem QR Code automaticamente. Links curtos permitem copiar
        quando o aplicativo não exibe os botões. A configuração vale para as faturas enviadas pela empresa.
      </p>
      <div className={styles.grid}>
        {switches.map(([key, label]) => (
          <Toggle key={key} label={label} checked={pix[key]} onChange={(on) => changePix({ [key]: on })} />
        ))}
      </div>
      <p className={styles.hint}>
        O formato do botão depende do canal. No modo completo, o código PIX também é enviado em texto. Use
        “Aplicar PIX e áudio à empresa” para salvar estas opções; salvar um rascunho não as aplica.
      </p>
    </section>
  );
}
