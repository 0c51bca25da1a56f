/** What the exchange and the stored records say of an extension or a link. Any of it may be missing. */
export interface TelephonyDiagnostic {
  effectiveStatus?: string;
  linkStatus?: string;
  reason?: string;
  extension?: { extension?: string; status?: string } | null;
  databaseStatus?: string;
  hasSipSecret?: boolean;
  link?: {
    user?: { name?: string } | null;
    userId?: number;
    extension?: { extension?: string } | null;
    active?: boolean;
    isPrimary?: boolean;
  } | null;
  connection?: DiagnosedConnection | null;
  /**
   * May carry a connection and a time of its own, which serve when the outer fields are missing.
   */
  extensionDiagnostic?: { connection?: DiagnosedConnection | null; checkedAt?: string } | null;
  webRtc?: { enabled?: boolean; hasWebSocketUrl?: boolean; hasSipDomain?: boolean } | null;
  checkedAt?: string;
}

interface DiagnosedConnection {
  name?: string;
  status?: string;
}

/**
 * Undefined and null read as "Não", so a value that was never reported looks the same as a false
 * one.
 */
const yesNo = (value: unknown) => (value ? "Sim" : "Não");

interface DiagnosticRow {
  /**
   * Tells rows apart where labels can't: the extension's row and the link's row are both labelled
   * "Ramal:".
   */
  key: string;
  label: string;
  value: string;
}

/** The rows of a diagnosis: only what the answer speaks of. */
export function diagnosticRows(diagnostic: TelephonyDiagnostic, now = new Date()): DiagnosticRow[] {
  const { extension, link, webRtc, extensionDiagnostic } = diagnostic;
  // The outer connection wins; the nested one is used only when the outer is null or undefined.
  const connection = diagnostic.connection ?? extensionDiagnostic?.connection;
  const rows: DiagnosticRow[] = [];
  // Empty text becomes a dash as well, so a row that was added never shows a blank value.
  const add = (key: string, label: string, value: string | undefined) =>
    rows.push({ key, label, value: value || "-" });

  add("reason", "Motivo:", diagnostic.reason);
  if (extension) {
    add("extension", "Ramal:", extension.extension);
    // `||` also skips an empty `databaseStatus` in favour of the extension's own status.
    add("database", "Status banco:", diagnostic.databaseStatus || extension.status);
    add("secret", "Senha SIP cadastrada:", yesNo(diagnostic.hasSipSecret));
  }
  if (link) {
    // Falls back from the name to the user id and then to "", which `add` turns into a dash.
    add("user", "Usuário:", link.user?.name || String(link.userId ?? ""));
    add("linked", "Ramal:", link.extension?.extension);
    add("active", "Vínculo ativo:", yesNo(link.active));
    add("primary", "Principal:", yesNo(link.isPrimary));
  }
  // With a name but no status this reads "Central (-)".
  if (connection) add("connection", "Integração:", `${connection.name ?? "-"} (${connection.status ?? "-"})`);
  if (webRtc) {
    const state = (there: unknown) => (there ? "ok" : "pendente");
    const enabled = webRtc.enabled ? "Ativo" : "Inativo";
    const address = `WSS ${state(webRtc.hasWebSocketUrl)} / domínio SIP ${state(webRtc.hasSipDomain)}`;
    add("webRtc", "WebRTC:", `${enabled} / ${address}`);
  }
  // The outer time comes first, then the nested one, and at last the moment the rows are built, in
  // UTC.
  add("at", "Consultado em:", diagnostic.checkedAt || extensionDiagnostic?.checkedAt || now.toISOString());
  return rows;
}
