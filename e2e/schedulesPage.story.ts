/*
 * Checks that the calendar of planned messages shows every record, follows changes made outside
 * the page and stays usable on a narrow screen. `planner` writes the messages straight to the back
 * end and hands over the contact's name, by which the stories find the buttons of the entries. The
 * first story plans for the real tomorrow; the second fixes the browser's clock, because it
 * expects certain weeks and days.
 */
import AxeBuilder from "@axe-core/playwright";
import { expect, failNext, type Member, openAs, readAs, sandbox, test, toast } from "./support/story";

/** Plans messages to the first contact of somebody's company. */
async function planner(person: Member) {
  // The company needs at least one contact: with an empty list `contact` is undefined and the
  // destructuring below throws.
  const [contact] = await readAs<{ id: number; name: string }[]>(person, "/contacts/list");
  const { id: contactId, name } = contact!;
  const plan = (body: string, sendAt: string) => {
    const form = new FormData();
    form.append("scheduleData", JSON.stringify({ body, contactId, sendAt }));
    return sandbox<{ id: number }>("POST", "/schedules", form, person);
  };
  return { name, plan };
}

test("planned messages stand on the calendar, all of them, and follow what happens to them", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const { name, plan } = await planner(daniel);
  // The Swedish locale writes dates as 2031-05-04, ready to be joined with `T23:10`. The zone
  // matters late in the evening: if adding a day gives 01:00 UTC on 5 May, it is still 22:00 on 4
  // May in São Paulo, and that is the date used.
  const tomorrow = new Date(Date.now() + 86_400_000).toLocaleDateString("sv", {
    timeZone: "America/Sao_Paulo",
  });
  // More than a page holds.
  for (let minute = 10; minute < 32; minute++) await plan(`Aviso ${minute}`, `${tomorrow}T23:${minute}`);

  await openAs(page, daniel, "/schedules");
  // Minutes 10 to 31 make 22 messages. Starting at 10 keeps each minute at two digits without
  // padding.
  await expect(page.getByRole("heading", { name: "Agendamentos (22)" })).toBeVisible();
  // The library's own markup needs mending in each of its views, whenever it draws them.
  for (const view of ["Semana", "Mês"]) {
    await page.getByRole("button", { name: view, exact: true }).click();
    // The check is limited to the calendar and repeated for each view. Comparing the ids makes a
    // failure name the broken rules.
    const { violations } = await new AxeBuilder({ page }).include(".rbc-calendar").analyze();
    expect(violations.map(({ id }) => id)).toEqual([]);
  }
  await page.getByRole("button", { name: "Agenda", exact: true }).click();
  const planned = page.getByRole("button", { name: `Excluir ${name}` });
  await expect(planned).toHaveCount(22);

  // Neither this message nor its deletion passes through the page, and nothing is reloaded, so the
  // count of 22, 23 and 22 again shows that the list follows by itself.
  const { id } = await plan("Mais um", `${tomorrow}T23:50`);
  await expect(planned).toHaveCount(23);
  await sandbox("DELETE", `/schedules/${id}`, undefined, daniel);
  await expect(planned).toHaveCount(22);

  // The first deletion is refused, so all 22 entries have to remain. The second try goes through
  // and brings the heading to 21.
  await failNext(company, "/schedules/", { method: "DELETE", status: 500 });
  await planned.first().click();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(page.getByRole("dialog")).toBeHidden();
  await expect(planned).toHaveCount(22);
  await planned.first().click();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Agendamento excluído com sucesso.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Agendamentos (21)" })).toBeVisible();

  await page
    .getByRole("button", { name: `Editar ${name}` })
    .first()
    .click();
  await expect(page.getByRole("dialog").getByLabel("Mensagem")).toHaveValue(/Aviso/);
});

test("a search keeps the week that is shown, and on a phone an entry leads to its day", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const { name, plan } = await planner(daniel);
  for (const sendAt of ["2031-03-14T18:30", "2031-03-15T06:10", "2031-03-15T06:20"])
    await plan("Aviso", sendAt);
  // 7 March 2031 is a Friday, so the calendar opens on the week before the messages and one step
  // forward gives 9 to 15 March. The clock and the narrow window are both set before the page
  // opens.
  await page.clock.setFixedTime("2031-03-07T12:00:00-03:00");
  await page.setViewportSize({ width: 390, height: 800 });
  await openAs(page, daniel, "/schedules");
  await page.getByRole("button", { name: "Semana", exact: true }).click();
  await page.getByRole("button", { name: "Próximo", exact: true }).click();
  await expect(page.getByText("9 – 15 de março")).toBeVisible();
  // The week has to survive a search without results: the next search finds the entry of 14/03
  // with no further step through the calendar. It is typed in lower case, so it must ignore case
  // as well.
  await page.getByRole("searchbox").fill("ninguém");
  const planned = page.getByRole("button", { name: `${name}, 14/03` });
  await expect(planned).toHaveCount(0);
  await page.getByRole("searchbox").fill(name.toLowerCase());
  await planned.click();
  await expect(page.getByText("sexta-feira, 14 de março")).toBeVisible();
  const edit = page.getByRole("button", { name: `Editar ${name}` });
  // The entries at 18:30 and, a day later, at 06:10 lie far apart in a day. Each has to be in view
  // without scrolling by hand, after the jump from the week and after the step to the next day.
  await expect(edit).toBeInViewport();
  await page.getByRole("button", { name: "Próximo", exact: true }).click();
  await expect(page.getByText("sábado, 15 de março")).toBeVisible();
  await expect(edit.first()).toBeInViewport();
  // The next message, ten minutes later, covers none of it.
  await edit.first().click();
  // Playwright clicks the middle of an element and waits until that element would receive the
  // click. Had the 06:20 entry lain over the middle of the 06:10 one, the click would have timed
  // out before this.
  await expect(page.getByRole("dialog")).toBeVisible();
});
