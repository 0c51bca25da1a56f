import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useRef, useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { backendKey } from "../../core/http/failure";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { contractUnread, type ErpCapabilityContract } from "../flows/actionCatalog";
import type { AutomationFlow } from "../flows/flow";
import { type Connection, readCapabilities } from "../flows/flowService";
import { WizardOptions } from "./WizardOptions";
import { WizardPreview } from "./WizardPreview";
import { ChecksStep, ContractStep, RulesStep, TemplateStep, WelcomeStep } from "./WizardSteps";
import styles from "./wizard.module.css";
import { buildWizardFlow, type WizardDraft, wizardIssues } from "./wizardFlow";
import { buildWizardMenuOptions, type WizardMenuTemplate, wizardMenuTemplates } from "./wizardMenu";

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
const ofTemplate = (template: WizardMenuTemplate) => ({
  templateKey: template.key,
  name: template.initialName,
  description: template.description,
  welcome: template.initialWelcome,
  options: null,
});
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
  const { data, error, loading, reload } = useLoad(open ? entries.templateKey : null, readCapabilities, {
    report: false,
  });
  useKeepPage(open && entries !== noEntries);

  const contract = data ?? (error === undefined ? known : undefined);
  const template = wizardMenuTemplates.find(({ key }) => key === entries.templateKey) ?? firstTemplate;
  const draft: WizardDraft = {
    ...entries,
    options: entries.options ?? buildWizardMenuOptions(template, queues, contract),
    fallbackQueueId: entries.fallbackQueueId || (queues[0]?.id ?? ""),
  };
  const issues = wizardIssues(draft, { contract, loading, failed: error !== undefined });
  const change = (patch: Partial<WizardDraft>) => setEntries((held) => ({ ...held, ...patch }));
  const content = useRef<HTMLDivElement>(null);
  const go = (to: number) => {
    setStep(to);
    // A phone shows a step's heading only from the top.
    content.current?.scrollTo(0, 0);
  };
  const close = () => {
    setStep(1);
    onClose();
  };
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
      <ol className={styles.steps} aria-label="Passos">
        {wizardStepNames.map((name, place) => (
          <li key={name} {...(place + 1 === step && { "aria-current": "step" })} data-done={place + 1 < step}>
            <span>{name}</span>
          </li>
        ))}
      </ol>
      <DialogContent ref={content} dividers className={styles.body}>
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
          {step === 5 && <RulesStep {...shared} connections={connections} />}
          {step === 6 && <ChecksStep draft={draft} issues={issues} />}
        </section>
        {/* A new menu begins a new talk. */}
        <WizardPreview key={entries.templateKey} draft={draft} />
      </DialogContent>
      <DialogActions className={styles.actions}>
        <Button color="inherit" disabled={creating} onClick={close}>
          Cancelar
        </Button>
        {step > 1 && (
          <Button disabled={creating} onClick={() => go(step - 1)}>
            Voltar
          </Button>
        )}
        {step < 6 ? (
          <Button variant="contained" onClick={() => go(step + 1)}>
            Próximo Passo
          </Button>
        ) : (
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
      </DialogActions>
    </DialogFrame>
  );
}
