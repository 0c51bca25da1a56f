/*
 * Lists, makes, hands out and deletes system archives, held in one array for the whole process
 * rather than per company. Every route calls operator before touching them. An archive is just a
 * record with a fixed size, and its download is a few bytes carrying its name.
 */
import { matches } from "../collection";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { operator } from "../world/customers";
import { nextId } from "../world/ids";

interface Backup {
  id: number;
  name: string;
  size: number;
  createdAt: string;
}

/**
 * Newest first, because make adds at the front.
 */
const backups: Backup[] = [];
/** An archive takes a moment to make. */
const making = 1500;

/**
 * Colons and the "T" of the time become hyphens to suit a file name; the number at the end keeps
 * two archives of the same second apart.
 */
function make(at = Date.now()): void {
  const createdAt = new Date(at).toISOString();
  const day = createdAt.slice(0, 19).replace(/[:T]/g, "-");
  const name = `backup-${day}-${nextId("backupName")}.zip`;
  backups.unshift({ id: nextId("backup"), name, size: 734_003_200, createdAt });
}
// The older one is made first so that the newer ends up on top.
make(Date.now() - 2 * 86_400_000);
make(Date.now() - 86_400_000);

/** Archives of the whole system. */
const systemBackups: Resource = (app) => {
  app.get<{ Querystring: { searchParam?: string } }>("/backups", async (request) => {
    operator(request);
    const found = backups.filter(({ name }) => matches(request.query.searchParam, [name]));
    return { backups: found, count: found.length };
  });
  app.post("/backups", async (request) => {
    operator(request);
    // The answer goes out before the archive exists, so it appears in the list 1.5 seconds later,
    // dated when the timer fires. Through unref a pending timer does not keep the process running.
    setTimeout(make, making).unref();
    return {};
  });
  app.get<{ Params: { id: string } }>("/backups/:id/download", async (request, reply) => {
    operator(request);
    const backup = findById(backups, request.params.id, "ERR_NO_BACKUP_FOUND");
    return reply.type("application/zip").send(Buffer.from(`PK ${backup.name}`));
  });
  app.delete<{ Params: { id: string } }>("/backups/:id", async (request) => {
    operator(request);
    const place = backups.findIndex(({ id }) => id === Number(request.params.id));
    // Must stop here: splice with -1 would remove the last archive.
    if (place < 0) refuse(404, "ERR_NO_BACKUP_FOUND");
    backups.splice(place, 1);
    return {};
  });
};

export default systemBackups;
