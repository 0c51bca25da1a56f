import { type Control, type UseFormSetValue, useWatch } from "react-hook-form";
import { listConnections } from "../../channels/connections/connectionService";
import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormText } from "../../core/kit/form/FormText";
import { useSession } from "../../core/session/AuthContext";
import { ContactField } from "./ContactField";
import { ScheduleFile } from "./ScheduleFile";
import styles from "./ScheduleModal.module.css";
import { SelectField } from "./SelectField";
import type { Schedule } from "./schedule";
import { repetitions, type ScheduleValues } from "./scheduleForm";
import { WeekdayChoice } from "./WeekdayChoice";

interface Props {
  control: Control<ScheduleValues>;
  setValue: UseFormSetValue<ScheduleValues>;
  /** The schedule as the back end has it; none for a new one. */
  record: Schedule | undefined;
  /** The contact is known, so that the text comes next. */
  writes: boolean;
}

const answers = [
  { value: true, label: "Sim" },
  { value: false, label: "Não" },
];
const optionsOf = (records: { id: number; name: string }[] = []) =>
  records.map(({ id, name }) => ({ value: id, label: name }));

export function ScheduleFields({ control, setValue, record, writes }: Props) {
  const { user } = useSession();
  const connections = useLoad("connections", listConnections);
  const [opensTicket, repeatEvery] = useWatch({ control, name: ["geral", "repeatEvery"] });

  return (
    <div className={styles.fields}>
      <div className={styles.wide}>
        <ContactField control={control} known={record?.contact} />
      </div>
      <SelectField control={control} name="geral" label={t("scheduleModal.form.geral")} options={answers} />
      {opensTicket === true && (
        <SelectField control={control} name="atribuirUser" label="Atribuir a mim?" options={answers} />
      )}
      <FormText
        control={control}
        name="body"
        label={t("scheduleModal.form.body")}
        className={styles.wide}
        multiline
        rows={9}
        autoFocus={writes}
      />
      <SelectField
        control={control}
        name="whatsappId"
        label="Conexão"
        placeholder="Selecione uma conexão"
        options={optionsOf(connections.data)}
        onOpen={() => connections.error !== undefined && connections.reload()}
      />
      <SelectField
        control={control}
        name="queueId"
        label="Fila"
        placeholder="Selecione uma fila"
        options={optionsOf(user.queues)}
      />
      <SelectField
        control={control}
        name="repeatEvery"
        label="Enviar por..."
        options={repetitions}
        clearLabel="Não repetir"
        onClear={() => setValue("weekdays", [])}
      />
      {repeatEvery !== "" && <WeekdayChoice control={control} />}
      <FormDate
        control={control}
        name="sendAt"
        type="datetime-local"
        label={t("scheduleModal.form.sendAt")}
        className={styles.date}
      />
      <ScheduleFile
        control={control}
        storedName={record?.mediaPath ? (record.mediaName ?? record.mediaPath) : ""}
      />
    </div>
  );
}
