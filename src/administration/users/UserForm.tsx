/*
 * Edits a stored user or adds a new one in a form of its own, from the default values to the
 * request. The record fills the form, the schema checks it, and `submit` builds the body and sends
 * it through the `run` that the caller supplies. Rights of the signed-in user decide which fields
 * are drawn. After a successful save a toast appears and the caller's `onClose` is called.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import Visibility from "@mui/icons-material/Visibility";
import VisibilityOff from "@mui/icons-material/VisibilityOff";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import MenuItem from "@mui/material/MenuItem";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useState } from "react";
import { type Control, useController, useForm } from "react-hook-form";
import { AttendanceLayoutMenu } from "../../attendance/interface/AttendanceLayoutMenu";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import type { useSave } from "../../core/data/useSave";
import { api } from "../../core/http/api";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { allowsAllTickets, can } from "../../core/session/roles";
import type { User } from "../../core/session/user";
import { QueueSelect } from "./QueueSelect";
import styles from "./UserForm.module.css";
import { type UserValues, userBody, userModalSchema, userValues } from "./userForm";

/**
 * `queueIds` is left out because it holds an array of ids, which a text field can't show or edit.
 */
type TextName = Exclude<keyof UserValues, "queueIds">;

/**
 * Binds one text field to the form by its name. The caller's props are spread after the bound
 * ones, so a `value` or `onChange` passed in would replace the form's own. The error state, help
 * text, width and size come last and can't be overridden that way. A validation message takes the
 * place of the help text for as long as the error lasts.
 */
function UserField({
  control,
  name,
  helperText,
  ...props
}: TextFieldProps & { control: Control<UserValues>; name: TextName }) {
  const { field, fieldState } = useController({ control, name });
  // The ref is taken out to go to `inputRef`: react-hook-form needs the input itself to focus it
  // after a failed check, and a plain `ref` would give it the element around it.
  const { ref, ...bound } = field;
  return (
    <TextField
      {...bound}
      {...props}
      inputRef={ref}
      error={Boolean(fieldState.error)}
      helperText={fieldState.error?.message ?? helperText}
      fullWidth
      size="small"
    />
  );
}

interface Props {
  /** The user as the back end has it; none for a new one. */
  record?: User;
  /**
   * The caller owns the saving state. Here `saving` disables the cancel button and drives the
   * submit button's spinner.
   */
  save: ReturnType<typeof useSave>;
  /**
   * Called by the cancel button and also after a successful save.
   */
  onClose: () => void;
}

export function UserForm({ record, save: { saving, run }, onClose }: Props) {
  const { user } = useSession();
  const { whatsApps, loading: connectionsLoading } = useWhatsAppsContext();
  // Changes only the type of the password input; what was typed stays in the form.
  const [passwordShown, setPasswordShown] = useState(false);
  // The default values count when the form is mounted. A different record passed in later doesn't
  // refill the fields, so the caller has to mount the form anew for another user. With "onTouched"
  // a field is first checked when it is left, and from then on at each change.
  const { control, handleSubmit } = useForm<UserValues>({
    resolver: zodResolver(userModalSchema),
    mode: "onTouched",
    defaultValues: userValues(record),
  });
  // Four fields are bound up here because hooks mustn't run conditionally, while their inputs are
  // drawn only for some users. A field whose input is hidden therefore still belongs to the form
  // and keeps its value. A profile other than "admin" or "user" is shown as blank but stays in the
  // form until one of them is chosen.
  const profile = useController({ control, name: "profile" }).field;
  // Keeps the stored word until something is chosen; the input shows merely "enabled" or
  // "desabled", by what `allowsAllTickets` makes of it.
  const allTicket = useController({ control, name: "allTicket" }).field;
  // An id that isn't among the loaded connections shows as blank and stays in the form. The
  // comparison is strict, so a text "5" wouldn't match a connection with the number 5.
  const connection = useController({ control, name: "whatsappId" }).field;
  const queues = useController({ control, name: "queueIds" }).field;
  const editsProfile = can(user.profile, "user-modal:editProfile");
  // Compared as text, so that 7 and "7" are the same user. Without a record the left side is
  // "undefined", which no real id equals.
  const isOwn = String(record?.id) === String(user.id);

  // Reached through `handleSubmit`, thus only with values that the schema accepted. The record
  // decides the request: with one, a PUT to that user's address; without, a POST that adds a user.
  const submit = async (values: UserValues) => {
    const sent = userBody(record, values);
    const done = await run(() => (record ? api.put(`/users/${record.id}`, sent) : api.post("/users", sent)));
    // After a falsy answer the form stays open with everything that was typed, ready for another
    // try.
    if (!done) return;
    toast.success(t("userModal.success"));
    onClose();
  };

  return (
    <form className={styles.form} onSubmit={handleSubmit(submit)} noValidate>
      <DialogContent dividers className={styles.fields}>
        {isOwn && <AttendanceLayoutMenu key={`${user.companyId}:${user.id}`} />}
        <div className={styles.pair}>
          <UserField control={control} name="name" label={t("userModal.form.name")} autoFocus />
          <UserField
            control={control}
            name="password"
            label={t("userModal.form.password")}
            type={passwordShown ? "text" : "password"}
            autoComplete="new-password"
            slotProps={{
              input: {
                endAdornment: (
                  <InputAdornment position="end">
                    <IconButton
                      size="small"
                      edge="end"
                      aria-label="toggle password visibility"
                      aria-pressed={passwordShown}
                      onClick={() => setPasswordShown(!passwordShown)}
                    >
                      {passwordShown ? <VisibilityOff fontSize="small" /> : <Visibility fontSize="small" />}
                    </IconButton>
                  </InputAdornment>
                ),
              },
            }}
          />
        </div>
        <UserField
          control={control}
          name="publicName"
          label={t("userModal.form.publicName")}
          helperText={t("userModal.form.publicNameHelp")}
        />
        <div className={styles.pair}>
          <UserField control={control} name="email" label={t("userModal.form.email")} type="email" />
          {editsProfile && (
            <TextField
              select
              required
              fullWidth
              size="small"
              label={t("userModal.form.profile")}
              // Other profiles are given elsewhere; they stay unless one of these is chosen.
              value={["admin", "user"].includes(profile.value) ? profile.value : ""}
              onChange={profile.onChange}
            >
              <MenuItem value="admin">Admin</MenuItem>
              <MenuItem value="user">User</MenuItem>
            </TextField>
          )}
        </div>
        {record && user.super && (
          <UserField control={control} name="SuperIs" label={t("userModal.form.SuperIs")} select>
            <MenuItem value="0">NÃO</MenuItem>
            <MenuItem value="1">SIM</MenuItem>
          </UserField>
        )}
        {can(user.profile, "user-modal:editQueues") && (
          <QueueSelect selectedQueueIds={queues.value} onChange={queues.onChange} />
        )}
        {editsProfile && (
          <TextField
            select
            fullWidth
            size="small"
            label={t("userModal.form.whatsapp")}
            value={whatsApps.some(({ id }) => id === connection.value) ? connection.value : ""}
            onChange={connection.onChange}
          >
            <MenuItem value="">&nbsp;</MenuItem>
            {whatsApps.map(({ id, name }) => (
              <MenuItem key={id} value={id}>
                {name}
              </MenuItem>
            ))}
          </TextField>
        )}
        {editsProfile && !connectionsLoading && (
          <TextField
            select
            required
            fullWidth
            size="small"
            label={t("userModal.form.allTicket")}
            value={allowsAllTickets({ allTicket: allTicket.value }) ? "enabled" : "desabled"}
            onChange={allTicket.onChange}
          >
            <MenuItem value="enabled">{t("userModal.form.allTicketEnabled")}</MenuItem>
            <MenuItem value="desabled">{t("userModal.form.allTicketDesabled")}</MenuItem>
          </TextField>
        )}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose} disabled={saving}>
          {t("userModal.buttons.cancel")}
        </Button>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
          {t(record ? "userModal.buttons.okEdit" : "userModal.buttons.okAdd")}
        </ButtonWithSpinner>
      </DialogActions>
    </form>
  );
}
