import { readdirSync, readFileSync } from "node:fs";

const folder = new URL("../../src/app/routes/screens/", import.meta.url);

/**
 * The pattern of every screen behind the sign-in, read from the route table's own text: the table itself holds
 * screens, which only a browser can load.
 */
export function screenPatterns(): string[] {
  return readdirSync(folder).flatMap((file) => {
    const text = readFileSync(new URL(file, folder), "utf8");
    const patterns = [...text.matchAll(/\bpath: "([^"]+)",\s*screen:/g)].map(([, pattern = ""]) => pattern);
    if (patterns.length !== [...text.matchAll(/\bscreen:/g)].length) {
      throw new Error(`${file}: write each route as { path: "/...", screen: ... }`);
    }
    return patterns;
  });
}
