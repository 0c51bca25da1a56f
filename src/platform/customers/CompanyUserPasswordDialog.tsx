/*
 * Sets a new password for one person out of a list the caller has already read. The choice and
 * both entries are local state, checked in the browser before a request is made. A refused check
 * or a failed request leaves the dialog open with everything typed, and only a success announces
 * itself and closes it.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { backendKey } from "../../core/http/failure";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { Choice } from "../../core/kit/form/controls";
import { toast } from "../../core/notify/toast";
import type { CompanyPerson } from "./company";
import { setUserPassword } from "./companyUserService";
import styles from "./customers.module.css";

interface Props {
  companyId: number;
  /**
   * May be empty; then nobody is chosen and saving ends in a warning.
   */
  people: CompanyPerson[];
  onClose: () => void;
}

/**
 * The number also stands written out in the warning text below, so both have to change together.
 */
const shortest = 6;

/** Gives somebody of a customer company another password. */
export function CompanyUserPasswordDialog({ companyId, people, onClose }: Props) {
  // Preselects the first person. This is read only when the dialog mounts, so a list that changes
  // later doesn't move the choice.
  const [userId, setUserId] = useState(people[0]?.id);
  const [password, setPassword] = useState("");
  const [repeated, setRepeated] = useState("");
  const { saving, run } = useSave();

  // Gives the first thing that is wrong, or undefined when all is well. The order decides the
  // message: "abc" typed twice is told it is too short, although the entries match, and "abcdef"
  // with "abcdeg" gets as far as the comparison.
  const problem = () => {
    if (!userId) return "Selecione um usuario.";
    if (password.length < shortest) return "A senha deve ter pelo menos 6 caracteres.";
    return password === repeated ? undefined : "As senhas nao conferem.";
  };
  const save = async () => {
    const wrong = problem();
    // `problem` already refuses a missing person. The second test is there for TypeScript, which
    // needs it to treat `userId` as a number in the request below.
    if (wrong || !userId) {
      toast.warning(wrong);
      return;
    }
    // The repeated entry isn't sent, as it only guards against typing errors.
    const saved = await run(() => setUserPassword(userId, companyId, password), {
      // A key from the backend comes first because it is more exact than the general sentence.
      failureText: (failure) => backendKey(failure) ?? "Nao foi possivel alterar a senha.",
    });
    if (!saved) return;
    toast.success("Senha alterada com sucesso.");
    onClose();
  };
  // Builds both password fields alike. The autocomplete hint asks browsers to treat them as a new
  // password and not fill in a stored one.
  const secret = (label: string, value: string, onChange: (text: string) => void) => (
    <TextField
      fullWidth
      size="small"
      type="password"
      label={label}
      value={value}
      onChange={({ target }) => onChange(target.value)}
      slotProps={{ htmlInput: { autoComplete: "new-password" } }}
    />
  );

  return (
    <DialogFrame title="Trocar senha da empresa" maxWidth="xs" busy={saving} onClose={onClose}>
      <DialogForm onSubmit={() => void save()}>
        <DialogContent dividers className={styles.dialog}>
          <DialogContentText>
            Escolha o usuario da empresa e defina uma nova senha de acesso. As sessoes antigas desse usuario
            serao invalidadas.
          </DialogContentText>
          <Choice
            label="Usuario"
            value={userId ?? 0}
            options={people.map(({ id, name, email }) => ({
              value: id,
              label: [name, email].filter(Boolean).join(" - "),
            }))}
            onChange={setUserId}
          />
          {secret("Nova senha", password, setPassword)}
          {secret("Confirmar senha", repeated, setRepeated)}
        </DialogContent>
        <FormActions onClose={onClose} submitText="Salvar senha" />
      </DialogForm>
    </DialogFrame>
  );
}
