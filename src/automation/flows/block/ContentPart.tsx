/*
 * Edits a block's title, type, media and message, and for a timer also when and how the
 * conversation ends. Every field writes to the flow store as it changes. What a timer leaves unset
 * is shown from the flow's settings or from a fixed default, and is written to the block only once
 * someone changes it.
 */
import Alert from "@mui/material/Alert";
import { Choice, NumberField, TypedText } from "../../../core/kit/form/controls";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import { blockLook, blockTypes, type FlowNode, nodesOf } from "../flow";
import { useFlow, useFlowEdits } from "../flowStore";
import { BlockMediaEditor } from "../panels/BlockMediaEditor";

/**
 * The last resort for a timer's closing message, after the block's own and the flow's.
 */
const closing = "Atendimento finalizado. Se precisar de mais alguma coisa, é só chamar por aqui.";

/** What a block is called and what it says. */
export function ContentPart({ block }: { block: FlowNode }) {
  const { ai } = useBuilder();
  const { patchBlock, patchBlockData } = useFlowEdits();
  // The fallback stands outside the selector, which thus returns the store's own value and not a
  // new array on each call.
  const edges = useFlow(({ flow }) => flow.edges) ?? [];
  const settings = useFlow(({ flow }) => flow.settings) ?? {};
  // A block may have no data yet; the empty object lets the fields show their defaults.
  const { id, type, label, data = {} } = block;
  // Without a start, no conversation begins.
  const isOnlyStart = useFlow(
    ({ flow }) => type === "start" && nodesOf(flow).filter((node) => node.type === "start").length === 1,
  );
  // Connections without a label are left out, since the labels are what the media editor gets as
  // options.
  const leaving = edges.filter(({ source, label: text }) => source === id && text);
  // The timer's minutes come from the block, then from the session setting, then from 10. A block
  // with 0 and a setting of 30 shows 30, as zero and unreadable values count as unset. A missing
  // closeTicket counts as yes, because only an explicit false turns it off. An emptied closing
  // message falls back as well, so the field shows the flow's text or the default again. Condition
  // and timer blocks get no media editor.
  return (
    <>
      <Alert severity="info">{blockLook(type).help}</Alert>
      <div className={styles.grid}>
        <TypedText
          label="Título do bloco"
          value={label ?? ""}
          onChange={(next) => patchBlock(id, { label: next })}
        />
        <Choice
          label="Tipo"
          value={type}
          disabled={isOnlyStart}
          options={blockTypes.map(({ value, label: name }) => ({
            value: value as string,
            label: name,
            disabled: value === "ai" && !ai.active,
          }))}
          onChange={(next) => patchBlock(id, { type: next })}
        />
      </div>
      {!["condition", "timer"].includes(type) && (
        <BlockMediaEditor
          blockId={id}
          message={data.message}
          options={leaving.map(({ label: text }) => text ?? "")}
        />
      )}
      <TypedText
        label="Mensagem enviada ao cliente"
        multiline
        minRows={3}
        value={data.message ?? ""}
        onChange={(message) => patchBlockData(id, { message })}
      />
      {type === "timer" && (
        <>
          <div className={styles.grid}>
            <NumberField
              label="Minutos sem resposta"
              value={Number(data.timeoutMinutes) || Number(settings.sessionTtlMinutes) || 10}
              onChange={(timeoutMinutes) => patchBlockData(id, { timeoutMinutes })}
            />
            <Choice
              label="Fechar ticket"
              value={data.closeTicket !== false}
              options={[
                { value: true, label: "Sim" },
                { value: false, label: "Não, apenas sair do fluxo" },
              ]}
              onChange={(closeTicket) => patchBlockData(id, { closeTicket })}
            />
          </div>
          <TypedText
            label="Mensagem ao encerrar"
            multiline
            minRows={3}
            value={data.closeMessage || settings.closeMessage || closing}
            onChange={(closeMessage) => patchBlockData(id, { closeMessage })}
          />
        </>
      )}
    </>
  );
}
