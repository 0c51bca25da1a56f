/*
 * Builds the validation for the recovery form, which has one set of values but two stages. The
 * flag chooses the stage, and the messages are looked up on each call rather than once on loading.
 */
import { z } from "zod";
import { textsOf } from "../../core/i18n/t";
import { filled, isEmail } from "./signUpSchema";
import { strongPasswordRule } from "./strongPasswordRule";

export interface RecoveryValues {
  email: string;
  token: string;
  newPassword: string;
  confirmPassword: string;
}

/** Before the code has been sent, only the address counts. */
export function recoverySchema(codeStep: boolean): z.ZodType<RecoveryValues, RecoveryValues> {
  const message = textsOf("forgetPassword.messages");
  const missing = message("requiredField");
  const email = filled(missing, isEmail, "Email invalido");
  // The other fields must still be strings, but may be empty or wrong, so that the request for a
  // code is not held up by them.
  if (!codeStep) {
    return z.object({ email, token: z.string(), newPassword: z.string(), confirmPassword: z.string() });
  }
  return z
    .object({
      email,
      token: filled(missing, (text) => text.trim() !== "", missing),
      newPassword: filled(missing, (text) => strongPasswordRule.test(text), message("passwordRequirements")),
      confirmPassword: z.string().min(1, missing),
    })
    .refine(({ newPassword, confirmPassword }) => !confirmPassword || confirmPassword === newPassword, {
      path: ["confirmPassword"],
      error: message("passwordsDontMatch"),
      // Compares the passwords even if another field has failed. An empty confirmation is let
      // through above, as min(1) already reports it.
      when: () => true,
    });
}
