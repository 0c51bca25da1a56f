// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { AuthContext, type AuthValue } from "../../core/session/AuthContext";
import { act, renderElement } from "../../core/testing/renderElement";
import { ScheduleModal } from "./ScheduleModal";

/**
 * The unchanged `sendAt` matches the stored time, so `isOver` lets it through whatever the clock
 * says. The days stand out of week order on purpose: "Friday, Monday" must come back in that
 * order.
 */
const record = {
  id: 8,
  body: "Sua visita é amanhã",
  contactId: 4,
  contact: { id: 4, name: "Lia Matos" },
  sendAt: "2026-05-04T09:30",
  status: "ERRO",
  queueId: 3,
  whatsappId: 2,
  selectDaysRecorrenci: "Friday, Monday",
};
const session = { user: { id: 1, companyId: 1, queues: [] } } as unknown as AuthValue;

/** Checks and requests answer a moment later. */
const settle = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve, 5))));
/**
 * Finds a button by its exact text. A text without a button is skipped silently, so a wrong label
 * shows up only in the expectations that follow.
 */
const press = async (text: string) => {
  const button = [...document.querySelectorAll("button")].find(({ textContent }) => textContent === text);
  await act(async () => button?.click());
  await settle();
};

test("a planned message can be saved once it was read, and a refused save keeps the dialog", async () => {
  let readable = false;
  // Other paths, such as those that fill the choices, get an empty list. The schedule itself fails
  // until `readable` is switched, which makes the first load end without a form.
  vi.spyOn(api, "get").mockImplementation(async (path) => {
    if (path !== "/schedules/8") return { data: [] };
    if (!readable) throw new Error("Falhou");
    return { data: record };
  });
  // The first save is refused and later ones succeed, so pressing "Salvar" twice covers both
  // outcomes.
  const put = vi.spyOn(api, "put").mockRejectedValueOnce(new Error("Recusado")).mockResolvedValue({});
  const onClose = vi.fn();
  await renderElement(
    <AuthContext value={session}>
      <ScheduleModal open scheduleId={8} onClose={onClose} />
    </AuthContext>,
  );
  await settle();
  expect(document.querySelector("form")).toBeNull();

  readable = true;
  await press("Tentar novamente");
  expect(document.querySelector("h2")?.textContent).toBe("Erro de Envio");
  await press("Salvar");
  expect(onClose).not.toHaveBeenCalled();
  expect(document.querySelector("textarea")?.value).toBe(record.body);

  await press("Salvar");
  expect(onClose).toHaveBeenCalled();
  const [path, sent] = put.mock.lastCall as [string, FormData];
  expect(path).toBe("/schedules/8");
  expect([...sent.keys()]).toEqual(["file", "scheduleData"]);
  // Without a new file the part still goes out, holding the text "null".
  expect(sent.get("file")).toBe("null");
  expect(JSON.parse(String(sent.get("scheduleData")))).toMatchObject(record);
});
