import { useState } from "react";
import { createIdempotencyKeys } from "../../core/data/idempotencyKey";
import { useSave } from "../../core/data/useSave";
import { failureStatus } from "../../core/http/failure";
import { toast } from "../../core/notify/toast";
import { type AutomationFlow, isPublished, newRecordOf } from "./flow";
import {
  createFlow,
  type FlowValidation,
  readFlow,
  deleteFlow as sendDelete,
  publishFlow as sendPublish,
  validateFlow as sendValidate,
  updateFlow,
} from "./flowService";
import { useFlowStore } from "./flowStore";
import { mergeFlows } from "./mergeFlows";
import { guardsOf, guardsToSettings } from "./runtimeGuards";

interface Options {
  /** The back end has this record now, and with it perhaps another status for others. */
  onChanged: (flow: AutomationFlow) => void;
  /** The edited flow has this id now, and its address with it. */
  onSaved: (id: number) => void;
  onDeleted: (id: number) => void;
}

/** A flow that a colleague has deleted is made anew by whoever still works on it. */
const unsaved = { id: undefined, status: "draft" };

function goneOrThrow(failure: unknown): undefined {
  if (failureStatus(failure) !== 404) throw failure;
}

/** Saves, checks, publishes and deletes the edited flow, one thing at a time. */
export function useFlowOperations({ onChanged, onSaved, onDeleted }: Options) {
  const store = useFlowStore();
  const { saving: busy, isSaving, run } = useSave();
  const [keys] = useState(createIdempotencyKeys);
  const [validation, setValidation] = useState<FlowValidation | null>(null);

  /** Whether the flow of now is still the edited one when an answer arrives. */
  const watch = () => {
    const { opened } = store.getState();
    return () => store.getState().opened === opened;
  };

  /** The record as it was saved; nothing when there is no name to save it under. */
  const save = async (): Promise<AutomationFlow | null> => {
    const { flow: edited, base, company } = store.getState();
    if (!edited.name) {
      toast.error("Informe um nome para o fluxo.");
      return null;
    }
    const isEdited = watch();
    // Somebody else may have changed or published it since.
    const now = edited.id ? await readFlow(edited.id).catch(goneOrThrow) : undefined;
    const latest = now ? mergeFlows(base, edited, { ...base, ...now }) : { ...edited, ...unsaved };
    const settings = { ...latest.settings, ...guardsToSettings(guardsOf(latest.settings, company)) };
    const sent = { ...latest, settings };
    let saved: AutomationFlow;
    if (latest.id && !isPublished(latest)) {
      saved = { ...sent, ...(await updateFlow(latest.id, sent)) };
      toast.success("Rascunho salvo. Publique para aplicar ao atendimento.");
    } else {
      // A published flow goes on as it is: what was changed becomes a draft of its own.
      const record = newRecordOf(sent);
      const created = await createFlow(record, keys.headersFor(record));
      saved = { ...record, status: "draft", ...created } as AutomationFlow;
      keys.done();
      toast.success(
        isPublished(latest)
          ? "Cópia em rascunho salva. O fluxo publicado continua ativo até você publicar esta cópia."
          : "Rascunho criado. Publique para ativar.",
      );
    }
    if (isEdited()) {
      store.edits.adopt(saved, edited);
      setValidation(null);
      if (saved.id) onSaved(saved.id);
    }
    onChanged(saved);
    return saved;
  };

  const validate = async (): Promise<AutomationFlow | null> => {
    const isEdited = watch();
    const saved = await save();
    if (!saved?.id) return null;
    const answer = await sendValidate(saved.id);
    if (isEdited()) setValidation(answer);
    if (answer.valid) {
      toast.success("Rascunho validado pelo servidor. Revise os avisos antes de publicar.");
      return saved;
    }
    toast.error("O fluxo possui ajustes obrigatórios antes de publicar.");
    return null;
  };

  const start = (action: string, work: () => Promise<unknown>) => run(work, { action, saves: true });

  return {
    busy,
    /** Whether this is what is being done. */
    isDoing: (action: string) => isSaving({ action }),
    /** One thing after the other; the same one again does nothing. */
    start,
    validation,
    clearValidation: () => setValidation(null),
    saveDraft: async () => {
      let saved: AutomationFlow | null = null;
      await start("save", async () => {
        saved = await save();
      });
      return Boolean(saved);
    },
    validateFlow: () => void start("validate", validate),
    publishFlow: () =>
      void start("publish", async () => {
        const isEdited = watch();
        const checked = await validate();
        if (!checked?.id) return;
        await sendPublish(checked.id);
        toast.success("Fluxo publicado e ativado com sucesso!");
        if (isEdited()) {
          store.edits.adopt({ ...store.getState().base, status: "published" });
          setValidation(null);
        }
        onChanged({ ...checked, status: "published" });
      }),
    deleteFlow: (id: number) =>
      void start("delete", async () => {
        await sendDelete(id);
        toast.success("Fluxo removido com sucesso!");
        onDeleted(id);
      }),
  };
}
