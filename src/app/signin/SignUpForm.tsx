/*
 * Collects the data of a new account, checks it with signUpSchema and posts it through
 * registerAccount. Plain inputs are registered directly, while document and phone run through
 * controllers because MaskedField needs a format and a keep function besides the value. On success
 * the server's answer and the typed address go to onDone; the form does not clear itself but
 * relies on its parent to mount a new one.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import { useController, useForm } from "react-hook-form";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import styles from "./form.module.css";
import { MaskedField } from "./MaskedField";
import { formatDocumentMask, formatPhoneMask, keepDigits, keepPhoneDigits } from "./masks";
import { SignInField } from "./SignInField";
import { type RegistrationAnswer, register as registerAccount } from "./signInService";
import { type SignUpValues, signUpSchema } from "./signUpSchema";

const empty: SignUpValues = {
  name: "",
  email: "",
  document: "",
  phone: "",
  password: "",
  confirmPassword: "",
};

/**
 * Fourteen is the length of a CNPJ, the longer of the two documents. With 14 digits held, a text
 * of 15 leaves the held value unchanged instead of shifting its digits.
 */
const keepDocumentDigits = (held: string, text: string) => keepDigits(held, text, 14);

/** Opens an account. The page replaces the form by an empty one once it is done. */
export function SignUpForm({ onDone }: { onDone: (answer: RegistrationAnswer, email: string) => void }) {
  const { saving, run } = useSave();
  const form = useLockedFields<HTMLFormElement>(saving);
  // With "onTouched" a field is first checked when it is left, and from then on at each change.
  const { control, register, handleSubmit, formState } = useForm<SignUpValues>({
    defaultValues: empty,
    mode: "onTouched",
    resolver: zodResolver(signUpSchema),
  });
  // A submit attempt sets isSubmitted even when validation fails. The messages of document and
  // phone wait for it, although both fields are already checked on leaving them.
  const { errors, touchedFields, isSubmitted } = formState;
  // Within this component the name hides the browser's global document.
  const document = useController({ control, name: "document" }).field;
  const phone = useController({ control, name: "phone" }).field;
  // The password field names confirmPassword in its deps, so checking the one checks the other
  // too. Without this condition, "Confirme sua senha" could appear before the user had reached the
  // second field.
  const confirmShown = isSubmitted || touchedFields.confirmPassword;

  const signUp = (values: SignUpValues) =>
    run(async () => {
      const email = values.email.trim();
      const answer = await registerAccount({
        ...values,
        name: values.name.trim(),
        email: email.toLowerCase(),
      });
      // Must follow the awaited request: if that fails, onDone is not called and the typed values
      // stay in the form.
      onDone(answer, email);
    });

  return (
    <form ref={form} className={styles.form} noValidate onSubmit={handleSubmit(signUp)}>
      <SignInField {...register("name")} label="Nome" autoComplete="name" problem={errors.name?.message} />
      <SignInField
        {...register("email")}
        label="E-mail"
        type="email"
        autoComplete="email"
        problem={errors.email?.message}
      />
      <div className={styles.pair}>
        <MaskedField
          {...document}
          label="CPF ou CNPJ"
          format={formatDocumentMask}
          keep={keepDocumentDigits}
          inputMode="numeric"
          problem={isSubmitted ? errors.document?.message : undefined}
        />
        <MaskedField
          {...phone}
          label="Telefone com DDD"
          format={formatPhoneMask}
          keep={keepPhoneDigits}
          inputMode="tel"
          autoComplete="tel-national"
          problem={isSubmitted ? errors.phone?.message : undefined}
        />
      </div>
      <div className={styles.pair}>
        <SignInField
          {...register("password", { deps: "confirmPassword" })}
          label="Senha"
          type="password"
          autoComplete="new-password"
          problem={errors.password?.message}
        />
        <SignInField
          {...register("confirmPassword")}
          label="Confirmar senha"
          type="password"
          autoComplete="new-password"
          problem={confirmShown ? errors.confirmPassword?.message : undefined}
        />
      </div>
      <ButtonWithSpinner type="submit" variant="contained" size="large" fullWidth loading={saving}>
        Criar conta
      </ButtonWithSpinner>
    </form>
  );
}
