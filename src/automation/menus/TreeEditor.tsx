/*
 * Shows the flow as a tree beside an editor for one row, and builds that tree anew from the
 * store's flow on each render. The selection is therefore kept as a row key and not as an item,
 * and a key the new tree lacks gives way to a default row. Choosing an action goes through
 * picking: a row or the panel sets it, the dialog opens, and applyActionPick either patches the
 * flow or keeps the thrown message to show it.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { useState } from "react";
import { TypedText } from "../../core/kit/form/controls";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { useBuilder } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import type { AutomationFlow } from "../flows/flow";
import { useFlow, useFlowEdits } from "../flows/flowStore";
import { ActionPickerDialog } from "./ActionPickerDialog";
import { MenuTreeList } from "./MenuTreeList";
import type { TreeRowActions } from "./MenuTreeRow";
import styles from "./menus.module.css";
import { buildMenuTree, type MenuTree, type MenuTreeItem } from "./menuTree";
import { TreeDetailPanel } from "./TreeDetailPanel";
import { type ActionPick, addMenuOption, changeOptionAction } from "./treeOperations";

interface Picking {
  menuId: string;
  /** None for a new option. */
  optionIndex?: number;
}

/**
 * The index keeps the order in which rows were made, so this is the first question with a row of
 * its own; a submenu shown as an option doesn't count. Without one it is the first root, and with
 * no roots undefined.
 */
const defaultItem = ({ index, roots }: MenuTree): MenuTreeItem | undefined =>
  [...index.values()].find(({ kind, nodeType }) => kind === "node" && nodeType === "question") ?? roots[0];

/**
 * Counts warnings, not rows: a row with two of them adds two.
 */
const issuesText = (count: number) =>
  `${count === 1 ? "1 etapa precisa de atenção." : `${count} pontos precisam de atenção.`} Procure o ícone de alerta na árvore.`;

/** The flow as a tree of what customers get, with an editor for the chosen row beside it. */
export function TreeEditor() {
  const { setTab, setMode, openDialog } = useBuilder();
  const { patchFlow } = useFlowEdits();
  const flow = useFlow((state) => state.flow);
  const tree = buildMenuTree(flow);
  const [selectedKey, setSelectedKey] = useState<string>();
  const [collapsed, setCollapsed] = useState(new Set<string>());
  const [picking, setPicking] = useState<Picking | null>(null);
  // Holds the flow object that was refused. The message shows only while the store still returns
  // that same object, so an edit that replaces it hides the message without a reset.
  const [refusal, setRefusal] = useState<{ text: string; of: AutomationFlow }>();
  const below = useOpensBelow();
  const item = tree.index.get(selectedKey ?? "") ?? defaultItem(tree);

  const select = (key: string | undefined) => {
    setRefusal(undefined);
    setSelectedKey(key);
    if (key) below.show();
  };
  const goToStep = (nodeId: string) => {
    // Link and outcome rows carry a nodeId too, but only point to the step or hang below it. A
    // step reached through an option has no node row, so the option without linkTo is its place.
    const found = [...tree.index.values()].find(
      (one) => one.nodeId === nodeId && ["option", "node"].includes(one.kind) && !one.linkTo,
    );
    if (found) select(found.key);
  };
  const applyActionPick = (pick: ActionPick) => {
    if (!picking) return;
    const { menuId, optionIndex } = picking;
    setPicking(null);
    setRefusal(undefined);
    // Taken before the patch, as the new option goes to the end: with two options at places 0 and
    // 1, the row to select is opt:menu:2.
    const count = flow.nodes?.find(({ id }) => id === menuId)?.data?.options?.length ?? 0;
    // A full menu makes addMenuOption throw. The select comes after the patch, so a refused option
    // leaves the selection where it was.
    try {
      if (optionIndex !== undefined) {
        patchFlow((latest) => changeOptionAction(latest, menuId, optionIndex, pick));
        return;
      }
      patchFlow((latest) => addMenuOption(latest, menuId, pick));
      select(`opt:${menuId}:${count}`);
    } catch (failure) {
      setRefusal({ text: (failure as Error).message, of: flow });
    }
  };
  // What the dialog starts from when an existing option is changed: the label comes from the
  // option, team and phrases from the step its row leads to.
  const chosen = () => {
    const { menuId, optionIndex = -1 } = picking ?? {};
    const option = flow.nodes?.find(({ id }) => id === menuId)?.data?.options?.[optionIndex];
    const step = flow.nodes?.find(({ id }) => id === tree.index.get(`opt:${menuId}:${optionIndex}`)?.nodeId);
    return { label: option?.label, queueId: step?.data?.queueId, aliases: step?.data?.aliases };
  };

  const row: Omit<TreeRowActions, "stop"> = {
    selectedKey: item?.key,
    collapsed,
    onSelect: select,
    onAddOption: (menuId) => setPicking({ menuId }),
    onToggle: (key) => {
      // A copy, because React takes the same Set object for an unchanged state. delete returns
      // false for a key that wasn't there, which is when it has to be added.
      const next = new Set(collapsed);
      if (!next.delete(key)) next.add(key);
      setCollapsed(next);
    },
  };
  // Empty sections disappear with their headings; the special one stays, since its rows are made
  // for any flow.
  const sections = [
    { title: "Etapas do atendimento", items: tree.roots },
    { title: "Situações especiais", items: tree.special },
    { title: "Etapas sem ligação", items: tree.orphans },
  ].filter(({ items }) => items.length > 0);
  return (
    <>
      <div className={styles.header}>
        <TypedText label="Nome do atendimento" value={flow.name} onChange={(name) => patchFlow({ name })} />
        <Button disabled={!flow.id} onClick={() => openDialog("test")}>
          Testar menu
        </Button>
        <Button onClick={() => setTab("connections")}>Canais</Button>
        <Button onClick={() => setMode("map")}>Ver no mapa</Button>
      </div>
      {tree.issues > 0 && <Alert severity="warning">{issuesText(tree.issues)}</Alert>}
      {/* What was done since has left it behind. */}
      {refusal?.of === flow && (
        <Alert severity="error" onClose={() => setRefusal(undefined)}>
          {refusal.text}
        </Alert>
      )}
      <div className={styles.columns}>
        <nav className={`${builder.card} ${styles.tree}`} aria-label="Etapas do atendimento">
          {sections.map(({ title, items }) => (
            <section key={title}>
              <h3>{title}</h3>
              <MenuTreeList label={title} items={items} {...row} />
            </section>
          ))}
        </nav>
        <TreeDetailPanel
          below={below}
          item={item}
          loose={tree.orphans.some(({ key }) => key === item?.key)}
          onSelect={select}
          onGo={goToStep}
          onAddOption={(menuId) => setPicking({ menuId })}
          onChangeOption={({ menuId = "", optionIndex = 0 }) => setPicking({ menuId, optionIndex })}
        />
      </div>
      {picking && (
        <ActionPickerDialog
          title={picking.optionIndex === undefined ? "Nova opção: o que ela faz?" : "O que esta opção faz?"}
          {...(picking.optionIndex !== undefined && { initial: chosen() })}
          onClose={() => setPicking(null)}
          onPick={applyActionPick}
        />
      )}
    </>
  );
}
