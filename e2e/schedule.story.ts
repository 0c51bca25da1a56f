import type { Ticket } from "../src/attendance/tickets/ticket";
import type { Schedule } from "../src/conversation/schedule/schedule";
import { expect, openAs, sandbox, test, tokenOf } from "./support/story";

test("a message is planned from a conversation, with a file and repetition, and arrives once", async ({
  page,
  company,
}) => {
  const token = await tokenOf(company.person("Daniel"));
  const ask = <T>(path: string) => sandbox<T>("GET", path, undefined, token);
  const { tickets } = await ask<{ tickets: Ticket[] }>(
    "/tickets?pageNumber=1&showAll=true&status=open&searchParam=Mariana",
  );
  const ticket = tickets[0]!;
  await openAs(page, company.person("Ana"), `/tickets/${ticket.uuid}`);
  await page.getByRole("button", { name: "Mais opções" }).click();
  await page.getByRole("menuitem", { name: "Agendamento" }).click();

  const dialog = page.getByRole("dialog", { name: "Mensagem" });
  const save = dialog.getByRole("button", { name: "Adicionar" });
  const toast = (text: string) => page.locator(".Toastify__toast", { hasText: text });
  const choose = async (field: string, option: string) => {
    await dialog.getByRole("combobox", { name: field }).click();
    await page.getByRole("option", { name: option, exact: true }).click();
  };
  await expect(dialog.getByRole("combobox", { name: "Contato" })).toHaveValue(ticket.contact.name);
  await save.click();
  await expect(dialog.getByText("Obrigatório")).toBeVisible();
  await dialog.getByRole("textbox", { name: "Mensagem" }).fill("Segue o mapa da sua região.");
  await save.click();
  await expect(toast("Selecione uma conexão!")).toBeVisible();

  await choose("Conexão", ticket.whatsapp!.name);
  await choose("Abrir Ticket?", "Sim");
  await choose("Atribuir a mim?", "Sim");
  await choose("Enviar por...", "7 dias");
  await dialog.getByRole("button", { name: "Sexta" }).click();
  await dialog.getByRole("button", { name: "Segunda" }).click();
  await dialog.getByLabel("Data de Agendamento").fill("2031-05-04T09:30");
  await dialog.locator("input[type=file]").setInputFiles("sandbox/media/poste.jpg");

  await sandbox("POST", "/sandbox/next", {
    path: "/schedules",
    method: "POST",
    status: 400,
    companyId: company.id,
  });
  await save.click();
  await expect(toast("ERR_STORY")).toBeVisible();
  await expect(dialog.getByText("poste.jpg")).toBeVisible();
  await save.click();
  await expect(toast("Agendamento salvo com sucesso.")).toBeVisible();
  await expect(dialog).toHaveCount(0);

  const { schedules } = await ask<{ schedules: Schedule[] }>("/schedules");
  expect(schedules).toMatchObject([
    {
      sendAt: "2031-05-04T09:30",
      userId: company.person("Ana").id,
      repeatEvery: 7,
      selectDaysRecorrenci: "Friday, Monday",
      mediaName: "poste.jpg",
    },
  ]);
  await sandbox("POST", "/sandbox/schedules/send", { companyId: company.id });
  expect(await sandbox("GET", `/sandbox/customers/received?ticketId=${ticket.id}`)).toMatchObject([
    { type: "image", text: "Segue o mapa da sua região.", file: { type: "image/jpeg" } },
  ]);
  await expect(page.getByText("Segue o mapa da sua região.").last()).toBeVisible();
});
