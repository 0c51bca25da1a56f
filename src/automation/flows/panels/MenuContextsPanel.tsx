/*
 * Lets the user pick a menu of the current flow for each of four situations. The choices come from
 * the flow's own nodes, and each pick is written at once to the menuContexts setting in the flow
 * store.
 */
import { Choice } from "../../../core/kit/form/controls";
import styles from "../builder.module.css";
import { type MenuContext, menusOf, stepChoices } from "../flow";
import { useFlow, useFlowEdits } from "../flowStore";

/**
 * The key is the field written in menuContexts; none is the text of the empty choice, telling what
 * applies without a menu.
 */
const menuContextLabels: { key: MenuContext; label: string; none: string }[] = [
  { key: "initial", label: "Menu inicial", none: "Seguir o bloco de início" },
  { key: "waiting", label: "Enquanto aguarda humano", none: "Usar o menu inicial" },
  { key: "outside", label: "Aguardando fora do horário", none: "Usar o menu inicial" },
  { key: "closed", label: "Após atendimento encerrado", none: "Usar o menu inicial" },
];

/** Which menu a customer gets in each situation. */
export function MenuContextsPanel() {
  const { patchSettings } = useFlowEdits();
  const nodes = useFlow(({ flow }) => flow.nodes);
  // Undefined until something is stored, which the selects show as the empty choice. Each change
  // spreads the existing entries first, so the other situations keep their menus, and the empty
  // choice is stored as null.
  const contexts = useFlow(({ flow }) => flow.settings?.menuContexts);
  const menus = stepChoices(menusOf(nodes));
  return (
    <section className={styles.card}>
      <h2>Menus de entrada e retorno</h2>
      <p className={styles.hint}>
        Escolha um menu deste fluxo para cada situação. As alterações entram em vigor depois de publicar. A
        reentrada e suas mensagens são configuradas em Configurações → Atendimento.
      </p>
      <div className={styles.grid}>
        {menuContextLabels.map(({ key, label, none }) => (
          <Choice
            key={key}
            label={label}
            value={contexts?.[key] ?? ""}
            options={[{ value: "", label: none }, ...menus]}
            onChange={(id) => patchSettings({ menuContexts: { ...contexts, [key]: id || null } })}
          />
        ))}
      </div>
    </section>
  );
}
