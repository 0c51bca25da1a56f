/*
 * Shows the telephone's settings: its sound, the registration of the extension, and the details of
 * the connection. It subscribes to the whole store, so it draws itself again on any change there
 * and keeps no state of its own. What somebody picks goes to softphone.audio.choose as one changed
 * setting, and the buttons start operations of the softphone without waiting for them. Their
 * outcome is read back from the same store, such as the status, the found devices or the last
 * error.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { useStore } from "zustand";
import { Choice } from "../../core/kit/form/controls";
import type { AudioSettings } from "./audioSettings";
import type { Softphone } from "./createSoftphone";
import { isNativeCallPlatform } from "./nativeCall";
import { softphoneRingtones, softphoneRingtoneVolumes } from "./ringtones";
import styles from "./softphone.module.css";
import { isConnecting, isSecure, isUsable } from "./softphoneConfig";
import { type AudioDevice, hasCall } from "./softphoneStore";

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className={styles.section}>
    <h3>{title}</h3>
    {children}
  </section>
);

/**
 * The empty value is what the audio settings hold while nobody has chosen a device, so this option
 * is the selected one then.
 */
const standardDevice = { value: "", label: "Padrao do navegador" };

/** Sound, registration, and what an administrator wants to know when it doesn't work. */
export function SoftphoneSettingsView({ softphone }: { softphone: Softphone }) {
  const state = useStore(softphone.store);
  const { config, registered, detecting, audio, inputs, outputs } = state;
  const webRtc = config?.webRtc;
  const secure = isSecure();
  // A call blocks both buttons that would register again, "Registrar novamente" and "Reconectar".
  // "Desregistrar" stays open during a call, and ends it.
  const calling = hasCall(state);
  // Takes the name first and the value later, so one function serves all four choices:
  // choose("ringtone") is the handler, and picking "x" passes { ringtone: "x" } without naming the
  // other settings.
  const choose = (name: keyof AudioSettings) => (value: string) => softphone.audio.choose({ [name]: value });
  const devices = (found: AudioDevice[], chosen: string, name: string) => {
    // The stored device may be missing from the list, because it is unplugged or nothing has been
    // detected yet. It gets an entry of its own then, or the field would hold a value that none of
    // its options has. An empty choice needs none, as the standard device stands for it.
    const isHidden = chosen && !found.some(({ id }) => id === chosen);
    const all = isHidden ? [...found, { id: chosen, label: "" }] : found;
    // A device without a label is named after its place, counted from 1 over the whole list: a
    // nameless one behind a single named microphone reads "Microfone 2".
    return [
      standardDevice,
      ...all.map(({ id, label }, place) => ({ value: id, label: label || `${name} ${place + 1}` })),
    ];
  };
  // The config may be missing, and destructuring it would throw without the empty object. The
  // extension is undefined then, and the section says that none is linked.
  const { extension } = config ?? {};
  return (
    <div className={styles.settings}>
      <Section title="Audio">
        {isNativeCallPlatform() ? (
          <p>Microfone e alto-falante automáticos do celular. Use "Viva-voz" durante a ligação.</p>
        ) : (
          <>
            <Button
              variant="outlined"
              size="small"
              disabled={detecting}
              onClick={() => void softphone.audio.detectAudioDevices()}
            >
              {detecting ? "Detectando..." : "Detectar microfone e saida"}
            </Button>
            <Choice
              label="Microfone"
              value={audio.inputDeviceId}
              options={devices(inputs, audio.inputDeviceId, "Microfone")}
              onChange={choose("inputDeviceId")}
            />
            <Choice
              label="Saida de audio"
              value={audio.outputDeviceId}
              options={devices(outputs, audio.outputDeviceId, "Saida")}
              onChange={choose("outputDeviceId")}
            />
          </>
        )}
        <div className={styles.pair}>
          <Choice
            label="Toque"
            value={audio.ringtone}
            options={softphoneRingtones}
            onChange={choose("ringtone")}
          />
          <Button size="small" onClick={softphone.audio.testRingtone}>
            Testar
          </Button>
        </div>
        <Choice
          label="Volume do toque"
          value={audio.ringtoneVolume}
          options={softphoneRingtoneVolumes}
          onChange={choose("ringtoneVolume")}
        />
      </Section>
      <Section title="Ramal">
        <p>
          {extension
            ? `Ramal ${extension} — ${config?.displayName || extension}`
            : "Nenhum ramal principal vinculado"}
        </p>
        <p>Neste navegador: {registered ? "registrado" : state.status}</p>
        <div className={styles.pair}>
          <Button
            variant="outlined"
            size="small"
            disabled={calling || !isUsable(config) || !secure}
            onClick={() => void softphone.registerExtension({ force: true })}
          >
            Registrar novamente
          </Button>
          <Button
            size="small"
            disabled={!registered && !isConnecting(state.status)}
            onClick={() => void softphone.unregisterExtension()}
          >
            Desregistrar
          </Button>
        </div>
      </Section>
      <Section title="Avancado">
        <p>
          WebRTC: {webRtc?.enabled ? "ativo" : "desativado"} · WSS:{" "}
          {webRtc?.hasWebSocketUrl ? "configurado" : "pendente"}
        </p>
        <p>
          Dominio SIP: {webRtc?.hasSipDomain ? webRtc.sipDomain : "pendente"} · Credencial:{" "}
          {config?.hasSipSecret ? "cadastrada" : "pendente"}
        </p>
        <p>Status no motor de telefonia: {config?.extensionStatus || config?.status || "-"}</p>
        {state.lastError && <p className={styles.refusal}>Ultimo erro: {state.lastError}</p>}
        {Boolean(config?.missingRequirements?.length) && (
          <ul className={styles.missing}>
            {config?.missingRequirements?.map((text) => (
              <li key={text}>{text}</li>
            ))}
          </ul>
        )}
        {!secure && <Alert severity="warning">Microfone e WebRTC exigem HTTPS no navegador.</Alert>}
        <Button
          variant="outlined"
          size="small"
          disabled={calling || !secure}
          onClick={() => {
            void softphone.loadSoftphoneConfig();
            // Unlike "Registrar novamente", this also passes skipDeviceLoad. It doesn't wait for
            // the settings requested just before.
            void softphone.registerExtension({ force: true, skipDeviceLoad: true });
          }}
        >
          Reconectar
        </Button>
      </Section>
    </div>
  );
}
