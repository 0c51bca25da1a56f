/*
 * Renders the editable fields of one provider and reports each change upwards as a partial edit.
 * The form holds no values of its own: it shows the integration it is given, and a change appears
 * once the parent passes the edited integration back. Submitting, removing and testing are handed
 * to the callbacks, and the busy flags decide which buttons can be pressed meanwhile. The one
 * piece of local state is whether the typed key is readable.
 */
import ContentCopy from "@mui/icons-material/ContentCopy";
import Visibility from "@mui/icons-material/Visibility";
import VisibilityOff from "@mui/icons-material/VisibilityOff";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import MenuItem from "@mui/material/MenuItem";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { NumberField } from "../../core/kit/form/controls";
import styles from "./AiProviders.module.css";
import { type AiProviderIntegration, isLegacyModel } from "./aiProvider";
import { deepSeekBaseAddress } from "./providerAddresses";
import type { ProviderEdit } from "./useAiProviders";

interface Props {
  integration: AiProviderIntegration;
  /**
   * The list may lack defaultModel, and a Material UI select needs an option that matches its
   * value. The form then puts the chosen model in front: "x" with ["a", "b"] gives ["x", "a",
   * "b"]. An empty defaultModel adds nothing.
   */
  models: string[];
  saving: boolean;
  removing: boolean;
  /**
   * Saving and removing block each other, and either one blocks a new test. A running test blocks
   * neither of them.
   */
  testing: boolean;
  /**
   * Takes just the changed fields. Changed settings are nested under settings, where the receiver
   * must merge them with the others.
   */
  onEdit: (edit: ProviderEdit) => void;
  onSave: () => void;
  onRemove: () => void;
  onTest: () => void;
}

/**
 * Used for both the counter and the field's maxLength. The browser holds typing to this length but
 * doesn't cut a longer prompt that was already stored, so such a prompt would show as 2100/2000.
 */
const promptLimit = 2000;

/**
 * The value is the key typed since the last save, so it is empty for a provider whose key is
 * already stored. The stored key appears just in its masked form, as placeholder and helper text.
 * Copying therefore works on typed text alone and is disabled while there is none. The
 * "new-password" hint asks the browser not to fill in a saved password.
 */
function KeyField({ integration, onEdit }: Pick<Props, "integration" | "onEdit">) {
  // This lives as long as the component does. The page gives the form a new React key on each
  // choice, which sets it back to hidden.
  const [shown, setShown] = useState(false);
  const { apiKey, maskedApiKey } = integration;
  return (
    <TextField
      size="small"
      label="API Key"
      type={shown ? "text" : "password"}
      autoComplete="new-password"
      value={apiKey}
      placeholder={maskedApiKey || "Cole a chave aqui"}
      helperText={maskedApiKey ? `Chave atual: ${maskedApiKey}` : "A chave fica criptografada no banco."}
      onChange={({ target }) => onEdit({ apiKey: target.value })}
      slotProps={{
        inputLabel: { shrink: true },
        input: {
          endAdornment: (
            <InputAdornment position="end">
              <IconButton
                size="small"
                aria-label="Mostrar a chave"
                aria-pressed={shown}
                onClick={() => setShown(!shown)}
              >
                {shown ? <VisibilityOff fontSize="small" /> : <Visibility fontSize="small" />}
              </IconButton>
              <IconButton
                size="small"
                aria-label="Copiar a chave"
                disabled={!apiKey}
                onClick={() => void copyToClipboard(apiKey, { secret: true })}
              >
                <ContentCopy fontSize="small" />
              </IconButton>
            </InputAdornment>
          ),
        },
      }}
    />
  );
}

/** The settings of one provider; its key is only ever written, never read. */
export function AiProviderSettingsForm(props: Props) {
  const { integration, models, saving, removing, testing, onEdit, onSave, onRemove, onTest } = props;
  const { provider, defaultModel, isActive, isDefault, settings } = integration;
  // Wraps a changed setting so that it travels as { settings: { prompt: "..." } }, the shape in
  // which the edits are merged.
  const set = (changed: NonNullable<ProviderEdit["settings"]>) => onEdit({ settings: changed });
  // A model that is no longer offered stays chosen until somebody changes it.
  const offered = !defaultModel || models.includes(defaultModel) ? models : [defaultModel, ...models];
  // Each entry holds the label, the explaining line, the current state and the handler, in that
  // order. The "as const" keeps them as tuples, so each position has its own type when the entries
  // are unpacked below. The label is also the React key and must stay unique. Flipping a switch
  // just records an edit; nothing is sent until the form is submitted.
  const switches = [
    ["Usar como padrão", "Usar esta IA como padrão", isDefault, (on: boolean) => onEdit({ isDefault: on })],
    [
      "Fallback",
      "Ativar fallback automático",
      settings.fallbackEnabled !== false,
      (on: boolean) => set({ fallbackEnabled: on }),
    ],
    ["Ativar IA", "Habilitar esta integração", isActive, (on: boolean) => onEdit({ isActive: on })],
  ] as const;

  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew, losing the
        // edits held in memory.
        event.preventDefault();
        onSave();
      }}
    >
      <div className={styles.fields}>
        <KeyField integration={integration} onEdit={onEdit} />
        <TextField
          select
          size="small"
          label="Modelo padrão"
          value={defaultModel}
          onChange={({ target }) => onEdit({ defaultModel: target.value })}
        >
          {offered.map((model) => (
            <MenuItem key={model} value={model}>
              {model}
              {isLegacyModel(provider, model) && " (legado)"}
            </MenuItem>
          ))}
        </TextField>
        <TextField
          className={styles.whole}
          size="small"
          multiline
          rows={6}
          label="Prompt padrão da empresa"
          value={settings.prompt}
          helperText={`${settings.prompt.length}/${promptLimit}`}
          onChange={({ target }) => set({ prompt: target.value })}
          slotProps={{ htmlInput: { maxLength: promptLimit } }}
        />
        <TextField
          size="small"
          label="Temperatura"
          value={settings.temperature}
          helperText="0.0 - 2.0"
          onChange={({ target }) => set({ temperature: target.value })}
          slotProps={{ htmlInput: { inputMode: "decimal" } }}
        />
        <NumberField
          label="Limite de tokens"
          value={settings.maxTokens || 400}
          helperText="1 - 128000"
          onChange={(maxTokens) => set({ maxTokens })}
        />
      </div>
      <div className={styles.switches}>
        {switches.map(([label, line, checked, onChange]) => (
          <FormControlLabel
            key={label}
            control={<Switch checked={checked} onChange={(_event, on) => onChange(on)} />}
            label={
              <>
                <strong>{label}</strong>
                <small>{line}</small>
              </>
            }
          />
        ))}
      </div>
      {provider === "deepseek" && (
        <p className={styles.note}>
          Base URL oficial: {deepSeekBaseAddress}. A validação usa Bearer Token e o endpoint /models antes do
          teste em /rare/completions.
        </p>
      )}
      <div className={styles.buttons}>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={removing}>
          Salvar alterações
        </ButtonWithSpinner>
        <ButtonWithSpinner
          color="error"
          variant="outlined"
          loading={removing}
          disabled={saving}
          onClick={onRemove}
        >
          Remover integração
        </ButtonWithSpinner>
        <ButtonWithSpinner
          variant="outlined"
          loading={testing}
          disabled={saving || removing}
          onClick={onTest}
        >
          Testar conexão
        </ButtonWithSpinner>
      </div>
    </form>
  );
}
