import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import LinearProgress from "@mui/material/LinearProgress";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { toast } from "../../core/notify/toast";
import type { User } from "../../core/session/user";
import { permissionLabel, readPermissions, savePermissions } from "./permissions";
import styles from "./UserPermissionsDialog.module.css";

type Rule = "inherit" | "allow" | "deny";

const rules: Record<Rule, string> = { inherit: "Herdar", allow: "Permitir", deny: "Bloquear" };

interface Props {
  open: boolean;
  onClose: () => void;
  user: Pick<User, "id" | "name">;
}

/** Grants or withholds single rights of one person, whatever the profile says. */
export function UserPermissionsDialog({ open, onClose, user }: Props) {
  const { data, error, loading, reload } = useLoad(open ? user.id : null, (signal) =>
    readPermissions(user.id, signal),
  );
  const [changed, setChanged] = useState<Record<string, Rule>>({});
  const { saving, run } = useSave();

  const stored = Object.fromEntries(
    (data?.overrides ?? []).map(
      ({ permission, enabled }) => [permission, enabled ? "allow" : "deny"] as const,
    ),
  );
  const chosen: Record<string, Rule> = { ...stored, ...changed };

  const save = async () => {
    const exceptions = Object.entries(chosen)
      .filter(([, rule]) => rule !== "inherit")
      .map(([permission, rule]) => ({ permission, enabled: rule === "allow" }));
    if (!(await run(() => savePermissions(user.id, exceptions)))) return;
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
      <DialogContent dividers>
        <p className={styles.hint}>
          Use "Herdar" para manter o perfil padrão. Use "Permitir" ou "Bloquear" apenas para exceções
          específicas desse usuário.
        </p>
        {Boolean(error) && !data && <LoadFailure onRetry={reload} />}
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
                            disabled={saving}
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
      <DialogActions>
        <Button color="inherit" disabled={saving} onClick={onClose}>
          Cancelar
        </Button>
        {/* A save replaces all exceptions, so they have to be known. */}
        <ButtonWithSpinner
          variant="contained"
          loading={saving}
          disabled={loading || !data}
          onClick={() => void save()}
        >
          Salvar permissões
        </ButtonWithSpinner>
      </DialogActions>
    </DialogFrame>
  );
}
