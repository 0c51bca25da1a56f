import type { FastifyInstance, FastifyRequest } from "fastify";
import { refuse } from "./refusal";
import type { Session } from "./session";
import { signedIn } from "./session";
import type { Company } from "./world/company";
import { storeFile } from "./world/files";

export interface SentFile {
  /** The field under which it came. */
  field: string;
  name: string;
  type: string;
  bytes: Buffer;
  /** Where it is served from now on. */
  address: string;
}

interface SentForm {
  /** All in the order in which they came. */
  files: SentFile[];
  /** Every text of a field. */
  all: (field: string) => string[];
  /** The last text of a field. */
  text: (field: string) => string | undefined;
}

/** Reads a multipart form. Its files are kept in the company's public folder, or in one below it ("stickers/"). */
export async function readForm(
  request: FastifyRequest,
  company: Pick<Company, "id">,
  folder = "",
): Promise<SentForm> {
  if (!request.isMultipart()) refuse(400, "ERR_NO_FORM");
  const files: SentFile[] = [];
  const texts: { field: string; text: string }[] = [];
  for await (const part of request.parts()) {
    const field = part.fieldname;
    if (part.type === "field") texts.push({ field, text: String(part.value) });
    else {
      const { filename: name, mimetype: type } = part;
      const bytes = await part.toBuffer();
      files.push({ field, name, type, bytes, address: storeFile(company, name, { bytes, type }, folder) });
    }
  }
  const all = (field: string) => texts.filter((one) => one.field === field).map(({ text }) => text);
  return { files, all, text: (field) => all(field).at(-1) };
}

/** The one file of an upload. */
export async function readUpload(
  request: FastifyRequest,
  company: Pick<Company, "id">,
  { field = "file", folder = "" } = {},
): Promise<SentFile> {
  const { files } = await readForm(request, company, folder);
  return files.find((file) => file.field === field) ?? refuse(400, "ERR_NO_FILE");
}

interface MediaOptions<Record extends object> {
  /** The address of the records, such as "/announcements". */
  path: string;
  folder?: string;
  /** The record of this id, or a refusal. It gets `mediaPath` and `mediaName`. */
  find: (session: Session, id: string) => Record;
  /** Tells people about the change. */
  changed: (session: Session, record: Record) => void;
}

/** The file of a record: `POST` and `DELETE` to its "media-upload". */
export function handleMedia<Record extends object>(
  app: FastifyInstance,
  { path, folder, find, changed }: MediaOptions<Record>,
): void {
  const address = `${path}/:id/media-upload`;
  app.post<{ Params: { id: string } }>(address, async (request) => {
    const session = signedIn(request);
    const record = find(session, request.params.id);
    const file = await readUpload(request, session.company, { ...(folder && { folder }) });
    Object.assign(record, { mediaPath: file.address, mediaName: file.name });
    changed(session, record);
    return record;
  });
  app.delete<{ Params: { id: string } }>(address, async (request) => {
    const session = signedIn(request);
    const record = find(session, request.params.id);
    Object.assign(record, { mediaPath: null, mediaName: null });
    changed(session, record);
    return {};
  });
}
