import { zodResolver } from "@hookform/resolvers/zod";
import { useForm } from "react-hook-form";
import { z } from "zod";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { ServiceHoursFields, type WithServiceHours } from "./ServiceHoursFields";
import styles from "./ServiceHoursForm.module.css";
import { type ServiceHoursDay, serviceHoursDay, storedServiceHours } from "./serviceHours";

const schema = z.object({ schedules: z.array(serviceHoursDay) });

interface Props {
  /** The stored week, with which the form begins. */
  initialValues?: ServiceHoursDay[] | null;
  /** Answers the week as it is stored now, or nothing when it couldn't be saved. */
  onSubmit: (week: ServiceHoursDay[]) => Promise<ServiceHoursDay[] | undefined>;
  loading: boolean;
  labelSaveButton?: string;
}

/** The week of a company, with a button of its own. Queues have the same fields in their dialog. */
export function ServiceHoursForm({ initialValues, onSubmit, loading, labelSaveButton }: Props) {
  const { control, handleSubmit, reset } = useForm<WithServiceHours>({
    resolver: zodResolver(schema),
    mode: "onTouched",
    defaultValues: { schedules: storedServiceHours(initialValues) },
  });
  const form = useLockedFields<HTMLFormElement>(loading);
  const save = async (values: WithServiceHours) => {
    const schedules = await onSubmit(values.schedules);
    if (schedules) reset({ schedules });
  };
  return (
    <form ref={form} className={styles.form} onSubmit={(event) => void handleSubmit(save)(event)} noValidate>
      <ServiceHoursFields control={control} />
      <ButtonWithSpinner type="submit" variant="contained" loading={loading}>
        {labelSaveButton ?? t("whatsappModal.buttons.okEdit")}
      </ButtonWithSpinner>
    </form>
  );
}
