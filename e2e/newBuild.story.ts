/*
 * Decides when a page hears of a newer build of itself and checks whether it loads anew or stays.
 * The helper answers the page's version request from a counter and fires the event that makes the
 * page ask, so a story can bring out a build at an exact moment. The first story does this while
 * something is typed, running or shown once, then again when nothing stands in the way. The second
 * needs no new build: it collects the browser's own questions while the page is reloaded or left.
 */
import type { Page } from "@playwright/test";
import { expect, openAs, sandbox, slowNext, test } from "./support/story";

/** A page that hears of new builds of its own, so that other stories go on. */
async function withBuilds(page: Page) {
  // The route reads this count at each request, so raising it is enough to change the next answer.
  // It goes out as a string: "1" at first, "2" after one release.
  let build = 1;
  await page.route("**/version?t=*", (route) => route.fulfill({ json: { build: String(build) } }));
  const look = async () => {
    // The wait begins before the event is fired; an answer arriving in between would otherwise be
    // missed and the story would hang.
    const heard = page.waitForResponse("**/version?t=*");
    await page.evaluate(() => window.dispatchEvent(new Event("vite:preloadError")));
    await heard;
  };
  return {
    /** A new build is out, and the page has heard of it. */
    release: async () => {
      build++;
      await look();
    },
    /** By a second look the first would have ended the page. */
    stays: look,
    /** Does something that loads the page anew. */
    reloads: async (act: () => Promise<unknown>) => {
      // Listening starts before the act for the same reason: the load may follow at once.
      await Promise.all([page.waitForEvent("load"), act()]);
    },
  };
}

test("a new build waits for what is typed, runs or is shown once, and comes with the next page", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  await sandbox("POST", "/tags", { name: "Antiga", color: "#123456" }, daniel);
  const builds = await withBuilds(page);
  await openAs(page, daniel, "/tags");
  const menu = (name: string) => page.getByRole("link", { name, exact: true }).click();

  // A search costs nothing.
  await page.getByRole("searchbox").fill("antiga");
  await expect(page.getByRole("button", { name: "Excluir Antiga" })).toBeVisible();
  await builds.reloads(builds.release);

  await page.getByRole("button", { name: "Nova Tag" }).click();
  const dialog = page.getByRole("dialog", { name: "Nova Tag" });
  await dialog.getByLabel("Nome").fill("Fibra 600");
  await builds.release();
  await builds.stays();
  await expect(dialog.getByLabel("Nome")).toHaveValue("Fibra 600");
  await dialog.getByRole("button", { name: "Cancelar" }).click();
  // The build that the dialog held back is taken now. A mere change of route inside the page fires
  // no load event, so this fails unless the document is really fetched again.
  await builds.reloads(() => menu("Contatos"));
  await expect(page).toHaveURL(/\/contacts$/);

  await page.goto("/tags");
  // The deletion is slowed so that both looks below fall while it is still running.
  await slowNext(company, "/tags", 3000, { method: "DELETE" });
  await page.getByRole("button", { name: "Excluir Antiga" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await builds.release();
  await builds.stays();
  await expect(page.getByText("Tag excluído com sucesso.")).toBeVisible();
  await builds.reloads(() => menu("Contatos"));

  await page.goto("/external-send-keys");
  await page.getByRole("button", { name: "Nova chave" }).click();
  const key = page.getByRole("dialog", { name: "Nova chave de envio" });
  await key.getByLabel("Nome da integração").fill("Zabbix");
  await key.getByRole("checkbox").last().check();
  await key.getByRole("button", { name: "Salvar" }).click();
  const shown = page.getByRole("dialog", { name: "Token gerado" });
  await expect(shown).toBeVisible();
  await builds.release();
  await builds.stays();
  await expect(shown).toBeVisible();
  await shown.getByRole("button", { name: "Fechar" }).click();
  // Nothing that was typed for the key is left to lose.
  await builds.reloads(builds.release);
});

test("the browser asks before typed work is closed, and not when somebody signs out", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/chats");
  const asked: string[] = [];
  // With a listener attached, Playwright no longer dismisses dialogs itself, so each one has to be
  // answered here or the page stays blocked.
  page.on("dialog", (question) => {
    asked.push(question.type());
    return question.accept();
  });
  const field = page.getByLabel("Mensagem interna");
  const colleague = page.getByRole("region", { name: "Colegas" }).getByRole("button", { name: "Bruno" });
  await colleague.click();
  // Until then their conversation is being created, which a reload would cut off.
  await expect(field).toBeFocused();
  await page.reload();
  expect(asked).toEqual([]);

  await colleague.click();
  await field.fill("A torre da rua 7 voltou");
  await page.reload();
  expect(asked).toEqual(["beforeunload"]);

  await colleague.click();
  await field.fill("A torre da rua 7 voltou");
  await page.getByRole("button", { name: "account of current user" }).click();
  await page.getByRole("menuitem", { name: "Sair" }).click();
  await expect(page).toHaveURL(/\/login$/);
  // Still the single entry from the reload above, so signing out with text in the field added
  // none.
  expect(asked).toEqual(["beforeunload"]);
});
