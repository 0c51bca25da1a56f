import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import { type AutomationFlow, isPublished, mayBeLive, newRecordOf, wholeFlow } from "./flow";
import {
  afterFailedPublishing,
  type FlowValidation,
  findFlow,
  type HeldFlow,
  listFlows,
  publishedElsewhere,
  readFlow,
  deleteFlow as sendDelete,
  publishFlow as sendPublish,
  validateFlow as sendValidate,
  updateFlow,
} from "./flowService";
import { begunWith, useFlowStore } from "./flowStore";
import { mergeFlows, servesSame } from "./mergeFlows";
import { guardsOf, guardsToSettings } from "./runtimeGuards";

interface Options {
  /** What the screen lists. */
  flows: HeldFlow[];
  /** The back end has this record now, and with it perhaps another status for others. */
  onChanged: (flow: AutomationFlow) => void;
  /** The list as it is now, which its reader is told to look at. */
  onListed: (flows: HeldFlow[]) => void;
  /** The edited flow has this id now, and its address with it. */
  onSaved: (id: number) => void;
  onDeleted: (id: number) => void;
}

/** A flow that a colleague has deleted is made anew by whoever still works on it. */
const unsaved = { id: undefined, status: "draft" };

const tellChanged = () => toast.warning("Outra pessoa mudou este fluxo. Confira antes de publicar.");

/** Saves, checks, publishes and deletes the edited flow, one thing at a time. */
export function useFlowOperations({ flows, onChanged, onListed, onSaved, onDeleted }: Options) {
  const store = useFlowStore();
  const { saving: busy, isSaving, run } = useSave();
  const [validation, setValidation] = useState<FlowValidation | null>(null);

  /** Whether the flow of now is still the edited one when an answer arrives. */
  const watch = () => {
    const { opened } = store.getState();
    return () => store.getState().opened === opened;
  };

  /** What was saved, and whether customers would get of it what the screen showed. */
  const save = async (): Promise<{ flow: AutomationFlow; wasShown: boolean } | null> => {
    const { flow: edited, base, company, create } = store.getState();
    if (!edited.name) {
      toast.error("Informe um nome para o fluxo.");
      return null;
    }
    const isEdited = watch();
    // Somebody else may have changed or published it since.
    const now = edited.id ? await findFlow(edited.id) : undefined;
    const latest = now
      ? mergeFlows(begunWith(store.getState(), now), edited, { ...base, ...now })
      : { ...edited, ...unsaved };
    const wasShown = edited.id === latest.id && servesSame(edited, latest, company);
    const settings = { ...latest.settings, ...guardsToSettings(guardsOf(latest.settings, company)) };
    const sent = { ...latest, settings };
    let saved: AutomationFlow;
    let done = "Rascunho salvo. Publique para aplicar ao atendimento.";
    if (latest.id && !isPublished(latest)) {
      if (isEdited()) store.setState({ unheard: edited });
      saved = { ...sent, ...(await updateFlow(latest.id, sent)) };
    } else {
      // A published flow goes on as it is: what was changed becomes a draft of its own.
      const record = newRecordOf(sent);
      saved = { ...record, status: "draft", ...(await create(record)) } as AutomationFlow;
      done = isPublished(latest)
        ? "Cópia em rascunho salva. O fluxo publicado continua ativo até você publicar esta cópia."
        : "Rascunho criado. Publique para ativar.";
    }
    // What the back end has made of it, such as values that it fills in, is no colleague's work later.
    const held = saved.id && (await readFlow(saved.id).catch(() => undefined));
    saved = wholeFlow({ ...saved, ...held });
    toast.success(done);
    if (!wasShown) tellChanged();
    if (isEdited()) {
      store.edits.adopt(saved, edited);
      store.setState({ unheard: undefined });
      setValidation(null);
      if (saved.id) onSaved(saved.id);
    }
    onChanged(saved);
    return { flow: saved, wasShown };
  };

  const validate = async ({ id }: AutomationFlow, isEdited: () => boolean): Promise<boolean> => {
    if (!id) return false;
    const answer = await sendValidate(id);
    if (isEdited()) setValidation(answer);
    if (answer.valid) toast.success("Rascunho validado pelo servidor. Revise os avisos antes de publicar.");
    else toast.error("O fluxo possui ajustes obrigatórios antes de publicar.");
    return answer.valid;
  };

  const start = (action: string, work: () => Promise<unknown>) => run(work, { action, saves: true });

  /** Whether customers are answered by a flow that its reader doesn't know as live; from then on the list shows it. */
  const showUnseen = async (): Promise<boolean> => {
    const listed = await listFlows();
    const { live } = store.getState();
    const shown = flows.filter(mayBeLive).map(({ id }) => id);
    const isUnseen = listed.some(
      (one) => isPublished(one) && !(live.includes(one.id) && shown.includes(one.id)),
    );
    if (isUnseen) onListed(listed);
    return isUnseen;
  };

  return {
    busy,
    showUnseen,
    /** Whether this is what is being done. */
    isDoing: (action: string) => isSaving({ action }),
    /** One thing after the other; the same one again does nothing. */
    start,
    validation,
    clearValidation: () => setValidation(null),
    saveDraft: async () => {
      let saved = false;
      await start("save", async () => {
        saved = Boolean(await save());
      });
      return saved;
    },
    validateFlow: () =>
      void start("validate", async () => {
        const isEdited = watch();
        const saved = await save();
        if (saved) await validate(saved.flow, isEdited);
      }),
    publishFlow: () =>
      void start("publish", async () => {
        const isEdited = watch();
        const saved = await save();
        if (!saved?.wasShown || !(await validate(saved.flow, isEdited))) return;
        const { flow } = saved;
        // Somebody else may have saved theirs while it was checked.
        const now = await findFlow(Number(flow.id));
        if (!now || !servesSame(flow, { ...flow, ...now }, store.getState().company)) {
          tellChanged();
          if (now && isEdited()) store.edits.readAgain(now);
          return;
        }
        if (await showUnseen()) {
          toast.warning(publishedElsewhere);
          return;
        }
        await sendPublish(Number(flow.id)).catch((failure) => {
          onChanged(afterFailedPublishing(flow, failure));
          throw failure;
        });
        toast.success("Fluxo publicado e ativado com sucesso!");
        if (isEdited()) {
          store.edits.adopt({ ...store.getState().base, status: "published" });
          setValidation(null);
        }
        onChanged({ ...flow, status: "published" });
      }),
    /** Deletes a flow, given as it was when its author was asked. */
    deleteFlow: ({ id, status }: HeldFlow) =>
      void start("delete", async () => {
        const now = await findFlow(id);
        // Nobody takes the company's automation away for a draft.
        if (now && isPublished(now) && !isPublished({ status })) {
          onChanged(now);
          toast.warning("Outra pessoa publicou este fluxo. Ele já atende clientes.");
          return;
        }
        await sendDelete(id);
        toast.success("Fluxo removido com sucesso!");
        onDeleted(id);
      }),
  };
}
