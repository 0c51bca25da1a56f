import { createHash, randomUUID } from "node:crypto";
import { readFileSync } from "node:fs";
import { mkdir, readFile, rename, writeFile } from "node:fs/promises";
import { join, relative } from "node:path";
import { transformAsync } from "@babel/core";
import type { Plugin } from "vite";

/** What the compiler tells of a component or hook that it leaves as it is. */
interface Skipped {
  kind: string;
  fnLoc?: { start: { line: number; index: number }; end: { index: number } };
}

interface Compiled {
  code: string;
  map: string | null;
  /** The lines of components and hooks that are left as they are. */
  skipped: number[];
}

const kept = ".cache/compiler";
const digest = (text: string) => createHash("sha256").update(text).digest("hex");
/** Another compiler may write other code. */
const packages = digest(readFileSync("package-lock.json", "utf8"));

/** Compiling is most of a build's work, and most files are the same as last time. */
async function remembered(key: string, compile: () => Promise<Compiled | null>): Promise<Compiled | null> {
  const file = join(kept, digest(`${packages}\0${key}`));
  try {
    return JSON.parse(await readFile(file, "utf8"));
  } catch {
    // Not compiled yet, or half written.
  }
  const compiled = await compile();
  if (!compiled) return null;
  await mkdir(kept, { recursive: true });
  // Several builds, and the projects of one test run, share the folder; a file appears in it whole or not at all.
  const draft = `${file}.${randomUUID()}`;
  await writeFile(draft, JSON.stringify(compiled)).then(() => rename(draft, file));
  return compiled;
}

/**
 * Remembers what components compute, so that the code needs no memo hooks written by hand. A build says which
 * ones the compiler can't handle: those are drawn in full each time.
 */
export function reactCompiler(): Plugin {
  const skipped: string[] = [];
  return {
    name: "react-compiler",
    enforce: "pre",
    async transform(code, id) {
      const file = id.split("?")[0] ?? id;
      if (!/\/src\/.*\.tsx?$/.test(file) || /\.test\.tsx?$/.test(file)) return null;
      // Only files that hold a component or a hook have anything to gain.
      if (!/\b(use[A-Z]\w*|<\w+)/.test(code)) return null;
      const place = relative(process.cwd(), file);
      // For development it writes more, which no build needs.
      const purpose = process.env.NODE_ENV === "development" ? "development" : "";
      const compiled = await remembered(`${purpose}\0${place}\0${code}`, async () => {
        const left: Compiled["skipped"] = [];
        const logEvent = (_: string, { kind, fnLoc }: Skipped) => {
          if (kind === "CompileSuccess" || !fnLoc) return;
          const wanted = code.slice(fnLoc.start.index, fnLoc.end.index).includes('"use no memo"');
          if (!wanted) left.push(fnLoc.start.line);
        };
        const done = await transformAsync(code, {
          filename: file,
          babelrc: false,
          configFile: false,
          sourceMaps: true,
          parserOpts: { plugins: file.endsWith("x") ? ["typescript", "jsx"] : ["typescript"] },
          plugins: [["babel-plugin-react-compiler", { logger: { logEvent } }]],
        });
        return done?.code ? { code: done.code, map: JSON.stringify(done.map), skipped: left } : null;
      });
      for (const line of compiled?.skipped ?? []) skipped.push(`${place}:${line}`);
      return compiled && { code: compiled.code, map: compiled.map };
    },
    buildEnd() {
      if (this.meta.watchMode || !skipped.length) return;
      this.warn(`These are drawn in full each time:\n  ${skipped.sort().join("\n  ")}`);
    },
  };
}
