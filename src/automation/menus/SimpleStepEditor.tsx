/*
 * Presents one menu of the flow as numbered sections that fold, from the greeting to testing and
 * publishing. The menu to edit is worked out on each render from the flow and the reader's choice,
 * and each option gets a card that edits both the option and the block it leads to. Changes go
 * through the store's edit functions, so the sections show the same flow. Only the open section,
 * the chosen menu and the place of a newly added option are local state.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { type ReactNode, useState } from "react";
import { Choice, TypedText } from "../../core/kit/form/controls";
import { RecordSelect } from "../../core/kit/form/RecordSelect";
import { toast } from "../../core/notify/toast";
import { actionBlockType, actionData } from "../flows/actionCatalog";
import { useBuilder } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import { type FlowNode, type MenuOption, stepChoices } from "../flows/flow";
import { useFlow, useFlowEdits, useFlowStore } from "../flows/flowStore";
import { ConnectionDiagnosisPanel } from "../flows/panels/ConnectionDiagnosisPanel";
import { Fold } from "../flows/panels/Fold";
import { TrustUnlockPanel } from "../flows/panels/TrustUnlockPanel";
import { MenuOpening, MenuWays } from "./MenuInspector";
import { limits, resolveOptionTarget } from "./menuTree";
import { initialMenuId, installTrustUnlockOption, setOptionFields, tooManyOptions } from "./treeOperations";

interface CardProps {
  menu: FlowNode;
  option: MenuOption;
  /**
   * Zero-based index of the option in the menu. It identifies the option in edits, since the digit
   * may be missing.
   */
  place: number;
  /** It was just added: it comes into view, with the cursor. */
  added: boolean;
}

/** One option with its next step, in the same place. */
function SimpleOptionCard({ menu, option, place, added }: CardProps) {
  const { actions, data: company } = useBuilder();
  const { patchFlow, patchBlock, patchBlockData } = useFlowEdits();
  const flow = useFlow((state) => state.flow);
  // May be undefined, when the option leads to no block. The team field is then disabled and the
  // phrases are hidden, as both are stored on the target block and not on the option.
  const step = resolveOptionTarget(flow, menu, option, place);
  // The defaults let the fields render without a step. The empty id then matches the "Selecione
  // uma etapa" entry.
  const { id = "", type = "", data = {} } = step ?? {};
  // Writes to the option itself, such as its text or target. The inner `flow` is the one
  // `patchFlow` supplies and hides the rendered one on purpose of scope: the edit starts from that
  // value.
  const change = (fields: Partial<MenuOption>) =>
    patchFlow((flow) => setOptionFields(flow, menu.id, place, fields));
  // Only these two block types carry an action that can be swapped here. For other types the field
  // is disabled and shows an empty value.
  const doable = type === "action" || type === "human";
  // Unavailable actions are left out, except the one the step already has. That one stays in the
  // list, disabled, so the field can still show the current value.
  const offered = actions.filter(({ value, available }) => available || value === data.action);
  return (
    <section className={builder.card}>
      <div>
        <Chip size="small" label={`Opção ${option.digit || place + 1}`} />
      </div>
      <div className={builder.grid}>
        <TypedText
          autoFocus={added}
          label="Texto do botão"
          value={option.label || option.text || ""}
          slotProps={{ htmlInput: { maxLength: limits.button } }}
          onChange={(text) => change({ label: text, text })}
        />
        <Choice
          label="Próxima etapa"
          value={id}
          options={[
            { value: "", label: "Selecione uma etapa" },
            ...(flow.nodes ?? [])
              .filter((node) => node.type !== "start" && node.id !== menu.id)
              .map((node) => ({ value: node.id, label: node.label || node.type })),
          ]}
          onChange={(targetNodeId) => change({ targetNodeId })}
        />
        <Choice
          label="O que fazer"
          disabled={!doable}
          value={doable ? (data.action ?? "") : ""}
          options={offered.map(({ value, label, available }) => ({ value, label, disabled: !available }))}
          onChange={(value) => {
            // Looked up in the full catalogue, because the field reports only the value while
            // `actionData` needs the whole entry.
            const chosen = actions.find((one) => one.value === value);
            if (!chosen) return;
            // Type and data are changed together, since the new action may need the other block
            // type; changing only one would leave a block whose type doesn't fit its action.
            patchBlock(id, { type: actionBlockType(value) });
            patchBlockData(id, actionData(chosen));
          }}
        />
        <RecordSelect
          label="Equipe responsável"
          disabled={!step}
          emptyText="Usar encaminhamento do fluxo"
          value={data.queueId}
          records={company.queues}
          onChange={(queueId) => patchBlockData(id, { queueId })}
        />
      </div>
      {step && (
        <TypedText
          label="Frases alternativas"
          multiline
          minRows={2}
          value={(data.aliases ?? []).join("\n")}
          slotProps={{ htmlInput: { maxLength: limits.aliases } }}
          onChange={(text) => patchBlockData(id, { aliases: text.split("\n") })}
        />
      )}
    </section>
  );
}

/** One menu of the flow, step by step, for those who want no tree and no map. */
export function SimpleStepEditor() {
  const { setTab, setMode, openDialog } = useBuilder();
  // The store itself is needed beside `useFlow`, so that `install` can read the flow at the moment
  // of the click.
  const store = useFlowStore();
  const { patchFlow, patchBlockData } = store.edits;
  const flow = useFlow((state) => state.flow);
  // Key of the one section that is open, or null when all are folded. Opening a section closes the
  // one before.
  const [open, setOpen] = useState<string | null>("welcome");
  const [chosenId, setChosenId] = useState("");

  const questions = (flow.nodes ?? []).filter(({ type }) => type === "question");
  // Falls back from the reader's choice to the flow's initial menu and then to the first question.
  // If the chosen menu disappears from the flow, the editor moves to another one without resetting
  // `chosenId`. With no question at all, `menu` is undefined and only the guided start is offered.
  const menu =
    questions.find(({ id }) => id === chosenId) ??
    questions.find(({ id }) => id === initialMenuId(flow)) ??
    questions[0];
  const options = menu?.data?.options ?? [];
  // The first block with this action in the whole flow, not just under the chosen menu. Its
  // presence adds the third section and moves the last one from number 3 to 4.
  const technical = flow.nodes?.find(({ data }) => data?.action === "problema_internet");

  // Place of the option added last. Its card gets `autoFocus`, which acts when the card mounts.
  const [added, setAdded] = useState<number>();
  // Appends an option without a target. The button is disabled at `limits.options`, which keeps
  // the list within the limit.
  const addOption = () => {
    // The length before the change is the index that the new option will have.
    setAdded(options.length);
    const digits = Array.from({ length: limits.options }, (_, place) => String(place + 1));
    // Takes the lowest free digit, so existing numbers stay as they are: with "1" and "3" in use,
    // the new option gets "2". If every digit is taken, it gets an empty one and the card shows
    // its place instead.
    const digit = digits.find((one) => !options.some((option) => option.digit === one)) ?? "";
    if (menu)
      patchBlockData(menu.id, { options: [...options, { digit, label: "Nova opção", targetNodeId: "" }] });
  };
  // Asks for a patch that adds the unlock option to this menu. A result without a patch changes
  // nothing and shows the `tooManyOptions` warning.
  const install = () => {
    if (!menu) return;
    const patch = installTrustUnlockOption(store.getState().flow, menu.id);
    if (patch) patchFlow(patch);
    else toast.warning(tooManyOptions);
  };
  // Wraps content in a fold tied to `open`. Each key must be unique among the sections, or two of
  // them would open and close together.
  const section = (key: string, title: string, subtitle: string, content: ReactNode) => (
    <Fold
      title={title}
      subtitle={subtitle}
      expanded={open === key}
      onToggle={() => setOpen(open === key ? null : key)}
    >
      {content}
    </Fold>
  );

  return (
    <>
      <section className={builder.card}>
        <h2>Configure seu atendimento em etapas</h2>
        <p className={builder.hint}>
          Abra uma etapa, ajuste e salve o rascunho. Depois teste e publique para aplicar ao canal escolhido.
        </p>
        <TypedText label="Nome do atendimento" value={flow.name} onChange={(name) => patchFlow({ name })} />
      </section>
      {questions.length > 0 && (
        <Choice
          label="Menu que deseja editar"
          value={menu?.id ?? ""}
          options={stepChoices(questions)}
          onChange={setChosenId}
        />
      )}
      {!menu && (
        <Alert
          severity="info"
          action={
            <Button color="inherit" onClick={() => openDialog("wizard")}>
              Criar atendimento guiado
            </Button>
          }
        >
          Comece com um modelo guiado. O assistente cria o menu e conecta as etapas para você.
        </Alert>
      )}
      {menu && (
        <>
          {section(
            "welcome",
            "1. Boas-vindas",
            "Mensagem e imagem que o cliente recebe ao chegar.",
            <MenuOpening menu={menu} label="Mensagem de boas-vindas e menu" />,
          )}
          {section(
            "options",
            "2. Opções do menu",
            "O nome do botão, a ação e a equipe responsável ficam juntos.",
            <>
              <MenuWays label="Enviar opções como botões clicáveis" />
              <p className={builder.hint}>
                Use nomes curtos. Menus maiores são enviados em grupos de botões; a numeração existente é
                preservada.
              </p>
              {options.map((option, place) => (
                <SimpleOptionCard
                  // biome-ignore lint/suspicious/noArrayIndexKey: an option is known by its place
                  key={place}
                  menu={menu}
                  option={option}
                  place={place}
                  added={place === added}
                />
              ))}
              <div className={builder.chips}>
                <Button variant="outlined" disabled={options.length >= limits.options} onClick={addOption}>
                  Adicionar opção
                </Button>
                <Button onClick={() => setMode("map")}>Editar etapas no mapa</Button>
              </div>
              <p className={builder.hint}>
                Selecione a próxima etapa da nova opção antes de publicar. Para criar etapas adicionais, use o
                mapa avançado.
              </p>
            </>,
          )}
          {technical &&
            section(
              "technical",
              "3. Sem conexão",
              "Escolha o comportamento, a imagem, os textos e os botões do diagnóstico.",
              <ConnectionDiagnosisPanel technical={technical} />,
            )}
          <TrustUnlockPanel onInstall={install} />
          {section(
            "publish",
            `${technical ? 4 : 3}. Testar e ativar`,
            "Confira os canais antes de publicar.",
            <>
              <p>
                Salve o rascunho para guardar as alterações. O teste do painel mostra o caminho do menu; a
                consulta real ao ERP deve ser conferida pelo WhatsApp.
              </p>
              <div className={builder.chips}>
                <Button variant="outlined" onClick={() => setTab("connections")}>
                  Escolher canais
                </Button>
                <Button variant="outlined" disabled={!flow.id} onClick={() => openDialog("test")}>
                  Testar menu
                </Button>
              </div>
              <p>
                Use “Publicar” no topo quando estiver pronto para aplicar. Se houver alguma pendência, o
                painel informa o que corrigir.
              </p>
            </>,
          )}
        </>
      )}
    </>
  );
}
