/*
 * Renders the password half of a two-step first-access form and hands the accepted password to its
 * caller. The schema judges both fields on submit: a passing pair leads to onSave, a failing one
 * to a toast, with the messages also shown under the fields. Success is not recorded here. The
 * form locks once the user prop no longer carries mustChangePassword, so the caller must pass in
 * the updated user after saving.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import { useForm } from "react-hook-form";
import { z } from "zod";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import type { User } from "../../core/session/user";
import styles from "./FirstAccessPage.module.css";
import { SignInField } from "./SignInField";

interface Values {
  newPassword: string;
  confirmPassword: string;
}

const schema = z
  .object({
    newPassword: z.string().min(8, "Use uma senha com pelo menos 8 caracteres."),
    confirmPassword: z.string(),
  })
  .refine(({ newPassword, confirmPassword }) => newPassword === confirmPassword, {
    path: ["confirmPassword"],
    error: "As senhas nao conferem.",
  });

const empty: Values = { newPassword: "", confirmPassword: "" };

interface Props {
  user: User;
  busy: boolean;
  onSave: (password: string) => Promise<void>;
}

export function NewPasswordStep({ user, busy, onSave }: Props) {
  const { register, handleSubmit, formState } = useForm<Values>({
    defaultValues: empty,
    resolver: zodResolver(schema),
  });
  const { errors } = formState;
  // Derived from the user on each render rather than stored, so a reload with an already changed
  // password also shows the locked form.
  const done = !user.mustChangePassword;

  // Only newPassword is passed on; the confirmation has served its purpose once the schema has
  // compared the two.
  const submit = handleSubmit(
    ({ newPassword }) => onSave(newPassword),
    ({ newPassword, confirmPassword }) => {
      // One toast for both fields, the first field's message going first: "abc" against "abd"
      // warns about the length, "abcdefgh" against "abcdefgi" about the mismatch.
      toast.warning(newPassword?.message ?? confirmPassword?.message);
    },
  );

  return (
    <form className={styles.step} noValidate onSubmit={submit}>
      <h2 className={styles.stepTitle}>1. Nova senha</h2>
      <p className={styles.text}>A senha provisoria deve ser trocada antes de usar o painel.</p>
      {/* Tells a password manager whose password it is. */}
      <input type="text" autoComplete="username" value={user.email ?? ""} readOnly hidden />
      <SignInField
        {...register("newPassword")}
        label="Nova senha"
        type="password"
        autoComplete="new-password"
        disabled={done}
        problem={errors.newPassword?.message}
      />
      <SignInField
        {...register("confirmPassword")}
        label="Confirmar nova senha"
        type="password"
        autoComplete="new-password"
        disabled={done}
        problem={errors.confirmPassword?.message}
      />
      <ButtonWithSpinner type="submit" variant="contained" size="large" loading={busy} disabled={done}>
        {done ? "Senha atualizada" : "Salvar senha"}
      </ButtonWithSpinner>
    </form>
  );
}
