/*
 * Edits the menu options of the draft, one row for each option. The list itself belongs to the
 * wizard: a row sends a patch for its own place, and a new list goes up through change. Adding and
 * removing pass the whole list through numbered, because the digits belong to places and not to
 * options. Rows are also keyed by place, which is why focus needs care when one of them goes.
 */
import AddIcon from "@mui/icons-material/Add";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { onePress } from "../../core/browser/onePress";
import { Choice, TypedText } from "../../core/kit/form/controls";
import { useNoQueue } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import type { StepProps } from "./flowSteps";
import styles from "./wizard.module.css";
import { erpOption, menuCapabilities, numbered, type WizardMenuOption } from "./wizardMenu";

interface RowProps extends Pick<StepProps, "contract" | "queues"> {
  /** It was just added: it comes into view, with the cursor. */
  added: boolean;
  option: WizardMenuOption;
  /**
   * True for the last remaining option, whose remove button is disabled so that the menu can't be
   * emptied here.
   */
  alone: boolean;
  /**
   * Takes only the fields that change; the list merges them into the option at this place.
   */
  onChange: (patch: Partial<WizardMenuOption>) => void;
  /**
   * Receives the list item of the row, so that the list can find the neighbour that should get the
   * focus.
   */
  onRemove: (row: Element | null) => void;
}

function OptionRow({ option, added, alone, contract, queues, onChange, onRemove }: RowProps) {
  const { digit, label, type, capabilityId = "", queueId } = option;
  const noQueue = useNoQueue("Nenhuma fila cadastrada");
  // Without a contract nothing is usable, which disables the ERP choice below.
  const usable = contract ? menuCapabilities(contract) : [];
  // The patch comes whole from erpOption, so the fields of the former action don't linger. An id
  // that isn't usable, such as the empty one, changes nothing.
  const choose = (id: string) => {
    const capability = usable.find((one) => one.id === id);
    if (capability) onChange(erpOption(capability, queues));
  };
  return (
    <li className={styles.option}>
      <div className={styles.optionHead}>
        <Chip size="small" color="primary" label={digit} />
        <TypedText
          autoFocus={added}
          label={`Texto da Opção ${digit}`}
          value={label}
          onChange={(text) => onChange({ label: text })}
        />
        <IconButton
          color="error"
          aria-label={`Remover opção ${digit}`}
          disabled={alone}
          onClick={({ currentTarget }) => onRemove(currentTarget.closest("li"))}
        >
          <DeleteIcon />
        </IconButton>
      </div>
      <div className={builder.grid}>
        <Choice
          label="Tipo de Ação"
          value={type}
          options={[
            { value: "human", label: "Fila de Atendimento" },
            { value: "action", label: "Ação real do ERP", disabled: usable.length === 0 },
          ]}
          onChange={(next) => {
            // Choosing "action" again would otherwise replace the chosen capability with the first
            // usable one.
            if (next === type) return;
            // Switching to the ERP starts with the first usable capability. Switching back must
            // clear the ERP fields, since the final check counts an option as an ERP action by its
            // capabilityId; the label and the queue are kept.
            if (next === "action") choose(usable[0]?.id ?? "");
            else
              onChange({
                type: "human",
                action: "falar_humano",
                capabilityId: "",
                aliases: [],
                requiresIdentification: false,
                requiresConfirmation: false,
              });
          }}
        />
        {type === "action" && (
          <Choice
            label="Ação"
            value={capabilityId}
            options={usable.map((one) => ({ value: one.id, label: one.label || one.id }))}
            onChange={choose}
          />
        )}
        <Choice
          label={type === "action" ? "Fila se precisar de atendimento" : "Fila de destino"}
          value={queueId}
          options={queues.map(({ id, name }): { value: number | ""; label: string } => ({
            value: id,
            label: name,
          }))}
          helperText={(queues.length === 0 && noQueue) || (type === "human" && "Encaminhamento humano")}
          onChange={(id) => onChange({ queueId: id })}
        />
      </div>
    </li>
  );
}

/** The menu that customers will see, with what stands behind each line. */
export function WizardOptions({ draft, change, contract, queues }: StepProps) {
  const { options } = draft;
  // The place of the option added last. It lives as long as this step is shown, so coming back to
  // the step doesn't move the cursor to an old option.
  const [added, setAdded] = useState<number>();
  // With three options the new one gets place 3 and the label "Nova Opção 4". The old length is
  // the new place, because the option goes to the end. It has no digit of its own until the list
  // is numbered, and its queue is the first one, or empty when there are none.
  const add = () => {
    setAdded(options.length);
    const label = `Nova Opção ${options.length + 1}`;
    const queueId: WizardMenuOption["queueId"] = queues[0]?.id ?? "";
    const option = { label, type: "human" as const, action: "falar_humano", aliases: [], queueId };
    change({ options: numbered([...options, option]) });
  };
  return (
    <>
      <div className={builder.headline}>
        <div className={builder.explained}>
          <h3>4. Opções do Menu & Destinos</h3>
          <p>Configure o que o cliente vê e para onde cada opção o direciona.</p>
        </div>
        <Button variant="outlined" startIcon={<AddIcon />} onClick={add}>
          Nova Opção
        </Button>
      </div>
      <ol className={styles.options}>
        {options.map((option, place) => (
          <OptionRow
            // biome-ignore lint/suspicious/noArrayIndexKey: an option is known by its place
            key={place}
            option={option}
            added={place === added}
            alone={options.length === 1}
            contract={contract}
            queues={queues}
            onChange={(patch) =>
              change({ options: options.map((one, at) => (at === place ? { ...one, ...patch } : one)) })
            }
            onRemove={(row) => {
              // The next option comes to lie under the pointer, and has the focus. After the last one there is none.
              onePress();
              // Rows are keyed by place, so removing a middle one leaves its elements to the
              // option that moves up, and the last row's elements disappear. Only when the last
              // option goes is the pressed button lost, so the focus moves to the first button of
              // the row before it, while that row can still be reached from this one.
              if (place === options.length - 1) row?.previousElementSibling?.querySelector("button")?.focus();
              // Filters by place, since two options may have the same label. Removing the second
              // of three makes the third the second, and numbering gives it the matching digit.
              change({ options: numbered(options.filter((_one, at) => at !== place)) });
            }}
          />
        ))}
      </ol>
    </>
  );
}
