/*
 * Creates or edits a scheduled message in a dialog's form. The fields live in react-hook-form and
 * are checked by a zod schema, while a newly chosen file is kept apart in local state. On submit,
 * `send` starts the validation, `submit` turns the values into data and saves them with the file,
 * and only after a success is the caller told and the form closed. A record that has already been
 * sent can be looked at, but has no submit button.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import AttachFile from "@mui/icons-material/AttachFile";
import Delete from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import { type ChangeEvent, type FormEvent, useRef, useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { listConnections } from "../../channels/connections/connectionService";
import { useLoad } from "../../core/data/useLoad";
import type { useSave } from "../../core/data/useSave";
import { toastError } from "../../core/http/toastError";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { ContactField } from "./ContactField";
import styles from "./ScheduleModal.module.css";
import { SelectField } from "./SelectField";
import type { Schedule } from "./schedule";
import {
  repetitions,
  type ScheduleValues,
  scheduleData,
  scheduleValidationSchema,
  scheduleValues,
} from "./scheduleForm";
import { saveSchedule } from "./scheduleService";
import { WeekdayChoice } from "./WeekdayChoice";

interface Props {
  /** The schedule as the back end has it; none for a new one. */
  record?: Schedule;
  /**
   * Goes into the starting values. When it is set, the focus begins in the message text, as the
   * contact needs no choosing.
   */
  contactId?: number | null | undefined;
  /**
   * Handed in by the caller, who thus shares the same `saving` state as the buttons here.
   */
  save: ReturnType<typeof useSave>;
  onClose: () => void;
  /**
   * Called after a successful save only, and before `onClose`.
   */
  onSaved?: (() => void) | undefined;
}

const answers = [
  { value: true, label: "Sim" },
  { value: false, label: "Não" },
];
/**
 * The default covers the time before the connections have come: the select then simply has no
 * options.
 */
const optionsOf = (records: { id: number; name: string }[] = []) =>
  records.map(({ id, name }) => ({ value: id, label: name }));

export function ScheduleForm({ record, contactId, save: { saving, run }, onClose, onSaved }: Props) {
  const { user } = useSession();
  // Only a file chosen in this form; null means that none was. It is no form field, so the schema
  // does not check it and `saveSchedule` gets it as a separate argument.
  const [file, setFile] = useState<File | null>(null);
  const fileInput = useRef<HTMLInputElement>(null);
  // A failed load can be repeated without leaving the form: opening the connection select asks
  // again when there is an error.
  const connections = useLoad("connections", listConnections);
  // With "onTouched" a field is first checked when it is left, and after that at each change. The
  // default values are read at the first render only, so the record must be at hand when the form
  // mounts; a later one would not fill the fields.
  const { control, register, handleSubmit, formState, setValue } = useForm<ScheduleValues>({
    resolver: zodResolver(scheduleValidationSchema),
    mode: "onTouched",
    defaultValues: scheduleValues(record, contactId),
  });
  const { errors } = formState;
  // Watched because they decide which inputs exist: the assignment question needs `geral` to be
  // true, and the weekdays need a repetition that is not empty.
  const [opensTicket, repeatEvery] = useWatch({ control, name: ["geral", "repeatEvery"] });

  // Runs only with values that have passed the schema.
  const submit = async (values: ScheduleValues) => {
    // A missing connection is reported as a toast, not at the field, and ends the attempt before
    // anything is sent.
    if (!values.whatsappId) return toastError("Selecione uma conexão!");
    // A falsy result means that the save did not go through. The form then stays open with its
    // values and its file, ready for another try.
    if (!(await run(() => saveSchedule(record?.id, scheduleData(record, values, user.id), file)))) return;
    toast.success(t("scheduleModal.success"));
    onSaved?.();
    onClose();
  };
  // React passes events up the component tree, even out of a dialog that is rendered elsewhere in
  // the page. A form around this one would therefore receive the submit too.
  const send = (event: FormEvent) => {
    // The dialog may stand inside another form, which is not what is being sent.
    event.stopPropagation();
    // `handleSubmit` also prevents the browser's own submission, which would reload the page.
    void handleSubmit(submit)(event);
  };
  const attach = ({ target }: ChangeEvent<HTMLInputElement>) => {
    // An empty selection, as after a cancelled file dialog, leaves the earlier choice in place.
    if (target.files?.[0]) setFile(target.files[0]);
    // The same file can be chosen again after it was removed.
    target.value = "";
  };
  // A new file goes before the stored one. With a stored "fatura.pdf", choosing "novo.pdf" shows
  // "novo.pdf", and removing it brings "fatura.pdf" back. The remove button belongs to the new
  // file only, so the stored one can be replaced here but not taken away.
  const mediaName = file?.name ?? (record?.mediaPath ? (record.mediaName ?? record.mediaPath) : "");

  return (
    <form className={styles.form} onSubmit={send} noValidate>
      <DialogContent dividers>
        <div className={styles.fields}>
          <div className={styles.wide}>
            <ContactField control={control} known={record?.contact} />
          </div>
          <SelectField
            control={control}
            name="geral"
            label={t("scheduleModal.form.geral")}
            options={answers}
          />
          {opensTicket === true && (
            <SelectField control={control} name="atribuirUser" label="Atribuir a mim?" options={answers} />
          )}
          <TextField
            className={styles.wide}
            multiline
            rows={9}
            autoFocus={Boolean(contactId)}
            size="small"
            label={t("scheduleModal.form.body")}
            error={Boolean(errors.body)}
            helperText={errors.body?.message}
            {...register("body")}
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
          <TextField
            className={styles.date}
            type="datetime-local"
            size="small"
            label={t("scheduleModal.form.sendAt")}
            error={Boolean(errors.sendAt)}
            helperText={errors.sendAt?.message}
            slotProps={{ inputLabel: { shrink: true } }}
            {...register("sendAt")}
          />
          {mediaName && (
            <div className={styles.media}>
              <AttachFile fontSize="small" />
              <span title={mediaName}>{mediaName}</span>
              {file && (
                <IconButton size="small" aria-label="Remover mídia" onClick={() => setFile(null)}>
                  <Delete fontSize="small" />
                </IconButton>
              )}
            </div>
          )}
        </div>
      </DialogContent>
      <DialogActions>
        <Button startIcon={<AttachFile />} onClick={() => fileInput.current?.click()} sx={{ mr: "auto" }}>
          Anexar Mídia
        </Button>
        <input ref={fileInput} type="file" hidden onChange={attach} />
        <Button color="inherit" onClick={onClose} disabled={saving}>
          {t("scheduleModal.buttons.cancel")}
        </Button>
        {!record?.sentAt && (
          <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
            {t(record ? "scheduleModal.buttons.okEdit" : "scheduleModal.buttons.okAdd")}
          </ButtonWithSpinner>
        )}
      </DialogActions>
    </form>
  );
}
