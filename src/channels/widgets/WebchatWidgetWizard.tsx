/*
 * Leads through five steps to a new or changed widget and then shows its code and a test link. An
 * existing widget is read anew before the form appears, because the form takes its start values
 * once. The first two steps only collect values; leaving the third saves them all, and the last
 * two need what the save returned. Going back and saving again changes the same widget, since its
 * id is kept. Closing throws away all state, including values that weren't saved.
 */
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import { useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { createMerge } from "../../core/data/onTop";
import { useLoad } from "../../core/data/useLoad";
import { type Save, useSave } from "../../core/data/useSave";
import { safeLink } from "../../core/http/addresses";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { RecordReading } from "../../core/kit/dialog/RecordReading";
import { WizardFooter } from "../../core/kit/dialog/WizardFooter";
import { WizardSteps } from "../../core/kit/dialog/WizardSteps";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { ChannelAvatar } from "../connections/ChannelAvatar";
import type { WebchatWidget } from "../connections/webchatWidget";
import { AppearanceStep, DomainsStep, QueueStep } from "./WebchatWidgetSteps";
import styles from "./WebchatWidgetWizard.module.css";
import { readWidget, saveWidget, type WebchatWidgetForm } from "./webchatService";
import { webchatWidgetForm } from "./webchatWidgetForm";

interface Props {
  open: boolean;
  /** None for a new widget. */
  widget?: WebchatWidget | null;
  onClose: () => void;
  onSaved: (widget: WebchatWidget) => void;
  /** Asks for the links of the saved widget. */
  onLinks: (widget: WebchatWidget) => void;
}

/**
 * The order is tied to the step numbers used below: 2 is the step that saves, and 3 and 4 show the
 * result.
 */
const webchatWizardSteps = ["Identidade visual", "Fluxo / Fila", "Domínios", "Código do site", "Teste"];

/**
 * The code is put in as text, so React shows its tags instead of making elements of them. The
 * title in the button's label tells the two copy buttons apart for screen readers.
 */
function CodeBlock({ title, code }: { title: string; code: string }) {
  return (
    <section className={styles.code}>
      <header>
        <strong>{title}</strong>
        <Button size="small" aria-label={`Copiar ${title}`} onClick={() => void copyToClipboard(code)}>
          Copiar
        </Button>
      </header>
      <pre>{code}</pre>
    </section>
  );
}

type StepsProps = Pick<Props, "onClose" | "onSaved" | "onLinks"> &
  Save & {
    /** The widget as it was when the wizard opened. */
    widget: WebchatWidget | undefined;
  };

function Steps({ widget, onClose, onSaved, onLinks, saving, run }: StepsProps) {
  const [step, setStep] = useState(0);
  // Undefined for a new widget until its first save. From then on it holds the id, without which a
  // second save would create another widget.
  const [saved, setSaved] = useState(widget);
  // Made once, so the form's defaults and the base of the merge are the same values.
  const [began] = useState(() => webchatWidgetForm(widget));
  // What createMerge returns is called as a function further down. React would call a function
  // given directly as state, hence the wrapping arrow here and in the later set.
  const [merge, setMerge] = useState(() => createMerge(began));
  const { control, getValues, reset } = useForm<WebchatWidgetForm>({ defaultValues: began });
  // Spaces alone don't count as a name: "   " is trimmed to "" and gives false.
  const named = Boolean(useWatch({ control, name: "name" }).trim());

  const goOn = async () => {
    if (!named) return;
    // Only the third step goes on to save; the others just move forward by one.
    if (step !== 2) return setStep(step + 1);
    await run(async () => {
      // Read again right before saving, as the stored widget may have changed since the wizard
      // opened. The merge gets the typed values and these, and knows the ones the form began with.
      const now = saved && (await readWidget(saved.id));
      const merged = now ? merge(getValues(), webchatWidgetForm(now)) : getValues();
      // The save's answer lies over the record just read, so fields it leaves out are kept. For a
      // new widget there is nothing to spread below it.
      const answer = { ...now, ...(await saveWidget(saved?.id, merged)) };
      setSaved(answer);
      // What was just saved becomes the base for the next merge, and the reset shows the same
      // values in the form. If the read or the save throws, none of this runs and the wizard stays
      // on the third step.
      setMerge(() => createMerge(merged));
      reset(merged);
      setStep(3);
      onSaved(answer);
    });
  };

  // The visitor's page takes "m=link" as being opened by a link of its own. Without an address
  // this is empty, which disables both test buttons.
  const testAddress = saved?.widgetUrl ? `${saved.widgetUrl}?m=link` : "";
  return (
    <DialogForm onSubmit={() => void goOn()}>
      <DialogContent dividers className={styles.content}>
        <WizardSteps steps={webchatWizardSteps} active={step} />
        {step === 0 && <AppearanceStep control={control} />}
        {step === 1 && <QueueStep control={control} />}
        {step === 2 && <DomainsStep control={control} />}
        {step === 3 && saved && (
          <>
            <CodeBlock title="Botão flutuante (recomendado)" code={saved.scriptCode} />
            <CodeBlock title="Iframe" code={saved.iframeCode} />
            <Button variant="outlined" onClick={() => onLinks(saved)}>
              Link direto, link curto e QR Code
            </Button>
          </>
        )}
        {step === 4 && (
          <>
            <p>
              Abra o rare em tela cheia, mande uma mensagem e confira se o atendimento aparece em Atendimentos
              com o selo WebRare.
            </p>
            <div className={styles.buttons}>
              <Button
                variant="outlined"
                href={safeLink(testAddress) ?? ""}
                target="_blank"
                rel="noopener noreferrer"
                disabled={!safeLink(testAddress)}
              >
                Abrir rare de teste
              </Button>
              <Button disabled={!testAddress} onClick={() => void copyToClipboard(testAddress)}>
                Copiar link
              </Button>
            </div>
          </>
        )}
      </DialogContent>
      <WizardFooter
        saving={saving}
        leaveText={step === 4 ? "Concluir" : "Cancelar"}
        onLeave={onClose}
        onBack={step > 0 && (() => setStep(step - 1))}
        next={
          step < 4 && (
            <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={!named}>
              {step === 2 ? "Salvar e ver código" : "Avançar"}
            </ButtonWithSpinner>
          )
        }
      />
    </DialogForm>
  );
}

function Wizard({ widget, ...callbacks }: Omit<Props, "open">) {
  const save = useSave();
  const id = widget?.id;
  // The widget passed in serves for its id and the title; the form is filled from this reading. It
  // isn't reread, as the steps would ignore later data anyway.
  const stored = useLoad(id, (signal) => readWidget(id!, signal), { reread: false });
  return (
    <DialogFrame
      title={
        <span className={styles.title}>
          <ChannelAvatar channel="webchat" size={30} />
          {widget ? "Editar WebRare" : "Novo WebRare"}
        </span>
      }
      busy={save.saving}
      onClose={callbacks.onClose}
    >
      {!widget || stored.data ? (
        <Steps widget={stored.data} {...callbacks} {...save} />
      ) : (
        <RecordReading of={stored} onClose={callbacks.onClose} />
      )}
    </DialogFrame>
  );
}

/** Makes a rare for websites, or changes one, and hands out its code. Each opening begins anew. */
export function WebchatWidgetWizard({ open, ...props }: Props) {
  // Rendering nothing when closed unmounts the wizard and drops its state. The key does the same
  // if another widget is passed while it is open.
  return open ? <Wizard key={props.widget?.id} {...props} /> : null;
}
