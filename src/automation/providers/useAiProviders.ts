import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import {
  type AiProviderIntegration,
  type AiProviderSettings,
  newAiProviderIntegration,
  readAiProviders,
  removeAiProvider,
  saveAiProvider,
  testAiProvider,
} from "./aiProvider";

export type ProviderEdit = Partial<Omit<AiProviderIntegration, "provider" | "settings">> & {
  settings?: Partial<AiProviderSettings>;
};

type Edits = Partial<Record<string, ProviderEdit>>;

const join = (held: ProviderEdit | undefined, edit: ProviderEdit): ProviderEdit => ({
  ...held,
  ...edit,
  settings: { ...held?.settings, ...edit.settings },
});

/** The company's integrations with what somebody has changed and not saved yet, which only its own save ends. */
export function useAiProviders() {
  const loaded = useLoad("ai-providers", readAiProviders);
  const { data, setData } = loaded;
  const [edits, setEdits] = useState<Edits>({});
  const { saving, run } = useSave();
  const test = useSave();
  useKeepPage(Object.values(edits).some(Boolean));

  const integrationOf = (provider: string): AiProviderIntegration => {
    const stored = data?.integrations[provider] ?? newAiProviderIntegration(provider);
    const edit = edits[provider];
    return { ...stored, ...edit, settings: { ...stored.settings, ...edit?.settings } };
  };
  const refresh = async () => {
    const answer = await readAiProviders();
    setData(() => answer);
  };
  /** What was changed while the save ran stays. */
  const drop = (provider: string, sent: ProviderEdit | undefined) =>
    setEdits((held) => (held[provider] === sent ? { ...held, [provider]: undefined } : held));

  return {
    ...loaded,
    integrationOf,
    edit: (provider: string, edit: ProviderEdit) =>
      setEdits((held) => ({ ...held, [provider]: join(held[provider], edit) })),
    busy: saving,
    testing: test.saving,
    save: (provider: string) =>
      run(async () => {
        await saveAiProvider(integrationOf(provider));
        toast.success("Configuração de IA salva.");
        await refresh();
        drop(provider, edits[provider]);
      }),
    remove: (provider: string) =>
      run(async () => {
        await removeAiProvider(provider);
        toast.success("Integração removida.");
        drop(provider, edits[provider]);
        await refresh();
      }),
    test: (provider: string) =>
      test.run(async () => {
        const { ok, message = "" } = await testAiProvider(integrationOf(provider));
        if (ok) toast.success(message);
        else toast.error(message);
        await refresh();
      }),
  };
}
