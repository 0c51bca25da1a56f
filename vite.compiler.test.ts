/*
 * Compiles one small component for two values of NODE_ENV, through the same cache on disk, and
 * compares the results.
 */
import { expect, test, vi } from "vitest";
import { reactCompiler } from "./vite.compiler.ts";

const component = "export const Hello = ({ name }) => <p>{useGreeting(name)}</p>;";

async function compiledFor(purpose: string): Promise<string> {
  vi.stubEnv("NODE_ENV", purpose);
  const transform = reactCompiler().transform as (code: string, id: string) => Promise<{ code: string }>;
  // Without /src/ in the path, transform would return null. The file needn't exist.
  const { code } = await transform(component, `${process.cwd()}/src/Hello.tsx`);
  vi.unstubAllEnvs();
  return code;
}

test("a build takes over nothing that was compiled for development", async () => {
  const developed = await compiledFor("development");
  const built = await compiledFor("production");
  expect(built).toContain("react/compiler-runtime");
  // With one cache entry for both purposes, the lengths would be equal.
  expect(built.length).toBeLessThan(developed.length);
});
