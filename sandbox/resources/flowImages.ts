/*
 * Keeps a list of pictures in memory for each company, starting from two samples, and serves it as
 * a searchable paged list, an upload, a description and the raw bytes. Samples and uploads both
 * pass through keep, which numbers and measures them, and tell strips a record down before it goes
 * out as JSON.
 */
import { readFileSync } from "node:fs";
import type { FlowImage } from "../../src/automation/flows/panels/blockMedia";
import { matches } from "../collection";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

interface Held extends FlowImage {
  content: Buffer;
  type: string;
}

const sample = (name: string) => readFileSync(new URL(`../media/${name}`, import.meta.url));

/** The width and height that a PNG tells of itself; others are taken for a photograph. */
const sizeOf = (content: Buffer) =>
  content.toString("latin1", 1, 4) === "PNG"
    ? { width: content.readUInt32BE(16), height: content.readUInt32BE(20) }
    : { width: 1280, height: 720 };

/**
 * A PNG brings its own size, read from bytes 16 to 23; other content is recorded as 1280 by 720.
 */
const keep = (name: string, type: string, content: Buffer): Held => ({
  id: nextId("flowImage"),
  name,
  type,
  content,
  bytes: content.length,
  ...sizeOf(content),
});

const imagesOf = companyState<Held[]>(() => [
  keep("Roteador.jpg", "image/jpeg", sample("roteador.jpg")),
  keep("Velocidade.png", "image/png", sample("velocidade.png")),
]);

const pageSize = 8;

/** The company's pictures for the blocks of its flows. */
const flowImages: Resource = (app) => {
  type ById = { Params: { id: string } };
  // The two underscored names exist to leave the bytes and the type out of what remains.
  const tell = ({ content: _content, type: _type, ...image }: Held) => image;

  app.get<{ Querystring: { page?: string; search?: string } }>("/files/images", async (request) => {
    const found = imagesOf(signedIn(request).company).filter(({ name }) =>
      matches(request.query.search, [name]),
    );
    // Page 3 starts at (3 - 1) * 8 = 16 and shows entries 16 to 23. A missing, zero, negative or
    // non-numeric page counts as page 1.
    const first = (Math.max(1, Number(request.query.page) || 1) - 1) * pageSize;
    return {
      items: found.slice(first, first + pageSize).map(({ id, name }) => ({ id, name })),
      hasMore: found.length > first + pageSize,
      limits: { maxBytes: 5_242_880 },
    };
  });
  app.post("/files/images", async (request) => {
    const { company } = signedIn(request);
    const file = await request.file();
    if (!file) return refuse(400, "Nenhum arquivo recebido.");
    const image = keep(file.filename, file.mimetype, await file.toBuffer());
    // Put at the front, so a new picture shows up on the first page.
    imagesOf(company).unshift(image);
    return tell(image);
  });
  app.get<ById>("/files/images/:id", async (request) =>
    tell(findById(imagesOf(signedIn(request).company), request.params.id)),
  );
  app.post<ById>("/files/images/:id/prepare", async (request) =>
    tell(findById(imagesOf(signedIn(request).company), request.params.id)),
  );
  app.get<ById>("/files/images/:id/content", async (request, reply) => {
    const { type, content } = findById(imagesOf(signedIn(request).company), request.params.id);
    return reply.type(type).send(content);
  });
};

export default flowImages;
