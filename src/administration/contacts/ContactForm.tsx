/*
 * Adds or edits a contact in a dialog. The fields start from the record or from suggested values,
 * and a schema checks them before anything is sent. An edit is a plain update; an addition may be
 * answered with a refusal, which is turned into an error at the number field and keeps the dialog
 * open. Only a real success leads to the toast, the callback for a new contact and the closing.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import type { FormEvent } from "react";
import { Controller, useForm } from "react-hook-form";
import type { useSave } from "../../core/data/useSave";
import { api } from "../../core/http/api";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import styles from "./ContactModal.module.css";
import type { Contact } from "./contact";
import { type ContactValues, contactBody, contactModalSchema, contactValues } from "./contactForm";
import { createContact } from "./contactService";
import { ExtraInfoFields } from "./ExtraInfoFields";
import { PhoneNumberInput } from "./PhoneNumberInput";

interface Props {
  /** The contact as the back end has it; none for a new one. */
  record?: Contact;
  /**
   * Looked at only when there is no record; an existing contact fills the fields by itself.
   */
  initialValues?: Partial<Contact>;
  /**
   * The saver belongs to the parent, which therefore sees the same saving flag that disables the
   * buttons here.
   */
  save: ReturnType<typeof useSave>;
  onClose: () => void;
  /**
   * Called for an added contact only, not after an edit.
   */
  onSave?: (contact: Contact) => void;
}

export function ContactForm({ record, initialValues, save: { saving, run }, onClose, onSave }: Props) {
  // The defaults are read when the form is first mounted, so a record that changes later doesn't
  // refill the fields. A field is first checked when it is left, and from then on with each
  // change.
  const { control, register, handleSubmit, formState, getValues, reset, setError, setValue } =
    useForm<ContactValues>({
      resolver: zodResolver(contactModalSchema),
      mode: "onTouched",
      defaultValues: contactValues(record ?? initialValues),
    });
  // Reading the errors during render is what subscribes this component to them; the form library
  // tracks which parts of its state are used.
  const { errors } = formState;

  // Gives back the new contact, or undefined when the server answered but refused the number. A
  // refusal is no exception here, so the saver counts it as done and the caller has to look at the
  // result too.
  const add = async (values: ContactValues) => {
    const answer = await createContact(contactBody(undefined, values));
    // An error set by hand lasts until the field is checked again, which the number's change
    // handler asks for, so typing a correction removes it.
    if (answer.invalido) setError("number", { message: t("backendErrors.ERR_WAPP_INVALID_CONTACT") });
    else if (answer.alreadyExists) {
      // The name of the contact that already has the number is added when there is one: with "Ana"
      // the message ends in "(Ana)", without a name it stands alone.
      const name = answer.existingContact?.name;
      const known = t("backendErrors.ERR_DUPLICATED_CONTACT");
      setError("number", { message: name ? `${known} (${name})` : known });
    } else return answer as Contact;
  };
  // Runs only with values that passed the schema.
  const submit = async (values: ContactValues) => {
    // Declared outside the callback because the saver's own result tells only whether the work
    // went through, not which contact came out of it.
    let added: Contact | undefined;
    const done = await run(async () => {
      // The edit gets the old record next to the new values when its body is built; a new contact
      // has none to give.
      if (record) await api.put(`/contacts/${record.id}`, contactBody(record, values));
      else added = await add(values);
    });
    // Two ways to stop with the dialog still open: the request failed, or a new contact was
    // refused. An edit never sets "added", so the second test must first make sure that there is
    // no record.
    if (!done || (!record && !added)) return;
    toast.success(t("contactModal.success"));
    // The new contact is handed over before the dialog is told to close.
    if (added) onSave?.(added);
    onClose();
  };
  const send = (event: FormEvent) => {
    // The dialog may stand inside another form, which is not what is being sent.
    event.stopPropagation();
    // handleSubmit itself prevents the browser's own submit, runs the schema and calls submit only
    // if there are no errors.
    void handleSubmit(submit)(event);
  };

  // The browser's own checks are off; otherwise its e-mail test could stop the submit before the
  // schema had a chance to show its messages.
  return (
    <form className={styles.form} onSubmit={send} noValidate>
      <DialogContent dividers>
        <h3 className={styles.heading}>{t("contactModal.form.mainInfo")}</h3>
        <div className={styles.fields}>
          <TextField
            autoFocus
            className={styles.wide}
            size="small"
            label={t("contactModal.form.name")}
            error={Boolean(errors.name)}
            helperText={errors.name?.message}
            {...register("name")}
          />
          <div className={styles.wide}>
            <span className={styles.caption} data-invalid={errors.number ? true : undefined}>
              {t("contactModal.form.number")}
            </span>
            <Controller
              control={control}
              name="number"
              render={({ field }) => (
                <PhoneNumberInput
                  {...field}
                  onChange={({ target }) =>
                    setValue("number", target.value, { shouldTouch: true, shouldValidate: true })
                  }
                  error={Boolean(errors.number)}
                  helperText={errors.number?.message}
                />
              )}
            />
          </div>
          <TextField
            size="small"
            type="email"
            label={t("contactModal.form.email")}
            placeholder="Email address"
            error={Boolean(errors.email)}
            helperText={errors.email?.message}
            {...register("email")}
          />
          <TextField
            size="small"
            type="date"
            label={t("contactModal.form.birthday")}
            slotProps={{ inputLabel: { shrink: true } }}
            {...register("birthday")}
          />
          <Controller
            control={control}
            name="disableBot"
            render={({ field }) => (
              <FormControlLabel
                className={styles.bot}
                labelPlacement="start"
                label={t("contactModal.form.disableBot")}
                control={
                  <Switch
                    checked={field.value}
                    onChange={(_event, on) => reset({ ...getValues(), disableBot: on })}
                  />
                }
              />
            )}
          />
        </div>
        <h3 className={styles.heading}>{t("contactModal.form.extraInfo")}</h3>
        <ExtraInfoFields control={control} register={register} />
      </DialogContent>
      <DialogActions>
        <Button color="inherit" onClick={onClose} disabled={saving}>
          {t("contactModal.buttons.cancel")}
        </Button>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
          {t(record ? "contactModal.buttons.okEdit" : "contactModal.buttons.okAdd")}
        </ButtonWithSpinner>
      </DialogActions>
    </form>
  );
}
