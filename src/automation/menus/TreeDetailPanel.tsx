/*
 * Edits whichever row of the tree is selected. The panel finds the row's step in the store by its
 * id and picks an editor by the row's kind; option rows and node rows can both end in StepEditor,
 * which picks again by the step's type. Field changes go straight to the store, while selecting a
 * row, adding an option and changing what an option does are handed to the parent through
 * callbacks. Removals pass through a question first.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { type ReactNode, useState } from "react";
import { TypedText } from "../../core/kit/form/controls";
import { BelowList } from "../../core/kit/page/BelowList";
import type { OpensBelow } from "../../core/kit/page/useOpensBelow";
import { useBuilder } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import { type FlowNode, menusOf } from "../flows/flow";
import { useFlow, useFlowEdits } from "../flows/flowStore";
import { ConnectionDiagnosisPanel } from "../flows/panels/ConnectionDiagnosisPanel";
import { FallbackRulesPanel } from "../flows/panels/FallbackRulesPanel";
import { MenuContextsPanel } from "../flows/panels/MenuContextsPanel";
import { MenuInspector } from "./MenuInspector";
import { limits, type MenuTreeItem, stepShortLabel } from "./menuTree";
import { StepInspector } from "./StepInspector";
import { moveMenuOption, removeLooseStep, removeMenuOption, setOptionFields } from "./treeOperations";

interface Props {
  below: OpensBelow;
  /**
   * Undefined when the tree has no row to show, as with a flow without steps.
   */
  item: MenuTreeItem | undefined;
  /** It stands among the steps that nothing leads to. */
  loose: boolean;
  /**
   * Undefined clears the choice, and the parent then falls back to its default row.
   */
  onSelect: (key: string | undefined) => void;
  /** Selects the row that shows this step. */
  onGo: (nodeId: string) => void;
  onAddOption: (menuId: string) => void;
  onChangeOption: (item: MenuTreeItem) => void;
}

/**
 * A button that turns into a question, and calls onRemove only once that was confirmed.
 */
function Removal({ text, onRemove }: { text: string; onRemove: () => void }) {
  // Three states: undefined before anything was asked, true while asking, false after Cancelar.
  // Keeping undefined and false apart stops the button from taking the focus when a row is merely
  // opened.
  const [asking, setAsking] = useState<boolean>();
  if (!asking) {
    return (
      <Button
        // The focus comes back once the question was called off.
        autoFocus={asking === false}
        color="error"
        startIcon={<DeleteIcon />}
        sx={{ alignSelf: "start" }}
        onClick={() => setAsking(true)}
      >
        {text}
      </Button>
    );
  }
  return (
    <Alert
      severity="warning"
      action={
        <>
          <Button
            color="error"
            onClick={({ currentTarget }) => {
              // The panel stays, and shows another row.
              currentTarget.closest<HTMLElement>("section[tabindex]")?.focus({ preventScroll: true });
              // The focus moves first, while the pressed button still stands inside the section.
              // The removal can take that button away, and the keyboard user's place with it.
              onRemove();
            }}
          >
            Remover
          </Button>
          <Button autoFocus color="inherit" onClick={() => setAsking(false)}>
            Cancelar
          </Button>
        </>
      }
    >
      Remover também as etapas que só existem aqui?
    </Alert>
  );
}

type StepProps = Pick<Props, "onSelect" | "onAddOption"> & { step: FlowNode };

/**
 * Chooses the fields by the step's type. It serves node rows and options that show their step in
 * place, so it must not rely on the row, only on the step.
 */
function StepEditor({ step, onSelect, onAddOption }: StepProps) {
  const { setMode, openDialog } = useBuilder();
  const { patchBlockData } = useFlowEdits();
  const nodes = useFlow(({ flow }) => flow.nodes);
  const { id, type, data } = step;
  if (type === "start") {
    return (
      <>
        <p>É por aqui que toda conversa começa. As etapas seguintes aparecem na árvore.</p>
        {menusOf(nodes).length === 0 && (
          <Button variant="contained" onClick={() => openDialog("wizard")}>
            Criar atendimento guiado
          </Button>
        )}
      </>
    );
  }
  // The inspector reports an option's place in the menu; the key built from it has to match the
  // opt:id:place form that buildMenuTree gives its option rows.
  if (type === "question") {
    return (
      <MenuInspector
        menu={step}
        onSelectOption={(place) => onSelect(`opt:${id}:${place}`)}
        onAddOption={() => onAddOption(id)}
      />
    );
  }
  if (type === "action" || type === "human") return <StepInspector step={step} />;
  // Remaining types get a message field if they hold a string. The test is on the type, so an
  // emptied message keeps its field and can be filled again.
  return (
    <>
      {typeof data?.message === "string" && (
        <TypedText
          label="Mensagem"
          multiline
          minRows={2}
          value={data.message}
          slotProps={{ htmlInput: { maxLength: limits.message } }}
          onChange={(message) => patchBlockData(id, { message })}
        />
      )}
      <Alert severity="info" action={<Button onClick={() => setMode("map")}>Abrir no mapa</Button>}>
        Condições, tempos e integrações deste tipo de etapa são configurados no Mapa avançado.
      </Alert>
    </>
  );
}

/**
 * Edits one place in a menu: its button text, the step behind it, its order and its removal. Where
 * linkTo is set, the step is not edited here but only pointed to, since its full row stands
 * elsewhere.
 */
function OptionEditor({
  item,
  step,
  ...props
}: Omit<Props, "loose" | "below"> & { item: MenuTreeItem; step?: FlowNode }) {
  const { patchFlow } = useFlowEdits();
  const { menuId = "", optionIndex = 0, linkTo } = item;
  // Read from the flow and not from the row, whose label is already composed, such as “2 · Pagar”.
  // The length also tells where Descer has to stop.
  const options = useFlow(({ flow }) => flow.nodes?.find(({ id }) => id === menuId)?.data?.options) ?? [];
  // The field shows label and falls back to text, but a change writes both, so the two agree from
  // the first edit on.
  const option = options[optionIndex] ?? {};
  // Serves as the key of Removal. The selected row's key names a place, so after moving the option
  // at place 1 down, opt:menu:1 stays selected and shows its former neighbour. The new count
  // remounts Removal and drops an open question.
  const [moves, setMoves] = useState(0);
  const move = (delta: -1 | 1) => {
    // The change is computed from the flow that patchFlow hands in, not from the one this render
    // saw.
    patchFlow((flow) => moveMenuOption(flow, menuId, optionIndex, delta));
    setMoves(moves + 1);
  };
  return (
    <>
      <TypedText
        label="Texto do botão"
        value={option.label || option.text || ""}
        slotProps={{ htmlInput: { maxLength: limits.button } }}
        onChange={(text) =>
          patchFlow((flow) => setOptionFields(flow, menuId, optionIndex, { label: text, text }))
        }
      />
      <Button variant="outlined" sx={{ alignSelf: "start" }} onClick={() => props.onChangeOption(item)}>
        {step ? "Trocar o que esta opção faz" : "Escolher o que esta opção faz"}
      </Button>
      {linkTo && step ? (
        <Alert severity="info" action={<Button onClick={() => props.onGo(linkTo)}>Ir para a etapa</Button>}>
          Esta opção leva a “{stepShortLabel(step)}”, que também é usada em outro ponto do fluxo.
        </Alert>
      ) : (
        step && <StepEditor step={step} onSelect={props.onSelect} onAddOption={props.onAddOption} />
      )}
      <div className={builder.chips}>
        <Button disabled={optionIndex === 0} onClick={() => move(-1)}>
          Subir
        </Button>
        <Button disabled={optionIndex >= options.length - 1} onClick={() => move(1)}>
          Descer
        </Button>
      </div>
      <Removal
        // Another option has come to this place, about which nobody was asked.
        key={moves}
        text="Remover opção"
        onRemove={() => {
          // The following options move up, so the old key would now name the next option. Clearing
          // the selection below keeps that one from appearing in the removed one's stead.
          patchFlow((flow) => removeMenuOption(flow, menuId, optionIndex));
          props.onSelect(undefined);
        }}
      />
    </>
  );
}

/** What the chosen row of the tree stands for, to be changed. */
export function TreeDetailPanel({ below, item, loose, ...props }: Props) {
  // These hooks stand before the early return because React needs the same hooks in the same order
  // on each render, with or without an item.
  const { openDialog, data } = useBuilder();
  const { patchBlock, patchSettings, patchFlow } = useFlowEdits();
  // Can be undefined even with an item: context and fallback rows carry no nodeId, and an option
  // that leads nowhere carries null.
  const step = useFlow(({ flow }) => flow.nodes?.find(({ id }) => id === item?.nodeId));
  const fallback = useFlow(({ flow }) => flow.settings?.flowFallback);
  if (!item) {
    return (
      <section className={builder.card}>
        <p>Este fluxo ainda não tem etapas. </p>
        <Button variant="contained" onClick={() => openDialog("wizard")}>
          Criar atendimento guiado
        </Button>
      </section>
    );
  }
  // Called as a plain function, not rendered as a component. A component type created anew on each
  // render would remount its fields at every keystroke and lose the focus.
  const editor = (): ReactNode => {
    switch (item.kind) {
      case "option":
        return <OptionEditor item={item} step={step} {...props} />;
      case "outcome":
        return (
          <>
            <p>
              O resultado vem da consulta de conexão no ERP. Escolha a orientação padrão ou um menu próprio
              para cada resultado em “Avançado”.
            </p>
            {step && <ConnectionDiagnosisPanel technical={step} advancedOpen />}
          </>
        );
      case "context":
        return <MenuContextsPanel />;
      case "fallback":
        return (
          <FallbackRulesPanel
            value={fallback}
            queues={data.queues}
            onChange={(flowFallback) => patchSettings({ flowFallback })}
          />
        );
      case "link":
        return (
          <Alert
            severity="info"
            action={<Button onClick={() => props.onGo(item.nodeId ?? "")}>Ir para a etapa</Button>}
          >
            Este caminho volta para uma etapa que já aparece na árvore.
          </Alert>
        );
      // Only the kind "node" is left here. The step is checked because the item and the store are
      // looked up separately.
      default:
        if (!step) return null;
        return (
          <>
            {step.type !== "start" && (
              <TypedText
                label="Nome da etapa"
                value={step.label ?? ""}
                slotProps={{ htmlInput: { maxLength: limits.name } }}
                onChange={(label) => patchBlock(step.id, { label })}
              />
            )}
            <StepEditor step={step} onSelect={props.onSelect} onAddOption={props.onAddOption} />
            {loose && (
              <Removal
                text="Remover etapa solta"
                onRemove={() => {
                  patchFlow((flow) => removeLooseStep(flow, step.id));
                  props.onSelect(undefined);
                }}
              />
            )}
          </>
        );
    }
  };
  return (
    <BelowList below={below} className={builder.card} label={item.label} backText="Voltar às etapas">
      <div>
        <h2>{item.label}</h2>
        {item.subtitle && <small>{item.subtitle}</small>}
      </div>
      {item.issues.map((issue) => (
        <Alert key={issue} severity="warning">
          {issue}
        </Alert>
      ))}
      {/* Each row begins its own editor, with its own questions. */}
      <div key={item.key} className={builder.panel}>
        {editor()}
      </div>
    </BelowList>
  );
}
