/*
 * Drives the tags screen through a browser, once with two people looking at it together and once
 * for what a tag's colour may do to the page. Each story puts its tags in through the sandbox
 * before the page opens, so that the first list holds them already. It then judges by what the
 * screen shows and by the requests that the page sends, which are gathered from before the first
 * address is opened.
 */
import { another, expect, openAs, sandbox, test } from "./support/story";

test("tags are kept by two people at once, and a search finds the way back from a deletion", async ({
  page,
  browser,
  company,
}) => {
  const daniel = company.person("Daniel");
  for (let number = 1; number <= 40; number++) {
    await sandbox("POST", "/tags", { name: `Bairro ${number}`, color: "" }, daniel);
  }
  const asked: string[] = [];
  page.on("request", (request) => {
    const { pathname, searchParams } = new URL(request.url());
    // The slash at the end tells the list's call from the screen's own address, which is "/tags".
    if (pathname === "/tags/" && request.method() === "GET") asked.push(searchParams.get("pageNumber") ?? "");
  });
  await openAs(page, daniel, "/tags");
  const carla = await another(browser, company.person("Carla"), "/tags");
  const table = page.getByRole("table", { name: "Tags" });
  const carlasRow = (name: string) => carla.getByRole("row", { name });

  // Only what can be seen is asked for, until somebody scrolls.
  await expect(table.getByText("Bairro 40")).toBeVisible();
  await expect(carlasRow("Bairro 40")).toBeVisible();
  expect(asked).toEqual(["1"]);
  // The list runs from the newest down, so 40 to 21 are expected on the first page. Bringing 21
  // into view has to fetch 20, and a count of one also fails if that row came twice.
  await table.getByText("Bairro 21").scrollIntoViewIfNeeded();
  await expect(table.getByRole("button", { name: "Editar Bairro 20" })).toHaveCount(1);

  await page.getByRole("button", { name: "Nova Tag" }).click();
  const dialog = page.getByRole("dialog", { name: "Nova Tag" });
  // Two letters are refused and the dialog stays open; three are accepted.
  await dialog.getByLabel("Nome").fill("VI");
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(dialog.getByText("Mensagem muito curta")).toBeVisible();
  await dialog.getByLabel("Nome").fill("VIP");
  await dialog.getByLabel("Cor", { exact: true }).fill("#0d47a1");
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(dialog).toBeHidden();
  await expect(carlasRow("VIP")).toBeVisible();

  // What Carla changes arrives here, and keeps the number that only the list tells.
  const search = page.getByRole("searchbox");
  await search.fill("URGENTE");
  await expect(search).toHaveValue("urgente");
  // The digit after the name is the row's number, so this pattern fails if the number is missing.
  await expect(table.getByRole("row", { name: /^Urgente \d/ })).toBeVisible();
  await expect(table.getByText("VIP")).toHaveCount(0);
  await carla.getByRole("searchbox").fill("urgente");
  await carla.getByRole("button", { name: "Editar Urgente" }).click();
  const edit = carla.getByRole("dialog", { name: "Editar Tag" });
  await expect(edit.getByLabel("Nome")).toHaveValue("Urgente");
  await edit.getByLabel("Nome").fill("Muito urgente");
  await edit.getByRole("button", { name: "Salvar" }).click();
  // The new name still contains "urgente", so the row stays within the running search.
  await expect(table.getByRole("row", { name: /^Muito urgente \d/ })).toBeVisible();

  await page.getByRole("button", { name: "Excluir Muito urgente" }).click();
  const question = page.getByRole("dialog", { name: "Você tem certeza que quer excluir esta Tag?" });
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(question).toBeHidden();
  // Pressing the same button again works because the cancelled question left the tag in place.
  await page.getByRole("button", { name: "Excluir Muito urgente" }).click();
  await question.getByRole("button", { name: "Ok" }).click();
  await expect(page.getByText("Tag excluído com sucesso.")).toBeVisible();
  // The deletion empties the search, which brings back "VIP" that it had hidden.
  await expect(search).toHaveValue("");
  await expect(table.getByText("VIP")).toBeVisible();
  await expect(carlasRow("Muito urgente")).toHaveCount(0);
});

test("a tag's colour is a colour in any notation, and never an address", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  const colors = {
    Laranja: "orange",
    Azul: "hsl(240 100% 25%)",
    Marinho: "rgba(0 0 100 / 90%)",
    Endereço: "url(https://example.com/seen.png)",
    Variável: "var(--none, url(https://example.com/seen.png))",
  };
  // The names of the record become the tags' names, by which the chips are found below.
  for (const [name, color] of Object.entries(colors)) await sandbox("POST", "/tags", { name, color }, daniel);
  const called: string[] = [];
  page.on("request", (request) => called.push(request.url()));
  await openAs(page, daniel, "/tags");

  const chip = (name: string) => page.locator(".MuiChip-root", { hasText: name });
  await expect(chip("Laranja")).toHaveCSS("background-color", "rgb(255, 165, 0)");
  // The writing follows the background: black on orange, white on the two dark blues.
  await expect(chip("Laranja")).toHaveCSS("color", "rgb(0, 0, 0)");
  for (const name of ["Azul", "Marinho"]) {
    await expect(chip(name)).toHaveCSS("color", "rgb(255, 255, 255)");
  }
  for (const name of ["Endereço", "Variável"]) await expect(chip(name)).toHaveCSS("background-image", "none");
  // A call made while the chips were drawn counts too, even if nothing of it showed.
  expect(called.filter((address) => address.includes("example.com"))).toEqual([]);
});
