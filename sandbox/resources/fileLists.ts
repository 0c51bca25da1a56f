/*
 * Keeps a company's lists of files for campaigns, which are saved in two steps. The shared
 * collection routes store a list and see that each option has an id. The upload route then
 * receives the files and uses those ids to find the option each belongs to, so the list must be
 * saved before its files are sent.
 */
import type { FilesList } from "../../src/campaigns/fileLists/filesList";
import { collection } from "../collection";
import { readForm } from "../forms";
import { announce } from "../realtime";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

const listsOf = companyState<FilesList[]>(({ contacts, users }) => {
  if (contacts.length < 50) return [];
  const options = [
    { name: "Segue a tabela com os planos deste mês.", path: "fatura.pdf", mediaType: "application/pdf" },
    { name: "O roteador que vai junto.", path: "roteador.jpg", mediaType: "image/jpeg" },
  ];
  return [
    {
      id: nextId("filesList"),
      name: "Material de vendas",
      message: "Tabelas e imagens para as campanhas de novos planos.",
      options: options.map((option) => ({ ...option, id: nextId("filesListOption") })),
      userId: users[0]?.id ?? 0,
    },
  ];
});

const fileLists: Resource = (app) => {
  /** The files of a list's entries; each comes with the id of its entry, in the same order. */
  app.post<{ Params: { id: string } }>("/files/uploadList/:id", async (request) => {
    const { company } = signedIn(request);
    const list = findById(listsOf(company), request.params.id);
    const { files, all } = await readForm(request, company, "fileList/");
    const ids = all("id").map(Number);
    // A file belongs to the id at the same position, and one whose id no option has is passed
    // over. Only the last part of the address is kept: "/a/b/plan.pdf" becomes "plan.pdf".
    files.forEach(({ address, type }, place) => {
      const option = list.options.find(({ id }) => id === ids[place]);
      if (option) Object.assign(option, { path: address.split("/").at(-1), mediaType: type });
    });
    // Comes after the loop, so the list that is announced already has the new paths.
    announce(company, "file", { action: "update", files: list });
    return {};
  });

  collection<FilesList>(app, {
    path: "/files",
    name: "file",
    plural: "files",
    recordKey: "files",
    of: listsOf,
    searched: ({ name }) => [name],
    // Changes the sent record in place. Options that have an id keep it, new ones get a fresh one,
    // and a record without options gets an empty list.
    validate: (sent) => {
      sent.options =
        sent.options?.map((option) => ({ ...option, id: option.id ?? nextId("filesListOption") })) ?? [];
    },
  });
};

export default fileLists;
