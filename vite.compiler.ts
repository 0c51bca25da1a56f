import { relative } from "node:path";
import { transformAsync } from "@babel/core";
import type { Plugin } from "vite";

/** What the compiler tells of a component or hook that it leaves as it is. */
interface Skipped {
  kind: string;
  fnLoc?: { start: { line: number; index: number }; end: { index: number } };
  detail?: { reason?: string };
}

/**
 * Remembers what components compute, so that the code needs no memo hooks written by hand. A build says which
 * ones the compiler can't handle: those are drawn in full each time.
 */
export function reactCompiler(): Plugin {
  const skipped = new Map<string, string>();
  return {
    name: "react-compiler",
    enforce: "pre",
    async transform(code, id) {
      const file = id.split("?")[0] ?? id;
      if (!/\/src\/.*\.tsx?$/.test(file) || /\.test\.tsx?$/.test(file)) return null;
      // Only files that hold a component or a hook have anything to gain.
      if (!/\b(use[A-Z]\w*|<\w+)/.test(code)) return null;
      const logEvent = (_: string, { kind, fnLoc, detail }: Skipped) => {
        if (kind === "CompileSuccess" || !fnLoc) return;
        const wanted = code.slice(fnLoc.start.index, fnLoc.end.index).includes('"use no memo"');
        const place = `${relative(process.cwd(), file)}:${fnLoc.start.line}`;
        if (!wanted) skipped.set(place, detail?.reason ?? kind);
      };
      const done = await transformAsync(code, {
        filename: file,
        babelrc: false,
        configFile: false,
        sourceMaps: true,
        parserOpts: { plugins: file.endsWith("x") ? ["typescript", "jsx"] : ["typescript"] },
        plugins: [["babel-plugin-react-compiler", { logger: { logEvent } }]],
      });
      return done?.code ? { code: done.code, map: done.map } : null;
    },
    buildEnd() {
      if (this.meta.watchMode || !skipped.size) return;
      const list = [...skipped].map(([place, reason]) => `\n  ${place}  ${reason}`).sort();
      this.warn(`The React Compiler leaves ${skipped.size} as they are:${list.join("")}`);
    },
  };
}
