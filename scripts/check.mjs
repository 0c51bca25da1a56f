// Types and lint, in seconds.
import { preparePackages, run } from "./prepare.mjs";

preparePackages();
const failed = [run("tsc", ["--noEmit"]), run("biome", ["check", "--error-on-warnings"])].some(
  (code) => code !== 0,
);
process.exit(failed ? 1 : 0);
