/*
 * Checks the sign-up schema field by field, by changing a valid form and reading the message for
 * the changed field.
 */
import { expect, test } from "vitest";
import { signUpSchema } from "./signUpSchema";

const good = {
  name: "Ana Souza",
  email: "ana@provedor.example",
  document: "52998224725",
  phone: "11987654321",
  password: "abc123",
  confirmPassword: "abc123",
};

/** The message that stands under the field, as the form takes it: the first. */
function messageOf(change: Partial<typeof good>) {
  const result = signUpSchema.safeParse({ ...good, ...change });
  // The first key names the field under test, so in a row with several changes that field must be
  // written first.
  const field = Object.keys(change)[0];
  // Gives undefined when the field has no issue, even if the form fails elsewhere.
  return result.error?.issues.find(({ path }) => path[0] === field)?.message;
}

// For 52998224725 the first nine digits, weighted 10 down to 2, sum to 295; 2950 mod 11 is 2, the
// tenth digit. The next round sums to 347, and 3470 mod 11 is 5, so an ending of 4 fails. In
// 55987654321 only nine digits follow the 55, so it stays as an area code, while 5511987654321
// loses it as a country code. The last row proves that the mismatch is reported although name and
// phone are wrong too.
test.each([
  [{ name: "" }, "Nome obrigatorio"],
  [{ name: "   " }, "Informe seu nome"],
  [{ email: "" }, "E-mail obrigatorio"],
  [{ email: "ana@" }, "E-mail invalido"],
  [{ document: "" }, "CPF ou CNPJ obrigatorio"],
  [{ document: "52998224724" }, "Informe um CPF ou CNPJ valido"],
  [{ document: "11111111111" }, "Informe um CPF ou CNPJ valido"],
  [{ document: "529982247251" }, "Informe um CPF ou CNPJ valido"],
  [{ document: "11222333000181" }, undefined],
  [{ document: "11222333000180" }, "Informe um CPF ou CNPJ valido"],
  [{ document: "00000000000000" }, "Informe um CPF ou CNPJ valido"],
  [{ phone: "" }, "Telefone obrigatorio"],
  [{ phone: "1133334444" }, undefined],
  [{ phone: "55987654321" }, undefined],
  [{ phone: "5511987654321" }, undefined],
  [{ phone: "1033334444" }, "Informe o telefone com DDD"],
  [{ phone: "11887654321" }, "Informe o telefone com DDD"],
  [{ password: "" }, "Senha obrigatoria"],
  [{ password: "abc12" }, "Use pelo menos 6 caracteres"],
  [{ confirmPassword: "" }, "Confirme sua senha"],
  [{ confirmPassword: "abc124" }, "As senhas nao conferem"],
  [{ confirmPassword: "abc124", name: "", phone: "1" }, "As senhas nao conferem"],
])("%o", (change, message) => {
  expect(messageOf(change)).toBe(message);
});

test("a complete form passes", () => {
  expect(signUpSchema.safeParse(good).success).toBe(true);
});
