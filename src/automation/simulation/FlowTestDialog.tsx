/*
 * Lets someone try out a saved flow in a dialog by sending it test messages and showing what it
 * would answer. Submitting the form and pressing a button of the answer go through the same send
 * step, which posts the text together with the menu where the talk stands, then stores the answer
 * and moves the talk on. The talk and the newest answer are held apart: editing the message or the
 * diagnostic drops the shown answer but keeps the talk, while choosing another situation drops
 * both. Earlier exchanges are listed above the input, and the newest one appears below it as a
 * full result.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import TextField from "@mui/material/TextField";
import { type Ref, useEffect, useRef, useState } from "react";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { Choice } from "../../core/kit/form/controls";
import builder from "../flows/builder.module.css";
import type { MenuContext } from "../flows/flow";
import styles from "./FlowTestDialog.module.css";
import {
  type DiagnosticStatus,
  type FlowSimulationResult,
  nextMenuId,
  simulateFlow,
  simulationLines,
} from "./flowSimulation";

/**
 * The empty value stands for no choice: it is falsy, so the request then leaves the context out
 * altogether.
 */
const contexts: { value: MenuContext | ""; label: string }[] = [
  { value: "", label: "Entrada padrão" },
  { value: "initial", label: "Início" },
  { value: "waiting", label: "Aguardando humano" },
  { value: "outside", label: "Aguardando fora do horário" },
  { value: "closed", label: "Após encerramento" },
];
/**
 * As with the contexts, the empty value keeps the field out of the request. It also hides the
 * checkbox that belongs to a simulated diagnostic.
 */
const diagnostics: { value: DiagnosticStatus | ""; label: string }[] = [
  { value: "", label: "Somente caminho do menu" },
  { value: "ONLINE", label: "Simular conexão online" },
  { value: "OFFLINE", label: "Simular conexão offline" },
  { value: "UNKNOWN", label: "Simular status não confirmado" },
];

interface Talk {
  /** The menu in which the conversation stands. */
  menuId: string | undefined;
  /**
   * The input is what the person saw, so a pressed button is kept by its title and not by its id.
   * A reply is an empty string when the answer had no preview text.
   */
  history: { input: string; reply: string }[];
}
/**
 * One shared starting value, used at mount and again at each restart. That works because the talk
 * is replaced by a new object and a new array after an answer, so this constant is not changed in
 * place.
 */
const newTalk: Talk = { menuId: undefined, history: [] };

interface ResultProps {
  ref: Ref<HTMLElement>;
  result: FlowSimulationResult;
  queues: { id: number; name: string }[];
  onPress: (button: { id: string; title: string }) => void;
}

/**
 * Shows one answer. The section has a tabIndex of -1, so the dialog can move the focus to it from
 * code without adding a stop to the Tab order. The explaining lines use their own text as key,
 * which relies on no two lines of one answer being equal.
 */
function SimulationResult({ ref, result, queues, onPress }: ResultProps) {
  const { responsePreview, buttons = [], visited = [] } = result;
  return (
    <section ref={ref} tabIndex={-1} aria-label="Resultado da simulação" className={styles.result}>
      <h3>Resultado da simulação</h3>
      {simulationLines(result, queues).map((line) => (
        <p key={line}>{line}</p>
      ))}
      <div className={styles.reply}>
        {responsePreview || "Este bloco não possui mensagem de resposta configurada."}
      </div>
      {buttons.length > 0 && (
        <section aria-label="Opções do menu" className={styles.buttons}>
          {buttons.map((button) => (
            <Button key={button.id} fullWidth variant="outlined" onClick={() => onPress(button)}>
              {button.title}
            </Button>
          ))}
        </section>
      )}
      {visited.length > 0 && <p>Caminho: {visited.map(({ label }) => label).join(" → ")}</p>}
    </section>
  );
}

interface Props {
  flowId: number;
  flowName: string;
  queues: { id: number; name: string }[];
  onClose: () => void;
}

/** Talks to the saved flow as a customer would, without a customer. */
export function FlowTestDialog({ flowId, flowName, queues, onClose }: Props) {
  const { saving: running, run } = useSave();
  const [message, setMessage] = useState("1");
  const [context, setContext] = useState<MenuContext | "">("");
  const [diagnostic, setDiagnostic] = useState<DiagnosticStatus | "">("");
  const [recheck, setRecheck] = useState(false);
  const [talk, setTalk] = useState(newTalk);
  const [result, setResult] = useState<FlowSimulationResult | null>(null);
  const [error, setError] = useState("");

  // Points at the section of the shown answer and is null while there is none.
  const answer = useRef<HTMLElement>(null);
  // A button that was pressed is gone with its answer; the talk goes on at the new ones.
  useEffect(() => {
    const { current } = answer;
    // Moves the focus only when it has left the form. Someone who submits from the text field
    // keeps the cursor there and can type on. A pressed button is unmounted while focused, so the
    // focus falls out of the form, and the new answer takes it.
    if (result && !current?.closest("form")?.contains(document.activeElement)) current?.focus();
  }, [result]);

  // The text sent and the text kept in the history can differ: a button sends its id but is
  // remembered by its title. A typed message serves as both.
  const send = (text: string, shown = text) => {
    // Clearing the answer before the request also takes its buttons away, so none of them can be
    // pressed while the next answer is on its way.
    setResult(null);
    setError("");
    void run(
      async () => {
        // Spreading an empty string or undefined adds nothing, so unset choices leave no key in
        // the request. The recheck flag travels only with a diagnostic, but then also when it is
        // false.
        const told = await simulateFlow(flowId, {
          message: text,
          ...(talk.menuId && { menuId: talk.menuId }),
          ...(context && { menuContext: context }),
          ...(diagnostic && { diagnosticStatus: diagnostic, diagnosticRecheck: recheck }),
        });
        setResult(told);
        // Runs after the await, so a failed request leaves the talk where it was and the same
        // message can be tried again from the same menu. The updater form builds on the latest
        // talk, and an answer that names no new menu keeps the former one.
        setTalk(({ menuId, history }) => ({
          menuId: nextMenuId(told, menuId),
          history: [...history, { input: shown, reply: told.responsePreview ?? "" }],
        }));
      },
      {
        onFailure: () => {
          setError("Não foi possível simular o fluxo. Confira sua conexão e tente novamente.");
          return true;
        },
      },
    );
  };
  // The last exchange is left out because the result section presents it. After one answer this
  // list is empty and the history stays hidden; after three it holds the first two.
  const former = talk.history.slice(0, -1);

  return (
    <DialogFrame title="Testar fluxo" subtitle={flowName} onClose={onClose} busy={running}>
      <DialogForm onSubmit={() => send(message)}>
        <DialogContent dividers className={styles.content}>
          <p className={builder.hint}>
            Simulação da versão salva. Não envia mensagens, consulta faturas nem transfere atendimentos reais.
          </p>
          <Choice
            label="Menu da situação"
            value={context}
            options={contexts}
            onChange={(value) => {
              // Another situation means another conversation: a menu reached under the old context
              // must not be sent along with the new one, so the talk starts over with a greeting
              // as its message.
              setContext(value);
              setTalk(newTalk);
              setResult(null);
              setMessage("oi");
            }}
          />
          <Choice
            label="Testar saída configurada do diagnóstico"
            value={diagnostic}
            options={diagnostics}
            onChange={(value) => {
              // The talk is kept here, so a person can walk to a menu once and then try different
              // diagnostic outcomes from that point.
              setDiagnostic(value);
              setResult(null);
            }}
          />
          {diagnostic && (
            <div>
              <FormControlLabel
                label="Simular consulta após o cliente reiniciar"
                control={<Checkbox checked={recheck} onChange={(_event, on) => setRecheck(on)} />}
              />
              <p className={styles.note}>
                Escolha a opção Sem conexão. O resultado testa o menu de saída configurado, sem acessar o ERP
                real.
              </p>
            </div>
          )}
          {former.length > 0 && (
            <section aria-label="Histórico da simulação" className={styles.history}>
              {former.map(({ input, reply }, place) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: what was said stays in its place
                <div key={place}>
                  <strong>Entrada: {input || "Menu"}</strong>
                  <p>{reply}</p>
                </div>
              ))}
            </section>
          )}
          <TextField
            fullWidth
            size="small"
            label="Mensagem de teste"
            helperText="Digite uma opção ou palavra configurada. Deixe vazio para visualizar o menu."
            value={message}
            onChange={({ target }) => {
              // The shown answer belongs to the message as it was sent, so it goes as soon as the
              // text changes.
              setMessage(target.value);
              setResult(null);
            }}
          />
          {error && <Alert severity="error">{error}</Alert>}
          {result && (
            <SimulationResult
              ref={answer}
              result={result}
              queues={queues}
              onPress={({ id, title }) => {
                // The field shows the readable title while the id is what gets sent. Submitting
                // the form afterwards sends the title as typed text.
                setMessage(title);
                send(id, title);
              }}
            />
          )}
        </DialogContent>
        <FormActions
          onClose={onClose}
          closeText="Fechar"
          submitText="Simular mensagem"
          busyText="Simulando..."
        />
      </DialogForm>
    </DialogFrame>
  );
}
