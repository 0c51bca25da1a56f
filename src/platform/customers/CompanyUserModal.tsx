/*
 * Creates or edits one person of a customer company in a dialog. With a user id the record is read
 * first and turned into form values; without one the same conversion supplies the defaults. On
 * saving, the checked values are laid over the record that was read, with the company's id last,
 * so fields the form doesn't know are kept and the company is the one given by the caller. Which
 * fields appear depends on the rights of whoever is signed in.
 */
import { Controller } from "react-hook-form";
import { z } from "zod";
import { QueueSelect } from "../../administration/users/QueueSelect";
import { readUser } from "../../administration/users/userService";
import { t } from "../../core/i18n/t";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSecret } from "../../core/kit/form/FormSecret";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormText } from "../../core/kit/form/FormText";
import { shortText } from "../../core/kit/form/shortText";
import { useSession } from "../../core/session/AuthContext";
import { can } from "../../core/session/roles";
import type { User } from "../../core/session/user";
import { saveCompanyUser } from "./companyUserService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new person. */
  userId?: number;
  /**
   * Goes into the saved person and also tells the queue selection whose queues to offer.
   */
  companyId: number;
}

/**
 * The empty password has to pass, since the form opens with it and an edit may leave it alone.
 * Anything typed there must meet the length rule. For the address, the check for emptiness stands
 * before the one for its form, so an empty field is told "Required" and not that it is invalid.
 */
const companyUserSchema = z.object({
  name: shortText(2, 50),
  password: z.literal("").or(shortText(5, 50)),
  email: z.string().min(1, "Required").pipe(z.email("Invalid email")),
  profile: z.string(),
  queueIds: z.array(z.number()),
});

/**
 * Also called without a user, for a new person, who then starts with the profile "user" and no
 * queues. The password begins empty for an existing person too, and the queues are reduced to
 * their ids because that is what the schema and the selection work with.
 */
const valuesOf = (user: User | undefined) => ({
  name: user?.name ?? "",
  password: "",
  email: user?.email ?? "",
  profile: user?.profile ?? "user",
  queueIds: user?.queues?.map(({ id }) => id) ?? [],
});

/** A person of a customer company, for the platform's operator. */
export function CompanyUserModal({ open, onClose, userId, companyId }: Props) {
  // The profile of the signed-in operator, not of the person being edited. The two `can` checks
  // below use it, while the form field of the same name holds the other person's.
  const { profile } = useSession().user;
  return (
    <RecordDialog
      open={open}
      onClose={onClose}
      title={t(userId ? "userModal.title.edit" : "userModal.title.add")}
      maxWidth="xs"
      recordId={userId ?? null}
      load={readUser}
      schema={companyUserSchema}
      values={valuesOf}
      save={(values, user) => saveCompanyUser({ ...user, ...values, companyId })}
      savedText={t("userModal.success")}
      submitText={t(userId ? "userModal.buttons.okEdit" : "userModal.buttons.okAdd")}
      refusals={{ ERR_EMAIL_ALREADY_EXISTS: "email" }}
    >
      {({ control }) => (
        <>
          <FieldRow>
            <FormText control={control} name="name" label={t("userModal.form.name")} />
            <FormSecret control={control} name="password" label={t("userModal.form.password")} />
          </FieldRow>
          <FieldRow>
            <FormText control={control} name="email" label={t("userModal.form.email")} type="email" />
            {can(profile, "user-modal:editProfile") && (
              <FormSelect
                control={control}
                name="profile"
                label={t("userModal.form.profile")}
                required
                options={[
                  { value: "admin", label: "Admin" },
                  { value: "user", label: "User" },
                ]}
              />
            )}
          </FieldRow>
          {can(profile, "user-modal:editQueues") && (
            <Controller
              control={control}
              name="queueIds"
              render={({ field }) => (
                <QueueSelect companyId={companyId} selectedQueueIds={field.value} onChange={field.onChange} />
              )}
            />
          )}
        </>
      )}
    </RecordDialog>
  );
}
