/*
 * Leads through the steps of a collection campaign and saves it as a draft or starts it.
 * `CollectionWizard` holds the form and the test number while it is mounted; `Opening` lives for
 * one opening and holds the step, the confirmation and `made`. The steps change the form through
 * `write` or `onForm`. From the third step on, a change of message or audience asks for a new
 * preview, whose count goes to the review. `isStepDone` decides at each drawing whether the way on
 * is open, and the two ways to save appear on the last step.
 */
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import { useState } from "react";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { useConfirmation } from "../../core/kit/dialog/useConfirmation";
import { WizardFooter } from "../../core/kit/dialog/WizardFooter";
import { WizardSteps } from "../../core/kit/dialog/WizardSteps";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { placeTestCall, readVoiceConfig } from "../collections/collectionService";
import {
  type CollectionCampaignForm,
  canBeSaved,
  collectionCampaignBody,
  collectionWizardDefaults,
  collectionWizardSteps,
  isStepDone,
} from "./collectionCampaign";
import type { CampaignAudienceFilter, CampaignAudienceScope } from "./opsCampaign";
import { previewMessage, sendTestMessage } from "./opsCampaignService";
import { type MadeCampaign, saveCollectionCampaign } from "./saveCollectionCampaign";
import { ReviewStep } from "./wizard/ReviewStep";
import {
  ChannelStep,
  ConnectionsStep,
  ContentStep,
  HoursStep,
  PaceStep,
  RecipientsStep,
  RulesStep,
} from "./wizard/steps";
import styles from "./wizard/wizard.module.css";

interface Props {
  open: boolean;
  onClose: () => void;
  /**
   * Decides which of the next two counts: `filters` for "filter", `selectedIds` for "selected",
   * neither for "all".
   */
  scope: CampaignAudienceScope;
  /** What the page's filters ask for. */
  filters: CampaignAudienceFilter;
  selectedIds: number[];
  /** How many titles the filters find, where that is known. */
  filterCount?: number;
  onStarted?: () => void;
}

/**
 * The form and the test number come from outside, because they have to outlast a single opening.
 */
interface OpeningProps extends Omit<Props, "open"> {
  form: CollectionCampaignForm;
  onForm: (form: CollectionCampaignForm) => void;
  testNumber: string;
  onTestNumber: (number: string) => void;
}

/**
 * Steps are counted from 0, so this is also the position of the review in `steps`.
 */
const lastStep = collectionWizardSteps.length - 1;

const monthName = new Intl.DateTimeFormat("pt-BR", { month: "long" });
/**
 * The month is read at each call, so a page left open overnight into March still names the
 * campaign "Cobrança março".
 */
const nameOfMonth = () => `Cobrança ${monthName.format(new Date())}`;

function Opening({ onClose, scope, filters, selectedIds, filterCount, onStarted, ...held }: OpeningProps) {
  const { onForm, testNumber, onTestNumber } = held;
  const [step, setStep] = useState(0);
  // Goes into each save together with its setter, so a repeated save knows what an earlier try has
  // made. Closing the dialog forgets it.
  const [made, setMade] = useState<MadeCampaign | null>(null);
  // Which of the two buttons was pressed. Both saves run under one action, so the action alone
  // couldn't tell which button shows the spinner.
  const [starts, setStarts] = useState(false);
  const { saving, isSaving, run } = useSave();
  const { whatsApps } = useWhatsAppsContext();
  // A connection may have been removed since the form was filled in, and nobody could untick it.
  const whatsappIds = held.form.whatsappIds.filter((id) => whatsApps.some((one) => one.id === id));
  // With 3 and 8 ticked and 8 removed since, the steps and the save see only 3. The held form
  // keeps 8 until the next change is written from this copy.
  const form = { ...held.form, whatsappIds };
  const voiceConfig = useLoad("voice", readVoiceConfig, { report: false });

  const voice = form.channel === "voice";
  // An empty filter stands for the whole portfolio. With "selected" the page's filters are left
  // out, and only the ticked titles count.
  const audience: CampaignAudienceFilter =
    scope === "selected" ? { titleIds: selectedIds } : scope === "filter" ? filters : {};
  const audienceText = {
    selected: `${selectedIds.length} título(s) selecionado(s)`,
    filter: "Resultado do filtro atual",
    all: "Toda a carteira elegível",
  }[scope];
  // The last step asks once more: its tick names how many are written to.
  const asked = useLoad(
    step >= 2 ? JSON.stringify([audience, form.message, step === lastStep]) : null,
    (signal) => previewMessage(audience, form.message, signal),
    { delay: 400, report: false },
  );
  // The former preview stays while the next one is made, or the message would jump under the writer's hands.
  const last = useLastAnswer(asked);
  // After a failure the failed load itself is passed on, so that the steps see its error instead
  // of an older preview.
  const preview = asked.error === undefined ? last : asked;
  // What is known without asking the back end. For "all" that is nothing, and for "filter" it may
  // be nothing.
  const counted = { selected: selectedIds.length, filter: filterCount, all: undefined }[scope];
  // The preview's count wins, even when it is 0. With 12 titles selected, 12 shows until the
  // preview answers 9, and 9 from then on.
  const count = preview.data?.count ?? counted;

  // The campaign's name changes nothing in what it does.
  const [confirmed, setConfirmed] = useConfirmation([step, { ...form, name: "" }, audience, count]);

  const online = whatsApps.filter(({ status }) => status === "CONNECTED");
  // The first connected one in the order of `whatsApps`, not in the order of ticking. Without one
  // no test message can be sent.
  const sender = online.find(({ id }) => form.whatsappIds.includes(id));
  // A tick doesn't count while the preview is being asked again, since the number of people it
  // confirms may still change.
  const done = isStepDone(step, form, {
    preview: preview.data,
    voice: voiceConfig.data,
    onlineIds: online.map(({ id }) => id),
    confirmed: confirmed && !asked.loading,
  });
  // Changes that belong together go into one call. Each call starts from the form of this drawing,
  // so a second one in the same event would undo the first.
  const write = (changes: Partial<CollectionCampaignForm>) => onForm({ ...form, ...changes });

  const sendCollectionTest = async () => {
    if (voice) {
      // A test call takes the first selected title; for the other scopes no title is named.
      await placeTestCall(testNumber, scope === "selected" ? selectedIds[0] : undefined);
      toast.success("Ligação de teste iniciada. Acompanhe o resultado em Ligação automática (URA).");
    } else if (sender) {
      await sendTestMessage({
        filters: audience,
        message: form.message,
        whatsappId: sender.id,
        number: testNumber,
      });
      toast.success("Mensagem de teste enviada.");
    }
  };
  const save = async (start: boolean) => {
    // Set before the save runs, so that the spinner shows on the button that was pressed.
    setStarts(start);
    // One action for both buttons: either would make the campaign again after a lost answer.
    const saved = await run(
      () => saveCollectionCampaign(collectionCampaignBody(form, audience), start, made, setMade),
      { action: "save" },
    );
    // Without a result the dialog stays open with everything typed, ready for another try.
    if (!saved) return;
    toast.success(
      start
        ? "Campanha iniciada. Cada título é conferido no ERP antes do envio."
        : "Campanha salva como rascunho.",
    );
    // Called after a saved draft as well, not just after a start.
    onStarted?.();
    onClose();
  };
  /** Enter leads through the steps, and starts nothing: a campaign begins by its own button. */
  const goOn = () => {
    if (done && !saving && step < lastStep) setStep(step + 1);
  };

  const fields = { form, write };
  // A step's position is its number, so the order must match `collectionWizardSteps` and the fixed
  // `step >= 2` above. Only the active one is mounted: what a step keeps in its own state is lost
  // on leaving it, so lasting input belongs in the form.
  const steps = [
    <RecipientsStep key={0} text={audienceText} all={scope === "all"} />,
    <ChannelStep key={1} form={form} onForm={onForm} voice={voiceConfig} />,
    <ContentStep key={2} {...fields} preview={preview} />,
    <ConnectionsStep key={3} {...fields} />,
    <PaceStep key={4} {...fields} />,
    <HoursStep key={5} {...fields} />,
    <RulesStep key={6} {...fields} />,
    <ReviewStep
      key={7}
      {...fields}
      audienceText={audienceText}
      count={count}
      connections={voice ? whatsApps : online}
      testNumber={testNumber}
      onTestNumber={onTestNumber}
      testing={isSaving({ action: "test" })}
      canTest={!saving && testNumber.trim() !== "" && (voice || Boolean(sender))}
      onTest={() => void run(sendCollectionTest, { action: "test" })}
      confirmed={confirmed}
      onConfirm={setConfirmed}
    />,
  ];

  // Saving a draft asks less than starting: it looks at the form alone, while the start also waits
  // for `done`, which is given the preview, the connected ids and the confirmation.
  return (
    <DialogFrame title="Executar cobrança" maxWidth="md" busy={saving} onClose={onClose}>
      <DialogForm onSubmit={goOn}>
        <DialogContent dividers className={styles.content}>
          <WizardSteps steps={collectionWizardSteps} active={step} />
          <section aria-label={collectionWizardSteps[step]} className={styles.step}>
            {steps[step]}
          </section>
        </DialogContent>
        <WizardFooter
          saving={saving}
          onLeave={onClose}
          onBack={step > 0 && (() => setStep(step - 1))}
          next={
            step < lastStep && (
              <Button type="submit" variant="contained" disabled={!done}>
                Próximo
              </Button>
            )
          }
        >
          {step === lastStep && (
            <>
              <ButtonWithSpinner
                variant="outlined"
                loading={!starts && isSaving({ action: "save" })}
                disabled={saving || !canBeSaved(form)}
                onClick={() => void save(false)}
              >
                Salvar rascunho
              </ButtonWithSpinner>
              <ButtonWithSpinner
                variant="contained"
                loading={starts && isSaving({ action: "save" })}
                disabled={saving || !done}
                onClick={() => void save(true)}
              >
                Iniciar campanha
              </ButtonWithSpinner>
            </>
          )}
        </WizardFooter>
      </DialogForm>
    </DialogFrame>
  );
}

/**
 * Makes a campaign out of a part of the portfolio, step by step. What was typed is there again at the next opening,
 * which otherwise begins anew.
 */
export function CollectionWizard({ open, ...opening }: Props) {
  const [form, setForm] = useState(collectionWizardDefaults);
  const [testNumber, setTestNumber] = useState("");
  const [wasOpen, setWasOpen] = useState(false);
  // Setting state while drawing makes React draw again at once, so `Opening` never shows the
  // former name. `wasOpen` keeps this to one run for each change of `open`.
  if (open !== wasOpen) {
    setWasOpen(open);
    // Only the name is renewed, even one that was typed; the rest of the form stays as it was
    // left.
    if (open) setForm({ ...form, name: nameOfMonth() });
  }
  // Unmounts `Opening`, so the next opening begins at the first step, without a confirmation.
  if (!open) return null;
  return (
    <Opening {...opening} form={form} onForm={setForm} testNumber={testNumber} onTestNumber={setTestNumber} />
  );
}
