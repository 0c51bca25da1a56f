/*
 * Loads the telephony connections and extensions, lets the active connection's WebRTC settings be
 * edited, and lists the extensions that work in the browser. A save runs from the form card
 * through the check, a fresh read of the connection and the write, and then into the loaded data.
 * Both saving and discarding end by raising the round, which mounts the card anew, and by loading
 * again.
 */
import { useState } from "react";
import { onTop } from "../../core/data/onTop";
import { recordIn } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import { activeConnection, type TelephonyConnection } from "../connection/telephonyConnection";
import { listTelephonyConnections, saveTelephonyConnection } from "../connection/telephonyConnectionService";
import { listExtensions } from "../extensions/extensionService";
import type { TelephonyExtension } from "../extensions/telephonyExtension";
import { WebRtcFormCard } from "./WebRtcFormCard";
import { checkedWebRtcForm, type WebRtcForm, webRtcFormOf } from "./webRtcForm";
import styles from "./webRtcSettings.module.css";

/**
 * Both lists are asked for at once, and if either request fails the whole read fails. The signal
 * goes to both.
 */
async function read(signal: AbortSignal) {
  const [connections, extensions] = await Promise.all([
    listTelephonyConnections(signal),
    listExtensions(signal),
  ]);
  // There may be no active connection; the page then shows a notice in place of the cards.
  return { connection: activeConnection(connections), extensions: extensions.filter(({ webrtc }) => webrtc) };
}

function BrowserExtensions({ extensions }: { extensions: TelephonyExtension[] }) {
  return (
    <section className={styles.card} aria-labelledby="browser-extensions">
      <h3 id="browser-extensions">Ramais no navegador</h3>
      <p>Ative "Softphone no navegador" no cadastro do ramal e vincule o usuário.</p>
      {extensions.length === 0 && <p>Nenhum ramal em modo navegador.</p>}
      <ul>
        {extensions.map((record) => (
          <RowBoundary key={record.id} record={record} frame={(text) => <li>{text}</li>}>
            <li>
              <span>
                {record.extension} · {record.displayName}
              </span>
              <span>{record.linkedUser?.name ?? "sem usuário"}</span>
            </li>
          </RowBoundary>
        ))}
      </ul>
    </section>
  );
}

/** Where telephones find the company's exchange, and whether they may stand in the browser. */
export function WebRtcSettingsPage() {
  const loaded = useLoad("webRtc", read, { report: false });
  const { data, loading, reload, setData } = loaded;
  const { saving, run } = useSave();
  /** Counts what makes the form begin anew. */
  const [round, setRound] = useState(0);

  // A refused form or a failed write leaves the round as it is, so the card stays mounted and the
  // agent's edits remain in it.
  const save = async (connection: TelephonyConnection, form: WebRtcForm) => {
    const checked = checkedWebRtcForm(form);
    if ("problem" in checked) {
      toast.error(checked.problem);
      return;
    }
    // The order matters: the connection is read again before the write, and the page's data
    // changes only after the write went through.
    const work = async () => {
      const now = await recordIn(listTelephonyConnections(), connection.id);
      // Gets three forms of the same shape: the values this page had loaded, the checked ones, and
      // those just read. Only the first tells which fields were changed here.
      const settings = onTop(webRtcFormOf(connection), checked.settings, webRtcFormOf(now));
      await saveTelephonyConnection(now, settings);
      // The fresh settings are spread first, so that those this form knows nothing about stay in
      // the page's data.
      const saved = { ...now, settings: { ...now.settings, ...settings } };
      setData((held) => held && { ...held, connection: saved });
    };
    // The event, the success message and the new round below are for a finished save only.
    if (!(await run(work))) return;
    // The softphone reads its settings again once nobody is on the line.
    window.dispatchEvent(new Event("tarvix:telephony-config-changed"));
    toast.success("WebRTC salvo. O telefone atualizará a configuração quando estiver livre.");
    // A new key empties the card's edits, which would otherwise go on covering the values that are
    // loaded next.
    setRound(round + 1);
    reload();
  };

  // Only a load without data takes the page's place. During a reload the form stays mounted, and
  // so does what is typed in it.
  if (loading && !data) return <SectionLoading />;
  return (
    <>
      <SectionHeader title="WebRTC" subtitle="Softphone dentro do VeloraRare, sem aparelho nem aplicativo." />
      <LoadNotice of={loaded} />
      {data && !data.connection && <p>Nenhuma conexão de telefonia ativa nesta empresa.</p>}
      {data?.connection && (
        <div className={styles.cards}>
          <WebRtcFormCard
            key={round}
            connection={data.connection}
            saving={saving}
            onDiscard={() => {
              setRound(round + 1);
              reload();
            }}
            onSave={(form) => data.connection && save(data.connection, form)}
          />
          <BrowserExtensions extensions={data.extensions} />
        </div>
      )}
    </>
  );
}
