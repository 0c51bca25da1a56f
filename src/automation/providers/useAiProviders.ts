/*
 * Keeps the loaded answer and the unsaved edits apart and lays one over the other whenever an
 * integration is asked for, so reading again doesn't wipe what is being typed. Edits are collected
 * per provider. A save or removal sends its request first and then, through show, drops the edits
 * it covered, updates the held data and reloads. A test sends the edited values but leaves the
 * edits alone.
 */
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { changedSince } from "../../core/data/changedSince";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import {
  type AiProviderIntegration,
  type AiProviderSettings,
  type AiProviders,
  newAiProviderIntegration,
  readAiProviders,
  removeAiProvider,
  saveAiProvider,
  savedIntegration,
  testAiProvider,
} from "./aiProvider";

export type ProviderEdit = Partial<Omit<AiProviderIntegration, "provider" | "settings">> & {
  settings?: Partial<AiProviderSettings>;
};

type Edits = Partial<Record<string, ProviderEdit>>;

/**
 * Settings are merged one level down, so an edit of the temperature keeps an earlier edit of the
 * prompt.
 */
const join = <T extends ProviderEdit>(held: T, edit: ProviderEdit | undefined): T => ({
  ...held,
  ...edit,
  settings: { ...held.settings, ...edit?.settings },
});

/** What is left to save; nothing when all of it was sent. */
function unsent(
  { settings = {}, ...held }: ProviderEdit,
  { settings: sentSettings = {}, ...sent }: ProviderEdit,
): ProviderEdit | undefined {
  const left = { ...changedSince(held, sent), settings: changedSince(settings, sentSettings) };
  // left always has the key settings, so more than one key means that another field is still
  // unsaved.
  return Object.keys(left).length > 1 || Object.keys(left.settings).length > 0 ? left : undefined;
}

/** The company's integrations with what somebody has changed and not saved yet, which only its own save ends. */
export function useAiProviders() {
  const loaded = useLoad("ai-providers", readAiProviders);
  const { data, setData, reload } = loaded;
  const [edits, setEdits] = useState<Edits>({});
  const { isSaving, run } = useSave();
  // A test goes on beside a save.
  const tests = useSave();
  // Fully saved providers stay in edits as undefined, so the values are tested and not the keys.
  useKeepPage(Object.values(edits).some(Boolean));

  const editedOf = (held: AiProviders | undefined, provider: string): AiProviderIntegration =>
    join(held?.integrations[provider] ?? newAiProviderIntegration(provider), edits[provider]);
  /** Shows at once what a provider has become, and reads the rest again. */
  const show = (integration: AiProviderIntegration) => {
    const { provider } = integration;
    // The edits as they were when the save or removal was started. The update below works on the
    // current ones, so text typed while the request ran is kept.
    const sent = edits[provider] ?? {};
    setEdits((held) => ({ ...held, [provider]: unsent(held[provider] ?? {}, sent) }));
    setData((held) => held && { ...held, integrations: { ...held.integrations, [provider]: integration } });
    reload();
  };

  return {
    ...loaded,
    integrationOf: (provider: string) => editedOf(data, provider),
    edit: (provider: string, edit: ProviderEdit) =>
      setEdits((held) => ({ ...held, [provider]: join(held[provider] ?? {}, edit) })),
    isSaving,
    isTesting: tests.isSaving,
    save: (provider: string) =>
      run(
        async () => {
          // A colleague may have changed other settings since.
          const integration = editedOf(await readAiProviders(), provider);
          // If this fails, show isn't reached and the edits remain.
          await saveAiProvider(integration);
          toast.success("Configuração de IA salva.");
          show(savedIntegration(integration));
        },
        { record: provider, action: "save", saves: true },
      ),
    remove: (provider: string) =>
      run(
        async () => {
          await removeAiProvider(provider);
          toast.success("Integração removida.");
          show(newAiProviderIntegration(provider));
        },
        { record: provider, action: "remove", saves: true },
      ),
    test: (provider: string) =>
      tests.run(
        async () => {
          // An answer without ok counts as a failure.
          const { ok, message = "" } = await testAiProvider(editedOf(data, provider));
          if (ok) toast.success(message);
          else toast.error(message);
          reload();
        },
        { record: provider },
      ),
  };
}
