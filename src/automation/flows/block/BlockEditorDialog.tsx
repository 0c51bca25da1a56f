/*
 * Shows the selected block in a dialog with three tabs, with the fallback rules above them. The
 * block comes from the flow store and its parts write each change straight back, so closing the
 * dialog discards nothing and saving concerns the whole flow. The caller decides which tab comes
 * first; after that the dialog keeps the chosen tab itself.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useState } from "react";
import { DialogForm } from "../../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../../core/kit/form/ButtonWithSpinner";
import { TabBar } from "../../../core/kit/page/TabBar";
import { TabPanel } from "../../../core/kit/page/TabPanel";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import { blockLook } from "../flow";
import { selectedBlock, useFlow, useFlowEdits } from "../flowStore";
import { FallbackRulesPanel } from "../panels/FallbackRulesPanel";
import { ActionPart } from "./ActionPart";
import { ContentPart } from "./ContentPart";
import { PathPart } from "./PathPart";

type Part = "content" | "action" | "path";

interface Props {
  open: boolean;
  part: Part;
  onClose: () => void;
}

/**
 * The keys are the values of Part; as const keeps them literal, so that the tab bar can hand them
 * on as such.
 */
const parts = [
  { key: "content", label: "Conteúdo" },
  { key: "action", label: "Ação" },
  { key: "path", label: "Caminho" },
] as const;

function Editor({ part, onClose }: Omit<Props, "open">) {
  const { data, busy, saveDraft } = useBuilder();
  const { removeBlock, patchBlockData } = useFlowEdits();
  const block = useFlow(selectedBlock);
  const flowName = useFlow(({ flow }) => flow.name);
  // Part of the key of ContentPart together with the block's id, so its fields are built anew when
  // either changes and hold nothing of the former text.
  const opened = useFlow((state) => state.opened);
  // The flow's own fallback rules, passed to the panel as the base beside those of the block.
  const base = useFlow(({ flow }) => flow.settings?.flowFallback);
  // Takes part as its starting value only. BlockEditorDialog uses part as the key, so a request
  // for another tab mounts a fresh Editor instead of being ignored here.
  const [chosen, setChosen] = useState<Part>(part);
  // The selection may lead to no block, for instance just after a removal. The check stands below
  // the hooks because their order must be the same in every render.
  if (!block) return null;
  const { id, type, label } = block;
  // The start can't be removed, whether it is known by its type or by its id, and nothing can be
  // while an operation is busy. Saving closes the dialog only when saveDraft reports success;
  // otherwise it stays open.
  return (
    <DialogFrame
      maxWidth="md"
      title={
        <>
          <span
            aria-hidden
            style={{
              display: "inline-block",
              width: 14,
              height: 14,
              marginRight: 10,
              borderRadius: 4,
              background: blockLook(type).color,
            }}
          />
          Editar bloco
        </>
      }
      subtitle={`${label || id} · ${flowName}`}
      closeText="Fechar editor"
      onClose={onClose}
    >
      {/* Enter closes it, as all changes are in the flow already. */}
      <DialogForm onSubmit={onClose}>
        <TabBar
          tabs={parts}
          value={chosen}
          onChange={setChosen}
          group="block"
          aria-label="Seções do editor do bloco"
        />
        <DialogContent dividers className={styles.panel}>
          <FallbackRulesPanel
            key={id}
            block
            baseValue={base}
            value={block.data?.flowFallback}
            queues={data.queues}
            onChange={(flowFallback) => patchBlockData(id, { flowFallback })}
          />
          <TabPanel value={chosen} name={chosen} group="block" className={styles.panel}>
            {chosen === "content" && <ContentPart key={`${opened} ${id}`} block={block} />}
            {chosen === "action" && <ActionPart block={block} />}
            {chosen === "path" && <PathPart block={block} onAdded={() => setChosen("content")} />}
          </TabPanel>
        </DialogContent>
        <DialogActions>
          <Button
            color="error"
            sx={{ marginRight: "auto" }}
            disabled={type === "start" || id === "start" || busy}
            onClick={() => {
              // Changes the flow in the store at once, without asking; it takes a save to keep the
              // removal.
              removeBlock(id);
              onClose();
            }}
          >
            Excluir bloco
          </Button>
          <Button type="submit">Fechar</Button>
          <ButtonWithSpinner
            variant="contained"
            loading={busy}
            onClick={() => void saveDraft().then((saved) => saved && onClose())}
          >
            Salvar rascunho
          </ButtonWithSpinner>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}

/** One block with all that it says and does, and where it leads. Changes are in the flow at once. */
export function BlockEditorDialog({ open, ...props }: Props) {
  // Unmounting while closed makes the next opening start at the requested tab rather than at the
  // one last used.
  return open ? <Editor key={props.part} {...props} /> : null;
}
