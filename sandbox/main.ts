/*
 * Starts the sandbox server on its port and, once that succeeds, prints the addresses and the
 * accounts that can sign in. The accounts come from `world`, limited to users with a hint.
 */
import { clientUrl } from "./clientUrl";
import { startSandbox } from "./server";
import { world } from "./world/world";

/**
 * Unset, non-numeric and 0 all fall back to 3000.
 */
const port = Number(process.env.SANDBOX_PORT) || 3000;

await startSandbox(port).catch((problem: NodeJS.ErrnoException) => {
  // Other failures are rethrown, so that their stack isn't hidden behind the port message.
  if (problem.code !== "EADDRINUSE") throw problem;
  console.error(`Port ${port} is in use; SANDBOX_PORT names another.`);
  process.exit(1);
});

const people = world.companies.flatMap((company) => {
  // Beside the platform's operator, the others of that company have nothing to do.
  const operators = company.users.filter((user) => user.platformOwner);
  const users = operators.length > 0 ? operators : company.users;
  return users.filter((user) => user.hint).map((user) => ({ user, company }));
});
console.log(`
  VeloraRare  ${clientUrl}
  sandbox     http://localhost:${port}
  a website   http://loja.localhost:${port}/sandbox/site

  Who can sign in:`);
for (const { user, company } of people) {
  console.log(`  ${user.email.padEnd(34)} ${user.password.padEnd(14)} ${user.hint} (${company.name})`);
}
console.log("");
