/*
 * Offers three ways to extend the open flow: ready-made tiles, suggestions for a typed wish, and a
 * library of actions with search and category. Tiles and actions call the functions of
 * `useBuilder`, which change the flow, while the flow itself and the company's guards are read
 * from the store. One search result feeds both the suggestions and the library. The checklist is
 * worked out from the flow at each render, so it follows every edit without state of its own.
 */
import CheckIcon from "@mui/icons-material/CheckCircle";
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { Choice } from "../../../core/kit/form/controls";
import { StatusBadge } from "../../../core/kit/show/StatusBadge";
import { actionCategories, findActions } from "../actionCatalog";
import { useBuilder } from "../BuilderContext";
import builder from "../builder.module.css";
import type { AutomationFlow } from "../flow";
import { useFlow } from "../flowStore";
import { guardsOf } from "../runtimeGuards";
import styles from "./ActionLibrary.module.css";

/**
 * Either a block with its text written here, or the `value` of an action that is looked up on
 * click. `add` tells them apart by the presence of `type`, so a preset for an action must not have
 * that key.
 */
type Preset = { title: string; description: string } & (
  | { type: string; label: string; message: string }
  | { action: string }
);

/**
 * Titles serve as React keys and must differ. An `action` has to match a `value` among the actions
 * of `useBuilder`, or clicking its tile does nothing.
 */
const quickBlocks: Preset[] = [
  {
    title: "Mensagem",
    description: "Falar algo para o cliente",
    type: "message",
    label: "Mensagem para o cliente",
    message: "Ola! Como posso ajudar?",
  },
  {
    title: "Perguntar dado",
    description: "CPF, contrato ou opcao",
    type: "question",
    label: "Pedir CPF/CNPJ",
    message: "Informe o CPF ou CNPJ do titular, por favor.",
  },
  { title: "Enviar boleto", description: "Consultar ERP e responder", action: "pedir_fatura" },
  { title: "Sem internet", description: "Diagnostico ISP", action: "problema_internet" },
  { title: "Falar humano", description: "Transferir para equipe", action: "falar_humano" },
  {
    title: "Encerrar",
    description: "Finalizar com seguranca",
    type: "end",
    label: "Finalizar atendimento",
    message: "Tudo certo. Se precisar de algo, e so chamar novamente.",
  },
];

/** What a flow needs before anybody should be answered by it. */
export function flowChecklist({ nodes = [], edges = [] }: AutomationFlow, fallback: boolean) {
  // The defaults in the signature stand in for missing lists, so a flow without blocks fails the
  // points about blocks instead of throwing.
  const types = nodes.map(({ type }) => type);
  // A message of blanks doesn't count because it is trimmed, and an action of "" doesn't count
  // either, while the four listed types count without any action. For example, a start block
  // linked to a message "Oi", with the fallback on, has everything but "Ação real".
  return [
    { label: "Começo definido", done: types.includes("start") },
    {
      label: "Mensagem clara",
      done: nodes.some(
        ({ type, data }) => ["message", "question"].includes(type) && Boolean(data?.message?.trim()),
      ),
    },
    {
      label: "Ação real",
      done: nodes.some(
        ({ type, data }) => Boolean(data?.action) || ["api", "human", "timer", "end"].includes(type),
      ),
    },
    { label: "Blocos conectados", done: edges.length > 0 },
    { label: "Fallback seguro", done: fallback },
  ];
}

/** Blocks and actions to choose from, and what the flow still lacks. */
export function ActionLibrary() {
  // `createBlockFromAction` makes a new block of an action, and `applyActionToBlock` puts the
  // action on a block that is already there.
  const { actions, addBlock, createBlockFromAction, applyActionToBlock } = useBuilder();
  const [search, setSearch] = useState("");
  const [wish, setWish] = useState("");
  const [category, setCategory] = useState("Todas");
  const flow = useFlow((state) => state.flow);
  const company = useFlow((state) => state.company);
  // The library's search goes before the wish: with "chamado" in the search and "boleto" as the
  // wish, both lists show results for "chamado". The category narrows both lists too.
  const found = findActions(actions, category, search || wish);

  const add = (preset: Preset) => {
    if ("type" in preset) {
      addBlock(preset.type, { label: preset.label, data: { message: preset.message } });
      return;
    }
    // Looked up at the click, because the option carries what the company's contract says about
    // the action, which the preset doesn't know.
    const option = actions.find(({ value }) => value === preset.action);
    if (option) createBlockFromAction(option);
  };
  // Suggestions are the first three available results, in the order `findActions` ranks them. The
  // checklist's last point takes the flow's own fallback switch, and the company's where the flow
  // has none.
  return (
    <aside className={styles.library} aria-label="Blocos e ações">
      <h3>Montagem rápida</h3>
      <small>Clique em um bloco para adicioná-lo ao fluxo.</small>
      <div className={styles.quick}>
        {quickBlocks.map((preset) => (
          <button key={preset.title} type="button" onClick={() => add(preset)}>
            <strong>{preset.title}</strong>
            <small>{preset.description}</small>
          </button>
        ))}
      </div>
      <h3>Assistente de ações</h3>
      <small>Digite o que deseja automatizar (ex: boleto, chamado, reiniciar):</small>
      <TextField
        size="small"
        placeholder="Ex: cliente pede boleto, abrir chamado..."
        value={wish}
        onChange={({ target }) => setWish(target.value)}
        slotProps={{ htmlInput: { "aria-label": "Assistente de ações" } }}
      />
      {found
        .filter(({ available }) => available)
        .slice(0, 3)
        .map((option) => (
          <Button
            key={option.value}
            size="small"
            variant="outlined"
            onClick={() => createBlockFromAction(option)}
          >
            {option.label}
          </Button>
        ))}
      <h3>Checklist do fluxo</h3>
      <ul className={styles.checklist}>
        {flowChecklist(flow, guardsOf(flow.settings, company).enabled).map(({ label, done }) => (
          <li key={label}>
            <CheckIcon
              fontSize="small"
              titleAccess={done ? "Feito" : "Falta"}
              sx={{ color: done ? "#16a34a" : "#94a3b8" }}
            />
            {label}
          </li>
        ))}
      </ul>
      <h3>Biblioteca de ações</h3>
      <TextField
        size="small"
        type="search"
        label="Buscar ação"
        value={search}
        onChange={({ target }) => setSearch(target.value)}
      />
      <Choice
        label="Categoria"
        value={category}
        options={actionCategories.map((value) => ({ value, label: value }))}
        onChange={setCategory}
      />
      <ul className={styles.actions}>
        {found.map((option) => {
          // An action that isn't available stays in the list with both buttons disabled, and the
          // reason replaces its description, so that users learn why they can't use it. The
          // suggestions above leave such actions out.
          const { value, label, available, description, unavailableReason } = option;
          return (
            <li key={value} data-available={available}>
              <strong>{label}</strong>{" "}
              <StatusBadge tone={available ? "info" : "neutral"}>
                {available ? option.category : "Indisponível"}
              </StatusBadge>
              <small>{available ? description : unavailableReason}</small>
              <span className={builder.chips}>
                <Button
                  size="small"
                  className={builder.wholeTile}
                  disabled={!available}
                  onClick={() => applyActionToBlock(option)}
                >
                  Aplicar
                </Button>
                <Button size="small" disabled={!available} onClick={() => createBlockFromAction(option)}>
                  Criar bloco
                </Button>
              </span>
            </li>
          );
        })}
      </ul>
    </aside>
  );
}
