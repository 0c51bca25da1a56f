/*
 * Lists, uploads and deletes a company's stickers for whoever is signed in. The three routes share
 * the array that `held` gives for the company, so an upload or a removal shows in the next
 * listing.
 */
import { readUpload } from "../forms";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

interface Sticker {
  id: number;
  /** Under the company's public folder. */
  path: string;
  name: string;
  mimetype: string;
}

const folder = "stickers/salvos/";

const held = companyState<Sticker[]>(() =>
  ["joia.webp", "foguete.webp", "obrigado.webp"].map((name) => ({
    id: nextId("sticker"),
    path: `${folder}${name}`,
    name,
    mimetype: "image/webp",
  })),
);

const stickers: Resource = (app) => {
  app.get("/stickers", async (request) => held(signedIn(request).company));

  app.post("/stickers", async (request) => {
    const { company } = signedIn(request);
    const {
      name,
      type: mimetype,
      address,
    } = await readUpload(request, company, { field: "sticker", folder });
    // Cuts the public prefix: "/public/company3/stickers/salvos/a.webp" becomes
    // "stickers/salvos/a.webp", the same form as the samples' paths.
    const path = address.replace(/^\/public\/company\d+\//, "");
    const sticker = { id: nextId("sticker"), path, name, mimetype };
    // Puts the newest sticker first, ahead of the samples.
    held(company).unshift(sticker);
    return sticker;
  });

  app.delete<{ Params: { id: string } }>("/stickers/:id", async (request) => {
    const all = held(signedIn(request).company);
    const place = all.findIndex(({ id }) => id === Number(request.params.id));
    // Has to stop here: with -1, splice would take away the last sticker.
    if (place < 0) refuse(404, "ERR_NOT_FOUND");
    all.splice(place, 1);
    return {};
  });
};

export default stickers;
