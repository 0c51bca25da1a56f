/*
 * Lets an agent choose a template for a ticket, fill in its parameters and send it, with a
 * possible charge confirmed first. Each load clears the error and the confirmation, and its answer
 * also clears the choice; choosing a template lays out its fields, and submitting passes them
 * through send to the back end. The error text belongs to the parent, while the choice, the
 * parameters and the current attempt live here. An attempt keeps its request id over failed tries,
 * so that a repetition counts as the same sending.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useRef, useState } from "react";
import { randomId } from "../../core/browser/randomId";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { backendKey } from "../../core/http/failure";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { useConfirmation } from "../../core/kit/dialog/useConfirmation";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { MetaTemplate } from "./metaTemplate";
import styles from "./TemplateDialog.module.css";
import { listMetaTemplates, sendMetaTemplate } from "./templateService";

interface Props {
  ticketId: number;
  customer: string | undefined;
  /** A possible charge has to be confirmed. */
  costs: boolean;
  /**
   * Holds back the submit button alone; choosing and reloading go on.
   */
  disabled: boolean;
  error: string;
  /** What went wrong outlasts the dialog: an agent closes it to look into the history. */
  onError: (text: string) => void;
  /**
   * Called as each load starts, before its outcome is known.
   */
  onLoad: () => void;
  onClose: () => void;
  onSent: () => void;
}

const loadFailure = "Não foi possível consultar os templates aprovados. Tente novamente.";
/**
 * Used when the failure carries no key of the back end. It points to the history because a request
 * that failed here may still have been carried out.
 */
const sendFailure = "Não foi possível enviar o template. Confira o histórico antes de repetir.";

/**
 * The reason is added only to a template that can't be chosen and has one: "aviso · pt_BR —
 * Pausado", but just "aviso · pt_BR" otherwise.
 */
const labelOf = ({ name, language, selectable, disabledReason }: MetaTemplate) =>
  `${name} · ${language}${selectable || !disabledReason ? "" : ` — ${disabledReason}`}`;

export function TemplateDialog({ ticketId, customer, costs, disabled, error, ...props }: Props) {
  const { onError, onLoad, onClose, onSent } = props;
  const [template, setTemplate] = useState<MetaTemplate | null>(null);
  const [parameters, setParameters] = useState<string[]>([]);
  const [costConfirmed, confirmCost] = useConfirmation(template?.id);
  // The id of the current sending and the parameters it was made for, which send compares with the
  // typed ones. It is a ref because nothing drawn depends on it.
  const attempt = useRef({ requestId: "", parameters });
  const { saving, run } = useSave();

  // Makes one blank field for each parameter: a count of 2 gives two, a missing count or no
  // template gives none. The attempt is reset as well, since another template must not go out
  // under the former one's id.
  const choose = (chosen: MetaTemplate | null) => {
    const empty = Array<string>(chosen?.parameterCount ?? 0).fill("");
    attempt.current = { requestId: "", parameters: empty };
    setTemplate(chosen);
    setParameters(empty);
  };
  const load = async (signal: AbortSignal) => {
    onError("");
    onLoad();
    confirmCost(false);
    try {
      const templates = await listMetaTemplates(ticketId, signal);
      // Comes after the answer, so a failed reload leaves the chosen template and the typed
      // parameters in place.
      choose(null);
      return templates;
    } catch (failure) {
      // An aborted request has no one waiting for it, so its failure must not overwrite the
      // parent's error.
      if (!signal.aborted) onError(loadFailure);
      // Without this the load would end as a success that returned undefined.
      throw failure;
    }
  };
  const templates = useLoad(ticketId, load, { report: false, reread: false });
  // A parameter of blanks counts as missing, though the texts are sent untrimmed. A template
  // without parameters passes, as every holds for an empty list.
  const complete =
    template?.selectable && parameters.every((text) => text.trim()) && (!costs || costConfirmed);

  const send = async ({ name, language }: MetaTemplate) => {
    onError("");
    // A retry is the same sending, unless what the customer reads has been corrected.
    const corrected = parameters.some((text, place) => text !== attempt.current.parameters[place]);
    // After "Ana" has failed, submitting "Ana" again keeps the id, while "Bia" draws a new one. A
    // template without parameters can never look corrected, so the missing id alone makes it draw
    // its first.
    if (!attempt.current.requestId || corrected) {
      attempt.current = { requestId: randomId(), parameters };
    }
    const request = {
      requestId: attempt.current.requestId,
      templateName: name,
      languageCode: language,
      bodyParameters: parameters,
      confirmCost: costConfirmed,
    };
    const failureText = (failure: unknown) => backendKey(failure) ?? sendFailure;
    const done = await run(() => sendMetaTemplate(ticketId, request), {
      about: customer,
      failureText,
      onFailure: (failure) => {
        onError(failureText(failure));
        return true;
      },
    });
    // After a failure the dialog stays open with its parameters and its attempt, ready for a
    // retry.
    if (done) onSent();
  };
  // After a failed first load there is no data, and undefined is not 0, so the note doesn't claim
  // that no template exists. The single blank keeps the line's height.
  const note = () => {
    if (templates.loading || saving) return "Consultando a Meta...";
    return templates.data?.length === 0 ? "Nenhum template aprovado disponível nesta conexão." : " ";
  };
  return (
    <DialogFrame onClose={onClose} title="Enviar template aprovado" busy={saving}>
      <DialogForm onSubmit={() => template && void send(template)}>
        <DialogContent dividers className={styles.content}>
          {error && <Alert severity="error">{error}</Alert>}
          <TextField
            select
            fullWidth
            size="small"
            label="Template"
            value={template ? String(template.id) : ""}
            helperText={note()}
            slotProps={{ formHelperText: { role: "status" }, select: { readOnly: templates.loading } }}
            onChange={({ target }) => {
              // The menu's values are texts while an id may be a number, so both are compared as
              // texts.
              const chosen = templates.data?.find(({ id }) => String(id) === target.value);
              if (chosen?.selectable) choose(chosen);
            }}
          >
            {(templates.data ?? []).map((one) => (
              <MenuItem
                key={one.id}
                value={String(one.id)}
                disabled={!one.selectable}
                title={one.selectable ? undefined : (one.disabledReason ?? undefined)}
                className={styles.option}
              >
                {labelOf(one)}
              </MenuItem>
            ))}
          </TextField>
          {template && (
            <>
              <p className={styles.body}>{template.body}</p>
              {parameters.map((text, index) => (
                <TextField
                  // biome-ignore lint/suspicious/noArrayIndexKey: a parameter is its place
                  key={index}
                  size="small"
                  fullWidth
                  label={`Parâmetro ${index + 1}`}
                  value={text}
                  onChange={({ target }) => setParameters(parameters.with(index, target.value))}
                />
              ))}
            </>
          )}
          {costs && (
            <FormControlLabel
              label="Confirmo o envio e a possível cobrança da Meta."
              control={<Checkbox checked={costConfirmed} onChange={(_event, on) => confirmCost(on)} />}
            />
          )}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" disabled={saving} onClick={onClose}>
            Cancelar
          </Button>
          <ButtonWithSpinner loading={templates.loading} disabled={saving} onClick={templates.reload}>
            Atualizar
          </ButtonWithSpinner>
          <ButtonWithSpinner
            type="submit"
            variant="contained"
            loading={saving}
            disabled={disabled || templates.loading || !complete}
          >
            Enviar template
          </ButtonWithSpinner>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}
