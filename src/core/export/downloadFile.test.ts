// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { api } from "../http/api";
import { saveFile } from "../http/saveFile";
import { downloadFile } from "./downloadFile";

vi.mock("../http/saveFile", () => ({ saveFile: vi.fn() }));

test("a page that something else answers is never saved as a backup", async () => {
  // Replaces the adapter, so no request leaves the test. Both answers have status 200; only the
  // type of the blob tells them apart.
  const answerWith = (type: string) => {
    const data = new Blob(["?"], { type });
    api.defaults.adapter = async (config) => ({ data, status: 200, statusText: "", headers: {}, config });
  };
  // The charset behind the type makes sure that the check goes by the beginning.
  answerWith("text/html; charset=utf-8");
  await expect(downloadFile("/backups/1/download", "1.zip")).rejects.toMatchObject({ code: "ERR_NETWORK" });
  expect(saveFile).not.toHaveBeenCalled();
  answerWith("application/zip");
  await downloadFile("/backups/1/download", "1.zip");
  // Counts over both downloads.
  expect(saveFile).toHaveBeenCalledOnce();
});
