/*
 * Edits the connection-diagnosis settings of the flow held in the flow store. Without customer
 * identification it shows only a card that turns that on. Otherwise two readings of the same flow
 * feed the fields: shownDiagnosis supplies what they display, while ownDiagnosis is the base on
 * which an edit is built. Edits go through change, directly or by way of changeReboot, which hands
 * the whole connectionTroubleshooting object to patchSettings. The picture of the instructions is
 * left to BlockMediaEditor, which gets the id of the technical step.
 */
import Button from "@mui/material/Button";
import { Choice, Toggle, TypedText } from "../../../core/kit/form/controls";
import styles from "../builder.module.css";
import { type FlowNode, menusOf, stepChoices } from "../flow";
import { useFlow, useFlowEdits } from "../flowStore";
import { BlockMediaEditor } from "./BlockMediaEditor";
import { Fold } from "./Fold";
import {
  type ConnectionTroubleshooting,
  diagnosisButtonLabels,
  diagnosisMessageLabels,
  offered,
  ownDiagnosis,
  type RemoteReboot,
  shownDiagnosis,
  waitText,
  withText,
} from "./ispRules";

interface Props {
  /** The step that looks up the connection; it holds the picture of the instructions. */
  technical: FlowNode;
  /**
   * Whether the fold with the menus per result starts open; it is only a starting state, and the
   * user can still close it.
   */
  advancedOpen?: boolean;
}

/**
 * The first item of each pair is the key under which a menu is stored, the second its label.
 * Changing a key would leave menus already stored under the old one unread here.
 */
const results = [
  ["ONLINE", "Conexão online"],
  ["OFFLINE", "Conexão offline"],
  ["UNKNOWN", "Status não confirmado"],
] as const;
/**
 * Each key names a settings field that maps a result to a menu id. Crossed with the three results
 * this gives six selects: the second group with OFFLINE, for example, edits recheckMenus.OFFLINE
 * and is labelled "Após o cliente reiniciar: Conexão offline".
 */
const groups = [
  ["outcomeMenus", "Primeira consulta"],
  ["recheckMenus", "Após o cliente reiniciar"],
] as const;

/** What the bot does when a customer has no connection: what it finds, says, offers and restarts. */
export function ConnectionDiagnosisPanel({ technical, advancedOpen = false }: Props) {
  // Both hooks stand above the early return below, since React needs the same hooks in the same
  // order on every render, also on the one where identification is switched on.
  const { patchSettings } = useFlowEdits();
  const flow = useFlow((state) => state.flow);
  // Only an explicit true counts, so a flow without settings or without this flag gets the card as
  // well. Its button patches this one flag, and the full form appears once the store holds it.
  if (flow.settings?.sessionIdentityEnabled !== true) {
    return (
      <section className={styles.card}>
        <p>
          Este fluxo ainda não usa identificação de cliente e serviço. Ative para utilizar o diagnóstico
          configurável com consulta ao ERP.
        </p>
        <Button variant="outlined" onClick={() => patchSettings({ sessionIdentityEnabled: true })}>
          Ativar identificação para o diagnóstico
        </Button>
      </section>
    );
  }

  // The base for writing. Edits spread this and not the displayed values, so changing one field
  // does not also store what shownDiagnosis merely filled in for the others.
  const own = ownDiagnosis(flow);
  // The values for display. The rest object shown keeps the menu maps, which are read by group key
  // and may be absent. A missing onlineRestart shows as on, an empty offlineAction as "restart",
  // and an unknownAction other than "support" as "offer_restart"; showing such a default stores
  // nothing until the user changes that field.
  const { onlineRestart, offlineAction, unknownAction, remoteReboot, messages, buttons, ...shown } =
    shownDiagnosis(flow);
  // The merge is one level deep: a nested object in the patch replaces the stored one entirely.
  // Callers therefore spread the old part first, as the menu selects do: picking menu "m1" for
  // ONLINE passes { outcomeMenus: { ...own.outcomeMenus, ONLINE: "m1" } }, which keeps the menus
  // of the other results. Going back to the default stores an empty string under that result.
  const change = (patch: ConnectionTroubleshooting) =>
    patchSettings({ connectionTroubleshooting: { ...own, version: 1, ...patch } });
  // Supplies the nested spread for the reboot settings, so a patch of { waitSeconds: 180 } keeps
  // the stored mode and limits. Switching the mode to "off" hides the three limits but does not
  // remove them, so they are there again when it is switched back.
  const changeReboot = (patch: Partial<RemoteReboot>) =>
    change({ remoteReboot: { ...own.remoteReboot, ...patch } });
  // The menus of this flow as select options, worked out once and shared by all the result
  // selects, each of which puts the empty default choice in front.
  const menus = stepChoices(menusOf(flow.nodes));
  return (
    <>
      <Toggle
        label="Oferecer reinício do roteador mesmo quando o ERP informa online"
        checked={onlineRestart !== false}
        onChange={(on) => change({ onlineRestart: on })}
      />
      <div className={styles.grid}>
        <Choice
          label="Quando está offline"
          value={offlineAction || "restart"}
          options={[
            { value: "restart", label: "Orientar a tirar da tomada" },
            { value: "support", label: "Encaminhar ao suporte" },
          ]}
          onChange={(value) => change({ offlineAction: value })}
        />
        <Choice
          label="Sem resposta do ERP"
          value={unknownAction === "support" ? "support" : "offer_restart"}
          options={[
            { value: "offer_restart", label: "Oferecer reinício e suporte" },
            { value: "support", label: "Encaminhar ao suporte" },
          ]}
          onChange={(value) => change({ unknownAction: value })}
        />
      </div>
      <p className={styles.hint}>
        A consulta usa o serviço identificado no ERP. Depois de reiniciar, consulta novamente e só encerra se
        o cliente confirmar que resolveu. Esta orientação não reinicia o equipamento remotamente.
      </p>
      <section className={styles.card}>
        <h3>Reinício remoto do equipamento (ONU)</h3>
        <p className={styles.hint}>
          Com integração SGP, localiza a ONU pelo contrato e pelo login PPPoE do cliente e reinicia pelo ERP,
          esteja a conexão online ou offline. Depois aguarda a conexão voltar e pergunta se normalizou: “Sim”
          encerra o atendimento, “Ainda não” transfere para o suporte. Se a ONU não for localizada ou o ERP
          recusar, segue a orientação acima. Serviço suspenso continua no tratamento de suspensão.
        </p>
        <div className={styles.grid}>
          <Choice
            label="Reinício remoto"
            value={remoteReboot.mode}
            options={[
              { value: "off", label: "Desativado" },
              { value: "offer", label: "Oferecer ao cliente" },
              { value: "automatic", label: "Automático" },
            ]}
            onChange={(mode) => changeReboot({ mode })}
          />
          {remoteReboot.mode !== "off" && (
            <>
              <Choice
                label="Aguardar o equipamento voltar"
                value={remoteReboot.waitSeconds}
                options={offered([120, 180, 240, 300, 420, 600], remoteReboot.waitSeconds, waitText)}
                onChange={(waitSeconds) => changeReboot({ waitSeconds })}
              />
              <Choice
                label="Reinícios por atendimento"
                value={remoteReboot.maxPerTicket}
                options={offered([1, 2, 3], remoteReboot.maxPerTicket, String)}
                onChange={(maxPerTicket) => changeReboot({ maxPerTicket })}
              />
              <Choice
                label="Intervalo mínimo entre reinícios"
                value={remoteReboot.minIntervalMinutes}
                options={offered(
                  [5, 10, 15, 30, 60, 120],
                  remoteReboot.minIntervalMinutes,
                  (value) => `${value} min`,
                )}
                onChange={(minIntervalMinutes) => changeReboot({ minIntervalMinutes })}
              />
            </>
          )}
        </div>
      </section>
      <Fold title="Avançado: menus por resultado do ERP" defaultExpanded={advancedOpen}>
        <p className={styles.hint}>
          Escolher um menu substitui a orientação automática daquele resultado. Deixe no padrão para manter o
          teste de reinício e a confirmação de que resolveu. Serviço suspenso mantém o tratamento de
          suspensão.
        </p>
        {groups.map(([key, group]) => (
          <div key={key} className={styles.grid}>
            {results.map(([status, label]) => (
              <Choice
                key={status}
                label={`${group}: ${label}`}
                value={shown[key]?.[status] ?? ""}
                options={[{ value: "", label: "Manter orientação padrão" }, ...menus]}
                onChange={(id) => change({ [key]: { ...own[key], [status]: id } })}
              />
            ))}
          </div>
        ))}
      </Fold>
      <h3>Imagem das instruções de reinício</h3>
      <BlockMediaEditor blockId={technical.id} message={messages.guidance} />
      <h3>Mensagens enviadas ao cliente</h3>
      {diagnosisMessageLabels.map(([key, label]) => (
        <TypedText
          key={key}
          label={label}
          multiline
          minRows={2}
          value={messages[key] ?? ""}
          slotProps={{ htmlInput: { maxLength: 1500 } }}
          onChange={(text) => change({ messages: withText(own.messages, key, text) })}
        />
      ))}
      <h3>Nomes dos botões</h3>
      <p className={styles.hint}>
        Até 20 caracteres. Use nomes diferentes; a ação permanece vinculada ao botão.
      </p>
      <div className={styles.grid}>
        {diagnosisButtonLabels.map(([key, label]) => (
          <TypedText
            key={key}
            label={label}
            value={buttons[key] ?? ""}
            slotProps={{ htmlInput: { maxLength: 20 } }}
            onChange={(text) => change({ buttons: withText(own.buttons, key, text) })}
          />
        ))}
      </div>
    </>
  );
}
