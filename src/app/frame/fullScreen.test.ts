/*
 * Checks which addresses fill the window and which of them hold the conversations.
 */
import { expect, it } from "vitest";
import { isAttendance, isFullScreen } from "./fullScreen";

// For these addresses both answers agree, so one flag serves both checks.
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
  expect(isAttendance(path)).toBe(full);
});

// Here the answers part; the second address ends in a slash to prove that it makes no difference.
it("shows the learning page in the whole window, without the attendance", () => {
  expect(isFullScreen("/atendimento/automacao/aprendizado")).toBe(true);
  expect(isAttendance("/atendimento/automacao/aprendizado/")).toBe(false);
});
