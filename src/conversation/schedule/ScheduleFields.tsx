/*
 * Renders the inputs of a schedule for a form that its parent owns: values are read and written
 * through `control` and `setValue`, and nothing is submitted here. Connections are loaded on the
 * spot, while queues come from the session's user. Two watched values decide which further inputs
 * appear: whether a ticket is opened, and whether the message repeats.
 */
import Close from "@mui/icons-material/Close";
import IconButton from "@mui/material/IconButton";
import { type Control, type UseFormSetValue, useWatch } from "react-hook-form";
import { listConnections } from "../../channels/connections/connectionService";
import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { FormDate } from "../../core/kit/form/FormDate";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { useSession } from "../../core/session/AuthContext";
import { ContactField } from "./ContactField";
import { ScheduleFile } from "./ScheduleFile";
import styles from "./ScheduleModal.module.css";
import type { Schedule } from "./schedule";
import { repetitions, type ScheduleValues } from "./scheduleForm";
import { WeekdayChoice } from "./WeekdayChoice";

interface Props {
  control: Control<ScheduleValues>;
  /**
   * Needed beside `control` because clearing the repetition changes two fields at once.
   */
  setValue: UseFormSetValue<ScheduleValues>;
  /** The schedule as the back end has it; none for a new one. */
  record: Schedule | undefined;
  /** The contact is known, so that the text comes next. */
  writes: boolean;
}

/**
 * The values are real booleans, and the check below compares with `true`; strings such as "true"
 * would keep the assignment question hidden.
 */
const answers = [
  { value: true, label: "Sim" },
  { value: false, label: "Não" },
];
/**
 * Missing records give an empty list, so the select can render before the connections have come.
 * `{ id: 3, name: "Vendas" }` becomes `{ value: 3, label: "Vendas" }`.
 */
const optionsOf = (records: { id: number; name: string }[] = []) =>
  records.map(({ id, name }) => ({ value: id, label: name }));

/**
 * The stored file's name is passed on only when the record has a `mediaPath`; `mediaName` is
 * preferred, and the path itself is used when there is no name. Without a path the empty string
 * keeps the file row away until a file is chosen.
 */
export function ScheduleFields({ control, setValue, record, writes }: Props) {
  const { user } = useSession();
  // Not reported by the hook, since a failure gets its own notice below the selects, and the
  // placeholder stays a dash while there is no data.
  const connections = useLoad("connections", listConnections, { report: false });
  // Subscribes to these two fields alone, so typing the message does not render all the inputs
  // again. An empty `repeatEvery` means that the message is sent once, which hides the weekdays
  // and the clear button.
  const [opensTicket, repeatEvery] = useWatch({ control, name: ["geral", "repeatEvery"] });

  return (
    <div className={styles.fields}>
      <div className={styles.wide}>
        <ContactField control={control} known={record?.contact} />
      </div>
      <FormSelect control={control} name="geral" label={t("scheduleModal.form.geral")} options={answers} />
      {opensTicket === true && (
        <FormSelect control={control} name="atribuirUser" label="Atribuir a mim?" options={answers} />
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
      <FormSelect
        control={control}
        name="whatsappId"
        label="Conexão"
        placeholder={connections.data ? "Selecione uma conexão" : "—"}
        options={optionsOf(connections.data)}
      />
      <FormSelect
        control={control}
        name="queueId"
        label="Fila"
        placeholder="Selecione uma fila"
        options={optionsOf(user.queues)}
      />
      {connections.error !== undefined && (
        <div className={styles.wide}>
          <LoadNotice small of={connections} unread="Não foi possível carregar as conexões." />
        </div>
      )}
      <FormSelect
        control={control}
        name="repeatEvery"
        label="Enviar por..."
        options={repetitions}
        slotProps={{
          input: {
            endAdornment: repeatEvery !== "" && (
              <IconButton
                size="small"
                aria-label="Não repetir"
                title="Não repetir"
                sx={{ mr: 2.5 }}
                onClick={() => {
                  // `setValue` does not mark a field as changed by itself; the option makes
                  // clearing count like a change by hand.
                  setValue("repeatEvery", "", { shouldDirty: true });
                  // Hiding the weekday inputs does not by default remove their value from the
                  // form, so the days would otherwise stay behind after the repetition is gone.
                  setValue("weekdays", []);
                }}
              >
                <Close fontSize="small" />
              </IconButton>
            ),
          },
        }}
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
