/*
 * Fills a company's help centre through the API and then reads it in the browser as an agent. The
 * story follows one article and one video from the category filter and the search to their
 * dialogs, and checks that an inactive entry is left out and that markup in an article is shown as
 * plain text.
 */
import { expect, openAs, sandbox, test } from "./support/story";

test("people find an article and a video, and HTML in an article stays text", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  await sandbox("POST", `/sandbox/people/${daniel.id}`, { super: true });
  const own = { companyId: company.id, category: "Da casa" };
  const article = {
    ...own,
    title: "Troca de roteador",
    tags: "wifi",
    content:
      "# Antes de ir\n\n<img src=x onerror=alert(1)> [peça](javascript:alert(1)) e [manual](https://a.example/m)",
  };
  const video = { ...own, type: "video", title: "Fusão da fibra", video: "https://youtu.be/dQw4w9WgXcQ?t=3" };
  for (const help of [article, video, { ...own, title: "Rascunho", isActive: false }]) {
    await sandbox("POST", "/helps", help, daniel);
  }

  // Keeps the story off the outside network. The frame's address can still be checked, as the
  // attribute is set whether or not it loads.
  await page.route(/youtube/, (route) => route.abort());
  await openAs(page, company.person("Ana"), "/helps");
  await page.getByRole("button", { name: "Da casa", exact: true }).click();
  // Three entries were posted, but the draft is inactive, so two are counted.
  await expect(page.getByRole("heading", { name: "Central de Ajuda (2)" })).toBeVisible();
  // The word stands only in the article's tags, and in lower case, so this covers both the tag
  // search and the ignoring of case.
  await page.getByRole("searchbox").fill("WIFI");
  await page.getByRole("button", { name: /Troca de roteador/ }).click();
  const dialog = page.getByRole("dialog", { name: "Troca de roteador" });
  await expect(dialog.getByRole("heading", { name: "Antes de ir" })).toBeVisible();
  await expect(dialog.getByText("<img src=x")).toBeVisible();
  // The list must match in full: the script address yields no link, and only the https one
  // remains.
  await expect(dialog.getByRole("link")).toHaveText(["manual"]);
  await dialog.getByRole("button", { name: "Fechar" }).click();

  // The earlier search word would still hide the video.
  await page.getByRole("searchbox").fill("");
  await page.getByRole("button", { name: "Video", exact: true }).click();
  await page.getByRole("button", { name: /Fusão da fibra/ }).click();
  await expect(page.getByTitle("Fusão da fibra")).toHaveAttribute(
    "src",
    "https://www.youtube.com/embed/dQw4w9WgXcQ",
  );
});
