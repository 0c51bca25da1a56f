/*
 * Shows a person's rights in groups and lets an administrator set an exception for each. What was
 * read stays in data, while choices made here gather in changed and are laid over it for display.
 * Saving reads the exceptions again, lays the same choices over the fresh answer and sends the
 * complete result, because the request replaces the whole set. The success message and the closing
 * come last, after run reports success.
 */
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import LinearProgress from "@mui/material/LinearProgress";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import { useState } from "react";
import { isSet } from "../../core/data/isSet";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import type { User } from "../../core/session/user";
import { type PermissionOverride, permissionLabel, readPermissions, savePermissions } from "./permissions";
import styles from "./UserPermissionsDialog.module.css";

/**
 * "inherit" exists in this dialog alone: it stands for having no exception, and is filtered out
 * before anything is sent.
 */
type Rule = "inherit" | "allow" | "deny";

/**
 * The order of these entries is the order of the radio buttons in every row.
 */
const rules: Record<Rule, string> = { inherit: "Herdar", allow: "Permitir", deny: "Bloquear" };

/**
 * Turns the list into a lookup by permission key. The result holds "allow" or "deny" and never
 * "inherit"; a key without an exception is simply missing. Should a permission come twice, the
 * later entry wins.
 */
const rulesOf = (overrides: PermissionOverride[]): Record<string, Rule> =>
  Object.fromEntries(
    overrides.map(({ permission, enabled }) => [permission, isSet(enabled) ? "allow" : "deny"]),
  );

interface Props {
  open: boolean;
  onClose: () => void;
  user: Pick<User, "id" | "name">;
}

/** Grants or withholds single rights of one person, whatever the profile says. */
export function UserPermissionsDialog({ open, onClose, user }: Props) {
  const permissions = useLoad(open ? user.id : null, (signal) => readPermissions(user.id, signal));
  const { data, loading } = permissions;
  // Holds just the rows touched since mounting, not a copy of all rules. That keeps untouched rows
  // free to follow what is read again at saving, and any key in here marks the form as dirty, even
  // if the choice was set back to its first value.
  const [changed, setChanged] = useState<Record<string, Rule>>({});
  const { saving, run } = useSave();

  // Later spreads win, so a choice made here hides the stored one. Rows found in neither fall back
  // to "inherit" in the radio group.
  const chosen = { ...rulesOf(data?.overrides ?? []), ...changed };

  /** A save replaces all exceptions, also those that colleagues have made since the dialog was opened. */
  const saveChanged = async () => {
    // Must come before the merge: data may be older than a colleague's save, and sending it back
    // would undo that.
    const now = await readPermissions(user.id);
    // If the server now has A allowed and B denied, and changed holds A as "inherit" and C as
    // "allow", then A drops out and B denied and C allowed are sent. Choosing "inherit" thus
    // removes an exception by leaving it out.
    const exceptions = Object.entries({ ...rulesOf(now.overrides), ...changed })
      .filter(([, rule]) => rule !== "inherit")
      .map(([permission, rule]) => ({ permission, enabled: rule === "allow" }));
    // An empty list is sent too; it is how the last exception gets removed.
    await savePermissions(user.id, exceptions);
  };
  const save = async () => {
    // Nothing is sent before the first reading has delivered data. When run gives a falsy result
    // the dialog stays open with the choices still in changed.
    if (!data || !(await run(saveChanged))) return;
    toast.success("Permissões atualizadas com sucesso.");
    onClose();
  };

  return (
    <DialogFrame
      open={open}
      onClose={onClose}
      title={`Permissões do usuário${user.name ? ` - ${user.name}` : ""}`}
      maxWidth="md"
      busy={saving}
    >
      {loading && <LinearProgress aria-label="Carregando" />}
      <DialogForm isDirty={Object.keys(changed).length > 0} onSubmit={() => void save()}>
        <DialogContent dividers>
          <p className={styles.hint}>
            Use "Herdar" para manter o perfil padrão. Use "Permitir" ou "Bloquear" apenas para exceções
            específicas desse usuário.
          </p>
          <LoadNotice of={permissions} />
          {data?.groups.map(({ group, permissions }) => (
            <section key={group} className={styles.group}>
              <h3>{group}</h3>
              <table>
                <thead>
                  <tr>
                    <th scope="col">Permissão</th>
                    <th scope="col">Atual</th>
                    <th scope="col">Regra do usuário</th>
                  </tr>
                </thead>
                <tbody>
                  {permissions.map((key) => (
                    <tr key={key}>
                      <td>
                        {permissionLabel(key)}
                        <small>{key}</small>
                      </td>
                      <td>{data.effective.includes(key) ? "Permitida" : "Bloqueada"}</td>
                      <td>
                        <RadioGroup
                          row
                          aria-label={permissionLabel(key)}
                          value={chosen[key] ?? "inherit"}
                          onChange={(_event, rule) => setChanged({ ...changed, [key]: rule as Rule })}
                        >
                          {Object.entries(rules).map(([rule, label]) => (
                            <FormControlLabel
                              key={rule}
                              value={rule}
                              label={label}
                              control={<Radio size="small" />}
                            />
                          ))}
                        </RadioGroup>
                      </td>
                    </tr>
                  ))}
                </tbody>
              </table>
            </section>
          ))}
        </DialogContent>
        <FormActions onClose={onClose} submitText="Salvar permissões" canSubmit={!loading && Boolean(data)} />
      </DialogForm>
    </DialogFrame>
  );
}
