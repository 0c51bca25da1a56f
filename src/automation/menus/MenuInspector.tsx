/*
 * Edits one menu block: its message, its picture, the way options are sent and the order of the
 * options. The parts read the flow from the store and write through its edit functions, so they
 * keep no state of their own. Opening an option or adding one is left to the parent through
 * callbacks. The opening and the sending parts are exported separately, because the step editor
 * shows them without the option list.
 */
import AddIcon from "@mui/icons-material/Add";
import DownIcon from "@mui/icons-material/ArrowDownward";
import UpIcon from "@mui/icons-material/ArrowUpward";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { Toggle, TypedText } from "../../core/kit/form/controls";
import builder from "../flows/builder.module.css";
import type { FlowNode } from "../flows/flow";
import { useFlow, useFlowEdits } from "../flows/flowStore";
import { BlockMediaEditor } from "../flows/panels/BlockMediaEditor";
import { SatisfactionModeSelect } from "../flows/panels/SatisfactionModeSelect";
import styles from "./menus.module.css";
import { limits, optionText } from "./menuTree";
import { imageOwner, moveMenuOption } from "./treeOperations";

/** The picture and the words with which a menu opens. */
export function MenuOpening({ menu, label }: { menu: FlowNode; label: string }) {
  const { patchBlockData } = useFlowEdits();
  const flow = useFlow((state) => state.flow);
  // The picture may belong to a block other than the menu. When the owner is the start block, the
  // heading changes and the media editor works on that block, while message and options still come
  // from the menu.
  const owner = imageOwner(flow, menu);
  const { id, data } = menu;
  return (
    <>
      <TypedText
        id={`menu-message-${id}`}
        label={label}
        multiline
        minRows={2}
        value={data?.message ?? ""}
        slotProps={{ htmlInput: { maxLength: limits.message } }}
        helperText="Use {{nome}} para incluir o nome identificado do cliente."
        onChange={(message) => patchBlockData(id, { message })}
      />
      <h3>{owner.type === "start" ? "Imagem de abertura do atendimento" : "Imagem deste menu"}</h3>
      <BlockMediaEditor
        blockId={owner.id}
        message={data?.message}
        options={(data?.options ?? []).map(optionText)}
      />
    </>
  );
}

/** How the options of all menus are sent, and whether the flow asks at its end. */
export function MenuWays({ label }: { label: string }) {
  const { patchSettings } = useFlowEdits();
  // Strict comparison, so a flow without settings or without this field shows the switch as off.
  const interactive = useFlow(({ flow }) => flow.settings?.interactiveMenuEnabled === true);
  return (
    <>
      <Toggle
        label={label}
        checked={interactive}
        onChange={(interactiveMenuEnabled) => patchSettings({ interactiveMenuEnabled })}
      />
      <SatisfactionModeSelect />
    </>
  );
}

interface Props {
  menu: FlowNode;
  /**
   * `place` is the zero-based index in the options, not the digit the customer types.
   */
  onSelectOption: (place: number) => void;
  onAddOption: () => void;
}

/** A menu with its message, its picture and its options. */
export function MenuInspector({ menu, onSelectOption, onAddOption }: Props) {
  const { patchFlow } = useFlowEdits();
  // A menu without data or options is shown as an empty list, and the add button stays enabled.
  const options = menu.data?.options ?? [];
  // The change is computed from the flow that `patchFlow` passes in, not from the one rendered
  // here. The buttons at both ends are disabled, so `place + delta` stays within the list: with
  // three options, place 0 can only go to 1 and place 2 only to 1.
  const move = (place: number, delta: -1 | 1) =>
    patchFlow((flow) => moveMenuOption(flow, menu.id, place, delta));
  return (
    <>
      <MenuOpening menu={menu} label="Mensagem do menu" />
      <MenuWays label="Enviar opções como botões clicáveis (vale para todo o fluxo)" />
      <section className={builder.card}>
        <h3>Opções</h3>
        <ul className={styles.options}>
          {options.map((option, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: an option is known by its place
            <li key={place}>
              <button type="button" onClick={() => onSelectOption(place)}>
                {option.digit || place + 1} · {optionText(option)}
              </button>
              <IconButton
                size="small"
                aria-label={`Subir ${optionText(option)}`}
                disabled={place === 0}
                onClick={() => move(place, -1)}
              >
                <UpIcon fontSize="small" />
              </IconButton>
              <IconButton
                size="small"
                aria-label={`Descer ${optionText(option)}`}
                disabled={place === options.length - 1}
                onClick={() => move(place, 1)}
              >
                <DownIcon fontSize="small" />
              </IconButton>
            </li>
          ))}
        </ul>
        <Button startIcon={<AddIcon />} disabled={options.length >= limits.options} onClick={onAddOption}>
          Adicionar opção
        </Button>
      </section>
    </>
  );
}
