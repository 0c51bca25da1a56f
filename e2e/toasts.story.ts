/*
 * Measures on a phone-sized screen that an error toast covers neither the head of the dialog that
 * caused it nor, once that dialog is closed, the header of the conversation.
 */
import { expect, failNext, openAs, test, ticketOf } from "./support/story";

test("on a phone a message stands below a dialog's head, and below a conversation's header", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  const { uuid, id } = await ticketOf(company, "Mariana");
  await openAs(page, company.person("Daniel"), `/atendimento/em-atendimento/${uuid}`);
  await page.getByRole("button", { name: "Mais opções da conversa" }).click();
  await page.getByRole("menuitem", { name: "Transferir" }).click();
  const dialog = page.getByRole("dialog", { name: "Transferir atendimento" });
  await dialog.getByText("Transferir para IA").click();
  await failNext(company, `/tickets/${id}/transfer`, { status: 400 });
  await dialog.getByRole("button", { name: "Transferir", exact: true }).click();

  const told = page.locator(".Toastify__toast").first();
  await expect(told).toBeVisible();
  // Gap between the lower edge of a button and the top of the toast: a button at y 10 with height
  // 40 and a toast at y 60 give 10. Negative means overlap, and a missing box counts as 0.
  const distanceTo = async (name: string) => {
    const above = await page.getByRole("button", { name, exact: true }).first().boundingBox();
    return ((await told.boundingBox())?.y ?? 0) - (above?.y ?? 0) - (above?.height ?? 0);
  };
  await expect.poll(() => distanceTo("Fechar")).toBeGreaterThan(0);
  await told.hover();
  await page.keyboard.press("Escape");
  await expect(dialog).toBeHidden();
  await expect.poll(() => distanceTo("Mais opções da conversa")).toBeGreaterThan(0);
  await expect.poll(() => distanceTo("Mais opções da conversa")).toBeLessThan(40);
});
