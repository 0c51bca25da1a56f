/*
 * Turns a connection's loosely kept settings into a complete form, and a filled form back into
 * settings that are fit to store. The first direction fills gaps with empty text; the second
 * trims, and answers with the first problem it meets instead of throwing.
 */
import type { TelephonyConnection } from "../connection/telephonyConnection";

export interface WebRtcForm {
  sipDomain: string;
  webRtcEnabled: boolean;
  webRtcWebSocketUrl: string;
  webRtcSipDomain: string;
  webRtcIceServers: string;
}

export const exampleDomain = "suaempresa.voz.velorarare.com.br";

export function webRtcFormOf({ settings }: Pick<TelephonyConnection, "settings">): WebRtcForm {
  // The switch may have been kept as text. A plain truth test would take "false" for on; here only
  // true and "true" count.
  const enabled = settings?.webRtcEnabled;
  return {
    sipDomain: settings?.sipDomain ?? "",
    webRtcEnabled: enabled === true || enabled === "true",
    webRtcWebSocketUrl: settings?.webRtcWebSocketUrl ?? "",
    webRtcSipDomain: settings?.webRtcSipDomain ?? "",
    webRtcIceServers: settings?.webRtcIceServers ?? "",
  };
}

/**
 * Needs at least two labels joined by dots, each of 1 to 63 characters (1 + 61 + 1) with hyphens
 * only inside. It knows lower case alone.
 */
const domain = /^(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?$/;

/** The form as it is stored, or what is wrong with it. */
export function checkedWebRtcForm(form: WebRtcForm): { settings: WebRtcForm } | { problem: string } {
  const address = form.webRtcWebSocketUrl.trim();
  // Emptiness is judged on the raw text, the beginning on the trimmed one, so "  " is refused
  // while "" passes.
  if (form.webRtcWebSocketUrl && !/^wss:\/\//i.test(address)) {
    return {
      problem:
        "O endereço do WebSocket precisa começar com wss:// (navegador só permite microfone em conexão segura).",
    };
  }
  // Lowered before the test, because the pattern would refuse capitals.
  const sipDomain = form.sipDomain.trim().toLowerCase();
  if (sipDomain && !domain.test(sipDomain)) {
    return { problem: `Endereço do PABX inválido. Use um domínio, por exemplo ${exampleDomain}` };
  }
  return {
    settings: {
      sipDomain,
      webRtcEnabled: form.webRtcEnabled,
      webRtcWebSocketUrl: address,
      webRtcSipDomain: form.webRtcSipDomain.trim(),
      webRtcIceServers: form.webRtcIceServers.trim(),
    },
  };
}
