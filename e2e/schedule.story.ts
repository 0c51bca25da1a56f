/*
 * Plans messages through the schedule dialog and compares the stored records with what was
 * entered. The first story takes one dialog through a missing text, a missing connection, a wrong
 * contact and a failed call before the save succeeds, so the entries have to survive each of
 * these. The second creates Ana's schedule directly at the back end and lets Daniel edit it twice,
 * to tell a mere correction from taking the message over.
 */
import type { Schedule } from "../src/conversation/schedule/schedule";
import {
  choose,
  expect,
  failNext,
  openAs,
  readAs,
  received,
  sandbox,
  test,
  ticketOf,
  toast,
} from "./support/story";

test("a message is planned from a conversation, with a file and repetition, and arrives once", async ({
  page,
  company,
}) => {
  const ask = <T>(path: string) => readAs<T>(company.person("Daniel"), path);
  const ticket = await ticketOf(company, "Mariana");
  await openAs(page, company.person("Ana"), `/tickets/${ticket.uuid}`);
  await page.getByRole("button", { name: "Mais opções" }).click();
  await page.getByRole("menuitem", { name: "Agendamento" }).click();

  const dialog = page.getByRole("dialog", { name: "Mensagem" });
  const save = dialog.getByRole("button", { name: "Adicionar" });
  await expect(dialog.getByRole("combobox", { name: "Contato" })).toHaveValue(ticket.contact.name);
  // Saving too early shows the checks in their order: the empty text is marked in the dialog
  // first, and the missing connection is told by a toast once there is a text.
  await save.click();
  await expect(dialog.getByText("Obrigatório")).toBeVisible();
  await dialog.getByRole("textbox", { name: "Mensagem" }).fill("Segue o mapa da sua região.");
  await save.click();
  await expect(toast(page, "Selecione uma conexão!")).toBeVisible();

  await choose(dialog, "Conexão", ticket.whatsapp!.name);
  // Whoever types another name no longer means the former contact.
  const contact = dialog.getByRole("combobox", { name: "Contato" });
  // Enter without a choice from the list must leave the field invalid. If the former contact were
  // kept behind the new text, the message would go to Mariana under the name of Otávio.
  await contact.fill("Otávio");
  await contact.press("Enter");
  await expect(contact).toHaveAttribute("aria-invalid", "true");
  // ArrowDown and Enter take an entry from the list, which is what makes the contact valid again.
  await contact.fill("Mariana");
  await contact.press("ArrowDown");
  await contact.press("Enter");
  await expect(contact).toHaveValue(ticket.contact.name);
  await choose(dialog, "Abrir Ticket?", "Sim");
  await choose(dialog, "Atribuir a mim?", "Sim");
  await choose(dialog, "Enviar por...", "7 dias");
  // The two days end up in one string with English names, "Friday, Monday", as the stored record
  // below shows.
  await dialog.getByRole("button", { name: "Sexta" }).click();
  await dialog.getByRole("button", { name: "Segunda" }).click();
  await dialog.getByLabel("Data de Agendamento").fill("2031-05-04T09:30");
  await dialog.locator("input[type=file]").setInputFiles("sandbox/media/poste.jpg");

  // Just the first save fails. The dialog has to stay open with its file, because the second save
  // sends the same form without anything being filled in again.
  await failNext(company, "/schedules", { method: "POST" });
  await save.click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await expect(dialog.getByText("poste.jpg")).toBeVisible();
  await save.click();
  await expect(toast(page, "Agendamento salvo com sucesso.")).toBeVisible();
  await expect(dialog).toHaveCount(0);

  const { schedules } = await ask<{ schedules: Schedule[] }>("/schedules");
  // An array in `toMatchObject` has to match in length too, so this also proves that the failed
  // try left no second schedule. `sendAt` comes back as the local time that was typed, without a
  // zone.
  expect(schedules).toMatchObject([
    {
      sendAt: "2031-05-04T09:30",
      userId: company.person("Ana").id,
      repeatEvery: 7,
      selectDaysRecorrenci: "Friday, Monday",
      mediaName: "poste.jpg",
    },
  ]);
  // Triggers the sending instead of waiting for 2031. The list of one message below shows that the
  // repetition every 7 days doesn't deliver a second copy at once.
  await sandbox("POST", "/sandbox/schedules/send", { companyId: company.id });
  expect(await received(ticket)).toMatchObject([
    { type: "image", text: "Segue o mapa da sua região.", file: { type: "image/jpeg" } },
  ]);
  await expect(page.getByText("Segue o mapa da sua região.").last()).toBeVisible();
});

test("who corrects a colleague's planned message leaves it the colleague's", async ({ page, company }) => {
  const [ana, daniel] = [company.person("Ana"), company.person("Daniel")];
  const { contact, whatsappId } = await ticketOf(company, "Mariana");
  const form = new FormData();
  const planned = {
    body: "A visita e amanha",
    contactId: contact.id,
    whatsappId,
    sendAt: "2031-05-04T09:30",
  };
  // The record travels as a JSON string in one form field. It starts out as Ana's, with
  // `atribuirUser` set, and the later checks look for exactly these two values.
  form.append(
    "scheduleData",
    JSON.stringify({ ...planned, geral: true, atribuirUser: true, userId: ana.id }),
  );
  const { id } = await sandbox<Schedule>("POST", "/schedules", form, ana);
  const stored = () => readAs<Schedule>(daniel, `/schedules/${id}`);

  // Set before the page opens, so that its calendar starts on 3 May 2031, the day before the
  // planned message, and the entry is within reach. It changes the browser's clock, not the back
  // end's.
  await page.clock.setFixedTime("2031-05-03T12:00:00-03:00");
  await openAs(page, daniel, "/schedules");
  const dialog = page.getByRole("dialog");
  const open = () => page.getByRole("button", { name: `Editar ${contact.name}` }).click();
  // Waits for the dialog to go, so that neither `stored` nor the next `open` runs ahead of the
  // save.
  const save = async () => {
    await dialog.getByRole("button", { name: "Salvar" }).click();
    await expect(dialog).toHaveCount(0);
  };
  await page.getByRole("button", { name: "Agenda", exact: true }).click();
  await open();
  // "Me" would be Daniel here, while the message is assigned to Ana, so the box has to show no
  // answer. The pattern accepts an empty text or mere filler characters, but neither "Sim" nor
  // "Não".
  await expect(dialog.getByRole("combobox", { name: "Atribuir a mim?" })).toHaveText(/^\W*$/);
  await dialog.getByRole("textbox", { name: "Mensagem" }).fill("A visita é amanhã");
  await save();
  // Saving with the box left blank must change the text and nothing about the owner; sending the
  // blank as a "no" or as Daniel's own id would fail here.
  expect(await stored()).toMatchObject({ body: "A visita é amanhã", userId: ana.id, atribuirUser: true });
  await open();
  await choose(dialog, "Atribuir a mim?", "Sim");
  await save();
  // Only the explicit "Sim" moves the message from Ana to Daniel.
  expect(await stored()).toMatchObject({ userId: daniel.id });
});
