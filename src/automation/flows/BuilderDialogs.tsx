/*
 * Shows the dialog that the builder has asked for and passes on what comes out of it. The queues,
 * connections and contract come from the builder's context, the id and name of the edited flow
 * from the flow store. Flows made from a ready profile or a template are reported through
 * onCreated, those of the wizard through createFromWizard.
 */
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { toast } from "../../core/notify/toast";
import { type BuilderDialog, useBuilder } from "./BuilderContext";
import { type AutomationFlow, isPublished } from "./flow";
import type { HeldFlow } from "./flowService";
import { useFlow } from "./flowStore";

/**
 * Each dialog sits behind its own dynamic import, so its code isn't part of this module's static
 * imports. The modules use named exports, hence the step that picks the component.
 */
const FlowTestDialog = lazyDialog(() =>
  import("../simulation/FlowTestDialog").then((module) => module.FlowTestDialog),
);
const ReadyProfileDialog = lazyDialog(() =>
  import("../templates/ReadyProfileDialog").then((module) => module.ReadyProfileDialog),
);
const ApplyTemplateDialog = lazyDialog(() =>
  import("../templates/ApplyTemplateDialog").then((module) => module.ApplyTemplateDialog),
);
const FlowCreationWizard = lazyDialog(() =>
  import("../wizard/FlowCreationWizard").then((module) => module.FlowCreationWizard),
);

interface Props {
  /**
   * Null shows none, a string names one of the fixed dialogs, and an object is the template to
   * apply. As typeof null is "object" too, the template branch also has to test for null.
   */
  dialog: BuilderDialog | null;
  onClose: () => void;
  /** The list as it is now. */
  onListed: (flows: HeldFlow[]) => void;
  /** A flow was made that isn't in the list yet. */
  onCreated: (flow: AutomationFlow) => void;
  createFromWizard: (flow: AutomationFlow, activate: boolean) => Promise<boolean>;
}

/** Where flows are made at once, and where the edited one is tried. */
export function BuilderDialogs({ dialog, onClose, onListed, onCreated, createFromWizard }: Props) {
  const { data } = useBuilder();
  // A flow without an id can't be tried: the test dialog stays away even when it is asked for.
  const id = useFlow(({ flow }) => flow.id);
  const name = useFlow(({ flow }) => flow.name);
  const { queues, connections, contract } = data;
  return (
    <>
      {dialog === "test" && id && (
        <FlowTestDialog flowId={id} flowName={name} queues={queues} onClose={onClose} />
      )}
      {dialog === "ready" && (
        <ReadyProfileDialog
          data={data}
          onListed={onListed}
          onClose={(made) => {
            // The dialog may close with a flow or without one. Only a flow that was made is
            // reported, after the dialog has been told to close.
            onClose();
            if (made) onCreated(made);
          }}
          onCreated={(flow) => {
            // The published state of the new flow decides the wording, because a ready profile can
            // end up active or as a draft.
            toast.success(
              isPublished(flow)
                ? "Perfil ativo no canal escolhido. Faça um teste pelo WhatsApp para homologar o atendimento."
                : "Perfil salvo como rascunho para revisão.",
            );
            onCreated(flow);
          }}
        />
      )}
      {typeof dialog === "object" && dialog && (
        <ApplyTemplateDialog
          template={dialog}
          queues={queues}
          onClose={onClose}
          onCreated={(flow) => {
            toast.success("Modelo aplicado como novo rascunho. Revise e teste antes de publicar.");
            onCreated(flow);
          }}
        />
      )}
      <FlowCreationWizard
        open={dialog === "wizard"}
        known={contract}
        queues={queues}
        connections={connections}
        onClose={onClose}
        onFlowCreated={createFromWizard}
      />
    </>
  );
}
