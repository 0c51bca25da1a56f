/*
 * Sets up a complete attendance for one channel from a ready profile, either saved as a draft or
 * activated at once. The chosen profile leads to a template, and that template decides the roles,
 * the menu preview and whether anything blocks its use. Both buttons run the same sequence: create
 * the flow, then for activation validate it, look again at what it would replace and publish it,
 * and finally read it back. Because the flow exists from the first step on, a later failure
 * reports it as saved and closing the dialog hands it to the owner.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useState } from "react";
import { createIdempotencyKeys } from "../../core/data/idempotencyKey";
import { useSave } from "../../core/data/useSave";
import { isAxiosError } from "../../core/http/axios";
import { backendKey } from "../../core/http/failure";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice, TypedText } from "../../core/kit/form/controls";
import { contractUnread } from "../flows/actionCatalog";
import { useNoQueue } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import { type AutomationFlow, isPublished } from "../flows/flow";
import {
  afterFailedPublishing,
  type BuilderData,
  type Connection,
  type HeldFlow,
  listFlows,
  publishedElsewhere,
  publishFlow,
  readFlow,
  validateFlow,
} from "../flows/flowService";
import {
  erpName,
  type ReadyProfileKey,
  readyProfiles,
  replacedFlows,
  templateGateReason,
  templateOfProfile,
} from "./flowTemplate";
import { applyTemplate } from "./flowTemplateService";
import styles from "./ReadyProfileDialog.module.css";
import { hasAllQueues, type QueueBindings, queuesOf, RoleQueues } from "./RoleQueues";

interface Props {
  data: BuilderData;
  /** Gets the flows when others than were named would give way. */
  onListed: (flows: HeldFlow[]) => void;
  /** Gets the flow that was made before something failed. */
  onClose: (made?: AutomationFlow) => void;
  onCreated: (flow: AutomationFlow) => void;
}

const connectionLabel = ({ name, isActive, status }: Connection) => {
  // Inactive wins over the connection status, so an inactive channel that reports "CONNECTED" is
  // still marked as inactive. A missing flag is not treated as inactive.
  if (isActive === false) return `${name} — inativo`;
  return status === "CONNECTED" ? name : `${name} — desconectado`;
};

/** What went wrong, in the back end's words or in those of the step itself. */
function failureText(failure: unknown): string {
  // Errors thrown by the steps below carry texts written for the user. The message of an Axios
  // error is technical, so it is blanked and the general text takes its place unless the back end
  // gave a reason.
  const own = isAxiosError(failure) ? "" : (failure as Error).message;
  return backendKey(failure) ?? (own || "Não foi possível concluir. Confira sua conexão e tente novamente.");
}

/** Sets up a whole attendance for one channel: profile, teams, hours and greeting. */
export function ReadyProfileDialog({ data, onListed, onClose, onCreated }: Props) {
  const { templates, contract, queues, connections, config, flows } = data;
  const noQueue = useNoQueue("Cadastre ao menos uma equipe em Filas & Chatbot.");
  const { saving, isSaving, run } = useSave();
  // Kept in state so that attempts made from this dialog share one key holder.
  const [keys] = useState(createIdempotencyKeys);
  const [profile, setProfile] = useState<ReadyProfileKey>("complete");
  // Null means that no channel was chosen yet; the select gets 0 instead. Nothing is preselected,
  // so the person has to name the channel that will be affected.
  const [channelId, setChannelId] = useState<number | null>(null);
  // The empty string means not chosen yet, which differs from "company", the choice for the
  // company's own hours.
  const [calendarId, setCalendarId] = useState<string | number>("");
  const [queueBindings, setBindings] = useState<QueueBindings>({});
  const [greeting, setGreeting] = useState("Olá! Como podemos ajudar? Escolha uma opção:");
  const [progress, setProgress] = useState("");
  const [error, setError] = useState("");
  // The flow left behind by a failed attempt. It is passed along on closing, so the owner learns
  // of it although the setup didn't finish.
  const [created, setCreated] = useState<AutomationFlow>();

  // Worked out on every render from the profile and the contract, so it can't lag behind either.
  // It may be undefined, and then most of the form is not shown.
  const template = templateOfProfile(templates, profile, contract);
  const { queueRoles: roles = [], erpProvider, readyProfile } = template?.settings ?? {};
  // Three cases: a template may have its own reason against use; without a template, the contract
  // either couldn't be read or has no ERP that suits the profile.
  const gate = template
    ? templateGateReason(template, contract)
    : contract.unread
      ? contractUnread
      : "Configure o ERP da empresa (SGP ou HubSoft) em Integrações para usar este perfil.";
  // Follows the chosen channel and the current list of flows. A shared flow blocks both buttons,
  // while replaced flows are merely announced.
  const { replaced, shared } = replacedFlows(flows, channelId);
  // Comes from the template's node with the id "menu". If there is none, the preview shows just
  // the greeting.
  const options = template?.nodes?.find(({ id }) => id === "menu")?.data?.options ?? [];
  // Testing the template first also narrows its type, which lets the function below use it without
  // another check. The queue check looks at the roles of the present template, so choices left
  // from another profile neither help nor hinder.
  const ready =
    template &&
    !gate &&
    !shared &&
    channelId !== null &&
    calendarId !== "" &&
    greeting.trim() !== "" &&
    hasAllQueues(roles, queueBindings);

  // Saves the flow and, if asked, activates it. Submitting the form activates; the other button
  // just saves.
  const finish = (activate: boolean) => {
    if (!ready) return;
    // A local variable and not state, because the failure handler and the final step need this
    // attempt's value at once, and a state update wouldn't be visible in their closures.
    let made: AutomationFlow | undefined;
    setError("");
    setCreated(undefined);
    const work = async () => {
      const channel = connections.find(({ id }) => id === channelId)?.name ?? "Atendimento";
      // The limit equals that of the name field when a template is applied by hand. The cut falls
      // at the end: a template name of 150 characters plus the separator of 3 leaves 7 for the
      // channel.
      const name = `${template.name} — ${channel}`.slice(0, 160);
      // Bindings are narrowed to this template's roles, since the state may still hold queues
      // picked while another profile was shown.
      const content = {
        name,
        channelId,
        calendarId,
        queueBindings: queuesOf(roles, queueBindings),
        greeting: greeting.trim(),
      };
      setProgress("Verificando e salvando…");
      // The template's key is included because it is sent apart from the content; otherwise two
      // templates with equal content would look like the same request.
      const headers = keys.headersFor({ template: template.key, content });
      // From here on a flow exists. Assigning it before any further step is what lets a later
      // failure say that it was saved.
      made = await applyTemplate(template.key, content, headers);
      const id = Number(made.id);
      // Creation may hand back a flow that is already published; validating and publishing are
      // then skipped.
      if (activate && !isPublished(made)) {
        setProgress("Validando o atendimento…");
        const { valid, errors = [] } = await validateFlow(id);
        if (!valid) throw new Error(errors.join(" ") || "Revise a configuração antes de ativar.");
        // Others may have published something for this channel since the dialog got its data, so
        // the list is fetched again right before publishing.
        const listed = await listFlows();
        // Holds the new flow itself and those the person was told about, as neither is a surprise.
        // With the new flow 12 and the announced flow 7, a list that replaces 7 and 9 stops the
        // activation because of 9. An announced flow that has gone meanwhile doesn't stop it.
        const seen = [id, ...replaced.map((flow) => flow.id)];
        if (replacedFlows(listed, channelId).replaced.some((flow) => !seen.includes(flow.id))) {
          // Hands over the fresh list before failing, so the owner can update its data and the
          // notice can name the flows at the next attempt.
          onListed(listed);
          throw new Error(publishedElsewhere);
        }
        setProgress("Ativando no canal escolhido…");
        // Adjusts the remembered flow to what the failure tells about it, then throws again.
        // Without the second throw the sequence would go on as if publishing had worked.
        await publishFlow(id).catch((failure) => {
          made = made && afterFailedPublishing(made, failure);
          throw failure;
        });
      }
      // It is done, also when it can't be read just now.
      const done = { ...made, ...(activate && { status: "published" }) };
      // A failed read must not turn finished work into an error, so the flow known from the
      // earlier steps stands in.
      const flow = await readFlow(id).catch(() => done);
      // A publish call that returned without error isn't taken as proof; the flow read back has to
      // be published too.
      if (activate && !isPublished(flow))
        throw new Error("A ativação não foi confirmada. Confira o fluxo e tente novamente.");
      // Closes without an argument, because the flow is reported through the success callback and
      // not as a leftover.
      onClose();
      onCreated(flow);
    };
    const onFailure = (failure: unknown) => {
      const saved =
        " O fluxo foi salvo. Você pode tentar novamente ou fechar e revisá-lo na lista de fluxos.";
      // The note about the saved flow is added only if creation got through. When the first
      // request fails there is nothing to find in the list.
      setError(failureText(failure) + (made ? saved : ""));
      return true;
    };
    // The action name tells the two buttons apart, so the spinner appears on the one that was
    // used. Progress is cleared in either outcome, and the flow is remembered just when the run
    // didn't succeed.
    void run(work, { action: activate ? "activate" : "save", onFailure }).then((done) => {
      setProgress("");
      if (!done) setCreated(made);
    });
  };

  return (
    <DialogFrame title="Atendimento pronto" maxWidth="md" onClose={() => onClose(created)} busy={saving}>
      <DialogForm onSubmit={() => finish(true)}>
        <DialogContent dividers className={builder.panel}>
          <p className={builder.hint}>
            Escolha um perfil, indique o canal e as equipes. Depois, você pode personalizar mensagens, imagens
            e regras no modo simples.
          </p>
          <div className={styles.profiles}>
            {readyProfiles.map(({ key, name, description, mark }) => (
              <div key={key} className={builder.card}>
                <Button
                  fullWidth
                  variant={key === profile ? "contained" : "outlined"}
                  aria-pressed={key === profile}
                  onClick={() => {
                    // Error and leftover flow belong to the former profile's attempt and are
                    // dropped. Channel, hours, greeting and queues stay, so comparing profiles
                    // costs no input.
                    setProfile(key);
                    setError("");
                    setCreated(undefined);
                  }}
                >
                  {name}
                </Button>
                {mark && <small className={styles.mark}>{mark}</small>}
                <small>{description}</small>
              </div>
            ))}
          </div>
          {gate && <Alert severity={template ? "warning" : "error"}>{gate}</Alert>}
          {template && (
            <>
              <p className={styles.plain}>
                Versão {readyProfile?.version} ·{" "}
                {erpProvider
                  ? `ERP: ${erpName(contract.provider) ?? "não configurado"}`
                  : "Sem dependência de ERP"}
                . A homologação no seu WhatsApp exige um teste após ativar.
              </p>
              <Choice
                label="Em qual canal atender?"
                value={channelId ?? 0}
                options={connections.map((one) => ({ value: one.id, label: connectionLabel(one) }))}
                onChange={setChannelId}
                helperText={connections.length === 0 && "Cadastre e conecte um canal em Conexões."}
              />
              <div className={builder.grid}>
                <RoleQueues roles={roles} queues={queues} value={queueBindings} onChange={setBindings} />
              </div>
              <p className={styles.plain}>
                {queues.length > 0
                  ? "Uma mesma equipe pode receber mais de um tipo de atendimento."
                  : noQueue}
              </p>
              <Choice
                label="Horário do atendimento humano"
                value={calendarId}
                options={[
                  { value: "company", label: "Usar os horários cadastrados na empresa" },
                  ...(config.fallbackCalendars ?? []).map(({ id, name }) => ({ value: id, label: name })),
                ]}
                onChange={setCalendarId}
                helperText="O bot atende a qualquer hora. O aviso de horário é usado ao encaminhar para uma equipe."
              />
              <TypedText
                label="Mensagem inicial"
                multiline
                minRows={2}
                value={greeting}
                slotProps={{ htmlInput: { maxLength: 1500 } }}
                onChange={setGreeting}
              />
              <section className={builder.card} aria-label="Menu que o cliente receberá">
                <h3>Menu que o cliente receberá</h3>
                <p className={styles.preview}>
                  {[greeting, ...options.map(({ digit, label }) => `${digit}. ${label}`)].join("\n")}
                </p>
                <small>Botões quando suportados pela conexão; opções numeradas como alternativa.</small>
              </section>
            </>
          )}
          {template && shared && (
            <Alert severity="error">
              Este canal compartilha um fluxo com outros canais. Separe os canais no fluxo atual antes de
              continuar.
            </Alert>
          )}
          {template && !shared && replaced.length > 0 && (
            <Alert severity="info">
              Ao ativar, substituirá {replaced.map(({ name }) => name).join(", ")} neste canal. O fluxo
              anterior ficará salvo como rascunho.
            </Alert>
          )}
          {error && <Alert severity="error">{error}</Alert>}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" disabled={saving} onClick={() => onClose(created)}>
            Fechar
          </Button>
          <ButtonWithSpinner
            variant="outlined"
            loading={isSaving({ action: "save" })}
            disabled={saving || !ready}
            onClick={() => finish(false)}
          >
            Salvar para revisar
          </ButtonWithSpinner>
          <ButtonWithSpinner
            type="submit"
            variant="contained"
            loading={isSaving({ action: "activate" })}
            loadingPosition="start"
            disabled={saving || !ready}
          >
            {(isSaving({ action: "activate" }) && progress) || "Verificar e ativar neste canal"}
          </ButtonWithSpinner>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}
