/*
 * Lays out the options tab: the company's own rows first, then the platform-wide part for super
 * users, then the integrations. The values of the rows, the keys and the model all pass through
 * the one editor handed in, so a change made in one row shows at once wherever another part reads
 * the same setting. The SMTP section is the exception: it gets no editor and does its own loading
 * and saving. The model is chosen in a dialog, which reports the result back through a callback.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { useSession } from "../../core/session/AuthContext";
import { companyRows, globalRows, standardModel, transcriptionRow } from "./companySettings";
import { GeminiModelDialog } from "./GeminiModelDialog";
import { SettingKeyField } from "./SettingKeyField";
import { SettingRow } from "./SettingRow";
import styles from "./SettingsOptionsTab.module.css";
import type { SettingsEditor } from "./settingsEditor";
import { TransactionalSmtpSection } from "./TransactionalSmtpSection";

/** What a company decides for itself. Each choice is saved as soon as it is made. */
export function SettingsOptionsTab({ editor }: { editor: SettingsEditor }) {
  // The super flag decides whether the global rows, SMTP and the Giphy key are drawn. The
  // integrations further down do not depend on it.
  const { user } = useSession();
  // The dialog is mounted only while this is true, so every opening starts it afresh with the
  // model current at that moment.
  const [choosingModel, setChoosingModel] = useState(false);
  // Falls back to the standard model while none is stored. The standard one is displayed under a
  // readable name, any other by its raw identifier. The dialog's result goes to the editor's show
  // rather than its save.
  const model = editor.valueOf("geminiModel", standardModel);
  return (
    <div className={styles.tab}>
      <div className={styles.rows}>
        {companyRows.map((row) => (
          <SettingRow key={row.key} row={row} editor={editor} />
        ))}
      </div>
      {editor.valueOf("holidayPeriodEnabled", "disabled") === "enabled" && (
        <p className={styles.note}>
          Configure os períodos de recesso/feriados nas configurações da conexão WhatsApp
        </p>
      )}
      {user.super && (
        <>
          <h2>Configurações Globais</h2>
          <div className={styles.rows}>
            {globalRows.map((row) => (
              <SettingRow key={row.key} row={row} editor={editor} />
            ))}
          </div>
          <h2>SMTP</h2>
          <TransactionalSmtpSection />
          <h2>GIPHY API</h2>
          <SettingKeyField
            name="giphyApiKey"
            label="Chave da API do Giphy"
            savedText="Chave do Giphy atualizada com sucesso!"
            editor={editor}
            hint={
              <>
                Configure a chave da API do Giphy para buscar GIFs. Obtenha sua chave gratuita em{" "}
                <a href="https://developers.giphy.com/" target="_blank" rel="noopener noreferrer">
                  https://developers.giphy.com/
                </a>
              </>
            }
          />
        </>
      )}
      <h2>INTEGRAÇÕES</h2>
      <h3>GEMINI AI</h3>
      <SettingKeyField
        secret
        name="geminiApiToken"
        label="Token da API do Gemini"
        savedText="Token do Gemini atualizado com sucesso."
        editor={editor}
        hint="Configure o token da API do Google Gemini para habilitar sugestões automáticas de mensagens"
      />
      <div className={styles.model}>
        <Button variant="outlined" onClick={() => setChoosingModel(true)}>
          Selecionar Modelo do Gemini
        </Button>
        <span>Modelo atual: {model === standardModel ? "Gemini 2.0 Flash" : model}</span>
      </div>
      <div className={styles.rows}>
        <SettingRow row={transcriptionRow} editor={editor} />
        <SettingKeyField
          secret
          name="openaikeyaudio"
          label="Chave OpenAI para transcrição de áudio"
          savedText="Chave OpenAI para áudio atualizada com sucesso."
          editor={editor}
          hint="Usada pelo Whisper. Se vazio, o backend tenta usar OPENAI_API_KEY do .env."
        />
      </div>
      {choosingModel && (
        <GeminiModelDialog
          open
          currentModel={model}
          onSave={(saved) => editor.show("geminiModel", saved)}
          onClose={() => setChoosingModel(false)}
        />
      )}
    </div>
  );
}
