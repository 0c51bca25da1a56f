import { expect, it } from "vitest";
import { isFullScreen, offersSoundSlot } from "./fullScreen";

it.each([
  ["/atendimento", true],
  ["/atendimento/", true],
  ["/atendimento/grupos", true],
  ["/atendimento/em-atendimento/7f0c", true],
  ["/tickets", true],
  ["/tickets/7f0c/", true],
  ["/atendimento/finalizados", false],
  ["/atendimento/finalizados/31", false],
  ["/atendimento/pabx", false],
  ["/atendimento/em-atendimento/7f0c/mais", false],
  ["/tickets/7f0c/mais", false],
  ["/dashboard", false],
])("%s fills the window: %s", (path, full) => {
  expect(isFullScreen(path)).toBe(full);
  expect(offersSoundSlot(path)).toBe(full);
});

it("leaves the learning page without sound controls", () => {
  expect(isFullScreen("/atendimento/automacao/aprendizado")).toBe(true);
  expect(offersSoundSlot("/atendimento/automacao/aprendizado/")).toBe(false);
});
