/*
 * Holds the fields of the first three steps of the widget wizard. Each step gets the control of
 * the wizard's one form and binds its fields to it by name, so the steps neither pass values to
 * each other nor save anything. The wizard mounts one step at a time, and the values live on in
 * the form while their fields are gone. The names must be keys of the form's type, since the
 * wizard saves the form as a whole.
 */
import { type Control, useController } from "react-hook-form";
import { listQueues } from "../../administration/queues/queueService";
import { useChoices } from "../../core/data/useChoices";
import { FieldHelpDialog } from "../../core/kit/dialog/FieldHelpDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormColor } from "../../core/kit/form/FormColor";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { RecordSelect } from "../../core/kit/form/RecordSelect";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./WebchatWidgetWizard.module.css";
import { WidgetLogo } from "./WidgetLogo";
import type { WebchatWidgetForm } from "./webchatService";

interface Props {
  /**
   * Must come from the same useForm call for all steps; with a control of its own, a step would
   * write to values that the wizard never saves.
   */
  control: Control<WebchatWidgetForm>;
}

/**
 * The name is the one field the wizard insists on: while it is blank, the button that leads on is
 * disabled. The other fields here can stay as they are.
 */
export function AppearanceStep({ control }: Props) {
  return (
    <>
      <FieldRow>
        <FormText control={control} name="name" label="Nome" placeholder="Site da empresa" autoFocus />
        <FormColor control={control} name="primaryColor" label="Cor principal" />
      </FieldRow>
      <WidgetLogo control={control} />
      <FormText control={control} name="initialMessage" label="Mensagem inicial" multiline rows={2} />
      <FormSelect
        control={control}
        name="position"
        label="Posição do botão"
        options={[
          { value: "right", label: "Direita" },
          { value: "left", label: "Esquerda" },
        ]}
      />
    </>
  );
}

export function QueueStep({ control }: Props) {
  // The select for records takes a value and a change handler instead of a control, so the field
  // is bound by hand here. It ends up in the same form as the others.
  const queue = useController({ control, name: "defaultQueueId" }).field;
  // The queues are read when this step is mounted, not when the wizard opens. A failed read isn't
  // reported by the hook, because the notice below the select tells of it in place.
  const queues = useChoices("queue", "queues", (signal) => listQueues(signal), { report: false });
  // Until the queues arrive, or if they can't be read, the select gets an empty list and still
  // offers the company's default. The step therefore never blocks the way to the next one. The
  // switches are independent fields: turning one on or off changes no other.
  return (
    <>
      <div className={styles.row}>
        <RecordSelect
          label="Fila de atendimento"
          records={queues.data ?? []}
          value={queue.value}
          onChange={queue.onChange}
          emptyText="Padrão da empresa"
          helperText="Sem fila escolhida: a primeira fila da empresa"
        />
        <FieldHelpDialog title="Fila de atendimento">
          Em qual fila as conversas do site entram. Os atendentes dessa fila recebem o aviso e podem assumir.
          Sem fila escolhida, entra na primeira fila da empresa. Se a empresa tem um fluxo de automação
          publicado, ele responde primeiro, como nos outros canais.
        </FieldHelpDialog>
      </div>
      {/* The company's own choice is there without them. */}
      <LoadNotice of={queues} unread="Não foi possível carregar as filas." />
      <p>A conversa segue o fluxo de automação publicado da empresa (o mesmo dos outros canais).</p>
      <div className={styles.checks}>
        <FormSwitch control={control} name="humanEnabled" label="Atendimento humano" />
        <span>
          <FormSwitch control={control} name="aiEnabled" label="IA" />
          <FieldHelpDialog title="IA no WebRare">
            Com a IA ligada, o assistente virtual responde as dúvidas enquanto nenhum atendente assumiu.
            Quando um atendente assume, a IA para de responder nessa conversa.
          </FieldHelpDialog>
        </span>
      </div>
      <div className={styles.checks}>
        <FormSwitch control={control} name="requireName" label="Pedir nome" />
        <span>
          <FormSwitch control={control} name="requirePhone" label="Pedir telefone" />
          <FieldHelpDialog title="Pedir telefone">
            O visitante precisa informar o telefone antes de começar. O número aparece no atendimento e
            permite retornar a conversa pelo WhatsApp ou por ligação se ele sair do site.
          </FieldHelpDialog>
        </span>
        <FormSwitch control={control} name="requireEmail" label="Pedir e-mail" />
      </div>
      <FormText control={control} name="offlineMessage" label="Mensagem fora do horário" multiline />
    </>
  );
}

export function DomainsStep({ control }: Props) {
  // The form keeps "active" or "inactive", and the Portuguese words are only labels. Since the
  // wizard saves on leaving this step, the status chosen here goes out together with everything
  // from the two steps before.
  return (
    <>
      <div className={styles.row}>
        <FormText
          control={control}
          name="authorizedDomain"
          label="Domínios autorizados"
          placeholder="minhaempresa.com.br, www.minhaempresa.com.br"
          helperText="Separe por vírgula. Vazio: o rare pode ser embutido em qualquer site. O link direto funciona sempre."
        />
        <FieldHelpDialog
          title="Domínios autorizados"
          items={[
            ["minhaempresa.com.br, www.minhaempresa.com.br", "o rare só abre dentro desses sites"],
            ["Vazio", "qualquer site pode colocar este rare"],
          ]}
          note="O link direto do rare (para mandar por WhatsApp, Instagram ou e-mail) funciona sempre, mesmo com domínios preenchidos."
        >
          Os sites em que este rare pode aparecer. Escreva cada um sem http:// ou https:// e separe por
          vírgula. Assim ninguém copia o rare para outro site.
        </FieldHelpDialog>
      </div>
      <FormSelect
        control={control}
        name="status"
        label="Situação"
        options={[
          { value: "active", label: "Publicado" },
          { value: "inactive", label: "Inativo" },
        ]}
      />
    </>
  );
}
