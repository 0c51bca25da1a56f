// @vitest-environment jsdom
import { expect, test } from "vitest";
import { api } from "../core/http/api";
import type { InternalAxiosRequestConfig } from "../core/http/axios";
import { campaignStatusLabel, campaignViewLook } from "./campaign";
import {
  commandCampaign,
  listCampaignContacts,
  listCenterCampaigns,
  uploadCampaignMedia,
} from "./campaignService";
import { withSampleName } from "./campaignText";

// Spaces inside the double braces and capitals make no difference. Single braces stay as they are,
// and so does a longer word that merely begins like the placeholder.
test.each([
  ["Oi {{name}}!", "Oi Maria!"],
  ["{{ NOME }}, {{nome}}", "Maria, Maria"],
  ["Oi {nome}, {{nomes}}", "Oi {nome}, {{nomes}}"],
])("%s is read as %s", (text, read) => {
  expect(withSampleName(text)).toBe(read);
});

test("states that this client doesn't know are shown as they come", () => {
  expect(campaignStatusLabel("EM_ANDAMENTO")).toBe("Em Andamento");
  expect(campaignStatusLabel("ARQUIVADA")).toBe("ARQUIVADA");
  expect(campaignViewLook("archived")).toEqual({ label: "archived", tone: "neutral" });
});

test("an empty search is sent, an absent one left out, and a file goes as a form", async () => {
  const sent: unknown[] = [];
  // Takes the place of the network: axios calls it with the prepared config, so the address and
  // the form can be recorded without a request going out. It is set on the shared `api` and stays
  // there for whatever runs later in this file.
  api.defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    const file = config.data instanceof FormData ? config.data.get("file") : null;
    sent.push([
      config.method,
      new URL(api.getUri(config)).pathname,
      new URL(api.getUri(config)).search,
      file,
    ]);
    return { data: {}, status: 200, statusText: "", headers: {}, config };
  };
  const { signal } = new AbortController();
  const file = new File(["x"], "oferta.png");
  await listCenterCampaigns({ search: "", filter: "", sort: "recent", page: 1 }, signal);
  await listCampaignContacts({ pageNumber: 2 }, signal);
  await uploadCampaignMedia(7, file);
  await commandCampaign(7, "send-now");
  // An empty text leaves `search=` in the query, whereas the missing `searchParam` leaves no
  // trace. The other three requests carry no form, so their file is null.
  expect(sent).toEqual([
    ["get", "/campaigns/central/list", "?search=&filter=&sort=recent&page=1", null],
    ["get", "/campaigns/simple/contacts", "?pageNumber=2", null],
    ["post", "/campaigns/7/media-upload", "", file],
    ["post", "/campaigns/7/send-now", "", null],
  ]);
});
