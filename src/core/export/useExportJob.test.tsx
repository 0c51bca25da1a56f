// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { mayReload } from "../browser/reloadGuard";
import { api } from "../http/api";
import { AxiosError, type InternalAxiosRequestConfig } from "../http/axios";
import { toast } from "../notify/toast";
import { act, renderHook } from "../testing/renderHook";
import { useExportJob } from "./useExportJob";

test("an export tells how it ended after its screen has closed, in the back end's own words", async () => {
  const told = vi.spyOn(toast, "error").mockReturnValue();
  vi.spyOn(toast, "info").mockReturnValue();
  vi.spyOn(console, "error").mockReturnValue();
  api.defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    // The download asks for a blob, so the error's JSON comes as one too and has to be read before
    // its words can be shown.
    const data = new Blob(['{"error":"O arquivo expirou."}']);
    const answer = { status: 500, statusText: "", headers: {}, config, data };
    throw new AxiosError("Request failed with status code 500", "", config, null, answer);
  };
  const screen = await renderHook(
    () => useExportJob({ ask: vi.fn(), file: (id) => `/exports/${id}/download` }),
    undefined,
  );
  // Lets the test decide when the back end accepts the export, so that the screen can close first.
  let start = (_: { id: number; status: string }) => {};
  const started = new Promise<{ id: number; status: string }>((resolve) => {
    start = resolve;
  });
  let run = Promise.resolve();
  await act(async () => {
    // Keeps the promise instead of returning it: `act` would otherwise wait for a run that can't
    // end before `start` is called.
    run = screen.current().run("pdf", () => started);
  });
  expect(screen.current().exporting).toBe("pdf");
  await screen.unmount();
  // A reload for a new version would lose the file.
  expect(mayReload()).toBe(false);
  // A job that is "READY" at once skips the asking and goes straight to the download, which the
  // adapter fails with status 500.
  start({ id: 7, status: "READY" });
  await run;
  expect(told).toHaveBeenCalledExactlyOnceWith("O arquivo expirou.", expect.anything());
  // The page is held until the run has ended, and a failure lets go of it as well.
  expect(mayReload()).toBe(true);
});
