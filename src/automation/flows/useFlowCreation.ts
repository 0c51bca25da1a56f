import { useState } from "react";
import { mayBeDone } from "../../core/http/lostAnswer";
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import type { FlowTemplate } from "../templates/flowTemplate";
import { applyTemplate } from "../templates/flowTemplateService";
import type { BuilderMode } from "./BuilderContext";
import type { AutomationFlow } from "./flow";
import {
  afterFailedPublishing,
  createFlowOnce,
  publishedElsewhere,
  publishFlow,
  validateFlow,
} from "./flowService";

interface Options {
  start: (action: string, work: () => Promise<unknown>) => Promise<boolean>;
  /** Whether a colleague has published a flow unseen, which the list shows from then on. */
  showUnseen: () => Promise<boolean>;
  /** The flow exists, whether or not it answers customers already; the guided start shows it in the tree. */
  onCreated: (flow: AutomationFlow, mode?: BuilderMode) => void;
}

/** Checks and publishes a flow that was just made, and says how far it came. */
async function activate(
  flow: AutomationFlow & { id: number },
  showUnseen: Options["showUnseen"],
): Promise<AutomationFlow> {
  try {
    const { valid, errors = [] } = await validateFlow(flow.id);
    if (!valid || (await showUnseen())) {
      const pending = errors.join(" ") || "Revise as pendências antes de publicar.";
      const reason = valid ? publishedElsewhere : pending;
      toast.warning(`O fluxo foi salvo como rascunho. ${reason}`);
      return flow;
    }
    await publishFlow(flow.id);
    toast.success("Fluxo criado e publicado com sucesso através do Assistente!");
    return { ...flow, status: "published" };
  } catch (failure) {
    toastError(failure, true);
    if (!mayBeDone(failure)) {
      toast.warning("O fluxo foi salvo como rascunho: revise as pendências e publique manualmente.");
    }
    return afterFailedPublishing(flow, failure);
  }
}

/** Makes whole flows at once: from the guided start, or from a template that needs no answers. */
export function useFlowCreation({ start, showUnseen, onCreated }: Options) {
  const [create, setCreate] = useState(createFlowOnce);
  return {
    /** Whatever the guided start makes from now on is another flow. */
    beginAnew: () => setCreate(createFlowOnce),
    /** Whether the flow was made. */
    createFromWizard: (record: AutomationFlow, activateImmediately: boolean): Promise<boolean> =>
      start("create", async () => {
        const flow = { ...record, ...(await create(record)) };
        const { id } = flow;
        if (activateImmediately && id) {
          onCreated(await activate({ ...flow, id }, showUnseen), "tree");
          return;
        }
        toast.success("Fluxo criado com sucesso através do Assistente!");
        onCreated(flow, "tree");
      }),
    createFromTemplate: ({ key }: FlowTemplate) =>
      void start(`create ${key}`, async () => {
        const day = new Date().toLocaleDateString("pt-BR");
        const flow = await applyTemplate(key, { name: `Fluxo ${key.toUpperCase()} - ${day}` });
        toast.success("Fluxo criado a partir do template com sucesso!");
        onCreated(flow);
      }),
  };
}
