/*
 * Holds the state of the creation wizard and leads the user from choosing a template to a finished
 * flow. Raw entries are kept apart from the draft, which is worked out again at each render
 * against the current queues, connections and ERP contract. The steps and the preview read that
 * draft, and the steps send their edits back as patches that are merged into the entries. The
 * issues found in the draft decide whether the last step may create the flow, and the dialog
 * closes only once the page answers that it was made.
 */
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { backendKey } from "../../core/http/failure";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { WizardFooter } from "../../core/kit/dialog/WizardFooter";
import { WizardSteps } from "../../core/kit/dialog/WizardSteps";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { contractUnread, type ErpCapabilityContract } from "../flows/actionCatalog";
import type { AutomationFlow } from "../flows/flow";
import { type Connection, readCapabilities } from "../flows/flowService";
import { ChecksStep, ContractStep, ErrorsStep, TemplateStep, WelcomeStep } from "./flowSteps";
import { WizardOptions } from "./WizardOptions";
import { WizardPreview } from "./WizardPreview";
import styles from "./wizard.module.css";
import { buildWizardFlow, type WizardDraft, wizardIssues } from "./wizardFlow";
import { buildWizardMenuOptions, type WizardMenuTemplate, wizardMenuTemplates } from "./wizardMenu";

/**
 * The position here is the step number less one, since step counts from 1. The length must agree
 * with the step checks in the component, which end at 6.
 */
const wizardStepNames = [
  "Objetivo & Modelo",
  "Integrações",
  "Mensagem Inicial",
  "Menu de Opções",
  "Regras & Conexões",
  "Validação",
];

/** What was entered; the options stay those of the template until somebody changes one. */
type Entries = Omit<WizardDraft, "options"> & { options: WizardDraft["options"] | null };

const [firstTemplate] = wizardMenuTemplates as [WizardMenuTemplate];
/**
 * Choosing a template overwrites the name, description, welcome text and any edited options. The
 * null makes the options follow the new template again, while the invalid message, attempts,
 * queue, connections and activation stay as entered.
 */
const ofTemplate = (template: WizardMenuTemplate) => ({
  templateKey: template.key,
  name: template.initialName,
  description: template.description,
  welcome: template.initialWelcome,
  options: null,
});
/**
 * One shared object on purpose: the wizard compares the entries with it by identity to tell
 * whether anything was touched.
 */
const noEntries: Entries = {
  ...ofTemplate(firstTemplate),
  invalidMessage: "Opção não reconhecida. Por favor, digite um número válido do menu.",
  attempts: 2,
  fallbackQueueId: "",
  connectionIds: [],
  activate: true,
};

interface Props {
  open: boolean;
  /** What the page already knows of the ERP, until the answer of this opening. */
  known: ErpCapabilityContract;
  queues: { id: number; name: string }[];
  connections: Connection[];
  onClose: () => void;
  /** Answers whether the flow was made. */
  onFlowCreated: (flow: AutomationFlow, activate: boolean) => Promise<boolean>;
}

/** Makes a whole flow in six steps, out of what the company really has. What was entered outlives a closing. */
export function FlowCreationWizard({ open, known, queues, connections, onClose, onFlowCreated }: Props) {
  const [entries, setEntries] = useState(noEntries);
  const [step, setStep] = useState(1);
  const { saving: creating, run } = useSave();
  // The key is the chosen template while the wizard is open and null while it is closed, so
  // choosing another template changes the request. A failure isn't reported by the hook because
  // the second step shows it and the issues take it into account.
  const { data, error, loading, reload } = useLoad(open ? entries.templateKey : null, readCapabilities, {
    report: false,
  });
  // Any change makes a new object, so the entries count as touched even when a text is typed back
  // to what it was.
  useKeepPage(open && entries !== noEntries);

  // The loaded answer wins. Until it arrives the page's earlier knowledge stands in, but after a
  // failure without data there is no contract at all, so old capabilities aren't offered as if
  // they had been confirmed.
  const contract = data ?? (error === undefined ? known : undefined);
  const template = wizardMenuTemplates.find(({ key }) => key === entries.templateKey) ?? firstTemplate;
  // What was entered before may name queues and connections that are gone by now.
  const stillThere = (id: number | "") => (queues.some((queue) => queue.id === id) ? id : "");
  // While nobody has edited the options they are built anew from the template, queues and
  // contract, so an ERP answer that arrives late still shapes them. The first edit stores a list,
  // and from then on that list is used.
  const options = entries.options ?? buildWizardMenuOptions(template, queues, contract);
  // Cleans what is shown and sent without touching the entries. With queues 3 and 8, an option
  // that points to queue 5 gets an empty queue, whereas a fallback queue of 5 becomes 3, the first
  // one there is. With no queues both are empty.
  const draft: WizardDraft = {
    ...entries,
    options: options.map((option) => ({ ...option, queueId: stillThere(option.queueId) })),
    fallbackQueueId: stillThere(entries.fallbackQueueId) || (queues[0]?.id ?? ""),
    connectionIds: entries.connectionIds.filter((id) => connections.some((one) => one.id === id)),
  };
  const issues = wizardIssues(draft, { contract, loading, failed: error !== undefined });
  // Merges into the state held at that moment, so two patches in a row don't undo each other. A
  // patch with options replaces the null and ends the following of the template.
  const change = (patch: Partial<WizardDraft>) => setEntries((held) => ({ ...held, ...patch }));
  // Only the step goes back to the start; the entries stay in state for the next opening.
  const close = () => {
    setStep(1);
    onClose();
  };
  // When the answer is false the wizard stays on the last step with everything entered, so the
  // user can correct it and try again.
  const create = () =>
    void run(async () => {
      if (await onFlowCreated(buildWizardFlow(draft, contract), draft.activate)) close();
    });

  const shared = { draft, change, contract, queues };
  return (
    <DialogFrame
      open={open}
      title="Assistente de Criação de Fluxo (Wizard)"
      subtitle="Crie fluxos executáveis em 6 passos, usando apenas integrações e filas reais"
      closeText="Fechar"
      maxWidth="lg"
      busy={creating}
      onClose={close}
    >
      <DialogContent dividers className={styles.body}>
        <WizardSteps steps={wizardStepNames} active={step - 1} />
        <section className={styles.step} aria-label={wizardStepNames[step - 1]}>
          {step === 1 && (
            <TemplateStep
              {...shared}
              onChoose={(chosen) => setEntries((held) => ({ ...held, ...ofTemplate(chosen) }))}
            />
          )}
          {step === 2 && (
            <ContractStep
              contract={contract}
              loading={loading}
              onRetry={reload}
              error={error === undefined ? "" : (backendKey(error) ?? contractUnread)}
            />
          )}
          {step === 3 && <WelcomeStep {...shared} />}
          {step === 4 && <WizardOptions {...shared} />}
          {step === 5 && <ErrorsStep {...shared} connections={connections} />}
          {step === 6 && <ChecksStep draft={draft} issues={issues} />}
        </section>
        {/* A new menu begins a new talk. */}
        <WizardPreview key={entries.templateKey} draft={draft} />
      </DialogContent>
      <WizardFooter
        saving={creating}
        onLeave={close}
        onBack={step > 1 && (() => setStep(step - 1))}
        next={
          step < 6 && (
            <Button variant="contained" onClick={() => setStep(step + 1)}>
              Próximo Passo
            </Button>
          )
        }
      >
        {step === 6 && (
          <ButtonWithSpinner
            variant="contained"
            loading={creating}
            loadingPosition="start"
            disabled={issues.length > 0}
            onClick={create}
          >
            {creating ? "Criando e validando..." : "Criar e Gerar Fluxo ✨"}
          </ButtonWithSpinner>
        )}
      </WizardFooter>
    </DialogFrame>
  );
}
