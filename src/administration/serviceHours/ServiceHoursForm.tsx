import { zodResolver } from "@hookform/resolvers/zod";
import { useForm } from "react-hook-form";
import { z } from "zod";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { ServiceHoursFields, type WithServiceHours } from "./ServiceHoursFields";
import styles from "./ServiceHoursForm.module.css";
import { type ServiceHoursDay, serviceHoursDay, storedServiceHours } from "./serviceHours";

const schema = z.object({ schedules: z.array(serviceHoursDay) });

interface Props {
  /** The stored week. Another one begins the form anew. */
  initialValues?: ServiceHoursDay[] | null;
  /** Answers whether the week is saved. */
  onSubmit: (week: ServiceHoursDay[]) => Promise<boolean>;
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
  const save = async (values: WithServiceHours) => {
    if (await onSubmit(values.schedules)) reset(values);
  };
  return (
    <form className={styles.form} onSubmit={(event) => void handleSubmit(save)(event)} noValidate>
      <ServiceHoursFields control={control} />
      <ButtonWithSpinner type="submit" variant="contained" loading={loading}>
        {labelSaveButton ?? t("whatsappModal.buttons.okEdit")}
      </ButtonWithSpinner>
    </form>
  );
}
