/*
 * Draws the inputs of a contact form that somebody else owns. It keeps no state: the fields bind
 * to the form through its control, while loading, checking and saving stay with the caller.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { Controller, type UseFormReturn } from "react-hook-form";
import { t } from "../../core/i18n/t";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormText } from "../../core/kit/form/FormText";
import styles from "./ContactModal.module.css";
import type { ContactValues } from "./contactForm";
import { ExtraInfoFields } from "./ExtraInfoFields";
import { FormPhone } from "./FormPhone";

/**
 * Needs the whole form object and not just its control, because the bot switch also reads and
 * resets the values.
 */
export function ContactFields({ form }: { form: UseFormReturn<ContactValues> }) {
  // The bot switch resets the form to its current values, and that would normally make them the
  // new defaults. Keeping the old defaults lets the form still notice edits: with "Ana" loaded and
  // "Ana Lima" typed, flipping the switch leaves "Ana" as the default, so the form still counts as
  // changed.
  const { control, getValues, reset } = form;
  return (
    <>
      <h3 className={styles.heading}>{t("contactModal.form.mainInfo")}</h3>
      <FormText control={control} name="name" label={t("contactModal.form.name")} />
      <FormPhone control={control} name="number" label={t("contactModal.form.number")} />
      <FieldRow>
        <FormText
          control={control}
          name="email"
          type="email"
          label={t("contactModal.form.email")}
          placeholder="Email address"
        />
        <FormDate control={control} name="birthday" label={t("contactModal.form.birthday")} />
      </FieldRow>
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
                onChange={(_event, on) =>
                  // The form starts again from what it holds, without the marks of what was wrong.
                  reset({ ...getValues(), disableBot: on }, { keepDefaultValues: true })
                }
              />
            }
          />
        )}
      />
      <h3 className={styles.heading}>{t("contactModal.form.extraInfo")}</h3>
      <ExtraInfoFields control={control} />
    </>
  );
}
