/*
 * Plays the menu as a short chat built from the current draft, without sending anything. Pressing
 * an option shows the customer's choice and a fixed reply that depends on whether the option is an
 * ERP action or goes to a queue. The draft is read at each render, so edits show at once, in an
 * answer already given too.
 */
import { useState } from "react";
import { NameAvatar } from "../../core/kit/show/NameAvatar";
import styles from "./wizard.module.css";
import type { WizardDraft } from "./wizardFlow";

/** The conversation as a customer would have it with what was entered so far. */
export function WizardPreview({ draft: { welcome, options } }: { draft: WizardDraft }) {
  // Keeps the digit and not the option, so the answer follows later edits of its label or type.
  const [pressed, setPressed] = useState<string | null>(null);
  // If the list shrinks and the pressed digit is gone, nothing is found and the answer disappears.
  const choice = options.find(({ digit }) => digit === pressed);
  return (
    <aside className={styles.preview} aria-label="Prévia da conversa">
      <small>📱 Visualização em Tempo Real (WhatsApp)</small>
      <div className={styles.phone}>
        <header>
          <NameAvatar name="Tarvix Atendimento" />
          <div>
            <strong>Tarvix Atendimento</strong>
            <small>online</small>
          </div>
        </header>
        <div className={styles.talk}>
          <p className={styles.sent}>Olá, bom dia!</p>
          <p>{welcome || "Olá! Seja bem-vindo."}</p>
          {options.map(({ digit, label }) => (
            <button key={digit} type="button" onClick={() => setPressed(digit)}>
              {digit}. {label}
            </button>
          ))}
          {choice && (
            <>
              <p className={styles.sent}>
                {choice.digit} - {choice.label}
              </p>
              <p>
                {choice.type === "action"
                  ? "Prévia: na execução real, o Tarvix consultará o ERP antes de responder."
                  : "Prévia: o atendimento será encaminhado à fila selecionada."}
              </p>
            </>
          )}
        </div>
        <footer>Digite uma mensagem...</footer>
      </div>
    </aside>
  );
}
