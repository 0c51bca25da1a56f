/*
 * Ties the list, the usage dashboard and the settings form to one shared hook that holds the
 * loaded data and the unsaved edits. The page itself keeps which provider is chosen, which editor
 * tab is open and a counter of choices. Picking a row goes through show, and the form's edits go
 * back to the hook under the selected provider, so the list and the form show the same edited
 * values.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { useAsk } from "../../core/kit/page/useAsk";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import kit from "../../core/kit/show/pageKit.module.css";
import { AiProviderEditor, type EditorTab } from "./AiProviderEditor";
import { AiProviderList } from "./AiProviderList";
import { AiProviderSettingsForm } from "./AiProviderSettingsForm";
import styles from "./AiProviders.module.css";
import { AiUsageDashboard } from "./AiUsageDashboard";
import { useAiProviders } from "./useAiProviders";

const removal = "Remover esta integração de IA desta empresa? A chave salva será apagada.";

/** Where a company connects the AI that its automation uses, and sees what it costs. */
export default function AiProvidersPage() {
  const ai = useAiProviders();
  const { data } = ai;
  const ask = useAsk();
  // Stays undefined until the first answer arrives.
  const [chosen, setChosen] = useState<string>();
  // Part of the form's React key. Choosing the same provider again turns "openai 1" into "openai
  // 2", which builds the form anew. Typed values survive that, as they are held in the hook.
  const [choices, setChoices] = useState(0);
  const below = useOpensBelow();
  const [tab, setTab] = useState<EditorTab>("settings");

  // A choice that is missing from a later answer gives way to that answer's first provider.
  // Storing the result during render is sound because the next render finds both values equal and
  // stops.
  const selected = chosen && data?.providers.includes(chosen) ? chosen : data?.first;
  // The first answer decides it once; later ones leave it alone.
  if (selected && selected !== chosen) setChosen(selected);
  const show = (provider: string) => {
    setChosen(provider);
    setChoices(choices + 1);
    setTab("settings");
    below.show();
  };
  const remove = async (provider: string) => {
    // Nothing is sent unless the question is answered with yes.
    if (await ask("Remover integração", removal)) await ai.remove(provider);
  };
  const integrations = data?.providers.map(ai.integrationOf) ?? [];
  const begin = () => {
    // Creates nothing: it opens the first provider that has neither a key nor an active state. If
    // openai has a key and gemini is untouched, gemini opens. When all are in use the first one
    // opens, and an empty list does nothing.
    const free = integrations.find(({ hasApiKey, isActive }) => !hasApiKey && !isActive);
    const next = (free ?? integrations[0])?.provider;
    if (next) show(next);
  };

  return (
    <div className={kit.page}>
      <PageHeader
        title="Integrações de Inteligência Artificial"
        description="Gerencie suas integrações com provedores de IA e configure modelos, prompts e fallback."
        right={
          <Button variant="contained" disabled={!data} onClick={begin}>
            Nova integração
          </Button>
        }
      />
      <LoadNotice of={ai} rows={6} />
      {data && selected && (
        <div className={styles.page}>
          <AiUsageDashboard usage={data.usage} />
          <div className={styles.columns}>
            <AiProviderList integrations={integrations} selected={selected} onSelect={show} />
            <AiProviderEditor
              below={below}
              integration={ai.integrationOf(selected)}
              usage={data.usage}
              logs={data.logs}
              tab={tab}
              onTab={setTab}
              onEdit={(edit) => ai.edit(selected, edit)}
            >
              <AiProviderSettingsForm
                // With each choice the key is hidden again.
                key={`${selected} ${choices}`}
                integration={ai.integrationOf(selected)}
                models={data.models[selected] ?? []}
                saving={ai.isSaving({ record: selected, action: "save" })}
                removing={ai.isSaving({ record: selected, action: "remove" })}
                testing={ai.isTesting({ record: selected })}
                onEdit={(edit) => ai.edit(selected, edit)}
                onSave={() => void ai.save(selected)}
                onRemove={() => void remove(selected)}
                onTest={() => void ai.test(selected)}
              />
            </AiProviderEditor>
          </div>
        </div>
      )}
    </div>
  );
}
