import { clientUrl } from "./clientUrl";
import { startSandbox } from "./server";
import { world } from "./world/world";

const port = Number(process.env.SANDBOX_PORT) || 3000;

await startSandbox(port);

const people = world.companies.flatMap((company) =>
  company.users.filter((user) => user.hint).map((user) => ({ user, company })),
);
console.log(`
  VeloraRare  ${clientUrl}
  sandbox     http://localhost:${port}
  a website   http://loja.localhost:${port}/sandbox/site

  Who can sign in:`);
for (const { user, company } of people) {
  console.log(`  ${user.email.padEnd(34)} ${user.password.padEnd(14)} ${user.hint} (${company.name})`);
}
console.log("");
