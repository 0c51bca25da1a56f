import { z } from "zod";
import { isValidBrazilPhone, isValidCnpj, isValidCpf } from "./documentRules";

/** A text that must be there. The form shows the first message: what is wrong with an empty text is never said. */
export function filled(missing: string, holds: (text: string) => boolean, wrong: string) {
  return z.string().min(1, missing).refine(holds, wrong);
}

export const isEmail = (text: string) => z.email().safeParse(text).success;

export const signUpSchema = z
  .object({
    name: filled("Nome obrigatorio", (text) => text.trim().length >= 2, "Informe seu nome"),
    email: filled("E-mail obrigatorio", (text) => isEmail(text.trim()), "E-mail invalido"),
    document: filled(
      "CPF ou CNPJ obrigatorio",
      (text) => isValidCpf(text) || isValidCnpj(text),
      "Informe um CPF ou CNPJ valido",
    ),
    phone: filled("Telefone obrigatorio", isValidBrazilPhone, "Informe o telefone com DDD"),
    password: filled("Senha obrigatoria", (text) => text.length >= 6, "Use pelo menos 6 caracteres"),
    confirmPassword: z.string().min(1, "Confirme sua senha"),
  })
  .refine(({ password, confirmPassword }) => !confirmPassword || confirmPassword === password, {
    path: ["confirmPassword"],
    error: "As senhas nao conferem",
    // Also while other fields are still wrong.
    when: () => true,
  });

export type SignUpValues = z.infer<typeof signUpSchema>;
