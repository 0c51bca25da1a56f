/*
 * Draws the fields of a user's form and binds them to the react-hook-form control that the caller
 * passes in, so the values live with the caller. Which fields appear depends on the profile and
 * the `super` flag of the signed-in user, and on the record being edited. Inputs that don't take a
 * control themselves are wrapped in a Controller, which gives them the value and the change
 * handler.
 */
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { type Control, Controller } from "react-hook-form";
import { AttendanceLayoutMenu } from "../../attendance/interface/AttendanceLayoutMenu";
import { ConnectionSelect } from "../../channels/connections/ConnectionSelect";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { sameId } from "../../core/data/records";
import { t } from "../../core/i18n/t";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSecret } from "../../core/kit/form/FormSecret";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { useSession } from "../../core/session/AuthContext";
import { allowsAllTickets, can } from "../../core/session/roles";
import type { User } from "../../core/session/user";
import { QueueSelect } from "./QueueSelect";
import type { UserValues } from "./userForm";

interface Props {
  /**
   * Must come from a form over `UserValues`, since the fields below are bound by its key names.
   */
  control: Control<UserValues>;
  /** The user as the back end has it; none for a new one. */
  record: User | undefined;
}

/**
 * Two users meet here and mustn't be mixed up: `record` is the one being edited, `user` the one
 * signed in, whose rights decide. The layout menu is drawn when both are the same person, and its
 * key mounts it anew if the company or the user changes. `SuperIs` needs a stored record as well
 * as a `super` user, so it isn't offered while adding someone. An empty `whatsappId` reaches the
 * connection field as null, and a null choice is stored as an empty text.
 */
export function UserFields({ control, record }: Props) {
  const { user } = useSession();
  // Holds back only the `allTicket` field; the others are drawn while the connections still load.
  const { loading: connectionsLoading } = useWhatsAppsContext();
  // One right opens three fields: profile, connection and `allTicket`. The queues ask for a right
  // of their own.
  const editsProfile = can(user.profile, "user-modal:editProfile");

  return (
    <>
      {sameId(record?.id, user.id) && (
        <div>
          <AttendanceLayoutMenu key={`${user.companyId}:${user.id}`} />
        </div>
      )}
      <FieldRow>
        <FormText control={control} name="name" label={t("userModal.form.name")} />
        <FormSecret control={control} name="password" label={t("userModal.form.password")} />
      </FieldRow>
      <FormText
        control={control}
        name="publicName"
        label={t("userModal.form.publicName")}
        helperText={t("userModal.form.publicNameHelp")}
      />
      <FieldRow>
        <FormText control={control} name="email" label={t("userModal.form.email")} type="email" />
        {editsProfile && (
          <FormSelect
            control={control}
            name="profile"
            label={t("userModal.form.profile")}
            required
            // Other profiles are given elsewhere; they stay unless one of these is chosen.
            options={[
              { value: "admin", label: "Admin" },
              { value: "user", label: "User" },
            ]}
          />
        )}
      </FieldRow>
      {record && user.super && (
        <FormSelect
          control={control}
          name="SuperIs"
          label={t("userModal.form.SuperIs")}
          options={[
            { value: "0", label: "NÃO" },
            { value: "1", label: "SIM" },
          ]}
        />
      )}
      {can(user.profile, "user-modal:editQueues") && (
        <Controller
          control={control}
          name="queueIds"
          render={({ field }) => <QueueSelect selectedQueueIds={field.value} onChange={field.onChange} />}
        />
      )}
      {editsProfile && (
        <Controller
          control={control}
          name="whatsappId"
          render={({ field: { value, onChange } }) => (
            <ConnectionSelect
              label={t("userModal.form.whatsapp")}
              emptyText={"\u00a0"}
              value={value || null}
              onChange={(id) => onChange(id ?? "")}
            />
          )}
        />
      )}
      {editsProfile && !connectionsLoading && (
        <Controller
          control={control}
          name="allTicket"
          render={({ field: { value, onChange } }) => (
            <TextField
              select
              required
              fullWidth
              size="small"
              label={t("userModal.form.allTicket")}
              // The back end knows several words for yes. The stored one stays unless something is chosen.
              value={allowsAllTickets({ allTicket: value }) ? "enabled" : "desabled"}
              onChange={onChange}
            >
              <MenuItem value="enabled">{t("userModal.form.allTicketEnabled")}</MenuItem>
              <MenuItem value="desabled">{t("userModal.form.allTicketDesabled")}</MenuItem>
            </TextField>
          )}
        />
      )}
    </>
  );
}
