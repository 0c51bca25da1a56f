import styles from "./integrations.module.css";

/** What this screen is for, beside what stands on it already. */
export function NextIntegrationsCard() {
  return (
    <section className={styles.card} aria-labelledby="next-integrations">
      <h2 id="next-integrations">Próximas integrações</h2>
      <p>Esta tela fica como central para ERPs, n8n, Typebot, OpenAI, Gemini e webhooks.</p>
      <p>As integrações n8n, Typebot e Webhook já podem ser cadastradas abaixo e vinculadas nas filas.</p>
    </section>
  );
}
